#pragma once

#include "engine/core/fields.h"

// The stored records. Any record with FIELDS can be one: it is changed in place, and written at the commit if it has changed.
// Its kind is the name of its type, so that name must be the only one of its spelling. A new field needs no migration.
namespace Server {

// A number or a text.
struct Key {
    Key() = default;
    Key(std::int64_t number) : text(std::to_string(number)) {}
    Key(std::string text) : text(std::move(text)) {}

    std::string text;
};

// The account in which the server is at work. Refuses when it is in none.
std::int32_t AccountID();

namespace Storage {

struct Kind {
    template<class T> static Kind Of() { return {TypeName<T>().substr(TypeName<T>().rfind(':') + 1), &TypeOf<Ref<T>>::info}; }

    std::string_view name;
    const Type* refType;
};

void* Find(Kind kind, const Key& key);
void* FindOrMake(Kind kind, const Key& key);
void* FindAsStored(Kind kind, const Key& key);
std::vector<void*> All(Kind kind);
void Erase(Kind kind, const Key& key);

} // namespace Storage

// None when there is no such record.
template<class T> Ref<T> Find(const Key& key = {})
{
    return Ref<T>::From(static_cast<T*>(Storage::Find(Storage::Kind::Of<T>(), key)));
}

// Made with its defaults when there is none. Without a key: the world's only one of its kind.
template<class T> Ref<T> Shared(const Key& key = {})
{
    return Ref<T>::From(static_cast<T*>(Storage::FindOrMake(Storage::Kind::Of<T>(), key)));
}

// The same, with the account as its key.
template<class T> Ref<T> Own()
{
    return Shared<T>(AccountID());
}

// What the record was when the request began; none for a new one.
template<class T> Ref<const T> AsStored(const Key& key = {})
{
    return Ref<T>::From(static_cast<T*>(Storage::FindAsStored(Storage::Kind::Of<T>(), key)));
}

// The oldest first.
template<class T> std::vector<Ref<T>> All()
{
    std::vector<Ref<T>> records;
    for (void* record : Storage::All(Storage::Kind::Of<T>()))
        records.push_back(Ref<T>::From(static_cast<T*>(record)));
    return records;
}

template<class T> void Erase(const Key& key = {})
{
    Storage::Erase(Storage::Kind::Of<T>(), key);
}

// For heroes, mails, guilds and all else that is numbered: never the same twice.
std::int64_t NewUid();

} // namespace Server

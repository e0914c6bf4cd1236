#pragma once

#include "engine/core/fields.h"

class Message;

// What the servers do to any record, by its FIELDS.
namespace Server {

// Holds a Ref to a record of which only the type's table is known.
class AnyRef {
public:
    explicit AnyRef(const Type& refType) : type(refType) {}
    AnyRef(const AnyRef&) = delete;
    ~AnyRef() { type.clear(&room); }

    void* Record() const { return type.get(&room); }

    const Type& type;
    void* room = nullptr; // the Ref itself
};

bool Equal(const Type& type, const void* a, const void* b);

// Puts a default record wherever one is none.
void FillRecords(const Type& type, void* value);

// Writes a record that is none as a default one, and an empty date as 1 January 2000.
void WriteFilled(Message& message, const Type& type, const void* value);

// One line for each field in which two values differ, as "path: a's, b's". The order of lists does not count.
void ListDifferences(const Type& type, const void* a, const void* b, const std::string& path, std::vector<std::string>& lines);

template<class T> bool Equal(const T& a, const T& b)
{
    return Equal(TypeOf<T>::info, &a, &b);
}

// A copy that shares no record with the original.
template<class T> T DeepCopy(const T& original)
{
    T copy{};
    CopyFields(TypeOf<T>::info, &copy, &original);
    return copy;
}

} // namespace Server

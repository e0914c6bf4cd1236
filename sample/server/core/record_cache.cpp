/*
 * Reads stored records as JSON, keeps one object per key for as long as the transaction lasts, and
 * at its end writes only what has changed. Fetch and FetchAll both fill the cache through Add,
 * which keeps two copies of a record: one that callers change in place, and one to compare it
 * with. WriteChanges has to come before the database's own commit.
 */
#include "sample/server/core/record_cache.h"

#include "sample/server/core/database.h"

namespace Server {

RecordCache::Entry& RecordCache::Fetch(Storage::Kind kind, const std::string& key)
{
    const auto entry = kinds[kind.name].Get(key);
    if (entry && &entry->record.type != kind.refType)
        throw std::logic_error(fmt::format("two kinds of record are called {}", kind.name));
    return entry ? *entry : Add(kind, key, database.Read(kind.name, key));
}

// The stored ones, then those that this transaction has made.
std::vector<void*> RecordCache::FetchAll(Storage::Kind kind)
{
    std::vector<void*> records;
    for (auto& [key, json] : database.ReadAll(kind.name)) {
        // A record that is already cached wins over the JSON just read, so changes made earlier in
        // the transaction are seen.
        const Entry& entry = kinds[kind.name].Contains(key) ? Fetch(kind, key) : Add(kind, key, std::move(json));
        records.push_back(entry.record.Record());
    }
    // An entry without a stored side was not in the database's list, so it has not been added yet.
    for (const auto& [key, entry] : kinds[kind.name])
        if (!entry->stored.Record())
            records.push_back(entry->record.Record());
    // Null stands for records that were erased, and for keys that were looked up and not found.
    std::erase(records, nullptr);
    return records;
}

void RecordCache::WriteChanges()
{
    for (const auto& [kind, entries] : kinds) {
        for (const auto& [key, entry] : entries) {
            const AnyRef& record = entry->record;
            if (Equal(record.type, &record.room, &entry->stored.room))
                continue;
            std::string json;
            WriteJson(json, record.type, &record.room);
            record.Record() ? database.Write(kind, key, json) : database.Erase(kind, key);
        }
    }
}

RecordCache::Entry& RecordCache::Add(Storage::Kind kind, const std::string& key, const std::optional<std::string>& json)
{
    const Type& type = *kind.refType;
    const auto entry = Ref<Entry>::Make(type);
    if (json) {
        ReadJson(JsonDocument(*json).Root(), type, &entry->stored.room);
        FillRecords(type, &entry->stored.room);
        // The two must not share an object: a change in place would alter both, and WriteChanges
        // would find nothing to write.
        CopyFields(type, &entry->record.room, &entry->stored.room);
    }
    kinds[kind.name].Set(key, entry);
    return *entry;
}

} // namespace Server

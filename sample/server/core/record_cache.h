#pragma once

#include "sample/server/core/field_walks.h"
#include "sample/server/core/records.h"

namespace Server {

class Database;

// The records that one transaction has asked for, each beside what it was.
class RecordCache {
public:
    struct Entry {
        explicit Entry(const Type& refType) : record(refType), stored(refType) {}

        AnyRef record; // none when there is no such record, or no longer
        AnyRef stored;
    };

    explicit RecordCache(Database& database) : database(database) {}

    Entry& Fetch(Storage::Kind kind, const std::string& key);
    std::vector<void*> FetchAll(Storage::Kind kind);
    void WriteChanges();

private:
    using Entries = OrderedMap<std::string, Ref<Entry>>;

    Entry& Add(Storage::Kind kind, const std::string& key, const std::optional<std::string>& json);

    Database& database;
    OrderedMap<std::string_view, Entries> kinds;
};

} // namespace Server

#pragma once

// Reads data tables into their containers, one line for each table:
//
//     Sequence LoadShops()
//     {
//         co_await ResourceTables.Fetch();
//         ResourceTables.List("ShopInfo", state->goods);
//         ResourceTables.Map("advertInfo", state->adverts, &ScriptAdvertiseInfo::advertType);
//         ResourceTables.Each<MonthlyDeal>("MonthlyDeal", [](const auto& row) { state->lastDay = row->Day; });
//     }
//
// Containers are emptied first. A table that is missing or unreadable throws a TableError, which ends the sequence.

#include "engine/core/json/json.h"
#include "engine/core/ordered_map.h"
#include "engine/flow/sequence.h"

#include <functional>
#include <stdexcept>

// Names the asset, and the row and field where it can.
class TableError : public std::runtime_error {
public:
    TableError(std::string_view asset, std::string_view reason);
};

// What becomes of a row whose key an earlier row has.
enum class RepeatedKey { Refuse, KeepFirst, KeepLast };

// An asset pack of data tables.
struct TablePack {
    const char* name;
    bool encrypted;

    // Waits until the pack is at hand. All that follows answers at once.
    Sequence Fetch() const;

    // The JSON text of a table.
    std::string Text(std::string_view asset) const;

    // A table that is one object.
    template<class Record> Record Object(std::string_view asset) const
    {
        Record record{};
        Parse(asset, TypeOf<Record>::info, &record);
        return record;
    }

    // The rows of a table that is an array, in table order.
    template<class Row> std::vector<Ref<Row>> Read(std::string_view asset) const { return Object<std::vector<Ref<Row>>>(asset); }

    // Hands each row to `take`, as a Ref<Row> that may still be changed: for filters, merges and "the last row stays".
    template<class Row, class Take> void Each(std::string_view asset, Take take) const
    {
        for (const Ref<Row>& row : Read<Row>(asset))
            take(row);
    }

    template<class Row> void List(std::string_view asset, std::vector<Ref<Row>>& list) const
    {
        const auto rows = Read<std::remove_const_t<Row>>(asset);
        list.assign(rows.begin(), rows.end());
    }

    // A key is a field (&Row::id), a method (&Row::Key) or a function of the row.
    template<class Key, class Row, class KeyOf> void Map(std::string_view asset, OrderedMap<Key, Ref<Row>>& map, KeyOf keyOf,
                                                         RepeatedKey repeated = RepeatedKey::Refuse) const
    {
        Index(asset, Read<std::remove_const_t<Row>>(asset), map, keyOf, repeated);
    }

    // The rows of each key, in table order.
    template<class Key, class Row, class KeyOf>
    void Group(std::string_view asset, OrderedMap<Key, std::vector<Ref<Row>>>& groups, KeyOf keyOf) const
    {
        groups.clear();
        for (const auto& row : Read<std::remove_const_t<Row>>(asset))
            groups[static_cast<Key>(std::invoke(keyOf, *row))].push_back(row);
    }

    // As Map, for rows that were read before: those inside an object, or those that a list holds too.
    template<class Source, class Key, class Row, class KeyOf>
    static void Index(std::string_view asset, const std::vector<Ref<Source>>& rows, OrderedMap<Key, Ref<Row>>& map, KeyOf keyOf,
                      RepeatedKey repeated = RepeatedKey::Refuse)
    {
        map.clear();
        map.reserve(rows.size());
        for (std::size_t index = 0; index < rows.size(); ++index) {
            const Key key = static_cast<Key>(std::invoke(keyOf, *rows[index]));
            if (map.Add(key, rows[index]))
                continue;
            if (repeated == RepeatedKey::Refuse)
                RefuseRow(asset, index, "repeats the key of an earlier row: " + ToJson(*rows[index]));
            if (repeated == RepeatedKey::KeepLast)
                map.Set(key, rows[index]);
        }
    }

    // Throws the TableError of one row; `index` counts from 0.
    [[noreturn]] static void RefuseRow(std::string_view asset, std::size_t index, std::string_view reason);

private:
    void Parse(std::string_view asset, const Type& type, void* value) const;
};

// A key that a row's type doesn't have is ignored, since a server's tables may have more columns than the client reads. After
// this call, until ResetManagers, each such key is an error in the log, and so is an unfit value: for checking content.
void LogUnknownTableFields();

inline constexpr TablePack ResourceTables{"script/resource", false};
inline constexpr TablePack DungeonTables{"script/dungeon", false};
inline constexpr TablePack TutorialTables{"script/tutorial", false};
inline constexpr TablePack UnitTables{"script/unit", true};
inline constexpr TablePack TestTables{"script/test", true};

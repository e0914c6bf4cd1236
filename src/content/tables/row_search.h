#pragma once

// Searches over the rows of a table: those of lists, and the same for maps. "First" means first in the table's order.

#include "base/record_lists.h"
#include "content/rows/rows.h"
#include "engine/core/log.h"
#include "engine/core/ordered_map.h"

// Passes on a row that a rule cannot do without, and logs when it is missing. The rule then gives its neutral answer.
template<class Row> Ref<Row> Expected(Ref<Row> row, std::string_view table, std::int64_t id)
{
    if (!row)
        LogMissingRow(table, id);
    return row;
}

// The first row that passes, or none.
template<class Key, class Row, class Test> Ref<Row> FindFirst(const OrderedMap<Key, Ref<Row>>& rows, Test passes)
{
    for (const auto& [key, row] : rows)
        if (std::invoke(passes, *row))
            return row;
    return nullptr;
}

// The rows that pass, in their order.
template<class Key, class Row, class Test> std::vector<Ref<Row>> Filtered(const OrderedMap<Key, Ref<Row>>& rows, Test passes)
{
    std::vector<Ref<Row>> passed;
    for (const auto& [key, row] : rows)
        if (std::invoke(passes, *row))
            passed.push_back(row);
    return passed;
}

// The largest value of a column; nothing without rows.
template<class Row, class Column> std::optional<std::int32_t> LargestOf(const std::vector<Ref<Row>>& rows, Column column)
{
    std::optional<std::int32_t> largest;
    for (const auto& row : rows)
        largest = std::max(largest, std::optional<std::int32_t>(std::invoke(column, *row)));
    return largest;
}

template<class Key, class Row, class Column>
std::optional<std::int32_t> LargestOf(const OrderedMap<Key, Ref<Row>>& rows, Column column)
{
    return LargestOf(rows.Values(), column);
}

// The rows under a key, without copying them; empty when there are none.
template<class Key, class Row>
const Rows<Row>& GroupOf(const OrderedMap<Key, Rows<Row>>& groups, const std::type_identity_t<Key>& key)
{
    static const Rows<Row> none;
    const Rows<Row>* group = groups.Find(key);
    return group ? *group : none;
}

// A second index over the rows of a map: they are grouped by another key, and keep their order.
template<class Key, class Row, class GroupKey, class KeyOf>
void Regroup(const OrderedMap<Key, Ref<const Row>>& rows, OrderedMap<GroupKey, Rows<Row>>& groups, KeyOf keyOf)
{
    groups.clear();
    for (const auto& [key, row] : rows)
        groups[std::invoke(keyOf, *row)].push_back(row);
}

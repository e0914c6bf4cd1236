#pragma once

#include "engine/core/ref.h"

#include <functional>

// Searches and changes in lists of records. A key is a field (&BRUnitInfo::UID), a method or a function of the record;
// a test is a function of the record.

template<class List, class Key, class Value> auto PlaceOf(List& list, Key key, const Value& value)
{
    auto place = list.begin();
    while (place != list.end() && !(std::invoke(key, **place) == value))
        ++place;
    return place;
}

// The first record with that key, or none.
template<class T, class Key, class Value> Ref<T> FindBy(const std::vector<Ref<T>>& list, Key key, const Value& value)
{
    const auto place = PlaceOf(list, key, value);
    return place != list.end() ? *place : nullptr;
}

// The first record that passes, or none.
template<class T, class Test> Ref<T> FindFirst(const std::vector<Ref<T>>& list, Test passes)
{
    return FindBy(list, passes, true);
}

template<class T, class Test> bool AnyOf(const std::vector<Ref<T>>& list, Test passes)
{
    return PlaceOf(list, passes, true) != list.end();
}

// The records that pass, in their order.
template<class T, class Test> std::vector<Ref<T>> Filtered(const std::vector<Ref<T>>& list, Test passes)
{
    std::vector<Ref<T>> passed;
    for (const auto& record : list)
        if (std::invoke(passes, *record))
            passed.push_back(record);
    return passed;
}

template<class Container> std::int32_t CountOf(const Container& container)
{
    return static_cast<std::int32_t>(container.size());
}

// Stops at the limits of 64 bits.
template<class T, class Key> std::int64_t SumOf(const std::vector<Ref<T>>& list, Key key)
{
    std::int64_t sum = 0;
    for (const auto& record : list)
        sum = SaturatingAdd(sum, std::invoke(key, *record));
    return sum;
}

template<class T, class Key, class Value> void RemoveFirst(std::vector<Ref<T>>& list, Key key, const Value& value)
{
    const auto place = PlaceOf(list, key, value);
    if (place != list.end())
        list.erase(place);
}

// The record takes the place of the first one with its key, or goes last.
template<class T, class Key> void ReplaceOrAppend(std::vector<Ref<T>>& list, Ref<T> record, Key key)
{
    const auto place = PlaceOf(list, key, std::invoke(key, *record));
    if (place != list.end())
        *place = std::move(record);
    else
        list.push_back(std::move(record));
}

// The first record with its key leaves the list, and it goes last.
template<class T, class Key> void ReplaceAsLast(std::vector<Ref<T>>& list, Ref<T> record, Key key)
{
    RemoveFirst(list, key, std::invoke(key, *record));
    list.push_back(std::move(record));
}

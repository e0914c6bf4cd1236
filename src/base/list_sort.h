#pragma once

#include <cstddef>
#include <functional>
#include <vector>

// The places 0 to count - 1 in the order of ListSort.
std::vector<std::size_t> ListOrder(std::size_t count, const std::function<int(std::size_t, std::size_t)>& compare);

// The sort that a battle's results hang on: an introspective one, the same on every machine. It is not stable: equal items
// keep their order in lists of up to 16, except in one of three. `compare(a, b)` answers below 0, 0 or above 0, and is
// asked anew for every comparison.
template<class T, class F> void ListSort(std::vector<T>& list, F compare)
{
    std::vector<T> sorted;
    sorted.reserve(list.size());
    for (const auto place : ListOrder(list.size(), [&](auto a, auto b) { return compare(list[a], list[b]); }))
        sorted.push_back(std::move(list[place]));
    list = std::move(sorted);
}

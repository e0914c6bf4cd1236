#pragma once

#include <cstddef>
#include <functional>
#include <vector>

// The places 0 to count - 1 in stable order. One routine for all types of list keeps the build quick.
std::vector<std::size_t> StableOrder(std::size_t count, const std::function<bool(std::size_t, std::size_t)>& less);

namespace Sorting {

template<class T, class F> void By(std::vector<T>& list, F& key, bool descending)
{
    std::vector<std::decay_t<std::invoke_result_t<F&, T&>>> keys;
    keys.reserve(list.size());
    for (auto& item : list)
        keys.push_back(std::invoke(key, item));

    std::vector<T> sorted;
    sorted.reserve(list.size());
    for (const auto place :
         StableOrder(list.size(), [&](auto a, auto b) { return descending ? keys[b] < keys[a] : keys[a] < keys[b]; }))
        sorted.push_back(std::move(list[place]));
    list = std::move(sorted);
}

} // namespace Sorting

// Stable sorts. The key is asked once for each item; for several keys it is a tuple.
template<class T, class F> void SortBy(std::vector<T>& list, F key)
{
    Sorting::By(list, key, false);
}
template<class T, class F> void SortByDescending(std::vector<T>& list, F key)
{
    Sorting::By(list, key, true);
}

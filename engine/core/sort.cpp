/*
 * Orders places instead of items and breaks ties by the smaller place, so that std::sort gives a
 * stable order.
 */
#include "engine/core/sort.h"

#include <algorithm>
#include <numeric>

std::vector<std::size_t> StableOrder(std::size_t count, const std::function<bool(std::size_t, std::size_t)>& less)
{
    std::vector<std::size_t> order(count);
    std::iota(order.begin(), order.end(), 0);
    std::sort(order.begin(), order.end(),
              [&less](std::size_t a, std::size_t b) { return a < b ? !less(b, a) : a != b && less(a, b); });
    return order;
}

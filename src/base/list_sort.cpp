/*
 * Sorts places instead of items, so the items stand still while `compare` looks at them. ListOrder
 * numbers the places and hands them to IntroSort, which splits long ranges with Partition,
 * finishes short ones directly and turns to HeapSort once its depth is used up. Each comparison
 * and swap helps decide where equal items land, so reordering the steps can change the result.
 */
#include "base/list_sort.h"

#include <bit>

namespace {

constexpr std::size_t LongestInsertionSort = 16;

using Places = std::span<std::size_t>;
using Compare = std::function<int(std::size_t, std::size_t)>;

void SwapIfGreater(std::size_t& left, std::size_t& right, const Compare& compare)
{
    if (compare(left, right) > 0)
        std::swap(left, right);
}

// Equal items can change order: 2a, 2b, 1 becomes 1, 2b, 2a, because the swap of the outer two
// carries 2a past 2b.
void SortThree(std::size_t& first, std::size_t& second, std::size_t& third, const Compare& compare)
{
    SwapIfGreater(first, second, compare);
    SwapIfGreater(first, third, compare);
    SwapIfGreater(second, third, compare);
}

void InsertionSort(Places places, const Compare& compare)
{
    for (std::size_t next = 1; next < places.size(); ++next)
        for (std::size_t at = next; at > 0 && compare(places[at], places[at - 1]) < 0; --at)
            std::swap(places[at], places[at - 1]);
}

void SiftDown(Places heap, std::size_t parent, const Compare& compare)
{
    for (std::size_t child = 2 * parent + 1; child < heap.size(); child = 2 * parent + 1) {
        if (child + 1 < heap.size() && compare(heap[child], heap[child + 1]) < 0)
            ++child;
        if (compare(heap[parent], heap[child]) >= 0)
            return;
        std::swap(heap[parent], heap[child]);
        parent = child;
    }
}

void HeapSort(Places places, const Compare& compare)
{
    // Starts at the last place that has a child: with 20 places that is 9, whose child is 19.
    for (std::size_t parent = places.size() / 2; parent-- > 0;)
        SiftDown(places, parent, compare);
    for (std::size_t last = places.size() - 1; last > 0; --last) {
        std::swap(places[0], places[last]);
        SiftDown(places.first(last), 0, compare);
    }
}

// Splits around the median of the first, the middle and the last, and answers where that ends up.
std::size_t Partition(Places places, const Compare& compare)
{
    const std::size_t last = places.size() - 1;
    SortThree(places[0], places[last / 2], places[last], compare);
    const std::size_t pivot = places[last / 2];
    // The pivot waits next to the end, outside both scans; with 17 places it moves from 8 to 15.
    std::swap(places[last / 2], places[last - 1]);

    std::size_t left = 0;
    std::size_t right = last - 1;
    while (left < right) {
        // Both scans also stop at items equal to the pivot; the bounds hold even if `compare`
        // contradicts itself.
        do
            ++left;
        while (compare(places[left], pivot) < 0 && left < last - 1);
        do
            --right;
        while (compare(pivot, places[right]) < 0 && right > 0);
        if (left < right)
            std::swap(places[left], places[right]);
    }
    // The scan stopped at an item not below the pivot, so that item may go to the right part.
    std::swap(places[left], places[last - 1]);
    return left;
}

void IntroSort(Places places, int depthLeft, const Compare& compare)
{
    if (places.size() == 2)
        return SwapIfGreater(places[0], places[1], compare);
    if (places.size() == 3)
        return SortThree(places[0], places[1], places[2], compare);
    if (places.size() <= LongestInsertionSort)
        return InsertionSort(places, compare);
    if (depthLeft == 0)
        return HeapSort(places, compare);

    const std::size_t pivot = Partition(places, compare);
    IntroSort(places.subspan(pivot + 1), depthLeft - 1, compare);
    IntroSort(places.first(pivot), depthLeft - 1, compare);
}

} // namespace

std::vector<std::size_t> ListOrder(std::size_t count, const Compare& compare)
{
    std::vector<std::size_t> places(count);
    std::iota(places.begin(), places.end(), std::size_t{0});
    // 100 items have a bit width of 7 and so may be split 14 levels deep.
    IntroSort(places, 2 * static_cast<int>(std::bit_width(count)), compare);
    return places;
}

/*
 * Pins down the exact order that ListSort gives to equal items, and feeds it comparers that
 * contradict themselves or work against it.
 */
#include "base/list_sort.h"

#include <gmock/gmock.h>
#include <random>

namespace {

// Each item is its key and its name, as "2a".
std::string Sorted(std::vector<std::string> items)
{
    ListSort(items, [](const auto& x, const auto& y) { return x[0] - y[0]; });
    return std::accumulate(items.begin(), items.end(), std::string());
}

TEST(ListSort, EqualItemsKeepTheirOrderExceptAmongThree)
{
    EXPECT_EQ(Sorted({}), "");
    EXPECT_EQ(Sorted({"2a", "2b"}), "2a2b");
    // The 1c has changed places with the 2a, which puts 2a behind its equal 2b.
    EXPECT_EQ(Sorted({"2a", "2b", "1c"}), "1c2b2a");
    EXPECT_EQ(Sorted({"2a", "2b", "1c", "2d"}), "1c2a2b2d");
}

TEST(ListSort, LongListsAreSortedAndABadComparerLosesNothing)
{
    std::mt19937 random(1);
    for (const std::size_t size : {17u, 21u, 64u, 500u}) {
        std::vector<int> items(size);
        std::ranges::generate(items, [&] { return random() % 40; });
        auto expected = items;
        std::ranges::sort(expected);

        // A constant answer contradicts itself, so the order it leaves means nothing. The proper
        // sort that follows shows that no item was lost or doubled.
        for (const int answer : {-1, 1})
            ListSort(items, [&](int, int) { return answer; });
        ListSort(items, std::minus());
        EXPECT_EQ(items, expected);
    }
}

TEST(ListSort, AComparerThatSpoilsEveryPivotEndsInTheHeapSort)
{
    // Items get their values only when compared, and the likely pivot always the lowest that is left.
    constexpr int Size = 400;
    // Size marks an item without a value yet, and settled values run from 0 upwards.
    std::vector<int> values(Size, Size);
    int settled = 0;
    int pivot = 0;
    int comparisons = 0;
    std::vector<int> items(Size);
    std::iota(items.begin(), items.end(), 0);
    ListSort(items, [&](int x, int y) {
        ++comparisons;
        // When two open items meet, one must get a value: x if it is the supposed pivot, otherwise
        // y. It gets the lowest value left, so a split around it separates next to nothing.
        if (values[x] == Size && values[y] == Size)
            values[x == pivot ? x : y] = settled++;
        pivot = values[x] == Size ? x : values[y] == Size ? y : pivot;
        return values[x] - values[y];
    });
    EXPECT_TRUE(std::ranges::is_sorted(items, {}, [&](int item) { return values[item]; }));
    // The limit is 16,000 comparisons, while comparing each pair once would take 79,800.
    EXPECT_LT(comparisons, Size * 40);
}

} // namespace

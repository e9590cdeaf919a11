/*
 * Exercises the containers and list helpers, mostly by turning their contents into short strings.
 * A list changed during a walk must hold the changes back until the outermost walk ends, while the
 * ordered map and set must keep the order of arrival and still find keys after many removals. One
 * sort test fixes not just the result but also which pairs are compared, and in which order.
 */
#include <random>

#include "core/ListUtility.h"
#include "core/Ordered.h"
#include "core/SafeLoopList.h"

using namespace Orvane;

namespace {

template <class Range>
std::string Text(Range&& range) {
    std::string text;
    for (const auto& value : range) text += std::to_string(value);
    return text;
}

}  // namespace

TEST(SafeLoopList, ChangesWaitForTheLastOpenWalk) {
    SafeLoopList<int> list;
    for (int value : {1, 2, 3}) list.Add(value);
    std::string seen;
    for (int value : list) {
        seen += std::to_string(value);
        if (value != 2) continue;
        EXPECT_TRUE(list.Remove(2));
        // Inside a walk even the absent 9 gives true, since the removal is just noted; after the
        // walk the same call gives false.
        EXPECT_TRUE(list.Remove(9));
        list.Add(4);
        for (int inner : list) seen += char('a' + inner);
        // Clear covers the held 1, 2 and 3; the 4 is still waiting to be added and so outlives it.
        list.Clear();  // 4 is not held yet
        EXPECT_FALSE(list.IsEmpty());
    }
    EXPECT_EQ(seen, "12bcd3");
    EXPECT_EQ(Text(list), "4");
    EXPECT_FALSE(list.Remove(9));
}

TEST(SafeLoopList, ABrokenLoopEndsItsWalk) {
    SafeLoopList<int> list;
    list.Add(1);
    for (int value : list) {
        // Leaving by break has to close the walk too, or this removal would stay pending.
        list.Remove(value);
        break;
    }
    EXPECT_TRUE(list.IsEmpty());
}

TEST(Ordered, KeepsTheOrderOfArrival) {
    OrderedMap<int, std::string> map;
    for (int key = 99; key >= 0; --key) map[key * 7] = std::to_string(key);
    // Removing 7 and adding it anew moves it from the last place but one to the end; adding it
    // while present changes nothing.
    EXPECT_TRUE(map.Remove(7));
    EXPECT_TRUE(map.Add(7, "again"));
    EXPECT_FALSE(map.Add(7, "lost"));
    auto copy = map;
    map.Clear();
    EXPECT_EQ(copy.Count(), 100);
    EXPECT_EQ(copy.begin()->first, 693);
    EXPECT_EQ(*copy.Find(7), "again");
    EXPECT_EQ(std::prev(copy.end())->first, 7);
    EXPECT_EQ(copy.Find(1), nullptr);
    EXPECT_TRUE(map.IsEmpty());
    EXPECT_FALSE(map.Contains(7));
}

TEST(Ordered, ManyAreFoundAfterOthersHaveGone) {
    OrderedMap<uint32_t, uint32_t> map;
    std::map<uint32_t, uint32_t> expected;
    std::mt19937 random(1);
    for (uint32_t i = 0; i < 20000; ++i) {
        const uint32_t key = random() % 500 * 1000;
        if (random() % 2) map[key] = expected[key] = i;
        else EXPECT_EQ(map.Remove(key), expected.erase(key) > 0);
        const uint32_t* found = map.Find(key);
        ASSERT_EQ(found ? *found : 0, expected.contains(key) ? expected[key] : 0);
    }
    ASSERT_EQ(map.Count(), int(expected.size()));
    for (auto [key, value] : expected) ASSERT_EQ(*map.Find(key), value);
}

TEST(Ordered, SetsHoldAKeyOnce) {
    OrderedSet<std::string> set{"b", "a", "b", "c"};
    // Remove returns the place after the removed key, so the loop must not step on again.
    for (auto place = set.begin(); place != set.end();) place = *place == "a" ? set.Remove(place) : std::next(place);
    std::string all;
    for (const std::string& key : set) all += key;
    EXPECT_EQ(all, "bc");
}

TEST(Lists, TheBattleSortAsksInAFixedOrder) {
    std::vector<int> list{31, 12, 32, 11};
    std::string asked;
    // Numbers with equal tens count as equal: 31:32 gives 0 and 32 stays, while 11 passes 32 and
    // 31 and stops behind 12.
    InsertionSort(list, [&](int a, int b) {
        asked += std::to_string(a) + ":" + std::to_string(b) + " ";
        return a / 10 - b / 10;
    });
    EXPECT_EQ(Text(list), "12113132");
    EXPECT_EQ(asked, "31:12 31:32 32:11 31:11 12:11 ");
    // With 1 for each pair every newcomer walks to the front, which turns 12 11 31 32 round.
    InsertionSort(list, [](int, int) { return 1; });  // a comparison may contradict itself
    EXPECT_EQ(Text(list), "32311112");
}

TEST(Lists, SortsByAChainOfComparisons) {
    std::vector<std::string> list{"bb", "a", "cc", "b"};
    Comparisons<std::string> orders{[](auto& a, auto& b) { return int(b.size()) - int(a.size()); },
                                    [](auto& a, auto& b) { return a.compare(b); }};
    ListUtility::Sort(list, orders);
    EXPECT_EQ(list, (std::vector<std::string>{"bb", "cc", "a", "b"}));
    ListUtility::ReverseSort(list, orders);
    EXPECT_EQ(list, (std::vector<std::string>{"b", "a", "cc", "bb"}));
}

TEST(Lists, ExceptRemoveAndMerge) {
    EXPECT_EQ(Text(ListUtility::Except<int>({3, 1, 3, 2}, {1})), "332");
    std::vector<int> list{1, 2, 1, 3};
    ListExtension::Remove(list, {1, 9});
    EXPECT_EQ(Text(list), "213");
    // The 3 is held already and the second 5 meets the first, so just one 5 is added.
    ListExtension::MergeRangeSafe(list, {3, 5, 5});
    EXPECT_EQ(Text(list), "2135");
    EXPECT_EQ(ListExtension::Max(list), 5);
    EXPECT_EQ(ListExtension::Max(std::vector<int>{}), 0);
}

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/math/Random.h"
#include "engine/values/Map.h"

namespace talvenor {

// Small maps are searched, larger ones have an index; growing and shrinking across that line loses nothing.
TEST(Map, KeepsEveryKeyInItsOrder) {
    Random random(1);
    Map<int, int> map = kEmpty;
    std::vector<std::pair<int, int>> expected;
    for (int change = 0; change < 2000; ++change) {
        const int key = random.Int(0, 25);
        auto known = std::ranges::find(expected, key, &std::pair<int, int>::first);
        if (random.Int(0, 2) == 0) {
            EXPECT_EQ(map.Remove(key), known != expected.end());
            if (known != expected.end()) expected.erase(known);
        } else {
            map[key] = change;
            if (known == expected.end()) known = expected.insert(known, {key, 0});
            known->second = change;
        }
        ASSERT_TRUE(std::ranges::equal(map, expected));
        for (int i = 0; i < 25; ++i)
            ASSERT_EQ(map.Contains(i), std::ranges::count(expected, i, &std::pair<int, int>::first) > 0) << i;
    }
}

}  // namespace talvenor

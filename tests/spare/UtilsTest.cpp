/*
 * Pins down the corner cases of free helper functions for collections, texts, enums, random draws,
 * levels and rewards. The tests do not depend on each other and call the helpers directly with
 * small literal inputs. Helpers of the same name in different namespaces can behave differently,
 * as the two ToEnum do.
 */
#include <gtest/gtest.h>

#include <set>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/io/Files.h"
#include "model/items/CustomItemReward.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GiftPack.h"
#include "spare/ExtensionMethods.h"
#include "spare/GameMath.h"
#include "spare/GameUtils.h"
#include "spare/Utils.h"

namespace talvenor {

ENUM(Guild, int16_t, None = 0, Baker = 1, Smith = 64)

TEST(EnumExtension, PercentRoundsHalvesToEven) {
    // 7.5 goes up to 8 and 6.5 down to 6. The number is also changed in place, so each call has
    // its own variable.
    int a = 5, b = 5;
    EXPECT_EQ(EnumExtension::IncreasePercent(a, 0.5f), 8);
    EXPECT_EQ(EnumExtension::IncreasePercent(b, 0.3f), 6);
    EXPECT_EQ(b, 6);
}

TEST(ExtensionMethods, ListsAndMaps) {
    using namespace ExtensionMethods;
    EXPECT_FALSE(Available(List<int>()) || Available(Map<int, int>()) ||
                 Available(std::shared_ptr<List<int>>()));
    EXPECT_TRUE(Available(List<int>{0}));
    EXPECT_EQ(IndexOf(List<int>{0, 5, 0, 5}, 5), 1);
    // The default value of the element type is not found even where it is in the list; the same
    // goes for the vector {0, 0} below.
    EXPECT_EQ(IndexOf(List<int>{0, 5, 0, 5}, 0), -1);
    EXPECT_EQ(IndexOf(List<Vector2Int>{{0, 0}, {2, 3}}, {0, 0}), -1);
    // Insert appends: 1, 2 becomes 1, 2, 3, and then position 1 is removed.
    EXPECT_EQ(RemoveAt(Insert(List<int>{1, 2}, 3), 1), (List<int>{1, 3}));
    EXPECT_THROW(RemoveAt(List<int>{1}, 1), std::out_of_range);
    // Gives what the second list has and the first lacks.
    EXPECT_EQ(DontExsist(List<int>{1, 2}, List<int>{2, 3}), (List<int>{3}));

    Map<int, List<int>> lists;
    // With lists as values, TryAdd appends to the list of the key; with plain values, as below, it
    // overwrites.
    TryAdd(lists, 1, 10);
    TryAdd(lists, 1, 20);
    EXPECT_EQ(lists[1], (List<int>{10, 20}));
    Map<Text, int> map;
    TryAdd(map, "a", 1);
    TryAdd(map, "a", 2);
    EXPECT_EQ(GetKeyBasedOnValue(map, 2), "a");

    // The order may change, but each key keeps its value.
    EXPECT_EQ(DictionaryExtensions::Shuffle(Map<int, int>{{1, 10}, {2, 20}}).Get(2), 20);
}

struct Pocket {
    int coins = 0;
};
struct Coat {
    std::shared_ptr<Pocket> pocket;
};
DESCRIBE(Pocket, MEMBERS(coins));
DESCRIBE(Coat, MEMBERS(pocket));

TEST(ExtensionMethods, DeepCopySharesNothing) {
    Coat original{std::make_shared<Pocket>(Pocket{5})};
    // An ordinary copy of Coat would share the Pocket through the shared_ptr, and the 9 would show
    // up in the original.
    Coat copy = ExtensionMethods::DeepCopy(original);
    EXPECT_EQ(copy.pocket->coins, 5);
    copy.pocket->coins = 9;
    EXPECT_EQ(original.pocket->coins, 5);
}

TEST(ExtensionMethods, Texts) {
    using namespace ExtensionMethods;
    // Spaces around the number are skipped, and what the handler returns is the result: -12 * 2 =
    // -24.
    EXPECT_EQ(ToInt(
                  " -12 ", [](int number) { return number * 2; }, "atk"),
              -24);
    try {
        ToInt(
            "x", [](int) {}, "atk");
        FAIL();
    } catch (const std::invalid_argument& error) {
        EXPECT_STREQ(error.what(), "Khong the parse int value, attribute name = atk");
    }
    EXPECT_EQ(ToEnum<Guild>("Smith"), Guild::Smith);
    // Upper and lower case count here, unlike in Extensions::ToEnum further down.
    EXPECT_EQ(ToEnum<Guild>("smith"), Guild::None);
    EXPECT_EQ(ListToString({1, 2, 3}), "[1, 2, 3]");

    Grid<int> cells(2, 2);
    cells(0, 0) = 1, cells(0, 1) = 2, cells(1, 0) = 3, cells(1, 1) = 4;
    // Lines run from the highest second index down to 0: first (0, 1) and (1, 1), then (0, 0) and
    // (1, 0), which is marked by brackets.
    EXPECT_EQ(Extensions::ArrayToString(cells, {{1, 0}}), "\n2\t4\t\n1\t[3]\t");
}

TEST(Extensions, LogsWhatIsNoMember) {
    std::string logged;
    LogWatcher watcher([&](LogLevel, std::string_view line) { logged = line; });
    EXPECT_EQ(Extensions::ToEnum<Guild>("smith"), Guild::Smith);
    EXPECT_EQ(logged, "");
    EXPECT_EQ(Extensions::ToEnum<Guild>("poet"), Guild::None);
    EXPECT_EQ(logged, "Cannot Parse $poet to $Guild");
}

TEST(Utils, DrawsBetweenTheNumbersOfAText) {
    std::set<float> ints, floats;
    // 500 draws make it practically certain that each possible value turns up. Whole numbers leave
    // out the upper end; decimals go in steps of 0.1 and include it.
    for (int i = 0; i < 500; ++i) {
        ints.insert(static_cast<float>(Utils::RandomMinMaxFromString<int>("1%3", '%')));
        floats.insert(Utils::RandomMinMaxFromString<float>("1%1.3", '%'));
    }
    EXPECT_EQ(ints, (std::set<float>{1, 2}));
    EXPECT_EQ(floats, (std::set<float>{1, 1.1f, 1.2f, 1.3f}));
    EXPECT_EQ(Utils::RandomMinMaxFromString<int>("1;3", '%'), 0);
    // The entry with weight 0 is not drawn; the second argument is the answer for an empty list.
    EXPECT_EQ(Utils::GetRandomValueIndex(std::vector<double>{0, 1}, 5), 1);
    EXPECT_EQ(Utils::GetRandomValueIndex(std::vector<double>{}, 5), 5);
}

TEST(Utils, Levels) {
    const int tree[] = {0, 0, 100, 300};
    // 250 reaches the 100 at index 2 but not the 300 at index 3. Starting at 4, past the end of
    // the table, gives 4 back.
    EXPECT_EQ(Utils::FindLevel(1, 250, tree, 1), 2);
    EXPECT_EQ(Utils::FindLevel(4, 250, tree, 1), 4);
    Map<Text, int> rising{{"a", 10}, {"b", 20}, {"c", 30}};
    // Positions count from 1, and a number below the first value gives 1, as does an empty map.
    EXPECT_EQ(Utils::BinarySearchIndex(rising, 30), 3);
    EXPECT_EQ(Utils::BinarySearchIndex(rising, 5), 1);
    EXPECT_EQ(Utils::BinarySearchIndex({}, 5), 1);
}

TEST(Utils, RefusesWrongEndPoints) {
    EXPECT_EQ(Utils::CreateIPEndPoint("10.0.0.1:8080").port, 8080);
    for (auto [text, message] : {std::pair{"10.0.0.1", "Invalid endpoint format"},
                                 {"::1:80", "Invalid endpoint format"},
                                 {"host:80", "Invalid ip-adress"},
                                 {"10.0.0.1:-1", "Invalid port"},
                                 {"10.0.0.1:", "Invalid port"}}) {
        try {
            Utils::CreateIPEndPoint(text);
            ADD_FAILURE() << text;
        } catch (const std::invalid_argument& error) {
            EXPECT_STREQ(error.what(), message) << text;
        }
    }
    // 70000 is a readable number but above 65535, so the exception is another one than for an
    // unreadable port.
    EXPECT_THROW(Utils::CreateIPEndPoint("10.0.0.1:70000"), std::out_of_range);
}

TEST(Utils, TurnsATableIntoJson) {
    std::string file = Files::Data("table.tsv");
    // UTF-16 with the low byte first, after its byte order mark. The zero bytes make the explicit
    // length necessary, and the literal is broken before 1 and 5 because a zero escape followed by
    // a digit would be read as one octal escape.
    Files::Write(file, std::string("\xFF\xFEi\0d\0\t\0N\0o\0t\0e\0\t\0q\0\n\0"
                                   "1\0\t\0x\0\t\0.\0"
                                   "5\0\n\0",
                                   36));
    EXPECT_EQ(Utils::CreateJsonFromCSV(file, {"designer notes"}), R"([{"id":1,"q":0.5}])");
}

TEST(GameShareUtils, OrderRacesPricesAndRewards) {
    using namespace GameShareUtils;
    for (int i = 0; i < 8; ++i) EXPECT_EQ(GetIndexByRace(GetRaceByIndex(i)), i);
    EXPECT_EQ(GetIndexByRace(ERace{}), -1);
    // The tiers fit groups of three ranks from 1 on: (8 - 1) / 3 + 1 = 3 and (21 - 1) / 3 + 1 = 7.
    // Ranks 0 and 22 lie outside and give 1.
    for (auto [rank, tier] : {std::pair{0, 1}, {8, 3}, {21, 7}, {22, 1}})
        EXPECT_EQ(GetUserTierByRank(rank), tier);
    EXPECT_EQ(FindPriceInDollar("$4.99"), 5);
    EXPECT_EQ(FindPriceInDollar("free"), 0);
    EXPECT_EQ(ConvertMD5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(GameUtils::GetGoldPackNameById(7), "com.orlent.talvenor.goldpack1");

    const auto item = [](const char* id) {
        return std::make_shared<CustomItemReward>(CustomItemReward{.itemId = id, .quantity = 3});
    };
    GiftPack custom;
    SetGiftPackRewards({item("ENHANCE_TOKEN"), item("GO")}, custom);
    // A quantity of 3 still makes one entry here, under another name, while GO keeps its number.
    EXPECT_EQ(custom.Items, List<Text>{"EnhanceTokenCommon"});
    EXPECT_EQ(custom.PrimitiveInts.Get("GO"), 3);
}

TEST(GameMath, LowerLimitWins) {
    // The limits are the wrong way round, and the lower one, 10, beats the upper one, 3.
    EXPECT_EQ(GameMath::Clamp(5, 10, 3), 10);
    EXPECT_EQ(GameMath::Clamp(9, 0, 4), 4);
    EXPECT_EQ(GameMath::CeilToInt(-2.1f), -2);
}

}  // namespace talvenor

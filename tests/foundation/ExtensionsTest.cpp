#include <gtest/gtest.h>

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "foundation/ExtensionMethods.h"

namespace talvenor {

ENUM(Guild, int16_t, None = 0, Baker = 1, Miller = 4, Smith = 64, Carter = 1024, All = 1093)

TEST(EnumExtension, ReadsMembersFromTexts) {
    struct Case {
        const char* text;
        char separator;
        int value;  // -1: refused
    };
    for (auto [text, separator, value] :
         {Case{"Smith", 0, 64}, Case{"Smith,Carter", 0, 1088}, Case{"1088", 0, 1088}, Case{"smith", 0, -1},
          Case{"", 0, -1}, Case{"Smith&Carter", '&', 1088}, Case{" Smith & Carter ", '&', 1088},
          Case{"Smith&", '&', -1}, Case{"", '&', -1}}) {
        int read = -1;
        try {
            read = static_cast<int>(separator ? EnumExtension::Parse<Guild>(text, separator)
                                              : EnumExtension::Parse<Guild>(text));
        } catch (const std::invalid_argument&) {
        }
        EXPECT_EQ(read, value) << '"' << text << '"';
    }
}

TEST(EnumExtension, SplitsFlagsIntoMembers) {
    EXPECT_EQ(EnumExtension::SplitFlagEnumToList(Guild{68}),
              (List<Guild>{Guild::Miller, Guild::Smith, Guild::All}));
    EXPECT_TRUE(EnumExtension::SplitFlagEnumToList(Guild::None).IsNull());
    EXPECT_FALSE(EnumExtension::IsSet(Guild::Baker, Guild::Miller));
    EXPECT_FALSE(EnumExtension::IsSet(Guild::All, Guild::None));
}

TEST(EnumExtension, PercentRoundsHalvesToEven) {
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
    EXPECT_EQ(IndexOf(List<int>{0, 5, 0, 5}, 0), -1);
    EXPECT_EQ(IndexOf(List<Vector2Int>{{0, 0}, {2, 3}}, {0, 0}), -1);
    EXPECT_EQ(RemoveAt(Insert(List<int>{1, 2}, 3), 1), (List<int>{1, 3}));
    EXPECT_THROW(RemoveAt(List<int>{1}, 1), std::out_of_range);
    EXPECT_EQ(DontExsist(List<int>{1, 2}, List<int>{2, 3}), (List<int>{3}));

    Map<int, List<int>> lists;
    TryAdd(lists, 1, 10);
    TryAdd(lists, 1, 20);
    EXPECT_EQ(lists[1], (List<int>{10, 20}));
    Map<Text, int> map;
    TryAdd(map, "a", 1);
    TryAdd(map, "a", 2);
    EXPECT_EQ(GetKeyBasedOnValue(map, 2), "a");

    List<int> source{1, 2, 3, 4}, drawn = GetRandomElements(source, 9);
    std::ranges::sort(drawn);
    EXPECT_EQ(drawn, source);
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
    Coat copy = ExtensionMethods::DeepCopy(original);
    EXPECT_EQ(copy.pocket->coins, 5);
    copy.pocket->coins = 9;
    EXPECT_EQ(original.pocket->coins, 5);
}

TEST(ExtensionMethods, Texts) {
    using namespace ExtensionMethods;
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
    std::string logged;
    LogWatcher watcher([&](LogLevel, std::string_view line) { logged = line; });
    EXPECT_EQ(ToEnum<Guild>("smith"), Guild::None);
    EXPECT_EQ(Extensions::ToEnum<Guild>("smith"), Guild::Smith);
    EXPECT_EQ(logged, "");
    EXPECT_EQ(Extensions::ToEnum<Guild>("poet"), Guild::None);
    EXPECT_EQ(logged, "Cannot Parse $poet to $Guild");
    EXPECT_EQ(ListToString({1, 2, 3}), "[1, 2, 3]");

    Grid<int> cells(2, 2);
    cells(0, 0) = 1, cells(0, 1) = 2, cells(1, 0) = 3, cells(1, 1) = 4;
    EXPECT_EQ(Extensions::ArrayToString(cells, {{1, 0}}), "\n2\t4\t\n1\t[3]\t");
}

}  // namespace talvenor

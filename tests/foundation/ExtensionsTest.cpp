#include <gtest/gtest.h>

#include <functional>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/values/Map.h"
#include "foundation/EnumExtension.h"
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

TEST(ExtensionMethods, DrawsElementsWithoutRepeating) {
    List<int> source{1, 2, 3, 4}, drawn = ExtensionMethods::GetRandomElements(source, 9);
    std::ranges::sort(drawn);
    EXPECT_EQ(drawn, source);
}

TEST(Extensions, DrawsOneElementAsLikelyAsItsWeight) {
    const List<int> weights{0, 1, 3, 0};
    Map<int, int> drawn = kEmpty;
    for (int i = 0; i < 4000; ++i) ++drawn[Extensions::GetRandomByWeight(weights, std::identity())];
    EXPECT_EQ(drawn.Get(0), 0);
    EXPECT_NEAR(drawn.Get(3), 3000, 200);
    EXPECT_TRUE(weights.Contains(Extensions::GetRandom(weights)));
    EXPECT_EQ(Extensions::GetRandom(List<int>(kEmpty)), 0);
}

}  // namespace talvenor

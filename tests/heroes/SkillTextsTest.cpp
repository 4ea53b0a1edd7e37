#include <gtest/gtest.h>

#include "battle/presentation/UISkillInfoComp.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

TEST(SkillTexts, TellWhatEachLevelDoes) {
    GameConfigManager::LoadAll();
    const auto describe = [](const char* skill, int level) {
        return UISkillInfoComp::Describe({skill, 0, ItemRarity::Epic, level},
                                         [](int of, int heroLevel, const std::string& text) {
                                             EXPECT_EQ(heroLevel > 1, of > 1);
                                             return std::to_string(of) + (text.empty() ? "?" : ".");
                                         });
    };
    const auto locked = describe("AresUltimate", -1);
    EXPECT_EQ(locked.name, "Meteor Spear (Level 0)");
    EXPECT_EQ(locked.first, "1.");
    EXPECT_EQ(locked.further, "2.\n3.");
    EXPECT_EQ(describe("BomberBossUltimate", 1).name.find("Level"), std::string::npos);
    const auto unknown = describe("NobodyUltimate", 1);
    EXPECT_EQ(unknown.first + unknown.further, "");
}

}  // namespace talvenor

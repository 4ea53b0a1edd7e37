#include <gtest/gtest.h>

#include <algorithm>
#include <iterator>

#include "battle/actions/ProjectileAction.h"
#include "battle/skills/Ability.h"
#include "engine/core/Log.h"
#include "engine/describe/Asset.h"

namespace talvenor {

// If designers misspell a class or a member, the asset loses it, and only the log says so.
TEST(ShippedAssets, LoadWithoutAComplaint) {
    LogWatcher watcher([](LogLevel level, std::string_view line) {
        if (level == LogLevel::Error) ADD_FAILURE() << line;
    });
    std::vector<std::string> paths;
    for (const char* folder : {"Arenas", "ElderTree", "Figures", "Runes", "Shakes", "Skills", "Sounds/Buses",
                               "TestHero", "Tutorial"})
        std::ranges::copy(Assets::PathsBelow(folder), std::back_inserter(paths));
    std::erase(paths, "Tutorial/TutorialManager");  // the design of an object, and no asset
    EXPECT_GT(paths.size(), 1000u);
    for (const std::string& path : paths) {
        Ref<Asset> asset = Assets::Load(path);
        EXPECT_TRUE(asset) << path;
        if (Ref<Ability> ability = asset.As<Ability>())
            for (const auto& actions : ability->ActionsController) {
                EXPECT_LE(actions->delayTime, actions->TotalTime) << path << " ends before it acts";
                for (const Ref<KSkill::Action>& action : actions->Actions)
                    EXPECT_FALSE(action.As<KSkill::ProjectileAction_>())
                        << path << " throws what nobody moves";
            }
    }
}

}  // namespace talvenor

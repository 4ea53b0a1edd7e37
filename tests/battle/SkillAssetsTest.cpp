#include <gtest/gtest.h>

#include "battle/actions/ProjectileAction.h"
#include "battle/skills/Ability.h"
#include "engine/core/Log.h"
#include "engine/describe/Asset.h"

namespace talvenor {

// With a misspelt member a skill loses an effect, and only the log says so.
TEST(SkillAssets, LoadWithoutComplaint) {
    LogWatcher watcher([](LogLevel level, std::string_view line) {
        if (level == LogLevel::Error) ADD_FAILURE() << line;
    });
    std::vector<std::string> paths = Assets::PathsBelow("Skills");
    EXPECT_GT(paths.size(), 200u);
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

#include <gtest/gtest.h>

#include <string>

#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "battle/units/AIController.h"
#include "engine/Loop.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "platform/PlatformUtils.h"
#include "support/Battle.h"

namespace talvenor {

// Skills ask for effects, camera shakes and pictures by their names. If nothing has a name, players just
// don't see it, and only a warning tells of it.
TEST(HeroSkills, AskForNothingThatIsMissing) {
    Battle battle({Dummy()}, {Dummy()});
    PlatformUtils::isHeadless = false;
    std::string warnings;
    const LogWatcher watcher([&](LogLevel level, std::string_view line) {
        if (level >= LogLevel::Warning) warnings.append(line).append("\n");
    });
    const auto heroes = GameConfigManager::configHero->Records();
    constexpr size_t kTeam = 7;
    for (const int level : {1, 60, 130})  // the three levels of an ultimate
        for (size_t first = 0; first < heroes.size(); first += 2 * kTeam) {
            battle.Game().ResetGame();
            battle.Game().heroesManager->ClearAll();
            Loop::Frame(1.0 / 60);
            for (size_t i = 0; i < 2 * kTeam; ++i)
                UnitLoader::Add({.idx = static_cast<int>(i % kTeam),
                                 .id = heroes[(first + i) % heroes.size()]->id,
                                 .level = level,
                                 .tier = 4,
                                 .signatureLevel = 30},
                                i < kTeam ? "Player" : "Enemy");
            battle.Game().StartBattle();
            for (const Ref<AIController>& unit : battle.Game().heroesManager->listHeroOnBoard)
                if (unit) unit->Character()->SetFury(100);
            for (int frame = 0; frame < 6 * 60 && !battle.Game().isEndGame; ++frame) Loop::Frame(1.0 / 60);
        }
    PlatformUtils::isHeadless = true;
    EXPECT_EQ(warnings, "");
}

}  // namespace talvenor

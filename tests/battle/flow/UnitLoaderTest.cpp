#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "model/heroes/HeroHelper.h"
#include "support/Battle.h"

namespace talvenor {

/// A rented hero brings its owner's elder tree.
TEST(UnitLoader, ATeamIsAsStrongAsThePagesOfItsHeroesSay) {
    const Battle battle({Dummy()}, {Dummy()});
    SetPlayerMe(std::make_shared<ClientDataPlayer>("me"));
    const ChessManager& units = *battle.Game().heroesManager;
    const int others = units.GetPlayerPowerRating();
    const BattleHeroInfo rented{.idx = 1, .id = 2, .level = 170, .tier = 4, .levelTree = 31};
    UnitLoader::AddWithSavedHp(rented, "Player");
    EXPECT_EQ(units.GetPlayerPowerRating() - others, HeroHelper::FindHeroStats(rented).power);
    SetPlayerMe(nullptr);
}

}  // namespace talvenor

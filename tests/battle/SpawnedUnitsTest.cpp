#include <gtest/gtest.h>

#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/skills/AbilityManager.h"
#include "battle/units/AIController.h"
#include "battle/units/CCharacterManager.h"
#include "battle/units/SpawnedUnits.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

using Joins = SpawnedUnits::Joins;

struct Counts {
    size_t heroes, units, registered;
    int cells;
    bool operator==(const Counts&) const = default;
};
Counts Count(const Battle& battle) {
    const ChessManager& roster = *battle.Game().heroesManager;
    return {roster.listHeroOnBoard.size(), roster.listUnitOnBoard.size(),
            CCharacterManager::Instance().GetAllCharacter().size(),
            battle.Game().chessBoard->FindEmptySquares().Count()};
}

TEST(SpawnedUnits, FightForTheirOriginalsSideUntilTheyAreTakenAway) {
    Battle battle({Dummy().Level(100).At(2, 2)}, {Dummy().At(2, 3)});
    const Counts before = Count(battle);
    battle.Mine()->SetMaxHP(5000);
    battle.Mine()->SetCurrentHp(5000);
    const Battle::Unit half =
        SpawnedUnits::Make(battle.Mine(), {2, 2}, {.type = CharacterType::Illusions, .share = 0.5f});
    EXPECT_EQ(half->MaxHP(), 2500);
    EXPECT_EQ(half->CurrentHp(), 2500);
    EXPECT_NEAR(half->AttackDamage(), battle.Mine()->AttackDamage() / 2, 1);
    EXPECT_EQ(half->AttackSpeed(), battle.Mine()->AttackSpeed());
    EXPECT_EQ(half->Type_, CharacterType::Illusions);
    EXPECT_EQ(Count(battle),
              (Counts{before.heroes + 1, before.units + 1, before.registered + 1, before.cells - 1}));
    EXPECT_EQ(battle.Mine()->GridPoint(), Vector2Int(2, 2)) << "driven from its cell";

    battle.Enemy()->SetRecovery(0);
    battle.Run(5);
    EXPECT_GT(Lost(battle.Enemy()), 0);
    SpawnedUnits::Despawn(half);
    EXPECT_FALSE(half);
    EXPECT_EQ(Count(battle), before);
    battle.Run(1);
    EXPECT_EQ(battle.errors, "");
}

TEST(SpawnedUnits, WearTheirOriginalsSkin) {
    Battle battle({Dummy()}, {Dummy()});
    const ConfigHeroSkinRecord& skin = *GameConfigManager::configHeroSkin->Records()[0];
    battle.Mine()->skinId = skin.id;
    EXPECT_EQ(SpawnedUnits::Make(battle.Mine(), {0, 0}, {})->Owner().name, skin.name);
}

TEST(SpawnedUnits, JoinWhatTheyAreMeantTo) {
    Battle battle({Dummy()}, {Dummy()});
    const Counts before = Count(battle);
    const Battle::Unit ward = SpawnedUnits::Make(battle.Mine(), {0, 0}, {.joins = Joins::Units});
    const Battle::Unit alone = SpawnedUnits::Make(battle.Mine(), {0, 1}, {.joins = Joins::Nothing});
    EXPECT_EQ(alone->UDID, -1);
    EXPECT_EQ(Count(battle),
              (Counts{before.heroes, before.units + 1, before.registered + 1, before.cells - 2}));

    // The next battle begins without them.
    AbilityManager::Instance().ClearAll();
    EXPECT_FALSE(ward || alone);
    EXPECT_EQ(Count(battle), before);
}

TEST(SpawnedUnits, NeedAFreeCell) {
    Battle battle({Dummy()}, {Dummy()});
    while (battle.Game().chessBoard->FindEmptySquares().Count() > 0)
        ASSERT_TRUE(SpawnedUnits::Make(battle.Mine(), {2, 2}, {.joins = Joins::Nothing}));
    EXPECT_FALSE(SpawnedUnits::Make(battle.Mine(), {2, 2}, {}));
}

}  // namespace
}  // namespace talvenor

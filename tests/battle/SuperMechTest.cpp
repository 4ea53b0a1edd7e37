#include <gtest/gtest.h>

#include <set>

#include "battle/board/ChessManager.h"
#include "battle/flow/FinishedBattle.h"
#include "battle/skills/AbilityManager.h"
#include "battle/synergies/RaceClassBuffGiver.h"
#include "battle/units/AIController.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/GameConfigManager.h"
#include "model/items/HeroGearInfo.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

using Unit = Battle::Unit;

const std::initializer_list<Hero> kMachines = {Hero("Rivet").Level(10),  Hero("ClockCrank").Level(11),
                                               Hero("Dinger").Level(11), Hero("Bomber").Level(12),
                                               Hero("Timble").Level(12), Hero("Rivet").Level(200)};

/// A battle in which five machines fight as one from the first step on.
class GreatMachine : public Battle {
public:
    GreatMachine() : Battle(kMachines, {Dummy().Level(130)}) {
        AbilityManager::Instance().ClearAll();
        Game().heroesManager->ResetHeroFromRetry();
        RaceClassBuffGiver::Instance().IsDisable = false;
        Game().StartBattle();
        for (const Ref<AIController>& unit : Game().heroesManager->listUnitOnBoard)
            if (unit->Id() == 65) mech = unit->Character();
    }
    int Standing() const {
        int count = 0;
        for (size_t i = 0; i < kMachines.size(); ++i)
            count += Mine(i)->Owner().IsActive() && !Mine(i)->IsDied();
        return count;
    }
    Unit mech;
};

TEST(Machines, JoinAndComeApart) {
    GreatMachine battle;
    const Unit& mech = battle.mech;
    ASSERT_TRUE(mech);
    EXPECT_EQ(battle.Standing(), 1) << "the strongest stays out";
    EXPECT_TRUE(battle.Mine(5)->Owner().IsActive());
    EXPECT_EQ(mech->level, 11);
    EXPECT_EQ(mech->PercentDecreaseDamge(), 5) << "one for each that is inside";
    float hp = 0;
    for (size_t i = 0; i < 5; ++i) hp += static_cast<float>(battle.Mine(i)->MaxHP());
    EXPECT_GT(mech->MaxHP(), hp / 2);
    battle.Run(5);
    EXPECT_GT(Lost(battle.Enemy()), 0);
    EXPECT_EQ(battle.Standing(), 1);

    battle.Mine(0)->SetCurrentHp(1);  // too little to share
    Kill(mech);
    EXPECT_FALSE(battle.Game().heroesManager->IsAllPlayerDied());
    battle.Run(1);
    EXPECT_TRUE(mech->IsDied());
    EXPECT_EQ(battle.Standing(), 5);
    std::set<std::pair<int, int>> cells;
    for (size_t i = 1; i < 6; ++i) {
        const Unit& piece = battle.Mine(i);
        cells.insert({piece->GridPoint().x, piece->GridPoint().y});
        if (i < 5) EXPECT_NEAR(piece->CurrentHpPercent(), 50, 15) << i;
        EXPECT_TRUE(piece->IsTargetable() && piece->IsCanMove()) << i;
        EXPECT_TRUE(piece->skillController) << i;
    }
    EXPECT_EQ(cells.size(), 5);
    const float lost = Lost(battle.Enemy());
    battle.Run(5);
    EXPECT_GT(Lost(battle.Enemy()), lost);
    EXPECT_EQ(battle.errors, "");
}

TEST(Machines, ShareWhatTheyHaveDoneTogether) {
    GreatMachine battle;
    battle.Enemy()->SetRecovery(0);
    battle.Run(5);
    const float lost = Lost(battle.Enemy());
    battle.Game().ChangeGamePhase(GamePhase::END, BattleResult::WIN);
    int64_t dealt = 0, healed = 0;
    const auto finished = FinishedBattle::Of(battle.Game(), BattleResult::WIN);
    for (const auto& hero : finished->log->playerStatistics) {
        dealt += hero->dealDamage;
        healed += hero->heal;
    }
    EXPECT_GT(lost, 0);
    EXPECT_EQ(static_cast<float>(dealt), lost);
    EXPECT_LT(healed, 100) << "it was made, not healed";
}

TEST(Machines, StandAloneAgainWhenTheBattleIsOver) {
    for (const bool isSplit : {false, true}) {
        GreatMachine battle;
        battle.Run(1);
        if (isSplit) Kill(battle.mech);
        AbilityManager::Instance().ClearAll();
        battle.Run(2);
        EXPECT_EQ(battle.Standing(), 6);
        EXPECT_FALSE(battle.mech);
        EXPECT_EQ(battle.errors, "");
    }
}

TEST(Machines, HaveTheArtifactsOfTheirPartsWhenTheFightBegins) {
    Battle battle(kMachines, {Rock()});
    const int bolt = GameConfigManager::ConfigArtifact->GetArtifactByCatalogId("ZEUS_MASTER_BOLT")->id;
    battle.Mine(2)->listGearEquipped = {std::make_shared<HeroGearInfo>(HeroGearInfo{.id = bolt, .lv = 5})};
    AbilityManager::Instance().ClearAll();
    battle.Game().heroesManager->ResetHeroFromRetry();
    RaceClassBuffGiver::Instance().IsDisable = false;
    battle.Game().BeginPreparation();
    battle.Run(4.5f);
    const auto& units = battle.Game().heroesManager->listUnitOnBoard;
    const auto mech = std::ranges::find(units, 65, [](const auto& unit) { return unit->Id(); });
    ASSERT_NE(mech, units.end());
    const float strength = (*mech)->Character()->AttackDamage();
    battle.Run(8);
    EXPECT_GT((*mech)->Character()->AttackDamage(), strength) << "it grows with time";
    EXPECT_EQ(battle.errors, "");
}

TEST(SuperMech, IsTheSumOfItsParts) {
    Battle battle({Hero("SuperMech").Level(130).Idle()}, {Dummy()});
    battle.Run(0.5f);
    EXPECT_EQ(battle.Mine()->PercentDecreaseDamge(), 10);
    EXPECT_EQ(battle.Mine()->PercentDamageDeal(), 110);
}

TEST(SuperMech, CantBeHeldWhileItUsesItsUltimate) {
    Battle battle({Hero("SuperMech").At(2, 2).Level(130)}, {Dummy().At(2, 4).Level(130)});
    const Unit& mech = battle.Mine();
    battle.Run(0.1f);
    mech->DoStun(std::make_shared<CCValueTimer>(9.0f), nullptr);
    mech->SetFury(100);
    battle.Run(1);
    EXPECT_TRUE(mech->IsImmuned());
    EXPECT_FALSE(mech->IsStunned()) << "it shakes off what held it";
    battle.Run(3);
    EXPECT_FALSE(mech->IsImmuned());
}

}  // namespace
}  // namespace talvenor

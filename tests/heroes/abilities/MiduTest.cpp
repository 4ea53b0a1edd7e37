#include <gtest/gtest.h>

#include "battle/actions/Resurrection.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/KMathf.h"
#include "battle/skills/AbilityManager.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Midu, RidesAnAllyUntilOneOfThemCantGoOn) {
    for (const bool falls : {false, true}) {
        Battle battle({Hero("Midu").At(2, 2).Level(130).Fury(100), Dummy().At(1, 2).Level(130), Dummy()},
                      {Dummy().Level(130)});
        const Battle::Unit &midu = battle.Mine(), &ally = battle.Mine(1);
        const float strength = ally->AttackDamage(), fury = ally->Fury();
        ally->PrevExecuteManaChange.Add(ally, [](int) { return 0; });  // from its own blows
        battle.Run(2.5f);
        EXPECT_TRUE(midu->IsCantBeChosen() && midu->IsIgnoreAllDamage());
        EXPECT_NEAR(ally->AttackDamage(), strength * 1.6f, 1);
        if (falls) ally->OnTakeSkillDamage({.amount = 1e8f, .type = DamageType::Pure});
        battle.Run(falls ? 0.1f : 4);
        EXPECT_FALSE(midu->IsCantBeChosen() || midu->IsIgnoreAllDamage() || midu->IsDisarmed());
        EXPECT_TRUE(BoardGeometryHexagon::CheckValidGrid(midu->GridPoint()));
        EXPECT_EQ(midu->GetTransform().LocalScale(), Vector3(1));
        if (falls) continue;
        EXPECT_NEAR(ally->AttackDamage(), strength, 1);
        EXPECT_EQ(ally->Fury(), fury + 5 * 12);
    }
}

TEST(Midu, AnswersOnceWhenHeComesBackWhileHeCheers) {
    Battle battle({Hero("Midu").Idle().At(2, 2).Level(130)}, {Dummy()});
    const Battle::Unit& midu = battle.Mine();
    battle.Run(0.1f);
    midu->OnTakeSkillDamage({.amount = 0.5f * static_cast<float>(midu->MaxHP()), .type = DamageType::Pure});
    battle.Run(0.1f);
    const auto abilities = [] { return AbilityManager::Instance().AllAbilityInGame.size(); };
    const size_t before = abilities();
    KExecuteUnit::Announce(midu, midu, midu->GridPoint());
    EXPECT_EQ(abilities(), before + 1);
}

TEST(Midu, CheersUpTheOthersWhenHeIsHurtAndRestsThen) {
    Battle battle({Hero("Midu").Idle().At(2, 2).Level(130), Dummy().At(1, 2).Level(130)}, {Dummy()});
    const Battle::Unit& ally = battle.Mine(1);
    battle.Run(0.1f);
    const float defence = ally->Defense(), strength = ally->AttackDamage();
    battle.Mine()->OnTakeSkillDamage(
        {.amount = 0.5f * static_cast<float>(battle.Mine()->MaxHP()), .type = DamageType::Pure});
    battle.Run(0.1f);
    const auto isCheered = [&] {
        EXPECT_EQ(ally->Defense() > defence * 1.1f, ally->AttackDamage() > strength * 1.1f);
        return ally->Defense() > defence * 1.1f;
    };
    EXPECT_TRUE(isCheered());
    battle.Run(10);
    EXPECT_FALSE(isCheered());
    battle.Run(5);
    EXPECT_TRUE(isCheered());
}

}  // namespace talvenor

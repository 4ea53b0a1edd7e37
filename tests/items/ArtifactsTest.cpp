#include "battle/services/DamageListeners.h"
#include "items/artifacts/ArtifactManager.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/GameConfigManager.h"
#include "model/items/HeroGearInfo.h"
#include "support/Blows.h"

// What worn artifacts do in battle.

namespace talvenor {
namespace {

using Unit = Battle::Unit;

void Wear(const Unit& unit, const char* artifact, int star) {
    const int id = GameConfigManager::ConfigArtifact->GetArtifactByCatalogId(artifact)->id;
    unit->listGearEquipped = {std::make_shared<HeroGearInfo>(HeroGearInfo{.id = id, .lv = star})};
    ArtifactManager::Instance().InitAI(unit);
}

TEST(Artifacts, ArtifactsGetStrongerWithStars) {
    Battle battle({Dummy().Level(100)}, {Rock()});
    const float own = battle.Mine()->AttackDamage();
    for (const auto& [star, percent] : {std::pair{0, 3}, {1, 3}, {2, 5}, {4, 5}, {5, 8}}) {
        Wear(battle.Mine(), "ZEUS_MASTER_BOLT", star);  // replaces the one before
        EXPECT_NEAR(battle.Mine()->AttackDamage() / own, 1 + 0.01f * static_cast<float>(percent), 1e-4)
            << star;
    }
    battle.Run(16.1f);
    EXPECT_NEAR(battle.Mine()->AttackDamage() / own, 1.16f, 1e-4) << "two steps of 4";
    EXPECT_EQ(battle.errors, "");
}

TEST(Artifacts, GoOnWithWhoeverTakesTheHoldersPlace) {
    Battle battle({Dummy().Level(100), Dummy().Level(100)}, {Rock()});
    const Unit &old = battle.Mine(), &successor = battle.Mine(1);
    const float own = old->AttackDamage();
    Wear(old, "ZEUS_MASTER_BOLT", 5);
    ArtifactManager::Instance().Switch(old, successor);
    ArtifactManager::Instance().Switch(old, successor);
    EXPECT_NEAR(old->AttackDamage(), own, 0.01f);
    EXPECT_NEAR(successor->AttackDamage() / own, 1.08f, 1e-4);
    ArtifactManager::Instance().Switch(successor, old);
    battle.Run(8.1f);
    EXPECT_NEAR(successor->AttackDamage(), own, 0.01f);
    EXPECT_NEAR(old->AttackDamage() / own, 1.12f, 1e-4);
}

TEST(Artifacts, AegisShieldsWithEachUltimate) {
    Battle battle({Hero("Durin").At(3, 3).Level(100)}, {Rock().At(3, 4)});
    const Unit& durin = battle.Mine();
    Wear(durin, "ZEUS_AEGIS", 5);
    for (int use = 0; use < 2; ++use) {
        Wound(durin, 0.1f);
        EXPECT_NEAR(Lost(durin), 0.1f * static_cast<float>(durin->MaxHP()), 2) << "no shield yet";
        durin->SetCurrentHp(static_cast<float>(durin->MaxHP()));
        durin->SetFury(100);
        ASSERT_TRUE(Happens(battle, 5, [&] { return durin->IsImmuned(); }));
        Wound(durin, 0.1f);
        EXPECT_EQ(Lost(durin), 0);
        Wound(durin, 0.3f);
        EXPECT_NEAR(Lost(durin) / static_cast<float>(durin->MaxHP()), 0.2f, 0.01f) << "a fifth of his HP";
        durin->SetCurrentHp(static_cast<float>(durin->MaxHP()));
        battle.Run(7);
        EXPECT_FALSE(durin->IsImmuned());
    }
}

TEST(Artifacts, ChaliceWantsToBeAlone) {
    Battle battle({Dummy().At(3, 3).Level(100)}, {Rock().At(3, 4)});
    const Unit& holder = battle.Mine();
    const float own = holder->AttackDamage();
    Wear(holder, "ZEUS_CHALICE", 5);
    EXPECT_NEAR(holder->AttackDamage() / own, 1.24f, 1e-4);
    battle.Run(0.6f);
    EXPECT_NEAR(holder->AttackDamage(), own, 0.01f) << "an enemy is near";
    battle.Run(8.5f);
    EXPECT_NE(battle.Enemy()->GridPoint(), Vector2Int(3, 4)) << "and is pushed away";
    EXPECT_NEAR(holder->AttackDamage() / own, 1.24f, 1e-4);
}

TEST(Artifacts, CrownHealsAtFirst) {
    Battle battle({Dummy().Level(100), Dummy().Level(100)}, {Rock()});
    const Unit& holder = battle.Mine();
    Wound(holder, 0.5f);
    Wound(battle.Mine(1), 0.5f);
    Wear(holder, "ZEUS_CROWN", 0);
    battle.Run(12);
    const float healed = Lost(battle.Mine(1)) - Lost(holder);
    EXPECT_NEAR(healed / static_cast<float>(holder->MaxHP()), 0.1f, 0.015f);
    battle.Run(5);
    EXPECT_NEAR(Lost(battle.Mine(1)) - Lost(holder), healed, 1);
}

TEST(Artifacts, DrapeHelpsTheWounded) {
    Battle battle({Dummy().Level(100)}, {Rock()});
    const Unit& holder = battle.Mine();
    const float own = holder->PercentHealingIsAmplified();
    Wear(holder, "ZEUS_DRAPE", 0);
    for (const auto& [health, more] : {std::pair{1.0f, 10}, {0.55f, 16}, {0.1f, 28}, {0.9f, 10}}) {
        holder->SetCurrentHp(health * static_cast<float>(holder->MaxHP()));
        EXPECT_NEAR(holder->PercentHealingIsAmplified() - own, more, 0.01f) << health;
    }
}

TEST(Artifacts, GauntletAnswersCriticalHits) {
    Battle battle({Dummy().Level(100)}, {Rock()});
    const Unit& holder = battle.Mine();
    const float speed = holder->AttackSpeed(), harm = holder->PercentExtraCriticalDamage();
    Wear(holder, "ZEUS_GAUNTLET", 5);
    for (int hit = 0; hit < 2; ++hit) {
        ListenCriticalDamageAble::Notify(holder, battle.Enemy(), 1);
        battle.Run(3);
        EXPECT_NEAR(holder->AttackSpeed() / speed, 1.3f, 0.01f) << "once, however many there are";
        EXPECT_NEAR(holder->PercentExtraCriticalDamage() - harm, 25, 0.01f);
    }
    battle.Run(1.1f);
    EXPECT_NEAR(holder->AttackSpeed(), speed, 0.01f);
}

TEST(Artifacts, TalariaBringFuryAndLeaveItToTheOthers) {
    Battle battle({Dummy(), Dummy(), Dummy(), Dummy(), Dummy()}, {Rock()});
    const Unit& holder = battle.Mine();
    Wear(holder, "ZEUS_TALARIA", 5);
    battle.Run(4.1f);
    EXPECT_NEAR(holder->Fury(), 12, 0.01f);
    holder->SetFury(90);
    battle.Mine(1)->SetFury(95);
    Wound(holder, 1);
    EXPECT_EQ(holder->Fury(), 0);
    // Each gets 22. What the first has no room for is shared out again.
    EXPECT_EQ(battle.Mine(1)->Fury(), 100);
    float all = 0;
    for (size_t i = 2; i < 5; ++i) all += battle.Mine(i)->Fury();
    EXPECT_EQ(all, 85);
}

}  // namespace
}  // namespace talvenor

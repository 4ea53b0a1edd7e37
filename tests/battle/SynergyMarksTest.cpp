#include <gtest/gtest.h>

#include "engine/draw/Shape.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "foundation/POOL.h"
#include "items/runes/Deal_Damage_Percent.h"
#include "spare/ACSynergyManager.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

int Shown(std::string_view name) {
    int count = 0;
    for (const Ref<Shape>& mark : Scenes::Find(POOL::KEY)->GetAllInChildren<Shape>(true))
        count += mark->Owner().name == name && mark->Owner().IsActive();
    return count;
}

TEST(SynergyMarks, AreAsManyAsUnitsAndCells) {
    Battle battle({Dummy(), Dummy(), Dummy()}, {Dummy()});
    ACSynergyManager& marks = ACSynergyManager::Instance();
    marks.RaceRecalculate({battle.Mine(0), battle.Mine(1), battle.Mine(2)});
    marks.RaceRecalculate({battle.Mine(0), battle.Mine(1)});
    EXPECT_EQ(Shown("EffectSynery"), 3);
    marks.AdJustListEffect({battle.Mine(2)});
    EXPECT_EQ(Shown("EffectSynery"), 1);
    marks.ShowRange(2, 3, 2);
    EXPECT_EQ(Shown("HighLighRange"), 18);
    marks.ShowRange(2, 3, 1);
    EXPECT_EQ(Shown("HighLighRange"), 6);
    marks.Hide();
    EXPECT_EQ(Shown("EffectSynery") + Shown("HighLighRange"), 0);
}

TEST(Deal_Damage_Percent, GoesByTheAttackDamageOfItsHero) {
    Battle battle({Dummy().Level(130)}, {Dummy()});
    const Battle::Unit& hero = battle.Mine();
    const float plain = hero->AttackDamage();
    Deal_Damage_Percent rune;
    rune.Target = hero;
    rune.value = 15;
    rune.OnInit();
    EXPECT_NEAR(hero->AttackDamage(), plain + 0.15f * static_cast<float>(hero->charAttr->baseAttr.atkDamage),
                0.1f);
    rune.OnDestroy();
    EXPECT_EQ(hero->AttackDamage(), plain);
}

}  // namespace
}  // namespace talvenor

#include <gtest/gtest.h>

#include "battle/units/SpawnedUnits.h"
#include "heroes/abilities/Bomber.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Bomber, EndsFailingIllusionsNearHim) {
    Battle battle({Hero("Bomber").At(2, 2).Level(130).Fury(100)}, {Dummy().At(2, 5).Level(130)});
    const auto illusion = [&](Vector2Int cell, float hp) {
        const Ref<BaseCharacter> unit = SpawnedUnits::Make(
            battle.Enemy(), cell, {.type = CharacterType::Illusions, .joins = SpawnedUnits::Joins::Units});
        unit->SetCurrentHp(static_cast<float>(unit->MaxHP()) * hp);
        unit->DoRoot(std::make_shared<CCConst_>(99.0f, true), nullptr);
        return unit;
    };
    const Ref<BaseCharacter> weak = illusion({2, 3}, 0.3f), strong = illusion({1, 2}, 0.9f);
    battle.Run(3.5f);
    EXPECT_TRUE(weak->IsDied());
    EXPECT_FALSE(strong->IsDied());
}

TEST(Bomber, StunsOnceWhoeverIsTooFarForHisFriends) {
    Battle battle({Hero("Bomber").Idle().At(2, 2).Level(130)},
                  {Dummy().At(2, 3).Level(130), Dummy().At(2, 6).Level(130)});
    BomberSuicideDamageNormmalize power;
    power.normalizeTime = power.stunTime = power.outsideStunTime = 1;
    power.factor = 2;
    power.Owner_ = battle.Mine();
    power.percentDamageBonus = 50;
    power.suicideSquadRange = 2;
    power.isDamageOutside = true;
    DamagedHasVistior hit(200);
    EXPECT_EQ(power.CalculateExtraWithData(hit, battle.Enemy()), 100);
    EXPECT_TRUE(battle.Enemy(0)->IsStunned() && battle.Enemy(1)->IsStunned());
    const float lost = Lost(battle.Enemy(1));
    EXPECT_GT(lost, 0);
    power.CalculateExtraWithData(hit, battle.Enemy());
    EXPECT_EQ(Lost(battle.Enemy(1)), lost);
}

}  // namespace talvenor

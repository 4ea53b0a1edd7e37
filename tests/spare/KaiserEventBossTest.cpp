/*
 * Checks the stat bonuses that a boss derives from its level against the plain hero formula, by
 * way of the controller that initialises it.
 */
#include <gtest/gtest.h>

#include "battle/units/AIController.h"
#include "battle/units/CharacterData.h"
#include "engine/scene/SceneObject.h"
#include "model/heroes/HeroHelper.h"
#include "spare/KaiserEventBoss.h"
#include "support/Battle.h"

namespace talvenor {

TEST(KaiserEventBoss, GetsTougherEveryTwentyLevels) {
    Battle battle({Dummy()}, {Dummy()});
    constexpr int kKaiser = 18;
    const auto data = std::make_shared<BossData>(kKaiser);
    AIController& controller = SceneObject::Create("Kaiser")->GetOrAdd<AIController>();
    auto& boss = controller.AddCharacter<KaiserEventBoss>();
    boss.SetId(kKaiser);
    boss.level = 45;
    // Init runs twice on the same boss because the bonuses must not pile up: the second pass still
    // expects 8 times the defense, not 64, and 6 more resistance, not 12.
    for (int battles = 0; battles < 2; ++battles) {
        controller.Init(&battle.Game(), data);
        EXPECT_EQ(boss.Defense(),
                  static_cast<float>(8 * HeroHelper::BasicAttribute(data->info, {.level = 45}).defense));
        EXPECT_EQ(boss.MaxDamagedCanReceive, 8u * static_cast<uint32_t>(boss.MaxHP()));
        EXPECT_EQ(boss.PhysicResist(), data->info.physicResist + 6);
        EXPECT_EQ(boss.Type_, CharacterType::Boss);
    }
}

}  // namespace talvenor

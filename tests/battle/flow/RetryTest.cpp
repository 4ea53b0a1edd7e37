#include <gtest/gtest.h>

#include <bit>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "battle/units/AIController.h"
#include "engine/Loop.h"
#include "engine/math/Random.h"
#include "engine/scene/Scenes.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

/// Returns a hash of everybody's HP and fury after each second, from the moment at which the units appear.
static std::vector<uint64_t> Course() {
    constexpr int kSeconds = 24;
    GameManager& battle = *GameManager::instance;
    Random::Battle().Seed(7);
    battle.BeginPreparation();
    std::vector<uint64_t> course;
    for (int second = 0; second < kSeconds; ++second) {
        Loop::Run(1);
        uint64_t sum = 0;
        for (const Ref<AIController>& unit : battle.heroesManager->listHeroOnBoard)
            if (unit)
                sum = (sum ^ std::bit_cast<uint32_t>(unit->Character()->CurrentHp()) ^
                       std::bit_cast<uint32_t>(unit->Character()->Fury())) *
                      0x100000001B3ull;
        course.push_back(sum);
    }
    return course;
}

// The units are reused, and nothing of the last battle may stay with them.
TEST(Retry, IsTheSameFight) {
    PlatformUtils::isHeadless = true;
    GameConfigManager::LoadAll();
    const auto heroes = GameConfigManager::configHero->Records();
    constexpr size_t kTeam = 7;
    for (size_t first = 0; first + kTeam < heroes.size(); first += kTeam) {
        Loop::Reset();
        Scenes::Load("scene_battle");
        Loop::Run(0.05);
        const auto put = [](const ConfigHeroRecord& hero, size_t slot, const char* side) {
            constexpr int kHighest = 30, kForSignatures = 4;
            UnitLoader::Add({.idx = static_cast<int>(slot),
                             .id = hero.id,
                             .level = 130,
                             .tier = kForSignatures,
                             .signatureLevel = kHighest},
                            side);
        };
        std::string names;
        for (size_t slot = 0; slot < kTeam; ++slot) {
            put(*heroes[first + slot], slot, "Player");
            put(*heroes[(first + kTeam + slot) % heroes.size()], slot, "Enemy");
            names += heroes[first + slot]->name + " ";
        }
        SCOPED_TRACE(names);
        const std::vector<uint64_t> course = Course();
        GameManager::instance->RetryGame();
        EXPECT_EQ(Course(), course);
    }
    Loop::Reset();
}

}  // namespace talvenor

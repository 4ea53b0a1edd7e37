#include "model/events/EventBoss.h"

#include <stdexcept>

#include "engine/values/FindBy.h"
#include "model/battle/GameMode.h"
#include "model/battle/SpecialUnits.h"
#include "model/events/GameEventType.h"

namespace talvenor {

const EventBoss& EventBoss::Of(GameMode mode) {
    static constexpr EventBoss kBosses[] = {
        {GameMode::WORLD_BOSS, GameEventType::WorldBoss, kLordOfFlames, "UI_THE_UNBREAKABLE_CHAIN"},
        {GameMode::LUNAR_BOSS, GameEventType::Lunar, kDarkKnight, "UI_DARK_KNIGHT"},
        {GameMode::NAGA_BOSS, GameEventType::FortuneWheel, kNagaQueen, "UI_NAGA_QUEEN"}};
    const auto* boss = FindBy(kBosses, &EventBoss::mode, mode);
    if (!boss) throw std::invalid_argument("no event has a boss of this mode");
    return *boss;
}

const char* EventBoss::AuraTextKey(int phase) {
    constexpr const char* kTerms[] = {
        "UI_EVENT_WORLD_BOSS_DEBUFF_MECH_WARLOCK", "UI_EVENT_WORLD_BOSS_DEBUFF_KNIGHT_ASSASSIN",
        "UI_EVENT_WORLD_BOSS_DEBUFF_MECH_MAGE", "UI_EVENT_WORLD_BOSS_DEBUFF_WARRIOR_RANGER"};
    return phase >= 0 && phase < 4 ? kTerms[phase] : nullptr;
}

}  // namespace talvenor

#include "events/bosses/EventBoss.h"

#include <algorithm>
#include <stdexcept>

#include "battle/GameMode.h"
#include "battle/units/SpecialUnits.h"
#include "events/GameEventType.h"
#include "ui/UIDialogName.h"

namespace talvenor {

const EventBoss& EventBoss::Of(GameMode mode) {
    using Dialog = UIDialogName;
    static constexpr EventBoss kBosses[] = {
        {GameMode::WORLD_BOSS, GameEventType::WorldBoss, kLordOfFlames, "UI_THE_UNBREAKABLE_CHAIN",
         Dialog::PopupEventWorldBossInfo, Dialog::PopupEventWorldBossReward},
        {GameMode::LUNAR_BOSS, GameEventType::Lunar, kDarkKnight, "UI_DARK_KNIGHT",
         Dialog::PopupEventLunarBoss, Dialog::PopupEventLunar},
        {GameMode::NAGA_BOSS, GameEventType::FortuneWheel, kNagaQueen, "UI_NAGA_QUEEN",
         Dialog::PopupEventNagaBoss, Dialog::PopupWheelOfFortune}};
    const auto* boss = std::ranges::find(kBosses, mode, &EventBoss::mode);
    if (boss == std::end(kBosses)) throw std::invalid_argument("no event has a boss of this mode");
    return *boss;
}

const char* EventBoss::AuraOf(int phase) {
    constexpr const char* kTerms[] = {
        "UI_EVENT_WORLD_BOSS_DEBUFF_MECH_WARLOCK", "UI_EVENT_WORLD_BOSS_DEBUFF_KNIGHT_ASSASSIN",
        "UI_EVENT_WORLD_BOSS_DEBUFF_MECH_MAGE", "UI_EVENT_WORLD_BOSS_DEBUFF_WARRIOR_RANGER"};
    return phase >= 0 && phase < 4 ? kTerms[phase] : nullptr;
}

}  // namespace talvenor

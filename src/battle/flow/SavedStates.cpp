#include "battle/flow/SavedStates.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "engine/math/Numbers.h"

namespace talvenor {
void SavedStates::SetHp(BaseCharacter& unit, float share) {
    const int hp = TruncToInt(share * static_cast<float>(unit.MaxHP()));
    unit.SetCurrentHp(static_cast<float>(std::max(hp, share > 0 ? 1 : 0)));
}

SavedStates::SavedStates(const GameManager& battle)
    : battle_(battle), mode_(BattleMode::Of(battle.setup.gameMode)), run_(mode_.RunOf(Me(), battle.setup)) {}

void SavedStates::Restore(AIController& unit) const {
    mode_.restore ? mode_.restore(unit) : RestoreOfRun(unit);
}

const BattleHeroInfo* SavedStates::Find(AIController& controller) const {
    const BaseCharacter& unit = *controller.Character();
    const BattleRun::Heroes& saved = controller.IsPlayer() ? run_.heroes : run_.enemies;
    const auto entry = std::ranges::find_if(saved, [&](const std::shared_ptr<BattleHeroInfo>& hero) {
        return hero && hero->id == unit.Id() && hero->instanceId == unit.InstanceId;
    });
    return entry == saved.end() ? nullptr : entry->get();
}

void SavedStates::ShowWounds(AIController& controller) const {
    const BattleHeroInfo* hero = Find(controller);
    if (!hero && !run_.others) return;
    const auto [hp, mana] = hero ? BattleRun::Strength{hero->hpPercent, hero->mana} : *run_.others;
    SetHp(*controller.Character(), hp);
    controller.Character()->SetFury(static_cast<float>(mana));
}

void SavedStates::RestoreOfRun(AIController& controller) const {
    BaseCharacter& unit = *controller.Character();
    if (unit.IsMysteryBoss && battle_.bossUpStat.mulHP > 0) battle_.bossUpStat.ApplyCharacterStat(unit);
    ShowWounds(controller);
    if (const BattleHeroInfo* hero = Find(controller); hero && hero->damageBoostPercent > 0) {
        // Bonuses that the unit gains in the fight are added to this.
        unit.OriginAttackDamge +=
            static_cast<float>(RoundHalfEven(unit.OriginAttackDamge * hero->damageBoostPercent));
        unit.SetAttackDamage(unit.OriginAttackDamge);
    }
}

}  // namespace talvenor

#include "heroes/collection/UIAscendInfo.h"

#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "heroes/collection/HeroTierInfoComp.h"
#include "model/config/ConfigHeroLevelCap.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/rules/GameFormula.h"
#include "ui/widgets/HeroStatsUpComp.h"

namespace talvenor {

DESCRIBE(UIAscendInfo, MEMBERS(currentTierInfo, nextTierInfo, power, max_level, hp, attack, defense),
         Operation<&Self::OnExitClick>().Button());

void UIAscendInfo::LoadInfo(const ItemRef& hero) {
    if (!hero || !HeroHelper::RowOf(*hero)) return LogError("ascend hero null");
    Owner().SetActive(true);
    const int tier = HeroHelper::TierOf(*hero), division = PFHero::GetDivision(*hero);
    const auto [nextTier, nextDivision] = GameFormula::GetNextAscendTierDivision(tier, division);
    ItemInstance risen = *hero;
    PFHero::SetTier(risen, nextTier);
    PFHero::SetDivision(risen, nextDivision);
    const BaseAttribute now = HeroHelper::FindHeroStats(Me(), *hero),
                        then = HeroHelper::FindHeroStats(Me(), risen);

    currentTierInfo->LoadTier(tier, division);
    nextTierInfo->LoadTier(nextTier, nextDivision);
    power->LoadStat("UI_CURRENT_POWER_RATING", then.power, now.power);
    hp->LoadStat("UI_MAX_HP", then.maxHP, now.maxHP);
    attack->LoadStat("UI_ATTACK_DAMAGE", then.atkDamage, now.atkDamage);
    defense->LoadStat("UI_DEFENSE", then.defense, now.defense);
    const auto& caps = *GameConfigManager::ConfigHeroLevelCap;
    max_level->LoadStat("UI_MAX_LEVEL", caps.LevelCap(nextTier, nextDivision), caps.LevelCap(tier, division));
}

}  // namespace talvenor

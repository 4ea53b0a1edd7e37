#include "heroes/collection/UIAscendInfo.h"

#include "config/ConfigHero.h"
#include "config/ConfigHeroLevelCap.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFHero.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "heroes/collection/HeroTierInfoComp.h"
#include "heroes/progression/HeroHelper.h"
#include "rules/GameFormula.h"

namespace talvenor {

DESCRIBE(HeroStatsUpComp, MEMBERS(txt_name, txt_stat_old, txt_stat, imgNextIcon));
DESCRIBE(UIAscendInfo, MEMBERS(currentTierInfo, nextTierInfo, power, max_level, hp, attack, defense),
         Operation<&Self::OnExitClick>().Button());

void HeroStatsUpComp::LoadStat(std::string_view name, int stat, int oldStat) {
    LoadStat(name, std::to_string(stat), std::to_string(oldStat));
}
void HeroStatsUpComp::LoadStat(std::string_view name, std::string_view stat, std::string_view oldStat) {
    txt_name->SetText(Translate(name));
    txt_stat->SetText(stat);
    txt_stat_old->SetText(oldStat);
    imgNextIcon->SetActive(!stat.empty());
}

void UIAscendInfo::LoadInfo(const ItemRef& hero) {
    const auto* config =
        hero ? GameConfigManager::configHero->GetConfigRecordByCatalogId(hero->ItemId) : nullptr;
    if (!config) return LogError("ascend hero null");
    Owner().SetActive(true);
    const int tier = PFHero::GetTier(*hero, config->GetHeroRarity()), division = PFHero::GetDivision(*hero);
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
    const auto *cap = caps.GetConfigByHeroTierAndDivision(tier, division),
               *nextCap = caps.GetConfigByHeroTierAndDivision(nextTier, nextDivision);
    if (cap && nextCap) max_level->LoadStat("UI_MAX_LEVEL", nextCap->levelCap, cap->levelCap);
}

}  // namespace talvenor

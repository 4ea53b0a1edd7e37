#include "heroes/collection/UISkillTab.h"

#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/UIHeroSkillComp.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSkillLevel.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(UISkillTab, MEMBERS(skillUltimate, skill1));

void UISkillTab::OnCreated() {
    Messages::Listen<&UISkillTab::OnOpenSkillTab>(MessageType::OnOpenSkillTab, this);
}

void UISkillTab::RenderSkills(HeroTierComp& hero) {
    std::vector<std::string> abilities = hero.config->abilities();
    abilities.resize(2);
    skillUltimate->LoadUIUltimate(abilities[0], hero.heroId, hero.level, 0);
    skill1->LoadUISkill1(abilities[1], hero.heroId, hero.level, 1);
}

void UISkillTab::OnOpenSkillTab(const Ref<HeroTierComp>& hero) {
    if (!hero || !hero->config) return;
    const int* seen = cachedLevels_.Find(hero->config->name);
    if (seen && hero->IsMyHero && !hero->IsTrialHero()) {
        const int level = hero->Hero ? PFHero::GetLevel(*hero->Hero) : hero->level;
        const auto hasRisen = [&, rarity = hero->config->GetHeroRarity()](auto levelOf) {
            const ConfigSkillLevel& levels = *GameConfigManager::configSkillLevel;
            return (levels.*levelOf)(rarity, level) != (levels.*levelOf)(rarity, *seen);
        };
        if (hasRisen(&ConfigSkillLevel::GetLevelUltimateSkill)) skillUltimate->PlayEffectUnlockSkill();
        if (hasRisen(&ConfigSkillLevel::GetLevelSkill1)) skill1->PlayEffectUnlockSkill();
    }
    UpdateCacheHeroLevels(*hero);
}

void UISkillTab::UpdateCacheHeroLevels(HeroTierComp& hero) {
    if (!hero.isOwned || !hero.config || hero.PlayerOwnThisHero().PlayerId != Me().PlayerId) return;
    const std::string catalogId = hero.config->catalogId + (hero.IsTrialHero() ? "_Trial" : "");
    const auto items = Me().Inventory.FindFromItemId(catalogId);
    if (items.empty()) return LogError("UpdateCacheHeroLevels hero catalogId {} not found", catalogId);
    cachedLevels_[hero.config->name] = PFHero::GetLevel(*items.front());
}

}  // namespace talvenor

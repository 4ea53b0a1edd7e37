#include "heroes/progression/PopupHeroStatsUp.h"

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "battle/presentation/UISkillInfoComp.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/UIHeroSkillComp.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroLevelCap.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/ElderTreeInfo.h"
#include "model/heroes/HeroHelper.h"
#include "ui/widgets/HeroStatsUpComp.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(PopupHeroStatsUp, Extends<UIDialog>(), MEMBERS(txtTitle, pnlAvatars),
         Member<&Self::old_avatar>().In("pnlAvatars"), Member<&Self::avatar>().In("pnlAvatars"),
         MEMBERS(pnlStats), Member<&Self::power>().In("pnlStats"), Member<&Self::max_lvl>().In("pnlStats"),
         Member<&Self::health>().In("pnlStats"), Member<&Self::attack>().In("pnlStats"),
         Member<&Self::defense>().In("pnlStats"), MEMBERS(pnlSkill),
         Member<&Self::img_skill_old>().In("pnlSkill"), Member<&Self::img_arrow>().In("pnlSkill"),
         Member<&Self::img_skill_new>().In("pnlSkill"), Member<&Self::txt_ability>().In("pnlSkill"),
         MEMBERS(txtElderTreeExp, pnlUnlockSignature), Member<&Self::imgSigRarity>().In("pnlUnlockSignature"),
         Operation<&Self::OnBackgroundClick>());

namespace {

int CapOf(int tier, int division) { return GameConfigManager::ConfigHeroLevelCap->LevelCap(tier, division); }

}  // namespace

void PopupHeroStatsUp::Shown() {
    SfxManager::Play2D("SFX_Menu_LevelUpHero");
    shownAt_ = Clock::UnscaledTime();
    if (!param_.comp) {  // shows the player's best hero instead
        if (const ItemRef hero = Me().Inventory.GetHeroHighestLevel()) avatar->LoadUI(hero);
        param_ = {avatar, Type::Ascend};
    }
    if (!param_.comp->Hero) return CloseDialog();
    pnlUnlockSignature->SetActive(false);
    txtElderTreeExp->Owner().SetActive(false);
    pnlStats->SetActive(true);
    pnlAvatars->SetActive(param_.type == Type::Ascend);
    param_.type == Type::Ascend ? ShowAscension() : ShowLevelUp();
}

void PopupHeroStatsUp::ShowStats(const BaseAttribute& now, const BaseAttribute& before, int cap,
                                 int capBefore) {
    power->LoadStat("UI_POWER", now.power, before.power);
    max_lvl->LoadStat("UI_MAX_LEVEL", cap, capBefore);
    health->LoadStat("UI_HEALTH", now.maxHP, before.maxHP);
    attack->LoadStat("UI_ATTACK_DAMAGE", now.atkDamage, before.atkDamage);
    defense->LoadStat("UI_DEFENSE", now.defense, before.defense);
}

void PopupHeroStatsUp::ShowLevelUp() {
    const ClientDataPlayer& me = Me();
    const ItemInstance& hero = *param_.comp->Hero;
    const int level = me.GetLevelHero(hero), cap = CapOf(param_.comp->tier, param_.comp->division);
    txtTitle->SetText(Translate("UI_LEVEL_NUMBER", level));
    ShowStats(HeroHelper::FindHeroStats(me, hero, level), HeroHelper::FindHeroStats(me, hero, level - 1), cap,
              cap);
    ShowSkill(level);
}

void PopupHeroStatsUp::ShowSkill(int level) {
    const auto rise = HeroHelper::GetChangeSkillLevel(*param_.comp->config, level - 1, level);
    pnlSkill->SetActive(rise.has_value());
    if (!rise) return;
    const bool isNew = rise->newLevel <= 1;  // the hero didn't have the skill before
    txt_ability->SetText(Translate(isNew ? "UI_ABILITY_UNLOCKED" : "UI_ABILITY_LEVEL_UP") + "\n" +
                         UISkillInfoComp::NameOf(rise->skill));
    img_skill_old->Owner().SetActive(!isNew);
    img_arrow->SetActive(!isNew);
    const auto show = [&](UIHeroSkillComp& icon, int skillLevel) {
        icon.LoadUI(SpriteResource::GetAbilitySprite(rise->skill), skillLevel,
                    rise->skill.ends_with("Ultimate") ? 0 : 1, ItemRarity::Legendary);
    };
    if (!isNew) show(*img_skill_old, rise->currentLevel);
    show(*img_skill_new, rise->newLevel);
}

void PopupHeroStatsUp::ShowAscension() {
    const ClientDataPlayer& me = Me();
    const HeroTierComp& tile = *param_.comp;
    const int tier = tile.tier, division = tile.division;
    const int oldTier = division == 0 ? tier - 1 : tier, oldDivision = division == 0 ? 2 : division - 1;
    auto before = std::make_shared<ItemInstance>(*tile.Hero);
    PFHero::SetTier(*before, std::max(oldTier, 0));
    PFHero::SetDivision(*before, oldDivision);
    txtTitle->SetText(Translate("UI_ASCENDED"));
    old_avatar->LoadUI(before);
    avatar->LoadUI(tile.Hero);
    ShowStats(HeroHelper::FindHeroStats(me, *tile.Hero), HeroHelper::FindHeroStats(me, *before),
              CapOf(tier, division), CapOf(oldTier, oldDivision));
    pnlSkill->SetActive(false);
    const int exp = ElderTreeInfo::ExpOfAscension(tier, division);
    txtElderTreeExp->Owner().SetActive(exp > 0);
    txtElderTreeExp->SetText(std::to_string(exp));
    Messages::Send(MessageType::OnChangedAccumulatedExp);
}

void PopupHeroStatsUp::ShowSignature() {
    const auto* signature = GameConfigManager::ConfigSignatureItem->GetConfigByid(param_.comp->heroId);
    txtTitle->SetText(Translate("UI_SIGNATURE_UNLOCKED"));
    pnlAvatars->SetActive(false);
    pnlStats->SetActive(false);
    txtElderTreeExp->Owner().SetActive(false);
    pnlUnlockSignature->SetActive(true);
    imgSigRarity->SetPicture(SpriteResource::GetSignatureDefaultSprite(signature));
}

bool PopupHeroStatsUp::HasNewSignature() const {
    const HeroTierComp& tile = *param_.comp;
    const auto* signature = GameConfigManager::ConfigSignatureItem->GetConfigByid(tile.heroId);
    return param_.type == Type::Ascend && tile.tier == ConfigSignatureItem::kActivationTier &&
           tile.division == 0 && signature && signature->enable && !pnlUnlockSignature->IsActive();
}

void PopupHeroStatsUp::OnBackgroundClick() {
    constexpr float kAtLeastSeen = 1;  // seconds, so that the player doesn't close it by accident
    if (Clock::UnscaledTime() < shownAt_ + kAtLeastSeen) return;
    if (param_.comp && HasNewSignature()) return ShowSignature();
    Messages::Send(MessageType::OnOpenSkillTab, param_.comp);  // lets a skill that has risen shine
    CloseDialog();
}

}  // namespace talvenor

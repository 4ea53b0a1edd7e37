#include "heroes/progression/PopupHeroLvlUpConfirm.h"

#include "assets/SpriteResource.h"
#include "battle/presentation/UISkillInfoComp.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "heroes/collection/UIHeroSkillComp.h"
#include "heroes/progression/LevelUpHeroComp.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/CostLabel.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(PopupHeroLvlUpConfirm, Extends<UIDialog>(), MEMBERS(pnl_skill_change),
         Member<&Self::img_skill1>().In("pnl_skill_change"),
         Member<&Self::arrow_skill>().In("pnl_skill_change"),
         Member<&Self::img_skill2>().In("pnl_skill_change"),
         Member<&Self::txt_skill>().In("pnl_skill_change"), MEMBERS(txt_current_pr, txt_new_pr, pnl_quick),
         Member<&Self::heroComp>().In("pnl_quick"), Member<&Self::txt_current_lvl>().In("pnl_quick"),
         Member<&Self::txt_new_lvl>().In("pnl_quick"), MEMBERS(txt_gold, txt_hero_exp, txt_hero_ess),
         Operation<&Self::OnLevelUpClick>().Button().Caption("UI_LEVEL_UP"));

void PopupHeroLvlUpConfirm::Shown() {
    if (useMockupData) {
        const ItemRef hero = Me().Inventory.GetHeroHighestLevel();
        param_ = {.heroInstanceId = hero ? hero->ItemInstanceId : Text(),
                  .levelRequest = hero ? PFHero::GetLevel(*hero) + 1 : 1};
    }
    myHero_ = Me().Inventory.FindFromInstanceId(param_.heroInstanceId);
    if (!myHero_) return;
    const int own = PFHero::GetLevel(*myHero_);
    const auto& prices = *GameConfigManager::ConfigLevelUpHeroRequire;
    const auto sum = [&](std::string_view code) {
        return prices.GetResourceRequiredFromToLevel(code, own + 1, param_.levelRequest + 1);
    };
    goldRequi_ = sum("GO"), expRequi_ = sum("HX"), essRequi_ = sum("HE");
    ShowChange(*myHero_, own);
    const auto show = [](Label& text, std::string_view code, int price) {
        text.Owner().SetActive(price > 0);
        CostLabel::Show(text, code, price);
    };
    show(*txt_gold, "GO", goldRequi_);
    show(*txt_hero_exp, "HX", expRequi_);
    show(*txt_hero_ess, "HE", essRequi_);
}

void PopupHeroLvlUpConfirm::ShowChange(const ItemInstance& hero, int level) {
    const ClientDataPlayer& me = Me();
    const auto* config = HeroHelper::RowOf(hero);
    const bool isQuick = param_.type == Type::Quick;
    pnl_quick->SetActive(isQuick);
    if (isQuick) {
        heroComp->LoadUI(myHero_);
        txt_current_lvl->SetText(Translate("UI_LEVEL_COMPACT") + std::to_string(level));
        txt_new_lvl->SetText(Translate("UI_LEVEL_COMPACT") + std::to_string(param_.levelRequest));
    }
    const auto rise = config && !isQuick
                          ? HeroHelper::GetChangeSkillLevel(*config, level, param_.levelRequest)
                          : std::nullopt;
    pnl_skill_change->SetActive(rise.has_value());
    if (rise) {
        txt_skill->SetText(UISkillInfoComp::NameOf(rise->skill));
        const PictureRef icon = SpriteResource::GetAbilitySprite(rise->skill);
        const bool isNew = rise->newLevel <= 1;  // the hero didn't have the skill before
        const int index = rise->skill.ends_with("Ultimate") ? 0 : 1;
        img_skill1->LoadUI(icon, isNew ? rise->newLevel : rise->currentLevel, index, ItemRarity::Legendary);
        arrow_skill->SetActive(!isNew);
        img_skill2->Owner().SetActive(!isNew);
        if (!isNew) img_skill2->LoadUI(icon, rise->newLevel, index, ItemRarity::Legendary);
    }
    const int power = HeroHelper::FindHeroStats(me, hero, level).power;
    txt_current_pr->SetText(GameUtils::MinimizeValue(power, false));
    txt_new_pr->SetText(  // only the gain, because the shortened total might not show it
        "+" + std::to_string(HeroHelper::FindHeroStats(me, hero, param_.levelRequest).power - power));
}

void PopupHeroLvlUpConfirm::OnLevelUpClick() {
    const MyCurrency& owned = Me().Currency;
    myHero_ = Me().Inventory.FindFromInstanceId(param_.heroInstanceId);  // a level may have come meanwhile
    const int level = myHero_ ? Me().GetLevelHero(*myHero_) : 0;
    if (!myHero_ || !param_.LvlUpComp || level >= param_.levelRequest) return CloseDialog();
    if (!owned.RequireGold(goldRequi_)) return ShowFloatingText("UI_NOT_ENOUGH_GOLD");
    if (!owned.RequireHeroExp(expRequi_)) return ShowFloatingText("UI_NOT_ENOUGH_HERO_EXP");
    if (!owned.RequireHeroEssence(essRequi_)) return ShowFloatingText("UI_NOT_ENOUGH_HERO_ESSENCE");
    param_.LvlUpComp->RequestLevelUpHero(param_.heroInstanceId, level, param_.levelRequest,
                                         [self = Ref(this)](bool) {
                                             if (self) self->CloseDialog();
                                         });
}

}  // namespace talvenor

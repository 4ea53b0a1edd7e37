#include "heroes/progression/PopupSignatureEnhance.h"

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "heroes/HeroSignals.h"
#include "heroes/progression/PopupSignatureResult.h"
#include "heroes/progression/SignatureItem.h"
#include "items/ItemDetail.h"
#include "items/UITooltipComponent.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/net/messages/HeroMessages.h"
#include "ui/Confirm.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/HeroStatsUpComp.h"

namespace talvenor {

DESCRIBE(PopupSignatureEnhance, Extends<UIDialog>(), MEMBERS(imgSigRarity),
         Member<&Self::imgSignature>().In("imgSigRarity"),
         MEMBERS(txtName, txtNextEffect, txtMaxLevel, txtPrice), Member<&Self::pnlStats>().Rows<HeroStatsUpComp>(),
         Member<&Self::btnEnhance, &Self::OnEnhanceClicked>(), Member<&Self::txtButton>().In("btnEnhance"),
         Member<&Self::notiEnhance>().In("btnEnhance"));

void PopupSignatureEnhance::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    if (useMockupData) param_ = Param{Me().Inventory.GetHeroHighestLevel()};
    Render();
}
void PopupSignatureEnhance::Render() {
    if (!param_.hero) return;
    const auto* hero = HeroHelper::RowOf(*param_.hero);
    const auto* item = GameConfigManager::ConfigSignatureItem->GetConfigByHeroCatalogId(param_.hero->ItemId);
    if (!hero || !item) return;
    const int level = PFHero::GetSignatureLevel(*param_.hero), next = level + 1;
    const bool isAsleep = level < 0, isHighest = static_cast<float>(level) >= item->maxLevel;
    imgSignature->SetPicture(SpriteResource::GetSignatureItemSprite(item));
    imgSigRarity->SetPicture(SpriteResource::GetSignatureRaritySprite(std::max(level, 0)));
    txtName->SetText(SignatureItem::NameOf(*item, level));
    if (isHighest || isAsleep)
        SignatureItem::ShowStats(pnlStats, *item, Me(), *param_.hero);
    else
        SignatureItem::ShowChanges(pnlStats, *item, level, next);

    const int milestone = isAsleep ? 0 : item->GetNextMilestoneByLevel(level);
    txtNextEffect->Owner().SetActive(isAsleep || milestone > level);
    txtNextEffect->SetText((isAsleep ? SignatureItem::TextOf(*item, "_SKILLNAME") + "\n"
                                     : "[" + Translate("UI_+PARAM_UNLOCK", milestone) + "] ") +
                           SignatureItem::TextOf(*item, "_UNLOCK_" + std::to_string(milestone)));

    txtMaxLevel->Owner().SetActive(isHighest);
    txtMaxLevel->SetText(Translate("UI_MAX_LEVEL"));
    txtPrice->Owner().SetActive(!isHighest);
    btnEnhance->Owner().SetActive(!isHighest);
    if (isHighest) return;
    const SignatureItem::Price price = SignatureItem::PriceOf(*hero, next);
    txtPrice->SetIcon(SpriteResource::GetSpriteByItemId(price.emblem));
    txtPrice->SetText(std::to_string(price.owned) + "/" + std::to_string(price.required));
    txtPrice->SetColor(GameUtils::GetTextColorByPosibility(price.owned >= price.required));
    txtPrice->Owner().Get<UITooltipComponent>()->Setup(*MakeItemDetail(price.emblem, price.owned));
    notiEnhance->SetActive(price.CanPay());
    ButtonExtension::SetImageMaterial(*btnEnhance, price.CanPay());
    txtButton->SetText(Translate(isAsleep ? "UI_SIG_ACTIVATE" : "UI_ENHANCE"));
}

void PopupSignatureEnhance::OnEnhanceClicked() {
    const auto* hero = param_.hero ? HeroHelper::RowOf(*param_.hero) : nullptr;
    if (!hero || ask_.IsAwaited()) return;
    const SignatureItem::Price price =
        SignatureItem::PriceOf(*hero, PFHero::GetSignatureLevel(*param_.hero) + 1);
    if (!price.CanPay()) return ShowFloatingText("UI_SUFFICIENT_RESOURCE");
    const int missing = price.required - price.owned;
    if (missing <= 0) return RequestLevelUp();
    Confirm(
        Translate("UI_SIG_USE_CHESTS", missing, price.chests), this, [this] { RequestLevelUp(); },
        "UI_CONFIRM");
}

void PopupSignatureEnhance::RequestLevelUp() {
    const int level = PFHero::GetSignatureLevel(*param_.hero);
    ask_.Send(
        SignatureLevelUpRequest{
            .heroInstanceId = param_.hero->ItemInstanceId, .currentLevel = level, .uptoLevel = level + 1},
        [this, visit = Visit(), hero = param_.hero, next = level + 1] {
            const auto* item = GameConfigManager::ConfigSignatureItem->GetConfigByHeroCatalogId(hero->ItemId);
            if (visit) OpenDialog<PopupSignatureResult>({item, next});
            Messages::Send(MessageType::OnSignatureLevelUpSuccess, next);
            if (next == 0 && visit) return CloseDialog();  // the item is awake now
            if (param_.hero->ItemInstanceId != hero->ItemInstanceId) return;
            param_.hero = Me().Inventory.FindFromInstanceId(hero->ItemInstanceId);
            Render();
        });
}

}  // namespace talvenor

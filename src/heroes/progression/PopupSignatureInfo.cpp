#include "heroes/progression/PopupSignatureInfo.h"

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Picture.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Theme.h"
#include "heroes/HeroSignals.h"
#include "heroes/progression/PopupSignatureEnhance.h"
#include "heroes/progression/SignatureItem.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroStatsUpComp.h"

namespace talvenor {

/// A line for an effect that a level unlocks.
struct UISignatureBonusComp : Component {
    Ref<Label> txtBonus;
};
DESCRIBE(UISignatureBonusComp, MEMBERS(txtBonus));
DESCRIBE(PopupSignatureInfo, Extends<UIDialog>(), MEMBERS(imgSigRarity),
         Member<&Self::imgSignature>().In("imgSigRarity"),
         MEMBERS(txtName, txtExclusive, txtSkillName, txtDescription), Member<&Self::pnlStats>().Rows<HeroStatsUpComp>(),
         Member<&Self::pnlMilestones>().Rows<UISignatureBonusComp>(),
         Member<&Self::btnEnhance, &Self::OnEnhanceClicked>().Caption("UI_ENHANCE"),
         Member<&Self::notiEnhance>().In("btnEnhance"));

/// Called when the player returns from the dialog that raises the item.
void PopupSignatureInfo::OnSignatureLevelUpSuccess() {
    if (param_.user) return;
    if (const ItemRef hero = Me().Inventory.FindFromInstanceId(param_.heroInstance->ItemInstanceId))
        param_.heroInstance = hero;
    Show();
}

void PopupSignatureInfo::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    Messages::ListenWhileShown<&PopupSignatureInfo::OnSignatureLevelUpSuccess>(
        MessageType::OnSignatureLevelUpSuccess, this);
    if (useMockupData) param_ = Param{.heroInstance = Me().Inventory.GetHeroHighestLevel()};
    if (param_.heroInstance) Show();
}

void PopupSignatureInfo::Show() {
    const ItemInstance& hero = *param_.heroInstance;
    const auto* item = GameConfigManager::ConfigSignatureItem->GetConfigByHeroCatalogId(hero.ItemId);
    if (!item) return;
    const int level = PFHero::GetSignatureLevel(hero);
    imgSignature->SetPicture(SpriteResource::GetSignatureItemSprite(item));
    imgSigRarity->SetPicture(SpriteResource::GetSignatureRaritySprite(level));
    txtName->SetText(SignatureItem::NameOf(*item, level));
    txtExclusive->SetText(Translate("UI_SIGNATURE_EXCLUSIVE_TO") + " " +
                          Translate("ChessName/UI_HERO_" + ToUpper(Trim(item->heroName))));
    txtSkillName->SetText(SignatureItem::TextOf(*item, "_SKILLNAME"));
    txtDescription->SetText(SignatureItem::TextOf(*item, "_DESCRIPTION"));
    SignatureItem::ShowStats(pnlStats, *item, param_.user ? *param_.user : Me(), hero);
    Rows(pnlMilestones, item->Milestones.size(), [&](int i, UISignatureBonusComp& row) {
        const int milestone = item->Milestones[i];
        row.txtBonus->SetIcon(Pictures::Find(level >= milestone ? "Icons/check" : "Icons/lock"));
        row.txtBonus->SetText("[" + Translate("UI_+PARAM_UNLOCK", milestone) + "] " +
                              SignatureItem::TextOf(*item, "_UNLOCK_" + std::to_string(milestone)));
        row.txtBonus->SetColor(Theme::ColorOf(level >= milestone ? "grown" : "faint"));
    });
    btnEnhance->Owner().SetActive(!param_.user && static_cast<float>(level) < item->maxLevel &&
                                  hero.ItemClass != "HeroTrial");
    notiEnhance->SetActive(Me().HasResourceToLevelUpSignatureByHero(hero));
}
void PopupSignatureInfo::OnEnhanceClicked() { OpenDialog<PopupSignatureEnhance>({param_.heroInstance}); }

}  // namespace talvenor

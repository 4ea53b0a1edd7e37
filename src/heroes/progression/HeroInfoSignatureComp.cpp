#include "heroes/progression/HeroInfoSignatureComp.h"

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "heroes/progression/PopupSignatureEnhance.h"
#include "heroes/progression/PopupSignatureInfo.h"
#include "heroes/progression/SignatureItem.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(HeroInfoSignatureComp, MEMBERS(imgSigRarity, imgSignature, txtLevel, imgPlus, imgLock, imgNoti),
         Operation<&Self::OnSignatureClicked>());

namespace {

const ConfigSignatureItemRecord* ItemOf(const ItemRef& hero) {
    const auto* item =
        hero ? GameConfigManager::ConfigSignatureItem->GetConfigByHeroCatalogId(hero->ItemId) : nullptr;
    return item && item->enable ? item : nullptr;
}

}  // namespace

void HeroInfoSignatureComp::RenderData(const ItemRef& hero, const std::shared_ptr<ClientDataPlayer>& owner) {
    hero_ = hero, owner_ = owner;
    const ConfigSignatureItemRecord* item = ItemOf(hero);
    const bool isOpen = item && HeroHelper::TierOf(*hero) >= ConfigSignatureItem::kActivationTier;
    const int level = hero ? PFHero::GetSignatureLevel(*hero) : SignatureItem::kNotActivated;
    const bool isAwake = isOpen && level >= 0;
    const bool canRise = isOpen && !owner && static_cast<float>(level) < item->maxLevel &&
                         Me().HasResourceToLevelUpSignatureByHero(*hero);
    Owner().SetActive(isAwake || !hero || hero->ItemClass != "HeroTrial");
    Show(isOpen ? item : nullptr, level);
    imgPlus->SetActive(canRise && !isAwake);
    imgNoti->SetActive(canRise);
}

void HeroInfoSignatureComp::RenderEnemy(const BattleHeroInfo& enemy) {
    RenderData(nullptr, nullptr);
    const auto* item = GameConfigManager::ConfigSignatureItem->GetConfigByid(enemy.id);
    if (item && item->enable && enemy.tier >= ConfigSignatureItem::kActivationTier)
        Show(item, enemy.signatureLevel);
}

void HeroInfoSignatureComp::Show(const ConfigSignatureItemRecord* item, int level) {
    const bool isAwake = item && level >= 0;
    imgLock->SetActive(!item);
    imgSignature->Owner().SetActive(item != nullptr);
    imgSignature->SetColor(isAwake ? Color{} : Color{1, 1, 1, 0.35f});
    if (item) imgSignature->SetPicture(SpriteResource::GetSignatureItemSprite(item));
    imgSigRarity->Owner().SetActive(isAwake);
    if (isAwake) imgSigRarity->SetPicture(SpriteResource::GetSignatureRaritySprite(level));
    txtLevel->SetText(isAwake && level > 0 ? "+" + std::to_string(level) : "");
}

void HeroInfoSignatureComp::OnSignatureClicked() {
    if (!hero_) return;
    if (!ItemOf(hero_)) return ShowFloatingText("UI_SIG_FEATURE_UNDER_DEVELOPMENT");
    const bool isAwake = PFHero::GetSignatureLevel(*hero_) >= 0;
    if (!owner_ && HeroHelper::TierOf(*hero_) < ConfigSignatureItem::kActivationTier)
        return ShowFloatingText("UI_SIG_ASCEND_TO_IMMORTAL_TO_UNLOCK");
    if (isAwake)
        OpenDialog<PopupSignatureInfo>({owner_, hero_});
    else if (!owner_)
        OpenDialog<PopupSignatureEnhance>({hero_});
}

}  // namespace talvenor

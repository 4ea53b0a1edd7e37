#include "ui/widgets/HeroTierComp.h"

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/HeroStatus.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/BetterGears.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GameShareUtils.h"
#include "model/rules/GameFormula.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/PopupHeroInfoParam.h"

namespace talvenor {

DESCRIBE(HeroTierComp, Extends<BaseNotificationComponent>(),
         MEMBERS(txtLevel, txt_name, txt_shard, imgAvatar, imgRace, imgClass, imgFrameRarity, imgFillHP,
                 imgFillMana, imgMercenaryIcon, imgTrialHero, contentTierStar, inactiveGO, notiHolder,
                 emptyGO, imgLock, imgSelected), Operation<&Self::OnClicked>());

const ClientDataPlayer& HeroTierComp::PlayerOwnThisHero() const {
    // Compares ids, because a new login makes another object for the same player, and this tile may be older.
    const std::shared_ptr<ClientDataPlayer> owner = owner_.lock();
    return !owner || Me().PlayerId == owner->PlayerId ? Me() : *owner;
}

void HeroTierComp::UpdateData(const ItemRef& hero) {
    if (!hero) return;
    const ConfigHeroRecord* row = HeroHelper::RowOf(*hero);
    if (!row) return;
    const ClientDataPlayer& owner = PlayerOwnThisHero();
    heroId = row->id;
    Hero = hero;
    config = row;
    level = owner.GetLevelHero(*hero);
    tier = HeroHelper::TierOf(*hero);
    division = PFHero::GetDivision(*hero);
    levelStrengthen = Me().GetLevelStrengthen(*hero);
    levelSignature = PFHero::GetSignatureLevel(*hero);
    skinId = owner.Data.KeyEquippedGear.GetSkinEquippedByHero(hero->ItemInstanceId);
    CountShards();
}

void HeroTierComp::LoadUI(const ItemRef& hero, bool isGetTrueLevel) {
    if (!hero) return;
    const ConfigHeroRecord* row = HeroHelper::RowOf(*hero);
    if (!row) return;
    UpdateData(hero);
    if (isVariable) return;
    if (isGetTrueLevel) level = PFHero::GetLevel(*hero);
    LoadUI(*row, level, tier, division, levelStrengthen, true, levelSignature, skinId);
    const bool isLent = (!isGetTrueLevel && Me().IsHeroResonated(*hero)) || isTrialHero_;
    if (txtLevel && isLent) txtLevel->SetColor(GameUtils::GetItemColorByRarity(ItemRarity::Rare));
    const ItemRef owned = PlayerOwnThisHero().Inventory.FindFromInstanceId(hero->ItemInstanceId);
    isOwned = owned && owned->ItemClass == "Hero";
}

void HeroTierComp::LoadUI(const ConfigHeroRecord& confHero, int newLevel, int newTier, int newDivision,
                          int newLevelStrengthen, bool changeItemName, int newLevelSignature, int newSkinId) {
    heroId = confHero.id;
    if (changeItemName) Owner().name = "item_" + confHero.name;
    config = &confHero;
    level = newLevel, tier = newTier, division = newDivision;
    levelStrengthen = newLevelStrengthen, levelSignature = newLevelSignature, skinId = newSkinId;
    ShowPictures();
    if (txtLevel) {
        txtLevel->SetText(Translate("UI_LEVEL_COMPACT") + std::to_string(level));
        txtLevel->SetColor({});  // the tile may have shown a hero in a resonance slot
    }
    if (txt_name) txt_name->SetText(GameUtils::GetNameHero(confHero));
    ShowStars();
    CountShards();
    ShowShards();
}

void HeroTierComp::LoadUI(const ConfigHeroRecord& confHero, const BattleHeroInfo& heroInfo) {
    LoadUI(confHero, heroInfo.level, heroInfo.tier, heroInfo.division, heroInfo.levelStrengthen, false,
           heroInfo.signatureLevel, heroInfo.skinId);
}

void HeroTierComp::LoadEnemy(const ConfigHeroRecord& confHero, const std::shared_ptr<BattleHeroInfo>& enemy) {
    LoadUI(confHero, enemy->level, enemy->tier, enemy->division, 0, true, -1, enemy->skinId);
    HeroInfo = enemy;
    source = Source::Others;
}

void HeroTierComp::LoadUINonOwned(const ConfigHeroRecord& confHero) {
    heroId = confHero.id;
    config = &confHero;
    tier = static_cast<int>(confHero.GetHeroRarity());
    level = 1, division = 0, skinId = 0;
    ShowPictures();
}

void HeroTierComp::LoadUISkin(int skin) {
    const auto* row = GameConfigManager::configHeroSkin->GetConfigRecordById(skin);
    if (row && imgAvatar) imgAvatar->SetPicture(SpriteResource::GetSprite(row->avatar));
}

std::string HeroTierComp::Banner() const {
    const auto* skin = GameConfigManager::configHeroSkin->GetConfigRecordById(skinId);
    return "banner_" + (skin ? skin->name : config->name);
}

void HeroTierComp::ShowPictures() {
    const auto show = [](const Ref<Image>& image, const PictureRef& picture) {
        if (image) image->SetPicture(picture);
    };
    show(imgAvatar, SpriteResource::GetSprite(config->name));
    if (skinId >= 1) LoadUISkin(skinId);
    show(imgRace, SpriteResource::GetRaceSprite(config->Race_()));
    show(imgClass, SpriteResource::GetClassSprite(config->Classes_()));
    show(imgFrameRarity, SpriteResource::GetHeroFrameRarity(ToString(static_cast<ItemRarity>(tier))));
}

void HeroTierComp::ShowStars() {
    if (contentTierStar && contentTierStar->ChildCount() > 0)
        Rows(contentTierStar, static_cast<size_t>(std::max(0, division + 1)), [](int, SceneObject&) {});
}

void HeroTierComp::CountShards() {
    const MyInventory& items = PlayerOwnThisHero().Inventory;
    Shard = items.FirstOfItemId(config->GetHeroShardId());
    shardOwned = Shard ? Shard->FindRemainQuantity() : 0;
    shardRequired = items.FirstOfItemId(config->catalogId)
                        ? GameFormula::GetRequireShardAscendByTier(tier, division)
                        : GameFormula::GetConvertShardByItemRarity(config->GetHeroRarity());  // to unlock it
    CanAscend = !GameShareUtils::IsMaxAscend(tier, division) && shardOwned >= shardRequired && tier != 0;
}

void HeroTierComp::ShowShards() {
    if (!txt_shard) return;
    if (isTrialHero_)
        txt_shard->SetText("N/A");
    else if (GameShareUtils::IsMaxAscend(tier, division))
        txt_shard->SetText(Translate("UI_MAX"));
    else
        txt_shard->SetText(GameUtils::MinimizeValue(shardOwned) + '/' + std::to_string(shardRequired));
}

void HeroTierComp::SetItemShard(const ItemRef& shard) {
    Shard = shard;
    shardOwned = shard ? shard->FindRemainQuantity() : 0;
    shardRequired = GameFormula::GetRequireShardAscendByTier(tier, division);
}

void HeroTierComp::CloneComponent(HeroTierComp& target) const {
    target.level = level, target.tier = tier, target.division = division;
    target.levelStrengthen = levelStrengthen, target.skinId = skinId;
    for (auto image : {&HeroTierComp::imgAvatar, &HeroTierComp::imgRace, &HeroTierComp::imgClass,
                       &HeroTierComp::imgFrameRarity})
        if (this->*image && target.*image) (target.*image)->SetPicture((this->*image)->GetPicture());
    if (txtLevel && target.txtLevel) target.txtLevel->SetText(txtLevel->GetText());
    target.ShowStars();
}

bool HeroTierComp::IsOn(const Ref<SceneObject>& mark) { return mark && mark->IsActive(); }
void HeroTierComp::Switch(const Ref<SceneObject>& mark, bool on) {
    if (mark) mark->SetActive(on);
}

/// Also hides the tile's previous hero, who would shine through while the screen fades.
void HeroTierComp::SetEmpty(bool on) {
    Switch(emptyGO, on);
    const int covered = emptyGO ? emptyGO->SiblingIndex() : 0;
    for (int i = 0; i < covered; ++i) {
        const Ref<SceneObject> below = emptyGO->Parent()->Child(i);
        if (on || below->Get<GroupAlpha>()) below->GetOrAdd<GroupAlpha>().alpha = on ? 0 : 1;
    }
}

void HeroTierComp::SetInactiveComp(bool active, bool useLock, bool useSelect) {
    Switch(contentTierStar, !active);
    if (txtLevel) txtLevel->Owner().SetActive(!active);
    for (const Ref<Image>& image : {imgAvatar, imgFrameRarity, imgClass, imgRace})
        if (image) image->SetMaterial(active ? SpriteResource::UIGrayScale : nullptr);
    isOwned = !active;
    SetBlocked(useLock);
    SetSelected(useSelect);
}

void HeroTierComp::SetHeroStatus(HeroStatus status, float hpPercent, int mana) {
    SetEnableStatusBar(true);
    if (status == HeroStatus::DIED || status == HeroStatus::ALIVE) {
        const bool isDead = status == HeroStatus::DIED;
        if (imgFillHP) imgFillHP->SetFill(isDead ? 0 : hpPercent);
        SetInActive(isDead);
    }
    if (imgFillMana) imgFillMana->SetFill(static_cast<float>(mana) / 100);
}

void HeroTierComp::ResetHeroStatus() {
    if (imgFillHP) imgFillHP->SetFill(1);
    if (imgFillMana) imgFillMana->SetFill(0);
}

void HeroTierComp::SetTrialHero(bool on) {
    isTrialHero_ = on;
    if (imgTrialHero) imgTrialHero->Owner().SetActive(on);
}
void HeroTierComp::SetMercenary(bool on) {
    isMercenary_ = on;
    if (imgMercenaryIcon) imgMercenaryIcon->Owner().SetActive(on);
}

bool HeroTierComp::EnableStatusBar() const {
    const Ref<Image>& bar = imgFillHP ? imgFillHP : imgFillMana;
    return bar && bar->Owner().Parent()->IsActive();
}
void HeroTierComp::SetEnableStatusBar(bool on) {
    for (const Ref<Image>& bar : {imgFillHP, imgFillMana})
        if (bar) Switch(bar->Owner().Parent(), on);
}

void HeroTierComp::OnClicked() {
    if (const auto click = OnClick)
        click(*this);
    else
        ShowHeroInfo();
}

void HeroTierComp::ShowHeroInfo() {
    if (!config || Empty()) return;
    using Type = PopupHeroInfoParam::Type;
    const bool isInfo = source == Source::HeroesTab ? isOwned : showHeroInfoAsDefault;
    const std::shared_ptr<ClientDataPlayer> owner = owner_.lock();
    OpenDialog(UIDialogName::PopupHeroInfo,
               PopupHeroInfoParam{.comp = this,
                                  .type = isInfo ? Type::Info : Type::Gallery,
                                  .player = owner && owner->PlayerId != Me().PlayerId ? owner : nullptr,
                                  .heroInfo = HeroInfo,
                                  .onlyView = HeroInfo != nullptr});
}

static bool HasSignatureToRaise(const ItemRef& hero) {
    const auto* signature =
        hero ? GameConfigManager::ConfigSignatureItem->GetConfigByHeroCatalogId(hero->ItemId) : nullptr;
    return signature && signature->enable && signature->maxLevel != PFHero::GetSignatureLevel(*hero) &&
           Me().HasResourceToLevelUpSignatureByHero(*hero);
}

bool HeroTierComp::CheckShowNotice() {
    const auto hasStory = [&] {  // a story whose reward hasn't been taken
        return !PFHero::IsGotStoryReward(*Hero) && tier > 0 &&
               Me().Inventory.FindFromInstanceId(Hero->ItemInstanceId);
    };
    const auto hasGear = [&] { return Me().IsHeroResonated(*Hero) && !FindBetterGears(Me(), *Hero).empty(); };
    const bool shows =
        ImageNoti && isOwned && Hero && (CanAscend || hasStory() || HasSignatureToRaise(Hero) || hasGear());
    Switch(ImageNoti, shows);
    return shows;
}

}  // namespace talvenor

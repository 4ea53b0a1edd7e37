#include "heroes/collection/PopupHeroInfo.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "foundation/UtcTime.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/DialogLoadModelComponent.h"
#include "heroes/collection/HeroTierInfoComp.h"
#include "heroes/collection/PopupHeroSkin.h"
#include "heroes/collection/PopupHeroStats.h"
#include "heroes/collection/PopupHeroStory.h"
#include "heroes/collection/PopupRateHero.h"
#include "heroes/collection/RaceBackground.h"
#include "heroes/collection/SwipeHero.h"
#include "heroes/collection/SynergyGains.h"
#include "heroes/collection/UIAscendInfo.h"
#include "heroes/collection/UISkillTab.h"
#include "heroes/progression/HeroInfoSignatureComp.h"
#include "heroes/progression/LevelUpHeroComp.h"
#include "heroes/share/PopupShareFB.h"
#include "heroes/test_hero/TestHeroManager.h"
#include "items/ItemDetail.h"
#include "items/ItemSignals.h"
#include "items/UITooltipComponent.h"
#include "items/artifacts/HeroInfoArtifactComp.h"
#include "items/gear/HeroInfoGearComp.h"
#include "model/battle/SpecialUnits.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/TrialHeroes.h"
#include "model/items/GameShareUtils.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/menu/MainTabsController.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/ChangeSubtabComp.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(PopupHeroInfo, Extends<UIDialog>(),
         MEMBERS(txt_name, txt_tier, tierInfo, img_race, img_class, imgBackGround, modelHolder, swipeHero,
                 arrows, pnlStatsChange, fxHeroLevelUp, ownerAvatar),
         Member<&Self::btnReturnMercenary, &Self::OnReturnMercenaryClick>(),
         MEMBERS(txt_level, txt_health, txt_damage, txt_defense, txtPower, txtExpired, pnlAscend, notiAscend,
                 fxAscendButton, img_shard_hero, img_shard_frame, nextTierInfo, txt_shard, txtAscend,
                 sld_fill, btnRequestAscend, pnl_ascendInfo, gearWeapon, gearHead, gearArmor, gearLeg,
                 artifact, signatureView, btnEquipGears, btnRemoveGears, notiEquipGear, skillTab,
                 levelUpHeroComp, btn_rate, btn_skin_system, btn_story, notiStory, bottom, pnl_skin),
         Operation<&Self::OnRateHeroClicked>(), Member<&Self::btn_share_fb, &Self::OnShareFBClicked>(),
         Member<&Self::btn_test_hero, &Self::OnTestHeroClicked>(),
         Member<&Self::btn_test_skin, &Self::OnTestSkinClicked>(), Operation<&Self::OnRaceClicked>(),
         Operation<&Self::OnClassClicked>(), Operation<&Self::OnSkinSystemClicked>(),
         Operation<&Self::LoadPrev>(), Operation<&Self::LoadNext>(), Operation<&Self::OpenHeroStats>(),
         Operation<&Self::OnAscendInfoClick>(), Operation<&Self::OnBioClick>(),
         Operation<&Self::OnBtnEquipGearsClick>(), Operation<&Self::OnBtnRemoveGearsClick>(),
         Operation<&Self::OnClickedAscendHero>());

ClientDataPlayer* PopupHeroInfo::Player() const { return param_.player ? param_.player.get() : PlayerMe(); }
bool PopupHeroInfo::IsShowingPlayerMeHero() const { return Player()->PlayerId == Me().PlayerId; }
bool PopupHeroInfo::IsOfOwnLists() const {
    using Source = HeroTierComp::Source;
    return IsShowingPlayerMeHero() &&
           (param_.comp->source == Source::HeroesTab || param_.comp->source == Source::SetupTeam);
}

void PopupHeroInfo::Init() {
    modelHolder->OnModelLoaded.Add(Ref(this),
                                   [this](const Ref<SceneObject>& model, const ConfigHeroRecord& hero) {
                                       swipeHero->SetCurrentTarget(model, hero);
                                   });
}

/// Returns a hidden tile with the player's best hero or, without a player, the first hero of all.
static Ref<HeroTierComp> CreateSampleTile(SceneObject& holder) {
    const Ref<SceneObject> object = SceneObject::Create("Sample", &holder);
    object->SetActive(false);
    auto& tile = object->Add<HeroTierComp>();
    if (const ItemRef hero = Me().Inventory.GetHeroHighestLevel())
        tile.LoadUI(hero);
    else
        tile.LoadUI(*GameConfigManager::configHero->GetConfigRecordById(kFirstHero), 1, 0, 0);
    return &tile;
}

void PopupHeroInfo::Shown() {
    using Source = HeroTierComp::Source;
    if (useMockupData) param_ = Param{.comp = CreateSampleTile(Owner()), .type = Param::Type::Info};
    if (!Player() || !param_.comp) return CloseDialog();
    using Self = PopupHeroInfo;
    Messages::ListenWhileShown<&Self::OnEquippedGear>(MessageType::OnEquippedGearChange, this);
    Messages::ListenWhileShown<&Self::OnGearChanged>(MessageType::OnRaceGearChanged,
                                                     MessageType::OnGearStrengthenSuccess, this);
    Messages::ListenWhileShown<&Self::OnHeroStatsChange>(MessageType::OnHeroStatsChange, this);
    Messages::ListenWhileShown<&Self::OnFakeLevelUpHero>(MessageType::OnFakeLevelUpHero, this);
    Messages::ListenWhileShown<&Self::OnRealLevelUpHero>(MessageType::OnRealLevelUpHero, this);
    Messages::ListenWhileShown<&Self::OnHeroLevelingUp>(MessageType::OnHeroLevelingUp, this);
    Messages::ListenWhileShown<&Self::OnClaimStoryRewardSuccess>(MessageType::OnClaimStoryRewardSuccess,
                                                                 this);
    Messages::ListenWhileShown<&Self::OnSignatureLevelUp>(MessageType::OnSignatureLevelUpSuccess, this);
    ShowArrows(param_.comp->source == Source::HeroesTab || param_.comp->source == Source::Profile);
    Setup(*param_.comp);
    if (param_.comp->source == Source::HeroesTab && MainTabsController::instance)
        AfterUnscaled(showTime, Visit(), [] {  // hides the heroes' page once this page covers it
            MainTabsController& menu = *MainTabsController::instance;
            auto* tabs = menu.PageAt(MainTabsController::Tab::Heroes)->Get<ChangeSubtabComp>();
            if (tabs) tabs->flagResetIndex = false;  // the player may have come from the synergies
            menu.ActiveTab(MainTabsController::Tab::Heroes, false);
        });
    if (const auto skin = std::exchange(param_.skinToShow, std::nullopt)) {
        OnSkinSystemClicked();
        pnl_skin->OnSkinSelected(*skin);
    }
    if (const auto callback = std::exchange(param_.callBackOnShow, {})) callback();
}

void PopupHeroInfo::Hidden() {
    pnl_ascendInfo->Owner().SetActive(false);
    if (!param_.comp) return;
    if (param_.type == Param::Type::Info && param_.comp->Hero)
        Messages::Send(MessageType::UpdateHeroListMessage, param_.comp->Hero);
    if (param_.comp->source == HeroTierComp::Source::HeroesTab && MainTabsController::instance)
        MainTabsController::instance->ActiveTab(MainTabsController::Tab::Heroes, true);
}

void PopupHeroInfo::CloseDialog() {
    if (levelUpHeroComp->ask.IsAwaited()) return;  // the awaited answer belongs to the shown hero
    if (pnl_ascendInfo->Owner().IsActive()) return pnl_ascendInfo->OnExitClick();
    if (pnl_skin->Owner().IsActive()) return OnExitSkinSystemClicked();
    UIDialog::CloseDialog();
}
/// Ignores the key while a request is awaited, such as one that sends a rented hero home.
void PopupHeroInfo::OnEscapePress() {
    if (!UIManager::Instance().IsShowingLoading()) CloseDialog();
}

void PopupHeroInfo::Setup(HeroTierComp& tile) {
    param_.comp = &tile;
    pnl_skin->Owner().SetActive(false);
    bottom->SetActive(true);
    const ConfigHeroRecord& hero = *tile.config;
    const ClientDataPlayer& player = *Player();
    const bool isOwn = param_.type == Param::Type::Info && IsOfOwnLists() && !tile.IsTrialHero();
    const ItemRarity rarity = hero.GetHeroRarity();
    txt_name->SetText(GameUtils::GetNameHero(hero));
    img_shard_hero->SetPicture(SpriteResource::GetHeroSprite(hero.id));
    img_shard_frame->SetPicture(SpriteResource::GetFrameRarity(rarity));
    if (const auto shards = MakeItemDetail(hero.GetHeroShardId(), 0))
        img_shard_frame->Owner().Get<UITooltipComponent>()->Setup(*shards);
    img_race->SetPicture(SpriteResource::GetRaceSprite(hero.Race_()));
    img_class->SetPicture(SpriteResource::GetClassSprite(hero.Classes_()));
    ShowRaceBackground(imgBackGround, hero.Race_());

    btnEquipGears->Owner().SetActive(isOwn);
    btnRemoveGears->Owner().SetActive(isOwn);
    const bool isToCollect = tile.source == HeroTierComp::Source::HeroesTab && !tile.isOwned;
    pnlAscend->SetActive((isOwn || isToCollect) && tile.tier >= 1 && !tile.IsTrialHero());
    btnRequestAscend->Owner().SetActive(isOwn);
    UpdateInfo();
    LoadModel();
    RenderGears();
    skillTab->RenderSkills(tile);
    skillTab->UpdateCacheHeroLevels(tile);

    const bool isCommon = rarity <= ItemRarity::Common;
    btn_share_fb->Owner().SetActive(!isCommon && tile.isOwned && !tile.IsTrialHero());
    btn_story->Owner().SetActive(!isCommon && tile.isOwned);
    btn_rate->SetActive(!tile.IsTrialHero());
    btn_skin_system->SetActive(tile.source == HeroTierComp::Source::HeroesTab && !tile.IsTrialHero());
    btn_test_hero->Owner().SetActive(TestHeroManager::MayTest(tile));
    btn_test_skin->Owner().SetActive(TestHeroManager::MayTestSkins(tile));
    notiStory->SetActive(IsShowingPlayerMeHero() && tile.Hero && !tile.IsTrialHero() &&
                         !PFHero::IsGotStoryReward(*tile.Hero) &&
                         player.Inventory.FindFromInstanceId(tile.Hero->ItemInstanceId));
    ownerAvatar->Owner().SetActive(!IsShowingPlayerMeHero());
    if (!IsShowingPlayerMeHero()) ownerAvatar->Render(player);
    btnReturnMercenary->Owner().SetActive(!IsShowingPlayerMeHero() && param_.isRentMercenary);
}

void PopupHeroInfo::LoadModel() {
    const HeroTierComp& tile = *param_.comp;
    int skin = tile.skinId;
    if (!param_.isRentMercenary && !param_.heroInfo)
        skin = tile.Hero ? MyInventory::GetHeroSkinEquipped(Player()->Data.KeyEquippedGear, *tile.Hero) : 0;
    modelHolder->LoadModel(tile.config->id, skin);
}

/// Shows the next hero of the list that isn't filtered out. The first hero follows the last one. An empty
/// place of a team is skipped, because its tile still knows the hero that it showed before.
void PopupHeroInfo::LoadNeighbour(int step) {
    if (levelUpHeroComp->ask.IsAwaited()) return;
    const Ref<SceneObject> list = param_.comp->Owner().Parent();
    const int count = list ? list->ChildCount() : 0;
    int at = param_.comp->Owner().SiblingIndex();
    for (int i = 0; i < count; ++i) {
        at = (at + step + count) % count;
        auto* tile = list->Child(at)->IsActive() ? list->Child(at)->Get<HeroTierComp>() : nullptr;
        if (!tile || tile->Empty() || !tile->Hero || !tile->config) continue;
        param_.type = tile->isOwned ? Param::Type::Info : Param::Type::Gallery;
        if (param_.heroInfo) param_.heroInfo = tile->HeroInfo;
        return Setup(*tile);
    }
}

void PopupHeroInfo::UpdateInfo(int clientSideLevel) {
    HeroTierComp& tile = *param_.comp;
    const ItemRarity rarity = tile.config->GetHeroRarity();
    tierInfo->LoadTier(tile);
    txt_tier->Owner().SetActive(tile.tier > static_cast<int>(rarity));  // else tierInfo says the same
    txt_tier->SetText(Translate("UI_BASE_RARITY", HeroTierInfoComp::GetTierName(rarity)));
    txt_tier->SetColor(GameUtils::GetItemColorByRarity(rarity));
    UpdateHeroStats(clientSideLevel);
    UpdateAscension();
    if (param_.heroInfo && !tile.Hero)
        signatureView->RenderEnemy(*param_.heroInfo);
    else
        signatureView->RenderData(param_.type == Param::Type::Info ? tile.Hero : nullptr, param_.player);
    const bool canLevel =
        param_.type == Param::Type::Info && tile.Hero && IsOfOwnLists() && !tile.IsTrialHero();
    levelUpHeroComp->Show(canLevel);
    if (canLevel) levelUpHeroComp->RenderViewLevelUpRequirements(tile.Hero, clientSideLevel);
}

void PopupHeroInfo::UpdateAscension() {
    const HeroTierComp& tile = *param_.comp;
    const bool isHighest = GameShareUtils::IsMaxAscend(tile.tier, tile.division);
    const int required = std::max(tile.shardRequired, 1);
    sld_fill->SetValue(isHighest ? 1 : static_cast<float>(tile.shardOwned) / static_cast<float>(required));
    txt_shard->SetText(
        isHighest ? "" : GameUtils::MinimizeValue(tile.shardOwned) + "/" + std::to_string(required));
    txtAscend->SetText(Translate(isHighest ? "UI_MAX_ASCEND" : "UI_ASCEND"));
    btnRequestAscend->SetInteractable(!isHighest);  // even without shards, a tap says what is missing
    ButtonExtension::SetImageMaterial(*btnRequestAscend, !isHighest && tile.CanAscend);
    for (const Ref<SceneObject>& mark : {notiAscend, fxAscendButton})
        mark->SetActive(tile.CanAscend && !isHighest);
    nextTierInfo->Owner().SetActive(tile.isOwned && !isHighest);
    nextTierInfo->LoadNextTier(tile);
}

BaseAttribute PopupHeroInfo::FindStats(int level) const {
    const HeroTierComp& tile = *param_.comp;
    if (param_.heroInfo) {
        BattleHeroInfo hero = *param_.heroInfo;
        hero.level = level;
        return HeroHelper::FindHeroStats(hero);
    }
    if (tile.Hero) return HeroHelper::FindHeroStats(*Player(), *tile.Hero, level);
    return HeroHelper::FindHeroStats({.id = tile.config->id,
                                      .level = level,
                                      .tier = tile.tier,
                                      .division = tile.division,
                                      .levelStrengthen = tile.levelStrengthen});
}

void PopupHeroInfo::UpdateHeroStats(int clientSideLevel) {
    const int level = clientSideLevel < 0 ? param_.comp->level : clientSideLevel;
    const BaseAttribute stats = FindStats(level);
    txt_level->SetText(std::to_string(level));
    txt_health->SetText(GameUtils::MinimizeValue(stats.maxHP));
    txt_damage->SetText(GameUtils::MinimizeValue(stats.atkDamage));
    txt_defense->SetText(GameUtils::MinimizeValue(stats.defense));
    txtPower->SetText(GameUtils::MinimizeValue(stats.power));
    RenderTrialTime();
}

void PopupHeroInfo::RenderTrialTime() {
    const HeroTierComp& tile = *param_.comp;
    const auto& owned = Player()->Data.KeyActivity.trialHeroesOwned;
    const auto trial =
        tile.IsTrialHero() && owned && tile.Hero ? owned->GetTrialHero(tile.Hero->ItemId) : nullptr;
    txtExpired->Owner().SetActive(trial != nullptr);
    if (trial)
        txtExpired->Init(
            UtcTime::Now(), trial->endAt,
            [this] {
                Messages::Send(MessageType::OnReceivedHeroItem);
                UIDialog::CloseDialog();
            },
            "UI_EXPIRE_IN");
}

void PopupHeroInfo::OpenHeroStats() {
    OpenDialog<PopupHeroStats>({param_.comp->config, FindStats(param_.comp->level)});
}
void PopupHeroInfo::OnAscendInfoClick() {
    const HeroTierComp& tile = *param_.comp;
    if (tile.isOwned && !GameShareUtils::IsMaxAscend(tile.tier, tile.division))
        pnl_ascendInfo->LoadInfo(tile.Hero);
    else
        img_shard_frame->Owner().Get<UITooltipComponent>()->OnClick();  // tells where shards come from
}
void PopupHeroInfo::OnBioClick() { OpenDialog<PopupHeroStory>({param_.comp}); }

void PopupHeroInfo::OnRateHeroClicked() { OpenDialog<PopupRateHero>({param_.comp->config}); }

void PopupHeroInfo::OnShareFBClicked() { PopupShareFB::Share(*param_.comp->config); }

void PopupHeroInfo::OnRaceClicked() { ShowRaceGains(*param_.comp->config, img_race->Owner()); }
void PopupHeroInfo::OnClassClicked() { ShowClassGains(*param_.comp->config, img_class->Owner()); }

void PopupHeroInfo::OnSkinSystemClicked() {
    if (pnl_skin->Owner().IsActive()) return;
    const int heroId = param_.comp->config->id;
    const auto isOfHero = [&](const ConfigHeroSkinRecord* skin) { return skin->heroId == heroId; };
    if (std::ranges::none_of(GameConfigManager::configHeroSkin->Records(), isOfHero))
        return ShowFloatingText("UI_NO_SKIN");
    bottom->SetActive(false);
    areArrowsShown_ = arrows->IsActive();
    ShowArrows(false);
    pnl_skin->Owner().SetActive(true);
    pnl_skin->LoadData(*param_.comp, *Player(), modelHolder);
}

void PopupHeroInfo::OnExitSkinSystemClicked() {
    if (pnl_skin->ask.IsAwaited() || pnl_skin->OnCloseAcquirePanel()) return;
    pnl_skin->Owner().SetActive(false);
    bottom->SetActive(true);
    ShowArrows(areArrowsShown_);
    if (const auto leavePage = std::exchange(param_.OnCloseSkinView, {})) return leavePage();
    LoadModel();
    UpdateInfo();  // a skin makes the hero stronger
}

void PopupHeroInfo::OnTestHeroClicked() {
    const ItemRef& hero = param_.comp->Hero;
    const int skin = hero ? MyInventory::GetHeroSkinEquipped(Player()->Data.KeyEquippedGear, *hero) : 0;
    TestHeroManager::instance->InitTestHero(param_, skin, false);
}
void PopupHeroInfo::OnTestSkinClicked() {
    pnl_skin->OnCloseAcquirePanel();
    TestHeroManager::instance->InitTestHero(param_, pnl_skin->Selected(), true);
}

void PopupHeroInfo::ShowArrows(bool shown) {
    arrows->SetActive(shown);
    OnHeroLevelingUp(false);  // the button may still have been held when the page closed
}
void PopupHeroInfo::OnHeroLevelingUp(bool isHeld) {
    for (const Ref<Button>& arrow : arrows->GetAllInChildren<Button>(true)) arrow->SetInteractable(!isHeld);
}
void PopupHeroInfo::OnSignatureLevelUp() {
    if (!param_.comp->Hero) return;
    ReloadHero(Player()->Inventory.FindFromInstanceId(param_.comp->Hero->ItemInstanceId));
}
void PopupHeroInfo::OnClaimStoryRewardSuccess() { notiStory->SetActive(false); }

}  // namespace talvenor

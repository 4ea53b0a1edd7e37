#include "modes/campaign/UIBattleTab.h"

#include <string>
#include <utility>

#include "app/tutorial/TutorialManager.h"
#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/values/OrEmpty.h"
#include "events/EventSignals.h"
#include "foundation/UtcTime.h"
#include "foundation/Utils.h"
#include "heroes/HeroSignals.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "items/ItemSignals.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigQuest.h"
#include "model/config/ConfigWorldMap.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/ShopPacks.h"
#include "modes/ModeSignals.h"
#include "modes/campaign/PopupChapterReward.h"
#include "modes/campaign/PopupNodeInfo.h"
#include "modes/campaign/PopupWorldMap.h"
#include "net/accounts/GameServerSuggestion.h"
#include "net/api/ServerAPINetwork.h"
#include "net/chat/ServerChatNetwork.h"
#include "platform/RewardedAds.h"
#include "platform/UICachedDataManager.h"
#include "shop/OfferDialog.h"
#include "shop/PopupFreeGem.h"
#include "shop/PopupOffers.h"
#include "shop/PopupSkinOffer.h"
#include "shop/ShopSignals.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/menu/MainTabsController.h"
#include "ui/reddot/NoticeType.h"
#include "ui/reddot/UINotificationManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/CollectParticleController.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(UIBattleTab,
         MEMBERS(txtStage, txtPrevStage, txtCurrentStage, txtNextStage, prevStageGO, nextStageGO, nextEnemyGO,
                 imgAvatarNextEnemy), Member<&Self::btnStartBattle, &Self::OnPlayClick>(),
         Member<&Self::txtBattle>().In("btnStartBattle"),
         MEMBERS(ico_bag, btnMail, btnQuest, btnWorldMap, ButtonEvents, ButtonFirstPurchase, btnPersonalOffer,
                 btnSkinOffer), Member<&Self::btnExpand, &Self::OnBtnExpandClick>(),
         MEMBERS(iconBtnExpand, notifyBtnExpand, btnMerchant, btnBattlePass, btnFreeGems, btnHallOfFame,
                 txtRemainingClaimFreeGem, imgNotiFreeGem, imgLand), Operation<&Self::OnClickedNodeInfo>(),
         Operation<&Self::OnClickedWorldMap>(), Operation<&Self::OnClickedChapterReward>(),
         Operation<&Self::OnClickedSettings>(), Operation<&Self::OnBagClick>(),
         Operation<&Self::OnFastRewardsClick>(), Operation<&Self::OnMailClick>(),
         Operation<&Self::OnClickedQuest>(), Operation<&Self::OnClickedEvent>(),
         Operation<&Self::OnClickedFirstPurchaseOffer>(), Operation<&Self::OnClickedMerchant>(),
         Operation<&Self::OnClickedBattlePass>(), Operation<&Self::OnHOFClick>(),
         Operation<&Self::OnClickedFreeGem>(), Operation<&Self::OnClickedSkinOffer>(),
         Operation<&Self::OnClickedPersonalOffer>());

namespace {

using Dialog = UIDialogName;

/// Returns the number of a stage within its chapter, or nothing if there is no such stage. The end of a
/// chapter, which has no battle, only counts if `mayBeTheEnd`.
std::string StageNumberText(int stage, bool mayBeTheEnd) {
    const auto* record = GameConfigManager::configCampaignChapter->GetConfigById(stage);
    return record && (mayBeTheEnd || !record->IsInterstitialStage()) ? record->GetTextStage() : "";
}

void EnableBattlefieldCamera(bool watch) {
    if (const Ref<Camera> camera = Camera::Find("MainCamera")) camera->SetEnabled(watch);
}

void Open(UIDialogName dialog, std::string_view sound = {}) {
    if (!sound.empty()) SfxManager::Play2D(sound);
    OpenDialog(dialog);
}

constexpr std::string_view kSubTab = "SFX_Menu_SubTab_Tap_1";

}  // namespace

void UIBattleTab::OnCreated() {
    using Me = UIBattleTab;
    Messages::Listen<&Me::OnClickedChapterReward>(MessageType::OnCompletedChangeNextChapter, this);
    Messages::Listen<&Me::OnOpenClosePopup>(MessageType::OnOpenClosePopupInBattleTab, this);
    Messages::Listen<&Me::OnResetGame>(MessageType::OnResetGame, this);
    Messages::Listen<&Me::OnClosePopupSetupTeam>(MessageType::OnClosePopupSetupTeam, this);
    Messages::Listen<&Me::CheckHideNoSenseButton>(
        MessageType::OnClaimFreeGemByAds, MessageType::OnAcquireSkin, MessageType::OnChangeSkinOffers, this);
}

void UIBattleTab::OnFirstFrame() {
    Show();
    SubscribePlayerEvents();
}

void UIBattleTab::OnEnabled() {
    EnableBattlefieldCamera(true);
    if (!PlayerMe()) return;
    CheckShowStartupDialogs();
    if (!std::exchange(firstEnableUI_, false)) Messages::Send(MessageType::OnEnableUIBattleTab);
    CheckHideNoSenseButton();
    UINotificationManager::CheckShowNotice(NoticeType::BATTLE_PASS);
}

/// Stops drawing the battlefield when another page covers it, but not when a battle hides the menu.
void UIBattleTab::OnDisabled() {
    if (!Owner().IsActive()) EnableBattlefieldCamera(false);
}

void UIBattleTab::SubscribePlayerEvents() {
    CheckHideNoSenseButton();
    const MyPFData& data = Me().Data;
    data.OnNewComerLoginRewardChanged.Add<&UIBattleTab::CheckHideNoSenseButton>(this);
    data.OnFirstPurchaseOfferChanged.Add<&UIBattleTab::CheckHideNoSenseButton>(this);
    data.OnPersonalOfferChanged.Add<&UIBattleTab::CheckHideNoSenseButton>(this);
}

// --- The stage

void UIBattleTab::Show() { SetTextStageNode(GameManager::GetCurrentStageId()); }

void UIBattleTab::SetTextStageNode(int stage) {
    const ConfigCampaignChapter& campaign = *GameConfigManager::configCampaignChapter;
    const auto* record = campaign.GetConfigById(stage);
    const bool isFinished = !record && campaign.IsFinishedAllChapter(stage);
    if (!record && !isFinished) return;
    const bool isEnd = record && record->IsInterstitialStage();
    const int fought = stage - (isEnd || isFinished);  // at the end of a chapter, its last stage
    if (const auto* place = GameConfigManager::ConfigWorldMap->GetConfigByChapter(fought / 100))
        imgLand->SetPicture(SpriteResource::GetSprite(place->imgName + "_far"));
    txtStage->SetText(Translate("UI_STAGE_NUMBER", GameUtils::GetStageName(fought)));
    txtCurrentStage->SetText(std::to_string(fought % 100));
    txtPrevStage->SetText(StageNumberText(fought - 1, true));
    txtNextStage->SetText(StageNumberText(fought + 1, false));
    prevStageGO->SetActive(!txtPrevStage->GetText().empty());
    nextStageGO->SetActive(!txtNextStage->GetText().empty());
    txtBattle->SetText(Translate(isEnd ? "UI_NEXT_CHAPTER" : "UI_BATTLE"));
    btnStartBattle->SetInteractable(true);
    ButtonExtension::SetImageMaterial(*btnStartBattle, !isFinished);
    ShowChapterReward(isFinished ? 0 : stage / 100);
}

void UIBattleTab::ShowChapterReward(int chapter) {
    const auto* quest = PopupChapterReward::QuestOf(chapter);
    const bool hasItem = quest && !quest->GainIdOfGears.empty();
    nextEnemyGO->SetActive(hasItem);
    if (hasItem) imgAvatarNextEnemy->SetPicture(SpriteResource::GetSpriteByItemId(quest->GainIdOfGears[0]));
}

void UIBattleTab::OnPlayClick() {
    const auto& campaign = *GameConfigManager::configCampaignChapter;
    if (campaign.IsFinishedAllChapter(GameManager::GetCurrentStageId()))
        return ShowFloatingText("UI_ALL_STAGES_WON", FloatingType::OK);
    const auto* stage = campaign.GetConfigById(GameManager::GetCurrentStageId());
    if (!stage || !stage->IsInterstitialStage()) return PopupSetupTeam::Open({});
    btnStartBattle->SetInteractable(false);  // a second request would be refused
    ServerAPINetwork::Instance().SendRequest(
        CampaignNextChapterRequest{},
        {.success =
             [](CampaignNextChapterResponse& answer, ClientDataPlayer& me) {
                 Messages::Send(MessageType::OnBeginChangeNextChapter, answer.newStage);
                 me.Statistic.Stage = answer.newStage;
                 GameManager::instance->confCampaign =
                     GameConfigManager::configCampaignChapter->GetConfigById(answer.newStage);
             },
         .failed =
             [self = Ref(this)](int) {
                 if (self) self->btnStartBattle->SetInteractable(true);
             },
         .showLoadingAfter = 0});  // blocks taps, so that the player can't leave and miss what follows
}

// --- Start-up dialogs

void UIBattleTab::CheckShowStartupDialogs() {
    constexpr float kPollInterval = 1, kUntilChat = 0.5f;  // seconds
    startupCheck_.Cancel();
    if (flagCheckShowDialog_) startupCheck_ = Every(kPollInterval, this, [this] { CheckShowDialogs(); });
    After(kUntilChat, this, [] {
        auto& chat = ServerChatNetwork::Instance();
        const ClientDataPlayer* me = PlayerMe();
        if (!me || chat.IsStarted()) return;
        chat.StartService(me->PlayerId, ServerAPINetwork::Instance().PlayFabToken(), me->Statistic.Server,
                          GameServerSuggestion::Instance().servers.get());
    });
}

/// Returns true while the tutorial shows the player where to tap. No dialog may cover that.
static bool IsTutorialTalking() {
    const Ref<TutorialManager> tutorial = TutorialManager::Instance();
    return tutorial && tutorial->IsTalking();
}

/// Returns true while the menu changes to another page. The page that the player leaves is still shown then.
static bool IsPageChanging() {
    const Ref<MainTabsController> tabs = MainTabsController::instance;
    return tabs && tabs->IsChanging();
}

void UIBattleTab::CheckShowDialogs() {
    constexpr int kFirstStage = 105;
    if (!Owner().IsShown() || IsPageChanging() || IsTutorialTalking() || GameManager::IsInBattle() ||
        UIManager::Instance().IsAnyDialogShown() || CollectParticleController::IsFlying() ||
        Me().Statistic.Stage < kFirstStage)
        return;
    if (startup_.OpenNext(Me())) return;
    flagCheckShowDialog_ = false;
    startupCheck_.Cancel();
}

// --- After a battle or a team set-up

static void ReturnToCastle(GameMode mode) {
    if (mode == GameMode::CASTLE_LORD)
        OpenDialog<PopupWorldMap>({.castleId = GameManager::instance->setup.castleId});
}

void UIBattleTab::OnResetGame(const ResetParam& battle) {
    Show();
    CheckHideNoSenseButton();  // the battle may have unlocked more buttons
    ReturnToCastle(battle.gameMode);
    CheckShowStartupDialogs();
}
void UIBattleTab::OnClosePopupSetupTeam(GameMode mode) {
    Show();
    ReturnToCastle(mode);
}

// --- Buttons to other screens

void UIBattleTab::CheckHideNoSenseButton() {
    const ClientDataPlayer& me = Me();
    const MyPFData& data = me.Data;
    int offers = 0;  // the shop's buttons below the merchant's
    const auto showOffer = [&](const Ref<SceneObject>& button, bool isWanted) {
        offers += isWanted;
        button->SetActive(isWanted && isExpand_);
    };
    const auto showUntil = [&](const Ref<SceneObject>& button, UIDialogName dialog,
                               std::optional<DateTime> end) {
        constexpr int kLastWithoutOffers = 104;  // stage
        showOffer(button, end && me.Statistic.Stage > kLastWithoutOffers);
        if (!end) return;
        CountTimerComp& timer = *button->GetInChildren<CountTimerComp>(true);
        timer.FormatTimeFunc = [](int seconds) {  // with units, the last day would be too long for its place
            constexpr int kDay = 24 * 60 * 60;
            return seconds < kDay ? Utils::FormatTimeHHMMSS(seconds)
                                  : GameUtils::GetStringTimeByTotalSeconds(seconds);
        };
        timer.Init({}, end, [this, dialog, end] {
            if (dialog == Dialog::PopupOffers) PopupLoginPackOffer::OnTimeOver(*end);
            CheckHideNoSenseButton();
        });
    };
    showUntil(btnPersonalOffer, Dialog::PopupOffers, PopupOffers::End(me));
    const auto skin = PopupSkinOffer::Running(me);
    showUntil(btnSkinOffer, Dialog::PopupSkinOffer, skin ? std::optional(skin->endDate) : std::nullopt);
    showOffer(ButtonFirstPurchase, data.IsShowFirstPurchaseButton(me));
    showOffer(btnBattlePass, (data.HasHeroicPass() || data.HasCrusadePass() || data.HasGloriusPass()) &&
                                 UICachedDataManager::DefaultMerchantStyle() > 0);
    showOffer(btnFreeGems,
              UICachedDataManager::HasRewardedVideos() && RewardedAds::Instance()->IsAvailable());
    constexpr int kMany = 3;
    btnExpand->SetActive(offers >= kMany || !isExpand_);
    iconBtnExpand->SetPicture(isExpand_ ? "icon_up" : "icon_down");
    notifyBtnExpand->SetActive(!isExpand_);

    const int left = PopupFreeGem::Remaining();
    imgNotiFreeGem->SetActive(left > 0);
    txtRemainingClaimFreeGem->SetText(std::to_string(left));
}

void UIBattleTab::OnBtnExpandClick() {
    isExpand_ = !isExpand_;
    CheckHideNoSenseButton();
}

void UIBattleTab::OnOpenClosePopup(UIDialogName dialog, bool isShown) {
    if (isShown) return Open(dialog);
    UIManager::Instance().HideDialog(dialog);
}

void UIBattleTab::OnClickedNodeInfo() {
    const auto& campaign = *GameConfigManager::configCampaignChapter;
    const auto* stage = campaign.GetConfigOrLast(GameManager::GetCurrentStageId());
    if (stage && stage->IsInterstitialStage()) stage = campaign.GetPrevStageFromCurrentId(stage->id);
    if (!stage) return;
    SfxManager::Play2D("SFX_Menu_IcoCurrency_Tap");
    OpenDialog<PopupNodeInfo>({stage});
}
void UIBattleTab::OnClickedWorldMap() { Open(Dialog::PopupWorldMap); }
void UIBattleTab::OnClickedChapterReward() { Open(Dialog::PopupChapterReward); }
void UIBattleTab::OnClickedSettings() { Open(Dialog::PopupMainMenuSettings); }
void UIBattleTab::OnBagClick() { Open(Dialog::PopupBag, kSubTab); }
void UIBattleTab::OnFastRewardsClick() { Open(Dialog::PopupFastRewards, "SFX_Menu_BtnFastReward_Tap"); }
void UIBattleTab::OnMailClick() { Open(Dialog::PopupMail, kSubTab); }
void UIBattleTab::OnClickedQuest() { Open(Dialog::PopupQuest, kSubTab); }
void UIBattleTab::OnClickedEvent() { Open(Dialog::PopupEvents, kSubTab); }
void UIBattleTab::OnClickedFirstPurchaseOffer() { Open(Dialog::PopupFirstPurchase, kSubTab); }
void UIBattleTab::OnClickedMerchant() { Open(UICachedDataManager::MerchantUsing()); }
void UIBattleTab::OnClickedBattlePass() { Open(Dialog::PopupBattlePass); }
void UIBattleTab::OnHOFClick() { Open(Dialog::PopupHallOfFame); }

void UIBattleTab::OnClickedFreeGem() {
    if (PopupFreeGem::Remaining() > 0) return Open(Dialog::PopupFreeGem);
    const double wait = (OrEmpty(Me().Data.KeyReward.FreeGem).CanClaimAt - UtcTime::Now()).TotalSeconds();
    if (wait <= 0) return ShowFloatingText("UI_CLAIMED_ENOUGH_TODAY");  // the publisher has lowered the limit
    UIManager::Instance().AddFloatingText(
        Translate("UI_AVAILABLE_IN") + " " +
        GameUtils::GetStringTimeByTotalSeconds_Chinese(static_cast<int>(wait), true));
}

void UIBattleTab::OnClickedPersonalOffer() { Open(Dialog::PopupOffers); }
void UIBattleTab::OnClickedSkinOffer() { Open(Dialog::PopupSkinOffer); }

}  // namespace talvenor

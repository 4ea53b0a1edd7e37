#include "social/clan/UIClanMainPage.h"

#include "assets/audio/AudioCassette.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "foundation/UtcTime.h"
#include "items/Claim.h"
#include "items/PopupLevelUp.h"
#include "model/config/ConfigClan.h"
#include "model/config/ConfigEvent.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PlayerNotice.h"
#include "model/events/GameEventType.h"
#include "model/net/messages/ClanMessages.h"
#include "model/rules/GameFormula.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanChat.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "model/social/SharedClanInfo.h"
#include "social/SocialSignals.h"
#include "social/clan/ClanBadge.h"
#include "social/clan/ClientClanManager.h"
#include "social/clan/PopupClanLog.h"
#include "social/clan/PopupClanMember.h"
#include "ui/Confirm.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/reddot/UINotificationManager.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/UITooltipPopup.h"

namespace talvenor {

DESCRIBE(UIClanMainPage,
         MEMBERS(imgClanBadge, txtClanName, txtClanLevel, txtClanAP, txtClanExp, txtClanQuote, txtNumMember,
                 txtCheckIn, sldClanExp, pnlManage, btnCheckIn, btnClanSetting, btnApplication, btnClanGift,
                 btnClanHunting, btnClanWar, btnWarTavern, btnCheckInReward, notiCheckIn, notiBossHunting,
                 notiClanGift, notiClanWar, notiManage, notiApplication, timeClanWarStatus),
         Operation<&Self::OnManageClicked>(), Operation<&Self::OnCheckInClicked>(),
         Operation<&Self::OnCheckRewardCheckInClicked>(), Operation<&Self::OnClanMemberClicked>(),
         Operation<&Self::OnClanApplicationClicked>(), Operation<&Self::OnClanSettingClicked>(),
         Operation<&Self::OnClanLogClicked>(), Operation<&Self::OnLeaveClanclicked>(),
         Operation<&Self::OnClickedClanHunting>(), Operation<&Self::OnClickedClanWar>(),
         Operation<&Self::OnClickedWarTavern>(), Operation<&Self::OnClickedShowTooltipClanAP>(),
         Operation<&Self::OnClickedShowTooltipClanExp>(), Operation<&Self::OnClickedClanGift>());

using Manager = ClientClanManager;
namespace M = MessageType;

static const ConfigClanRecord& Level() {
    static const ConfigClanRecord beyond;  // for levels that only a newer server knows
    const auto* level = GameConfigManager::configClan->GetConfigByLevel(Manager::myClan->sharedInfo->level);
    return level ? *level : beyond;
}

void UIClanMainPage::OnEnabled() {
    using Page = UIClanMainPage;
    Messages::ListenWhileShown<&Page::OnExpPoint>(M::OnClanReceiveExpPointMessage, this);
    Messages::ListenWhileShown<&Page::OnChangedSetting>(M::OnClanChangedSetting, this);
    Messages::ListenWhileShown<&Page::OnNewGift>(M::OnClanReceiveNewGift, this);
    Messages::ListenWhileShown<&Page::Setup>(M::OnClanReceiveStartHuntingMessage,
                                             M::OnClanBossHuntingComplete, M::OnClanWarUpdate, this);
    Messages::ListenWhileShown<&Page::ShowNumbers>(M::OnClanNewPlayerJoined, M::OnClanPlayerLeft,
                                                   M::OnClanPlayerBeKicked, this);
    Messages::ListenWhileShown<&Page::ShowOfficersButtons>(M::OnClanPlayerMeChangedRole,
                                                           M::OnClanChangeMemberRole, this);
    Messages::ListenWhileShown<&Page::ShowApplications>(
        M::OnClanReceiveNewApplicant, M::OnClanRemoveApplicant, M::OnClanAcceptApplicant, this);
    pnlManage->SetActive(false);
    Setup();
    if (Manager::myClan || !Me().IsJoinedClan()) return;
    Manager::RequestGetClanInfo(Me().Data.KeyClan.info->id, {this, [this] { Setup(); }});
}

// --- Display

void UIClanMainPage::Setup() {
    if (!Manager::myClan) return;
    const SharedClanInfo& clan = *Manager::myClan->sharedInfo;
    ClanBadge::Show(*imgClanBadge, clan.badge);
    txtClanName->SetText(EscapeMarkup(clan.name));
    txtClanQuote->SetText(EscapeMarkup(clan.notice));
    txtClanQuote->Owner().Parent()->SetActive(!clan.notice.empty());
    ShowNumbers();
    ShowOfficersButtons();
    ShowApplications();
    ShowCheckIn();

    btnClanGift->SetActive(ConfigEvent::IsEventActive(GameEventType::Clan_Gift));
    notiBossHunting->SetActive(UINotificationManager::CheckClanBossHunting());
    notiClanGift->SetActive(Manager::HasClanGiftNoticeAvailable());
    notiClanWar->SetActive(Manager::HasChangedClanWarPhaseNoti());
    const WarCountdown war =
        CountdownAt(UtcTime::Now(), ConfigClanWar::GetCurrentPhase(), Manager::myClan->joinedClanWar);
    timeClanWarStatus->Init(
        {}, war.until, [this] { Setup(); }, war.term);
}

UIClanMainPage::WarCountdown UIClanMainPage::CountdownAt(DateTime now, ClanWarPhase phase, bool hasJoined) {
    constexpr int kMonday = 1, kWeek = 7;
    const DateTime today = now.Date();
    if (hasJoined && now.Hour() == 0 && now.Minute() < 5)
        return {"UI_CLAN_WAR_WAITING_FOR_FIVE_MINUTES", today.AddSeconds(6 * UtcTime::SECOND_IN_MINUTE)};
    const std::string_view term = phase == ClanWarPhase::NONE      ? ""
                                  : !hasJoined                     ? "UI_WAITING_FOR"
                                  : phase == ClanWarPhase::BATTLE  ? "UI_WAR_END_IN"
                                  : phase == ClanWarPhase::PREPARE ? "UI_PREPARATION_END_IN"
                                                                   : "UI_WAITING_FOR";
    if (hasJoined || phase == ClanWarPhase::WAITING_PERIOD) return {term, today.AddDays(1)};
    const int toMonday = (kMonday - now.DayOfWeek() + kWeek) % kWeek;
    return {term, today.AddDays((toMonday == 0 ? kWeek : toMonday) + 1)};
}

void UIClanMainPage::ShowNumbers() {
    if (!Manager::myClan) return;
    const SharedClanInfo& clan = *Manager::myClan->sharedInfo;
    const int needed = std::max(Level().cumXP, 1);
    txtClanLevel->SetText(Translate("UI_NAMED", Translate("UI_CLAN_LEVEL"), clan.level));
    txtClanAP->SetText(GameUtils::MinimizeValue(clan.pointHunting));
    sldClanExp->SetValue(static_cast<float>(clan.expPoint) / static_cast<float>(needed));
    txtClanExp->SetText(clan.expPoint < needed ? std::to_string(clan.expPoint) + "/" + std::to_string(needed)
                                               : Translate("UI_MAX"));
    txtNumMember->SetText(clan.Members());
}

void UIClanMainPage::ShowOfficersButtons() {
    const bool isOfficer = Manager::CanManageClanSetting();
    btnClanSetting->SetActive(isOfficer);
    btnApplication->SetActive(isOfficer);
    ShowApplications();
}
void UIClanMainPage::ShowApplications() {
    const bool areWaiting = Manager::myClan && !Manager::myClan->applications.empty();
    notiApplication->SetActive(areWaiting);
    notiManage->SetActive(areWaiting && Manager::CanManageClanSetting());
}

/// Shows the button for the check-in. After the check-in it counts down to the next day, and then can be used
/// again.
void UIClanMainPage::ShowCheckIn() {
    const auto isOpen = [] {
        const auto& activity = Me().Data.KeyClan.activity;
        return !activity || activity->checkIn == 0;
    };
    btnCheckIn->SetInteractable(isOpen());
    notiCheckIn->SetActive(isOpen());
    ticking_.Cancel();
    if (isOpen()) return txtCheckIn->SetText(Translate("UI_CLAN_CHECK_IN"));
    const auto show = [this, isOpen] {
        if (isOpen()) return ShowCheckIn();
        txtCheckIn->SetText(GameUtils::GetStringTimeByTotalSeconds_Chinese(
            static_cast<int>((UtcTime::Tomorrow() - UtcTime::Now()).TotalSeconds())));
    };
    show();
    ticking_ = EveryUnscaled(1, Visit(), show);
}

// --- Changes by others

void UIClanMainPage::OnExpPoint(const ClanExpPointMessageServer& news) {
    ShowNumbers();
    // If the player has done it himself, his reward comes now.
    if (news.levelUp && Manager::myClan)
        PopupLevelUp::OpenAfterReward(
            this, {.type = PopupLevelUp::LevelUpType::Clan, .newLevel = Manager::myClan->sharedInfo->level});
}
void UIClanMainPage::OnChangedSetting() {
    if (!Manager::myClan) return;
    // A player who saves the settings himself is told by that dialog.
    if (!Manager::IsRequesting(NetAPICommand::CLAN_CHANGE_SETTING))
        ShowFloatingText("UI_CLAN_CHANGED_SETTING", FloatingType::OK);
    Setup();
}
void UIClanMainPage::OnNewGift() { notiClanGift->SetActive(Manager::HasClanGiftNoticeAvailable()); }

// --- Buttons

void UIClanMainPage::OnManageClicked() { pnlManage->SetActive(!pnlManage->IsActive()); }

void UIClanMainPage::OnCheckInClicked() {
    const auto& activity = Me().Data.KeyClan.activity;
    if (activity && activity->checkIn != 0) return ShowFloatingText("UI_CLAN_CHECKED_IN_ALREADY");
    const auto end = [this](ClanCheckInResponse& answer) {
        if (const auto& mine = Me().Data.KeyClan.activity) mine->checkIn = 1;
        Claim::ShowReward({.rewards = answer.giftPack});
        ShowCheckIn();
    };
    Manager::RequestCheckIn({this, end});
}
void UIClanMainPage::OnCheckRewardCheckInClicked() { OpenDialog(UIDialogName::PopupClanCheckIn); }
void UIClanMainPage::OnClanMemberClicked() {
    pnlManage->SetActive(false);
    if (Manager::myClan) OpenDialog<PopupClanMember>(Manager::myClan->sharedInfo->id);
}
void UIClanMainPage::OnClanApplicationClicked() {
    pnlManage->SetActive(false);
    OpenDialog(UIDialogName::PopupClanApplication);
}
void UIClanMainPage::OnClanSettingClicked() {
    pnlManage->SetActive(false);
    OpenDialog(UIDialogName::PopupClanSettings);
}
void UIClanMainPage::OnClanLogClicked() {
    pnlManage->SetActive(false);
    OpenDialog<PopupClanLog>(Manager::GetListActivityLogs());
}

void UIClanMainPage::OnLeaveClanclicked() {
    const ClanMember* me = Manager::MemberMeInfo();
    if (!me) return;
    const bool isLast = Manager::myClan->sharedInfo->CountMember < 2;
    if (me->role == ClanRoleType::MASTER && !isLast) return ShowFloatingText("UI_MASTER_CANT_LEAVE_CLAN");
    pnlManage->SetActive(false);
    const auto leave = [] {
        Manager::RequestLeaveClan([](LeaveClanResponse* left) {
            if (!left) return;
            ShowFloatingText("UI_LEAVE_CLAN_SUCCESS", FloatingType::OK);
            Messages::Send(M::OnClanLeaveSuccess);
        });
    };
    Confirm(isLast ? "UI_LEAVE_CLAN_AS_LAST" : "UI_LEAVE_CLAN_NOTICE", this, leave, "UI_LEAVE_CLAN_CONFIRM",
            MessageBox::OKCancel);
}

void UIClanMainPage::OnClickedClanHunting() {
    OpenDialog(UIDialogName::PopupClanHunting);
    if (!notiBossHunting->IsActive()) return;
    notiBossHunting->SetActive(false);
    PFDataManager::Instance().EditNotices([](PlayerNotice& notices) {
        notices.tickClanBossKoL = UtcTime::ConvertToUnixTimestamp(UtcTime::Tomorrow());
    });
    UINotificationManager::CheckNoticeClan();
}

void UIClanMainPage::OnClickedClanWar() {
    const DateTime now = UtcTime::Now();
    if (now.Hour() == 0 && now.Minute() < 5) return ShowFloatingText("UI_CLAN_WAR_WAITING_FOR_FIVE_MINUTES");
    if (Manager::HasChangedClanWarPhaseNoti()) {
        notiClanWar->SetActive(false);
        PFDataManager::Instance().EditNotices([&](PlayerNotice& notices) {
            notices.tickClanWarPhaseChanged =
                UtcTime::ConvertToUnixTimestamp(now.Date().AddDays(now.DayOfWeek() == 0 ? 2 : 1));
        });
        UINotificationManager::CheckNoticeClan();
    }
    if (!Manager::myClan) return LogError("My Clan Null");
    const ClanWarPhase phase = ConfigClanWar::GetCurrentPhase();
    if (phase == ClanWarPhase::WAITING_PERIOD) return ShowFloatingText("UI_WAITING_FOR_NEXT_WAR");
    if (!Manager::myClan->joinedClanWar)
        return UIManager::Instance().AddFloatingText(Translate("UI_CLAN_WAR_REQUIREMENT_NOT_MET",
                                                               ConfigClanWar::ClanLevelRequired(),
                                                               ConfigClanWar::ClanMemberRequired()));
    if (phase == ClanWarPhase::PREPARE &&
        Manager::myClan->sharedInfo->CountMember < ConfigClanWar::ClanMemberRequired())
        return ShowFloatingText("UI_UNABLE_TO_JOIN_WAR");
    Manager::RequestGetClanWarData([visit = Visit()](ClanWarGetDataResponse* answer) {
        if (answer && visit)
            UIManager::Instance().ShowFadeUI(
                Translate("UI_CLAN_WAR"), [] { AudioCassette::Change("Music_Tower_Menu", 1); },
                [] { OpenDialog(UIDialogName::PopupClanWar); });
    });
}
void UIClanMainPage::OnClickedWarTavern() { OpenDialog(UIDialogName::PopupClanWarExchangeItem); }

void UIClanMainPage::OnClickedClanGift() {
    if (Manager::HasClanGiftNoticeAvailable()) {
        PFDataManager::Instance().EditNotices(
            [](PlayerNotice& notices) { notices.dateTimeNewGift = UtcTime::Now().AddDays(1); });
        UINotificationManager::CheckNoticeClan();
    }
    notiClanGift->SetActive(false);
    OpenDialog(UIDialogName::PopupClanGiftReward);
}

static void Explain(const Ref<Label>& what, const std::string& text) {
    if (const Ref<UITooltipPopup> bubble = UIManager::Instance().tooltipPopup)
        bubble->ShowPopup(text, what->Owner(), TooltipDirection::Upper);
}
void UIClanMainPage::OnClickedShowTooltipClanAP() {
    if (Manager::myClan)
        Explain(txtClanAP, Translate("UI_TOOLTIP_CLAN_POINT", Manager::myClan->sharedInfo->pointHunting,
                                     GameFormula::PointClanHuntingRequired, Level().maxActivityPoint));
}
void UIClanMainPage::OnClickedShowTooltipClanExp() {
    if (Manager::myClan)
        Explain(txtClanExp,
                Translate(Level().cumXP < Manager::myClan->sharedInfo->expPoint ? "UI_TOOLTIP_CLAN_EXP_MAX"
                                                                                : "UI_TOOLTIP_CLAN_EXP"));
}

}  // namespace talvenor

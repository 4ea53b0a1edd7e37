/*
 * Runs the dialog for a castle the player holds. Shown fills it from the config and the castle's
 * data, subscribes to two messages, and then sends its requests, which mock-up data skips.
 * ShowStatus, ShowIdleTime and ShowPerks can each run again alone: when the protection countdown
 * ends, when a collection brought something, or when perk management completes. News that this
 * castle was lost reloads the castle data and then closes the dialog.
 */
#include "modes/castle_lord/PopupCastleLordInfo.h"

#include <string>

#include "app/tutorial/TutorialManager.h"
#include "data/ClientCastleLordManager.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/math/Numbers.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "model/config/ConfigCastleLord.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GiftPack.h"
#include "model/modes/Castle.h"
#include "model/modes/CastleLordInfo.h"
#include "model/net/messages/CastleLordMessages.h"
#include "modes/castle_lord/UICastleLordBattleLog.h"
#include "modes/castle_lord/UICastleLordPerkComp.h"
#include "modes/castle_lord/UICastleLordResourceComp.h"
#include "modes/castle_lord/UIPanelPerkManage.h"
#include "net/NetSignals.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

DESCRIBE(PopupCastleLordInfo, Extends<UIDialog>(),
         MEMBERS(txtCastleName, txtRank, pnlLord, txtStatus, txtIdleTime),
         Member<&Self::pnlResourceAcquiring>().Rows<UICastleLordResourceComp>(),
         Member<&Self::pnlPerks>().Rows<UICastleLordPerkComp>(),
         Member<&Self::btnCollect, &Self::OnClickedCollectResource>().Caption("UI_COLLECT"),
         Operation<&Self::OnClickedDefenseTeam>().Button().Caption("UI_DEFENSE_TEAM"),
         Operation<&Self::OnClickedBattleLog>().Button().Caption("UI_BATTLE_LOG"),
         Operation<&Self::OnClickedManagePerks>().Button().Caption("UI_MANAGE_PERKS"));

void PopupCastleLordInfo::Init() {
    // This timer counts up from a starting point, which is why ShowIdleTime gives it no end.
    txtIdleTime->Direction = CountDirection::UP;
    txtIdleTime->FormatTimeFunc = [](int seconds) {
        return GameUtils::GetStringTimeByTotalSeconds_Chinese(seconds);
    };
}

void PopupCastleLordInfo::Shown() {
    if (useMockupData) Castles().CreateMockupSeason();
    castleId_ = useMockupData ? 1 : param_;
    const auto* record = GameConfigManager::ConfigCastleLord->GetConfigById(castleId_);
    const auto castle = Castles().GetCastleData(castleId_);
    // Both are needed further down: the record for the name and the resources, the castle for its
    // defence teams. The check comes before the subscriptions, so a dialog that closes at once
    // hasn't registered for anything.
    if (!record || !castle) return CloseDialog();
    Messages::ListenWhileShown<&PopupCastleLordInfo::ShowPerks>(CastleLordMessage::OnCompleteManagePerks,
                                                                this);
    Messages::ListenWhileShown<&PopupCastleLordInfo::OnReceiveLostOwnership>(
        MessageType::OnReceiveLostOwnershipMessage, this);

    txtCastleName->SetText(Translate(record->GetKeyName()));
    PublicPlayer lord = PublicPlayer::Of(Me());
    // The power shown is the sum over the castle's defence teams and replaces the one in the
    // player's profile. Teams of 100,000, 120,000 and 90,000 give 310,000. The saturated sum stops
    // at the largest int, where a plain one could overflow.
    int power = 0;
    for (const auto& [number, team] : castle->defenseTeam)
        power = SaturatedSum(power, HeroHelper::GetFormationPowerRating(team));
    lord.power = power;
    pnlLord->Show(lord);
    const int rank = PFDataManager::Instance().CastleLordRank;
    // A rank below 1 means the player has none yet.
    txtRank->SetText(rank < 1 ? "N/A" : std::to_string(rank));
    UICastleLordResourceComp::ShowAll(*record, pnlResourceAcquiring);
    ShowStatus();
    ShowIdleTime();
    ShowPerks();
    // A mock-up season has nothing to claim or update, so no request is sent and no tutorial
    // starts.
    if (useMockupData) return;
    // Opening the dialog is enough to claim the fame points. Nothing is redrawn on the answer, and
    // the request has a Claim of its own, apart from the one behind the collect button.
    fameClaim_.Send(CastleLordCollectFamePointRequest{.castleId = castleId_}, [] {});
    Castles().CheckUpdateOwnerData(castleId_, Me());
    if (const auto tutorial = TutorialManager::Instance()) tutorial->LoadBecomeCastleLOrdTut();
}

// Calls itself again when the countdown ends. By then the protection is normally over, and the
// text is hidden; if it was extended, a new countdown starts.
void PopupCastleLordInfo::ShowStatus() {
    const bool isProtected = Castles().IsCastleBeingProtected(castleId_);
    txtStatus->Owner().SetActive(isProtected);
    if (isProtected)
        txtStatus->Init(
            {}, Castles().GetCastleData(castleId_)->protectionExpiringTime, [this] { ShowStatus(); },
            "UI_PROTECTED_FOR");
}

void PopupCastleLordInfo::ShowIdleTime() {
    const auto& info = Me().Data.KeyCastleLord.castleLordInfo;
    // Without castle info the timer starts at the current second, so it counts from zero. With a
    // last collection at second 1,000 and the clock at 1,090, it shows 90 seconds.
    const int64_t since = info ? info->GetLastTimeCollectResource(castleId_) : UtcTime::CurrentSeconds();
    txtIdleTime->Init(UtcTime::ConvertFromUnixTimestamp(static_cast<double>(since)), {}, {},
                      "UI_CASTLE_INCOME_SINCE");
}

void PopupCastleLordInfo::ShowPerks() { UICastleLordPerkComp::ShowPerksOf(castleId_, pnlPerks, true); }

// The message may concern another castle of the player, which leaves this dialog alone. Otherwise
// the castle data is pulled first, so that it is up to date when the dialog closes. If the player
// has left in the meantime, neither the closing nor the text happens.
void PopupCastleLordInfo::OnReceiveLostOwnership(int castleId) {
    if (castleId != castleId_) return;
    Castles().PullDataCastle([this, visit = Visit()] {
        if (!visit) return;
        CloseDialog();
        ShowFloatingText("UI_LOST_OWNERSHIP_THIS_CASTLE");
    });
}

// --- Buttons

void PopupCastleLordInfo::OnClickedDefenseTeam() {
    // With isDefTeam set, STCastleLordState edits the defence of this castle instead of the attack
    // teams. No opponents are passed, which is how that state knows there is no attack.
    PopupSetupTeam::Open({.gameMode = GameMode::CASTLE_LORD, .isDefTeam = true, .castleId = castleId_});
    UIManager::Instance().HideDialog(UIDialogName::PopupWorldMap);
    CloseDialog();
}

void PopupCastleLordInfo::OnClickedBattleLog() {
    // A player without any castle logs gets a panel with an empty list.
    const auto& logs = Me().Data.KeyBattleLog.castleLord;
    CastlePanel::Open<UICastleLordBattleLog>(Owner(), "UICastleLordBattleLog")
        .LoadLogs(logs ? logs->teamBattleLog.Get(castleId_) : List<MatchLog>());
}

void PopupCastleLordInfo::OnClickedManagePerks() {
    CastlePanel::Open<UIPanelPerkManage>(Owner(), "UIPanelPerkManage").LoadComponents(castleId_);
}

void PopupCastleLordInfo::OnClickedCollectResource() {
    claim_.Send(CastleLordCollectResourceRequest{.castleId = castleId_},
                [this](CastleLordCollectResourceResponse& answer) {
                    // An empty gift pack means nothing was collected, so the timer runs on.
                    // Otherwise ShowIdleTime reads the time of the last collection anew from the
                    // player's data.
                    if (answer.giftPack && !answer.giftPack->IsEmpty()) ShowIdleTime();
                });
}

}  // namespace talvenor

#include "pvp/PopupColosseum.h"

#include <algorithm>

#include "data/GrandTournamentNews.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "model/config/GameFeature.h"
#include "model/pvp/GrandTournament.h"
#include "model/pvp/PvpRules.h"
#include "model/rules/GameUtils.h"
#include "net/accounts/GlobalTimer.h"
#include "platform/UICachedDataManager.h"
#include "pvp/PvpSignals.h"
#include "social/League.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/menu/UIRemote.h"
#include "ui/reddot/UINotificationManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(PopupColosseum, Extends<UIDialog>(),
         MEMBERS(txtRank, txtFormationPower, txtLeague, txtGladiatorCoin, txtTournamentPower,
                 txtGTSeasonStatus, txtGTStartIn, arenaNotiComp, tournamentNotiComp, grandTournamentNotiComp),
         Operation<&Self::OnClickedArena>(), Operation<&Self::OnClickedTournament>(),
         Operation<&Self::OnClickedGrandTournament>());

constexpr const char* kLocked = "N/A";

void PopupColosseum::Shown() {
    ShowPlaces();
    InitGrandTournamentData();
    grandTournamentNotiComp->SetActive(UINotificationManager::CheckGrandTournamentBet());
    UICachedDataManager::onRankKnown.AddWhileShown<&PopupColosseum::ShowPlaces>(this);
    UICachedDataManager::GetPlayerRanks();
    GlobalTimer::OnChangedDay().AddWhileShown<&PopupColosseum::InitGrandTournamentData>(this);
    Messages::ListenWhileShown<&PopupColosseum::OnClaimedGladiatorCoinSuccess>(
        MessageType::OnClaimedGladiatorCoinSuccess, this);
    Messages::ListenWhileShown<&PopupColosseum::OnReadArenaBattleLog>(MessageType::OnReadArenaBattleLog,
                                                                      this);
}

void PopupColosseum::OnEscapePress() {
    CloseDialog();
    UIRemote::SwitchTab({UIDirection::TAB_FORTRESS});
}

void PopupColosseum::OnClaimedGladiatorCoinSuccess() {
    txtGladiatorCoin->SetText("0");
    tournamentNotiComp->SetActive(false);
}
void PopupColosseum::OnReadArenaBattleLog() { arenaNotiComp->SetActive(false); }

// --- Arena and tournament

/// Shows the player's places, which change when other players attack and when seasons end.
void PopupColosseum::ShowPlaces() {
    SetTextArena();
    SetTextTournament();
    arenaNotiComp->SetActive(UINotificationManager::CheckArenaBattleLog());
    tournamentNotiComp->SetActive(UINotificationManager::CheckClaimGladiatorCoin());
}

void PopupColosseum::SetTextArena() {
    const bool isOpen = Me().IsUnlocked(GameFeature::Arena);
    const MyStatistic& my = Me().Statistic;
    const int place = PFDataManager::Instance().ArenaRank + 1;
    txtRank->SetText(isOpen && my.LadderPoint > 0 && place > 0 ? std::to_string(place) : kLocked);
    txtFormationPower->SetText(isOpen ? GameUtils::MinimizeValue(my.PowerArena, false) : kLocked);
}

void PopupColosseum::SetTextTournament() {
    const ClientDataPlayer& me = Me();
    const int points = me.Statistic.TournamentPoint;
    if (!Me().IsUnlocked(GameFeature::Tournament)) {
        for (const Ref<Label>& label : {txtLeague, txtGladiatorCoin, txtTournamentPower})
            label->SetText(kLocked);
        return;
    }
    txtGladiatorCoin->SetText(
        std::to_string(points > 0 ? me.Data.GetCumGladiatorCoin(UtcTime::Now(), points) : 0));
    txtTournamentPower->SetText(GameUtils::MinimizeValue(me.Statistic.PowerTournament, false));
    League::Show(std::clamp(points, TournamentRules::kLowest, TournamentRules::kHighest), txtLeague, nullptr);
}

// --- The grand tournament

void PopupColosseum::InitGrandTournamentData() {
    const bool isOpen = Me().IsUnlocked(GameFeature::Tournament);
    txtGTStartIn->Owner().SetActive(false);
    txtGTSeasonStatus->Owner().SetActive(isOpen);
    if (!isOpen) return;
    isPullingDataGrandTournament_ = true;
    txtGTSeasonStatus->SetText(Translate("UI_UPDATING_STATUS"));
    GrandTournamentNews::Update([self = Ref(this)] {
        if (!self) return;
        self->isPullingDataGrandTournament_ = false;
        self->grandTournamentNotiComp->SetActive(UINotificationManager::CheckGrandTournamentBet());
        self->ShowGrandTournament();
    });
}

void PopupColosseum::ShowCountdown(DateTime target, std::string_view term) {
    const DateTime now = UtcTime::Now();
    txtGTStartIn->Owner().SetActive(now < target);
    if (now < target)
        txtGTStartIn->InitRenewal(
            target, [this] { InitGrandTournamentData(); }, term);
}

void PopupColosseum::ShowGrandTournament() {
    const auto state = GrandTournamentNews::OfPlayer();
    const auto show = [&](const std::string& text) { txtGTSeasonStatus->SetText(text); };
    if (!state || state->season == 0) return show(Translate("UI_SEASON_COMING_SOON"));
    if (state->IsEndSeason()) {
        ShowCountdown(state->timeStartSeason, "UI_NEW_SEASON_START_IN");
        return show(Translate("UI_SEASON_HAD_FINISHED"));
    }
    constexpr const char* kRounds[] = {"UI_GROUP_STAGE", "UI_QUARTER_FINAL", "UI_SEMI_FINAL",
                                       "UI_FINAL_ROUND"};
    if (state->phase < 0 || state->phase >= static_cast<int>(std::size(kRounds))) return;
    show(Translate("UI_IN_PROGRESS") + " " + Translate(kRounds[state->phase]));
    if (state->phase > 0) ShowCountdown(state->GetDateTimeStartByPhase(state->phase), "UI_BATTLE_START_IN");
}

// --- Buttons

void PopupColosseum::Leave(UIDialogName to) {
    CloseDialog();
    OpenDialog(to);
}
void PopupColosseum::OnClickedArena() { Leave(UIDialogName::PopupArena); }
void PopupColosseum::OnClickedTournament() { Leave(UIDialogName::PopupTournament); }
void PopupColosseum::OnClickedGrandTournament() {
    if (isPullingDataGrandTournament_) return ShowFloatingText("UI_UPDATING_STATUS");
    if (!PFDataManager::Instance().listGTInfo.empty()) Leave(UIDialogName::PopupGrandTournament);
}

}  // namespace talvenor

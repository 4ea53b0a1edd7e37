// The BattleMode of the lost sigils: how its battles are set up, started and reported.

#include <algorithm>
#include <string>
#include <vector>

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ArenaManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/BattleReport.h"
#include "battle/units/AIController.h"
#include "battle/units/BaseCharacter.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rows.h"
#include "events/sigils/SigilNeededComp.h"
#include "heroes/team_setup/PopupResult.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "model/data/ClientDataPlayer.h"
#include "model/events/Sigils.h"
#include "model/net/messages/EventMessages.h"
#include "net/api/RequestSender.h"
#include "pvp/STArenaState.h"
#include "ui/UIManager.h"

namespace talvenor {

/// Sets up a fight for sigils against another player. It shows what the team would win: one sigil of each
/// hero's race.
class STLostSigilState : public STArenaState {
public:
    /// Called each time the board has changed.
    void UpdatePlayerPowerRating() override {
        STArenaState::UpdatePlayerPowerRating();
        UpdateSigilReward();
    }

private:
    void UpdateSigilReward() const {
        std::vector<std::pair<ERace, int>> sigils;  // in the order in which the races were put on the board
        for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard) {
            if (!unit || !unit->IsPlayer()) continue;
            const ERace race = unit->Character()->Races();
            if (!SigilRace::Of(race)) continue;
            const auto known = std::ranges::find(sigils, race, &std::pair<ERace, int>::first);
            if (known == sigils.end())
                sigils.emplace_back(race, 1);
            else
                ++known->second;
        }
        popup->pnlSigilReward->SetActive(!sigils.empty());
        constexpr int kBehindHeading = 1;
        Rows(popup->pnlSigilReward, sigils.size(),
             [&](int i, SigilNeededComp& row) {
                 const auto [race, count] = sigils[i];
                 row.LoadUI(race, std::to_string(count), count);
             },
             {.first = kBehindHeading});
    }
};

namespace {

void Begin(BattleSetup&, const BattleMode::Outcome& started) { AskOnce(LostSigilBeginRequest{}, started); }

void Report(BattleReport& report, const BattleReport::Battle& battle) {
    report.Send(LostSigilCompletedRequest{.result = battle->result},
                [=](LostSigilCompletedResponse& answer, ClientDataPlayer&) {
                    PopupResult::Param result = BattleReport::ResultOf(battle);
                    result.giftPack = answer.giftPack;
                    return BattleReport::ShowResult(result);
                });
}

void ShowResult(PopupResult& dialog) {
    if (!dialog.shown().battle) return;  // a replay has no reward, and no next opponent
    PopupResult::Write(dialog.txtLostSigilDesc,
                       Translate(dialog.IsWon() ? "UI_LOST_SIGIL_WIN_DESC" : "UI_LOST_SIGIL_LOSE_DESC"));
    dialog.btnFindNewOpp->Owner().SetActive(true);
}

const BattleMode kSigil{{.mode = GameMode::EVENT_LOST_SIGIL,
                         .setupState = MakeState<STLostSigilState>,
                         .begin = Begin,
                         .scenery = ArenaManager::IDMapColiseum,
                         .canRetry = false,
                         .report = Report,
                         .showResult = ShowResult,
                         .returnDialogs = {UIDialogName::PopupEvents, UIDialogName::PopupEventLostSigils}}};

}  // namespace
}  // namespace talvenor

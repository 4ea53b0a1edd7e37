#include "pvp/UIGrandTournamentMatchComp.h"

#include "data/GrandTournamentNews.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Theme.h"
#include "model/pvp/GrandTournament.h"
#include "pvp/PopupGTBattleLog.h"
#include "pvp/UIGrandTournamentPlayerComp.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

DESCRIBE(UIGrandTournamentMatchComp, MEMBERS(p1, p2, txtResult),
         Member<&Self::btnLog, &Self::OnClickedBattleLog>());

const char* UIGrandTournamentMatchComp::TermOfRound(int phase) {
    constexpr const char* kRounds[] = {"UI_GROUP_STAGE", "UI_QUARTER_FINAL", "UI_SEMI_FINAL", "UI_FINAL"};
    return kRounds[phase & 3];
}

void UIGrandTournamentMatchComp::LoadUI(int region, int phase,
                                        const std::shared_ptr<PFGrandTournamentPlayerMatchmake>& match) {
    region_ = region;
    phase_ = phase;
    matchInfo_ = match;
    p1->LoadUI(GrandTournamentNews::CardOf(region, match->player1), match->result);
    p2->LoadUI(GrandTournamentNews::CardOf(region, match->player2), match->result, false);
    txtResult->SetText("VS");
    txtResult->SetColor(Theme::ColorOf("text"));
    btnLog->Owner().SetActive(match->IsFinished());
}

void UIGrandTournamentMatchComp::LoadBet(int region, const GrandTournamentBetInfo& bet,
                                         const std::shared_ptr<PFGrandTournamentPlayerMatchmake>& match) {
    region_ = region;
    phase_ = bet.phase;
    matchInfo_ = match;
    // The result is known early, but only shown once the round is over.
    const auto state = GrandTournamentNews::OfRegion(region);
    const bool isSettled =
        bet.result != BattleResult::NONE && state && (state->finished || state->phase > bet.phase);
    const BattleResult result = isSettled ? bet.result : BattleResult::NONE;
    p1->LoadUI(bet.p1, result);
    p2->LoadUI(bet.p2, result, false);
    (bet.idx == 0 ? p1 : p2)->imgBacked->SetActive(true);
    const bool isWon = isSettled && bet.IsWon();
    const std::string gold = GameUtils::MinimizeValue(isWon ? 2 * bet.costGold : bet.costGold);
    txtResult->SetText(Translate(TermOfRound(bet.phase)) + "\n" +
                       (isWon       ? "+"
                        : isSettled ? "-"
                                    : "") +
                       gold);
    txtResult->SetColor(isSettled ? GameUtils::GetTextColorByPosibility(isWon) : Theme::ColorOf("text"));
    btnLog->Owner().SetActive(isSettled);
}

void UIGrandTournamentMatchComp::OnClickedBattleLog() {
    PopupGTBattleLog::Open(region_, phase_, matchInfo_, Visit());
}

}  // namespace talvenor

#include "modes/castle_lord/UICastleLordBattleLog.h"

#include <algorithm>
#include <functional>
#include <iterator>

#include "battle/presentation/PopupBattleStatistics.h"
#include "battle/presentation/UITournamentRecordComp.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/GameMode.h"
#include "model/battle/PFBattleLogInfo.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

/// A siege in the list, with the opponent and the result.
struct UICastleLordLogComp : PlayerRow {
    Ref<Label> txtResult;
    Ref<Button> btnRecord;
    std::function<void()> onClicked;

    /// Returns true if the player won more than one round.
    static bool IsPlayerWin(const MatchLog& siege) {
        return std::ranges::count_if(siege, [](const auto& round) { return round.second->isPlayerWin; }) > 1;
    }
    void LoadLog(const MatchLog& siege) {
        Show(PublicPlayer::Of(*siege.begin()->second));
        const bool isWon = IsPlayerWin(siege);
        txtResult->SetText(Translate(isWon ? "UI_VICTORY" : "UI_DEFEAT"));
        txtResult->SetColor(GameUtils::GetTextColorByPosibility(isWon));
    }
    void OnClickedLog() { onClicked(); }
};

DESCRIBE(UICastleLordLogComp, Extends<PlayerRow>(), MEMBERS(txtResult),
         Member<&Self::btnRecord, &Self::OnClickedLog>());
DESCRIBE(UICastleLordBattleLog, Extends<CastlePanel>(),
         Member<&Self::pnlContent>().Rows<UICastleLordLogComp>(),
         Member<&Self::pnlRecords>().Rows<UITournamentRecordComp>());

void UICastleLordBattleLog::LoadLogs(const List<MatchLog>& sieges) {
    pnlRecords->SetActive(false);
    Rows(pnlContent, sieges.size(), [&](int i, UICastleLordLogComp& row) {
        if (sieges[i].empty()) return;
        row.LoadLog(sieges[i]);
        row.onClicked = [this, siege = sieges[i]] { ShowSiege(siege); };
    });
}

void UICastleLordBattleLog::ShowSiege(const MatchLog& siege) {
    pnlContent->SetActive(false);
    pnlRecords->SetActive(true);
    Rows(pnlRecords, siege.size(), [&](int i, UITournamentRecordComp& row) {
        const auto& [number, round] = *std::next(siege.begin(), i);
        row.LoadData(number, round, Me().Profile.DisplayName());
        row.OnClick = [number, round] {
            if (round->playerStatistics.empty() || round->opponentStatistics.empty())
                return ShowFloatingText("UI_STATISTICS_NOT_AVAILABLE");
            OpenDialog<PopupBattleStatistics>(
                {.gameMode = GameMode::CASTLE_LORD, .battleLog = round, .battleTeam = number});
        };
    });
}

}  // namespace talvenor

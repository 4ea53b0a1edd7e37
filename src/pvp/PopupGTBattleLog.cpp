#include "pvp/PopupGTBattleLog.h"

#include <algorithm>

#include "battle/presentation/PopupBattleStatistics.h"
#include "battle/presentation/UITournamentRecordComp.h"
#include "data/GrandTournamentNews.h"
#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/data/PFTitleDataKey.h"
#include "model/data/ReadPublished.h"
#include "model/pvp/GrandTournament.h"
#include "pvp/UIGrandTournamentPlayerComp.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupGTBattleLog, Extends<UIDialog>(), MEMBERS(p1, p2, txtFinalScore),
         Member<&Self::logContent>().Rows<UITournamentRecordComp>());

void PopupGTBattleLog::Shown() {
    const BattleResult result = param_.matchInfo ? param_.matchInfo->result : BattleResult::NONE;
    p1->LoadUI(param_.p1Info, result);
    p2->LoadUI(param_.p2Info, result, false);
    if (param_.logs.empty() && !useMockupData) LogError("Log Empty");
    const auto won = std::ranges::count_if(param_.logs, [](const auto& log) { return log->isPlayerWin; });
    txtFinalScore->SetText(std::to_string(won) + ":" + std::to_string(param_.logs.Count() - won));
    const Text name = param_.p1Info ? UIGrandTournamentPlayerComp::Of(*param_.p1Info).ShownName() : Text();
    Rows(logContent, param_.logs.size(), [&](int i, UITournamentRecordComp& row) {
        const auto log = std::make_shared<PFBattleLogInfo>(*param_.logs[i]);
        if (param_.p2Info)  // the card is newer than the log
            log->opponentName = UIGrandTournamentPlayerComp::Of(*param_.p2Info).ShownName();
        row.LoadData(i, log, name, kGrandTournamentLevel);
        row.OnClick = [log, i, name] {
            OpenDialog<PopupBattleStatistics>({.gameMode = GameMode::GRAND_TOURNAMENT,
                                               .battleLog = log,
                                               .battleTeam = i,
                                               .playerName = name});
        };
    });
}

static void ShowLogs(int region, const std::shared_ptr<PFGrandTournamentPlayerMatchmake>& match,
                     const PFDataManager::BattleLogs& logs) {
    // A player without teams loses without a battle, so there is nothing to watch.
    if (logs.empty()) return UIManager::Instance().ShowMessage(Translate("UI_NO_BATTLES_TO_WATCH"));
    OpenDialog<PopupGTBattleLog>({.p1Info = GrandTournamentNews::CardOf(region, match->player1),
                                  .p2Info = GrandTournamentNews::CardOf(region, match->player2),
                                  .matchInfo = match,
                                  .logs = logs});
}

void PopupGTBattleLog::Open(int region, int phase,
                            const std::shared_ptr<PFGrandTournamentPlayerMatchmake>& match,
                            const Ref<Object>& visit) {
    const auto state = GrandTournamentNews::OfRegion(region);
    if (!state || !match || !match->IsFinished()) return;
    if (phase > 0) return ShowLogs(region, match, state->GetBattleLogByPhaseMatch(phase, match->match));
    PFDataManager& known = PFDataManager::Instance();
    if (const auto logs = known.GetBattleLogGroupStageByRegionMatch(region, match->match); !logs.empty())
        return ShowLogs(region, match, logs);

    constexpr int kParts = 8;
    List<Text> keys = kEmpty;
    for (int part = 0; part < kParts; ++part)
        keys.push_back(PFTitleDataKey::GetKeyLogGrandTournamentByRegion(region) + "_" + std::to_string(part));
    UIManager::Instance().ShowLoading(visit);
    PFDataManager::GetTitleData(keys, [=](const PFDataManager::Texts& found) {
        UIManager::Instance().HideLoading(visit);
        if (found.IsNull()) return ShowFloatingText("UI_NETWORK_ERROR");
        auto& all = PFDataManager::Instance().listGTBattleLogsGroupStage[region] = kEmpty;
        for (const Text& key : keys) {
            Map<int, PFDataManager::BattleLogs> part = kEmpty;
            if (ReadPublished(found.Get(key), part))
                for (const auto& [number, logs] : part) all[number] = logs;
        }
        if (visit) ShowLogs(region, match, all.Get(match->match));
    });
}

}  // namespace talvenor

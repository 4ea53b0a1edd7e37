#include "pvp/UITournamentBattleRecord.h"

#include <algorithm>

#include "battle/presentation/UITournamentRecordComp.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/battle/PFBattleLogInfo.h"
#include "social/UIPlayerInfoComp.h"

namespace talvenor {

DESCRIBE(UITournamentBattleRecord, MEMBERS(txt_result, me, opp),
         Member<&Self::pnl_records>().Rows<UITournamentRecordComp>());

void UITournamentBattleRecord::LoadData(const MatchLog& match) {
    if (match.empty()) return;
    const auto won =
        std::ranges::count_if(match, [](const auto& round) { return round.second->isPlayerWin; });
    txt_result->SetText(std::to_string(won) + ":" + std::to_string(match.Count() - won));
    const PFBattleLogInfo& first = *match.begin()->second;
    me->LoadUILeague(PublicPlayer::Of(Me()),
                     first.playerPoint ? first.playerPoint : Me().Statistic.TournamentPoint);
    opp->LoadUILeague(PublicPlayer::Of(first), first.opponentPoint);
    Rows(pnl_records, match.size(), [&](int i, UITournamentRecordComp& row) {
        const auto& [round, log] = *std::next(match.begin(), i);
        row.LoadData(round, log, Me().Profile.DisplayName());
    });
}

}  // namespace talvenor

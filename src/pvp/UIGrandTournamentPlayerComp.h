#pragma once

#include "model/battle/BattleResult.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

struct PFGrandTournamentTopPlayerInfo;

/// Somebody who takes part in the grand tournament. A tap shows his teams there.
class UIGrandTournamentPlayerComp : public PlayerRow {
public:
    /// `player` is null for a place that is still open. A player who has lost is grey.
    void LoadUI(const std::shared_ptr<PFGrandTournamentTopPlayerInfo>& player,
                BattleResult result = BattleResult::NONE);
    void OnClickedComp();

    static PublicPlayer Of(const PFGrandTournamentTopPlayerInfo& card);
    static void ShowProfile(const PFGrandTournamentTopPlayerInfo& card);

private:
    std::shared_ptr<PFGrandTournamentTopPlayerInfo> playerInfo_;
};

}  // namespace talvenor

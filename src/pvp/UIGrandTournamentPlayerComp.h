#pragma once

#include "model/battle/BattleResult.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

struct PFGrandTournamentTopPlayerInfo;

/// A player who takes part in the grand tournament. A tap on the picture opens the profile.
class UIGrandTournamentPlayerComp : public PlayerRow {
public:
    Ref<SceneObject> imgBacked;  // a sign that the player has bet on this participant

    /// Shows a player, with the name in gold after a victory, and all of it faint after a defeat. Shows a
    /// question mark if `player` is null. `result` is that of a match as its first player sees it.
    void LoadUI(const std::shared_ptr<PFGrandTournamentTopPlayerInfo>& player,
                BattleResult result = BattleResult::NONE, bool isFirst = true);
    void OnClickedComp();

    static PublicPlayer Of(const PFGrandTournamentTopPlayerInfo& card);
    /// Opens the player's profile, unless the screen with this Visit() is closed before it arrives.
    static void ShowProfile(const PFGrandTournamentTopPlayerInfo& card, const Ref<Object>& visit);

private:
    std::shared_ptr<PFGrandTournamentTopPlayerInfo> playerInfo_;
};

}  // namespace talvenor

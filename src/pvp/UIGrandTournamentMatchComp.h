#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Button;
class Label;
class UIGrandTournamentPlayerComp;
struct GrandTournamentBetInfo;
struct PFGrandTournamentPlayerMatchmake;

/// A match of the grand tournament, or a bet on one.
class UIGrandTournamentMatchComp : public Component {
public:
    Ref<UIGrandTournamentPlayerComp> p1, p2;
    Ref<Label> txtResult;
    Ref<Button> btnLog;

    void LoadUI(int region, int phase, const std::shared_ptr<PFGrandTournamentPlayerMatchmake>& match);
    /// Shows a bet on a match of the current season.
    void LoadBet(int region, const GrandTournamentBetInfo& bet,
                 const std::shared_ptr<PFGrandTournamentPlayerMatchmake>& match);
    void OnClickedBattleLog();

    /// Returns the text key of a phase's name. Phase 0 is the group stage.
    static const char* TermOfRound(int phase);

private:
    std::shared_ptr<PFGrandTournamentPlayerMatchmake> matchInfo_;
    int region_ = 0, phase_ = 0;
};

}  // namespace talvenor

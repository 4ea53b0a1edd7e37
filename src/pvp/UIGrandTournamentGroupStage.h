#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/values/Text.h"

namespace talvenor {

class Label;
struct PFGrandTournamentGroup;

/// The groups of the grand tournament, with the standings, and the matches of a day or of one member.
class UIGrandTournamentGroupStage : public Component {
public:
    Ref<Label> txtGroup, txtDay;
    Ref<SceneObject> contentResults, content;  // members, and matches

    void LoadUI(int region);
    /// Chooses the group to show first, and the day of its next matches. Call this with the player's own
    /// group.
    void ShowGroup(int number, const PFGrandTournamentGroup& group);

    void OnClickedPreviousGroup() { OnClickedChangeGroup(-1); }
    void OnClickedNextGroup() { OnClickedChangeGroup(1); }
    void OnClickedPreviousDay() { OnClickedChangeDay(-1); }
    void OnClickedNextDay() { OnClickedChangeDay(1); }
    void OnClickedShowPlayerMatchs(const Text& playerId);

private:
    void OnClickedChangeGroup(int step);
    void OnClickedChangeDay(int step);
    std::shared_ptr<PFGrandTournamentGroup> Group() const;
    void ShowMembers();
    void ShowMatches();

    int currRegion_ = 0, currGroupStageSelected_ = 0, currDaySelected_ = 0;
    Text shownPlayer_;  // whose matches are shown; empty: those of the day
};

/// The last three rounds as a tree, with the champion on top.
class UIGrandTournamentFinalRound : public Component {
public:
    Ref<SceneObject> champion, listPlayerFinalRound, listPlayerSemiRound, listPlayerQuarterRound;
    Ref<SceneObject> logsFinal, logsSemi, logsQuarter;  // a button for each match that is over

    void LoadUI(int region);
};

}  // namespace talvenor

#pragma once

#include "engine/values/List.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Label;
class UIGrandTournamentPlayerComp;
struct PFBattleLogInfo;
struct PFGrandTournamentPlayerMatchmake;
struct PFGrandTournamentTopPlayerInfo;

struct PopupGTBattleLogParam {
    std::shared_ptr<PFGrandTournamentTopPlayerInfo> p1Info, p2Info;
    std::shared_ptr<PFGrandTournamentPlayerMatchmake> matchInfo;
    List<std::shared_ptr<PFBattleLogInfo>> logs;  // as the first player saw them
};

/// A match of the grand tournament, battle by battle. The winning team stays for the next battle, until one
/// player has no team left.
class PopupGTBattleLog : public DialogWith<PopupGTBattleLogParam> {
public:
    Ref<UIGrandTournamentPlayerComp> p1, p2;
    Ref<Label> txtFinalScore;
    Ref<SceneObject> logContent;

    void Shown() override;

    /// Shows the battles of a finished match, and fetches their logs if needed. Phase 0 is the group stage.
    /// Does nothing if the player has left the screen with this Visit() when the logs arrive.
    static void Open(int region, int phase, const std::shared_ptr<PFGrandTournamentPlayerMatchmake>& match,
                     const Ref<Object>& visit);
};

}  // namespace talvenor

#pragma once

#include <memory>
#include <optional>

#include "battle/BattleResultData.h"
#include "engine/scene/Component.h"
#include "model/battle/BattleHeroInfo.h"
#include "pvp/battle_server/BattleServerArguments.h"

namespace talvenor {

class CoordinatorLink;

/// Decides one match of the grand tournament, without a display: the scene "scene_server_tournament" fetches
/// the teams of both players, lets them fight, and tells the coordinator who has won.
///
/// Each player has three teams. The loser of a battle sends the next one, and the winner fights on with his
/// survivors, as they are. A player who has no team left has lost the match.
class ServerBattle : public Component {
public:
    static inline Ref<ServerBattle> instance;
    /// The arguments for the next match. They are set before its scene is loaded.
    static inline BattleServerArguments arguments;
    /// Set when the program should end: 0, the code of an error, or kResultNotDelivered.
    static inline std::optional<int> exitCode;
    static constexpr int kResultNotDelivered = 1;  // the coordinator doesn't know who has won

    // Teams of both players, and which of them fights now, from 0; 3 after the last.
    List<HeroTeam> teamP1, teamP2;
    int currTeamP1 = 0, currTeamP2 = 0;
    List<Text> messageLogs = kEmpty;  // for the coordinator

    ServerBattle();
    ~ServerBattle() override;
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void LogIn();
    void FetchTeams(bool ofFirst);
    void OnNoTeam(bool isFirst);
    void BeginMatch();

    void ResetToNextTeamBattle();
    void OnPreparePhase();
    void OnEndBattle();
    void SkipEmptyTeams();
    void GoOn();
    bool IsMatchOver() const;

    void SendError(BattleServerErrorCode code);
    void SendResult(BattleResult result, bool withLogs = true);
    void DelayForceQuit(float seconds);
    void QuitWhenDelivered();
    template <class Step>
    void Try(Step&& step);

    const BattleServerArguments match_ = arguments;
    std::unique_ptr<CoordinatorLink> link_;  // null if the coordinator's port isn't known
    int errCode_ = 0;
    bool isOver_ = false;  // nothing is left to do, except to deliver the result
};

}  // namespace talvenor

#pragma once

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "ui/UIDialog.h"

namespace talvenor {

class CountTimerComp;
class Label;
class OverPanel;
class UIClanTowerInfoComp;
class UIClanWarChat;
class UIClanWarHallOfFameComp;
class UIClanWarInfoComp;
class UIClanWarSetupMoveTeam;
struct ClanCommonMessage;
struct ClanWar;
struct ClanWarGetHallOfFameResponse;
enum class ClanWarPhase : int;

/// The war of the player's clan. On one day the clan places teams on the bases of its towers, on the next it
/// attacks those of another clan. Panels over the page show a tower, the bases that a team could move to, the
/// chat, and boards.
class PopupClanWar : public UIDialog {
public:
    Ref<UIClanWarInfoComp> clanPlayer, clanOpponent;
    Ref<Label> txtNumTicket, txtBuildingStatus, txtHint;
    Ref<CountTimerComp> txtTimePhase;
    Ref<SceneObject> pnlPreparePhase, pnlBattlePhase;     // the second is shown in battles against an enemy
    Ref<SceneObject> pnlPlayerTowers, pnlOpponentTowers;  // the first tower is the first child
    Ref<SceneObject> btnLeaderboard, btnWarLog, btnLeague, notiChat;

    // Panels over the page.
    Ref<UIClanTowerInfoComp> uiTowerInfo;
    Ref<UIClanWarSetupMoveTeam> uiSetupMoveTeam;
    static inline Ref<UIClanWarSetupMoveTeam> UISetupMoveTeam;  // used by the cards of the bases
    Ref<UIClanWarChat> pnlChat;
    Ref<OverPanel> pnlLeaderboard, pnlWarLog, pnlLeague;
    Ref<SceneObject> boardLeaderboard, boardWarLog, boardLeague;  // filled with the boards

    // The results of the last war and of the last season, shown once.
    Ref<OverPanel> pnlClanWarResult, pnlHallOfFameAnnoucement;
    Ref<UIClanWarHallOfFameComp> hallOfFame;
    Ref<Label> txtConquestPoint, txtClanLeaguePromote;
    Ref<SceneObject> winResult, loseResult, drawResult;

    void Init() override;
    void Shown() override;
    void Hidden() override;
    void CloseDialog() override;

    void OnClickedExchange();
    void OnClickedChat();
    void OnClickedLeaderboard();
    void OnClickedWarLog();
    void OnClickedLeague();
    void OnClickedTapToExit();

private:
    void Setup();
    void Fetch();
    void ShowPhase();
    void ShowTowers(const Ref<SceneObject>& rows, const ClanWar& war, bool isOpponent);
    void ShowChatNotice();
    void ShowWarResult();
    void OnResponseGetHallOfFame(const ClanWarGetHallOfFameResponse& answer, int season);

    void OnClanPlayerBeKicked();
    void OnClanWarUpdate();
    void OnReceiveClanMessageFromServer(const List<std::shared_ptr<ClanCommonMessage>>& lines);

    ClanWarPhase shownPhase_{};
    DateTime toldResult_;       // dtUpdate of the last result that was shown
    int seasonToAnnounce_ = 0;  // its best clans are shown after the result; 0: none
};

}  // namespace talvenor

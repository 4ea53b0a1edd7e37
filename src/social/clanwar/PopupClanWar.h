#pragma once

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

/// The war of the player's clan. On one day it places teams on the bases of its towers, on the next it
/// attacks those of another clan. Panels over it tell more: a tower, where a team could stand, the chat, the
/// boards.
class PopupClanWar : public UIDialog {
public:
    Ref<UIClanWarInfoComp> clanPlayer, clanOpponent;
    Ref<Label> txtNumTicket, txtBuildingStatus, txtHint;
    Ref<CountTimerComp> txtTimePhase;
    Ref<SceneObject> pnlPreparePhase, pnlBattlePhase;     // what only one kind of day has
    Ref<SceneObject> pnlPlayerTowers, pnlOpponentTowers;  // the first tower is the first child
    Ref<SceneObject> btnLeaderboard, btnWarLog, btnLeague, notiChat;

    // Over it.
    Ref<UIClanTowerInfoComp> uiTowerInfo;
    Ref<UIClanWarSetupMoveTeam> uiSetupMoveTeam;
    static inline Ref<UIClanWarSetupMoveTeam> UISetupMoveTeam;  // for the cards of the bases
    Ref<UIClanWarChat> pnlChat;
    Ref<OverPanel> pnlLeaderboard, pnlWarLog, pnlLeague;
    Ref<SceneObject> boardLeaderboard, boardWarLog, boardLeague;  // where the boards go

    // The last war, told once.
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
    void LoadWarResult();
    void OnResponseUpdateWarResult();
    void OnResponseGetHallOfFame(const ClanWarGetHallOfFameResponse& answer, int season);

    void OnClanPlayerBeKicked();
    void OnClanWarUpdate();
    void OnReceiveClanMessageFromServer(const List<std::shared_ptr<ClanCommonMessage>>& lines);

    ClanWarPhase shownPhase_{};
    bool isShownResult = false;  // dialogs live as long as a login
    int seasonToTell_ = 0;       // whose best clans follow the result; 0: none
};

}  // namespace talvenor

#pragma once

#include "model/battle/BattleLogs.h"
#include "net/api/RequestSender.h"
#include "pvp/TournamentOpponents.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

class Button;
class Image;

/// A player of the tournament, with the player's league: a possible opponent, or the opponent of a past
/// match.
class UITournamentPlayerComp : public PlayerRow {
public:
    Ref<Image> imgLeague;
    Ref<Label> txtLeague, txtGladiatorCoin, txtTime;
    Ref<Button> btnFight, btnBattleRecord;

    void LoadUI(const TournamentPlayerData& opponent);
    void LoadBattleLog(const MatchLog& match);
    /// Returns true if the player has won more than one of the three battles.
    static bool IsPlayerWin(const MatchLog& match);

    void OnClickedFight();
    void OnClickedShowBattleRecord();
    void OnAvatarClick();

    std::function<void(const MatchLog&)> onShowRecord;

private:
    void ShowPlayer(const TournamentPlayerData& player);

    TournamentPlayerData data_;
    MatchLog log_ = kEmpty;
    RequestSender ask_{this};
};

}  // namespace talvenor

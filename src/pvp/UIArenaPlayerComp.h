#pragma once

#include <memory>

#include "pvp/ArenaOpponents.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

class Button;
struct PFBattleLogInfo;

/// A player of the arena: a possible opponent, the player himself on the ladder, or the opponent of a past
/// battle.
class UIArenaPlayerComp : public PlayerRow {
public:
    Ref<Label> txtRank, txtLadderPoint, txtTime;
    Ref<Button> btnFight, btnRevenge, btnShowBattleLog;

    void LoadUI(const ArenaPlayerData& opponent);
    void LoadUIMe(int rank);
    void LoadBattleLog(const std::shared_ptr<PFBattleLogInfo>& battle);

    void OnClickedFight();
    void OnClickedRevenge();
    void OnClickedShowBattleLog();
    void OnAvatarClick();

private:
    void ShowPlayer(const ArenaPlayerData& player);
    void Fight(bool isRevenge);

    ArenaPlayerData data_;
    std::shared_ptr<PFBattleLogInfo> log_;
};

}  // namespace talvenor

#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/List.h"
#include "model/battle/BattleResult.h"
#include "model/battle/GameMode.h"
#include "model/items/GiftPack.h"
#include "model/modes/TowerRace.h"

namespace talvenor {

struct FinishedBattle;
struct PFBattleLogInfo;

/// What the dialog at the end of a battle shows. Each mode fills what it has to tell.
struct PopupResultParam {
    /// Points on the arena's ladder or in a tournament.
    struct PointResult {
        int playerNewPoint = 0, playerPointChanged = 0, opponentNewPoint = 0, opponentPointChanged = 0;
    };

    BattleResult result = BattleResult::WIN;
    GameMode gameMode = GameMode::CAMPAIGN;
    std::shared_ptr<const FinishedBattle> battle;                       // null: the battle was only watched
    std::shared_ptr<GiftPack> giftPack = std::make_shared<GiftPack>();  // null: nothing
    PointResult pointResult;
    int countPlayers = 0;  // on the server, to tell what share of them the player is ahead of
    List<std::shared_ptr<PFBattleLogInfo>> logs = kEmpty;  // of a match or stage that several teams fight
    List<int> listRunes = kEmpty;  // from which the player may choose one after the dialog
    bool isHardBattleDungeon = false;
    TowerRace towerRace = TowerRace::Normal;
    int64_t dealDamageClanBoss = 0;            // to the boss, if there was one
    int floor = 0;                             // of the trail; 0: not known
    List<int> listTSQuestCompleted = kEmpty;   // kinds of the trail's rewards whose condition was met
    bool isRefundHelp = false;                 // the player has called for help, and won without it
    bool isHelpSuccess = false;                // the battle was fought for another player
    int oldStage = 0, currentStage = 0;        // of the campaign, before and after
    int conquestPoint = 0, prestigePoint = 0;  // of a clan war
};

}  // namespace talvenor

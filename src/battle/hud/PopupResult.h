#pragma once

#include <cstdint>
#include <memory>

#include "battle/BattleResult.h"
#include "battle/GameMode.h"
#include "engine/ui/Label.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "modes/TowerRace.h"
#include "shop/GiftPack.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ItemGrid;
struct PFBattleLogInfo;

/// How a battle has ended and what it has brought. Behind it is the menu, or the next battle.
class PopupResult : public UIDialog {
public:
    /// Of an arena's ladder or of a tournament.
    struct PointResult {
        int playerNewPoint = 0, playerPointChanged = 0, opponentNewPoint = 0, opponentPointChanged = 0;
    };
    /// Each mode fills what it has to tell.
    struct Param {
        BattleResult result = BattleResult::WIN;
        GameMode gameMode = GameMode::CAMPAIGN;
        std::shared_ptr<GiftPack> giftPack = std::make_shared<GiftPack>();  // null: nothing
        PointResult pointResult;
        int countPlayers = 0;  // of the server: how many of them the player has overtaken
        List<std::shared_ptr<PFBattleLogInfo>> tournamentLogs = kEmpty;
        List<int> listRunes = kEmpty;  // from which the player may choose one after the dialog
        bool isHardBattleDungeon = false;
        TowerRace towerRace = TowerRace::Normal;
        int64_t dealDamageClanBoss = 0;           // to a clan's or a friend's boss
        int floor = 0;                            // of the trail
        List<int> listTSQuestCompleted = kEmpty;  // kinds of the trail's rewards whose condition was met
        bool isRefundHelp = false;                // for help that came too late
        bool isHelpSuccess = false;               // it was fought for somebody else
        Map<int, std::shared_ptr<PFBattleLogInfo>> teamCampaignLogs = kEmpty;  // by team
        int oldStage = 0, currentStage = 0;        // of the campaign, before and after
        int prevTeam = 0;                          // that has just fought, of a stage for several teams
        int conquestPoint = 0, prestigePoint = 0;  // of a clan war
        List<std::shared_ptr<PFBattleLogInfo>> castleLordLogs = kEmpty;
    };

    Ref<Label> txtResult, txtStage, txt_tap_continue;
    Ref<ItemGrid> itemGrid;

    void Shown() override;
    void Hidden() override;
};

}  // namespace talvenor

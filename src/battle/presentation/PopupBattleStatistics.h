#pragma once

#include <memory>
#include <string>

#include "engine/values/List.h"
#include "model/battle/GameMode.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Image;
class Label;
class ScrollView;
struct BattleSetup;
struct BattleStatisticsHeroData;
struct PFBattleLogInfo;

struct PopupBattleStatisticsParam {
    GameMode gameMode = GameMode::CAMPAIGN;
    std::shared_ptr<PFBattleLogInfo> battleLog;
    int battleTeam = 0;  // which battle of the match, from 0
    int oldStage = 0;    // the stage that was fought; only for the campaign

    std::string playerName;  // if set, shown instead of the player's own name
};

/// What every hero of both teams has done in a battle, mostly with a button to watch it again.
class PopupBattleStatistics : public DialogWith<PopupBattleStatisticsParam> {
public:
    /// The battle that was last watched from here, so that the result dialog can lead back to it.
    static inline Param watched;

    Ref<SceneObject> player_content, opp_content;
    Ref<Button> btnWatch;
    Ref<Image> imgBGPlayer, imgBGOpponent;
    Ref<Label> txtPlayerResult, txtOpponentResult;
    Ref<Label> txtStage, txtPlayerName, txtEnemyName;

    void Shown() override;
    void OnWatchClicked();

private:
    using Team = List<std::shared_ptr<BattleStatisticsHeroData>>;
    struct Highest {
        int damage = 0, taken = 0, heal = 0;
    };

    void Setup();
    void ShowStage();
    void ShowNames();
    void ShowResult(bool isLeft, bool isWon);
    void LoadHeroesStatistics(const Team& heroes, const Team& others, const Highest& highest,
                              bool isPlayerTeam);
    bool MustDownloadReplay() const;
    void PlayReplay(BattleSetup fought);
};

}  // namespace talvenor

#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "battle/flow/PopupResultParam.h"
#include "engine/core/Messages.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class DialogLoadModelComponent;
class Image;
class ItemGrid;
class Label;
class Slider;
class UICompletedQuest;
struct PFBattleLogInfo;
struct BattleSetup;
struct BattleStatisticsHeroData;

/// A condition of a floor of the trail, and whether it was met.
struct ResultConditionRow : Component {
    Ref<SceneObject> imgDone;
    Ref<Label> txtCondition;
};

/// Shows how a battle has ended and what it has brought. It leads back to the menu, or on to the next battle.
///
/// PopupResult.cpp has the display, and PopupResultSteps.cpp what the buttons do.
class PopupResult : public DialogWith<PopupResultParam> {
public:
    using PointResult = PopupResultParam::PointResult;

    // --- For BattleMode::showResult, where each mode shows its own part
    const Param& shown() const { return param_; }
    bool IsWon() const { return param_.result == BattleResult::WIN; }
    const BattleSetup& Setup() const;
    /// Returns true if the stage needs several teams, and not all of them have won.
    bool IsGroupStageGoingOn() const;
    static void Write(const Ref<Label>& label, std::string_view text);
    void HideRewards();  // hides rewards and advice
    void ShowQuests();   // shows quests even after a lost battle
    /// Shows both players with their points. `leagueOf` returns the name of the league for a number of
    /// points.
    void ShowPoints(std::string (*leagueOf)(int points) = nullptr);
    void ShowRecords();
    /// Shows the button that leads on, but not after a replay.
    void SetProgress(std::string_view term, std::function<void()> action);
    /// Shows the button for another try, but not after a replay.
    void OfferAnotherTry();
    void OfferNext(std::string_view term, const BattleSetup& next);
    /// Returns true if one of the player's personal offers has this requirement.
    static bool HasNewOffer(std::string_view requirement);
    bool flagShowsNewLord = false;  // the next tap shows the new lord

    Ref<Label> txtResult;
    Ref<SceneObject> Light;                      // behind the card of a victory
    Ref<Image> Card, Band;                       // the band is behind the title
    Ref<SceneObject> Glory;                      // rays and confetti behind the sign of a victory
    Ref<SceneObject> Victory_Icon, Defeat_Icon;  // the sign; the best hero takes the place of the first
    Ref<SceneObject> pnlMVP;                     // his honour
    Ref<DialogLoadModelComponent> modelMVP;
    Ref<Label> txtStage, txt_result_info, txt_tap_continue;
    Ref<ItemGrid> itemGrid;
    Ref<SceneObject> advices;  // what to improve after a defeat
    Ref<UICompletedQuest> questItems;
    Ref<Button> btnProgress, btnTryAgain, btn_stat, btnReplay;

    // --- Parts that only some modes show
    Ref<SceneObject> arenaInfo;   // both players, with their points
    Ref<SceneObject> pnlRecords;  // a row for the battle of each team
    Ref<Label> txt_gladiCoin_gain, txtFamePoint, txtConquestPoint, txtPrestigePoint, txtLostSigilDesc;
    Ref<Label> txtNewLord;
    Ref<SceneObject> pnlClanBoss;
    Ref<Slider> sldBossDamage;
    Ref<Label> txtBossDamage, txtBossChestReward;
    Ref<SceneObject> tsQuestContent;  // the conditions of a floor of the trail
    Ref<Label> tsRefundContent, tsHelpSuccessContent;
    Ref<Button> btnFindNewOpp;
    Ref<Button> btnAds;  // offers a wheel to spin for watching a video

    void OnClickBackGround();
    void OnClickStatistic();
    void OnClickStatisticTeamBattle(int team);
    void OnClickedReplay();
    void OnClickedTryAgain();
    void OnAdjustFormationClicked();
    void OnEnhanceGearClicked();
    void OnUpgradeClicked() { OnEnhanceGearClicked(); }
    void OnSummonClicked();
    void OnClickedFindNewOpp();
    void OnClickedAds();
    /// Closes the dialog but keeps the battle, for callers that go on with it.
    bool Leave();

    void Init() override;
    void Shown() override;
    void Hidden() override;
    void CloseDialog() override;
    void OnEscapePress() override { OnClickBackGround(); }

private:
    /// Returns the log of the battle that was fought or watched, or null.
    std::shared_ptr<PFBattleLogInfo> Log() const;
    void CheckAds();
    void OnClaimedAdsLuckyWheel();
    void ShowHowClose();
    void ShowBestHero();
    BattleStatisticsHeroData BestHero() const;

    // PopupResultSteps.cpp
    void GoTo(int tab, Signal<> then = {});

    bool isLeaving_ = false;
};

}  // namespace talvenor

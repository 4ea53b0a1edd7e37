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
class ItemGrid;
class Label;
class Slider;
class UICompletedQuest;
struct PFBattleLogInfo;
struct BattleSetup;
struct BattleStatisticsHeroData;

/// What the trail asks for, and whether it was done.
struct ResultConditionRow : Component {
    Ref<SceneObject> imgDone;
    Ref<Label> txtCondition;
};

/// How a battle has ended and what it has brought. Behind it is the menu, or the next battle.
///
/// In two sources: PopupResult.cpp (what is seen), PopupResultSteps.cpp (what follows).
class PopupResult : public DialogWith<PopupResultParam> {
public:
    using PointResult = PopupResultParam::PointResult;

    // --- What a mode needs to show its own part, in BattleMode::showResult
    const Param& shown() const { return param_; }
    bool IsWon() const { return param_.result == BattleResult::WIN; }
    const BattleSetup& Setup() const;
    /// Some teams have still to win the same stage.
    bool IsGroupStageGoingOn() const;
    static void Write(const Ref<Label>& label, std::string_view text);
    void BringNothing();  // neither rewards nor advice
    void ShowQuests();    // also of a lost battle
    void ShowPoints();
    void ShowRecords();
    /// The button that goes on. Nobody goes on from a battle that was only watched.
    void SetProgress(std::string_view term, std::function<void()> action);
    /// That comes after the advice: whoever isn't stronger will lose again.
    void OfferAnotherTry();
    void OfferNext(std::string_view term, const BattleSetup& next);
    /// Whether the shop has an offer for what was just reached. The player comes by it on the way back.
    static bool HasNewOffer(std::string_view requirement);
    bool flagShowsNewLord = false;  // the next tap

    Ref<Label> txtResult;
    Ref<SceneObject> Light;                      // behind the card of a victory
    Ref<SceneObject> Victory_Icon, Defeat_Icon;  // until the best hero takes their place
    Ref<SceneObject> pnlMVP;
    Ref<DialogLoadModelComponent> modelMVP;
    Ref<Label> txtStage, txt_result_info, txt_tap_continue;
    Ref<ItemGrid> itemGrid;
    Ref<SceneObject> advices;  // after a defeat
    Ref<UICompletedQuest> questItems;
    Ref<Button> btnProgress, btnTryAgain, btn_stat, btnReplay;

    // --- What some modes have beside that
    Ref<SceneObject> arenaInfo;   // both players, with their points
    Ref<SceneObject> pnlRecords;  // a row for each battle of a match
    Ref<Label> txt_gladiCoin_gain, txtFamePoint, txtConquestPoint, txtPrestigePoint, txtLostSigilDesc;
    Ref<Label> txtNewLord;
    Ref<SceneObject> pnlClanBoss;
    Ref<Slider> sldBossDamage;
    Ref<Label> txtBossDamage, txtBossChestReward;
    Ref<SceneObject> tsQuestContent;  // what a floor of the trail has asked for
    Ref<Label> tsRefundContent, tsHelpSuccessContent;
    Ref<Button> btnFindNewOpp;
    Ref<Button> btnAds;  // a wheel that a video spins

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
    /// Closes it and leaves the battle where it is, for whoever goes on with that.
    bool Leave();

    void Init() override;
    void Shown() override;
    void Hidden() override;
    void CloseDialog() override;
    void OnEscapePress() override { OnClickBackGround(); }

private:
    /// Of the battle that was fought or watched; null without one.
    std::shared_ptr<PFBattleLogInfo> Log() const;
    void CheckAds();
    void OnClaimedAdsLuckyWheel();
    void ShowHowClose();
    void ShowBestHero();
    BattleStatisticsHeroData BestHero() const;

    // PopupResultSteps.cpp
    void GoTo(int tab, Signal<> then = {});

    bool isLeaving_ = false;  // one of the ways out has been taken
};

}  // namespace talvenor

#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>

#include "engine/core/Messages.h"
#include "engine/values/List.h"
#include "model/battle/BattleResult.h"
#include "model/battle/GameMode.h"
#include "model/items/GiftPack.h"
#include "model/modes/TowerRace.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class DialogLoadModelComponent;
class ItemGrid;
class Label;
class Slider;
class UICompletedQuest;
struct FinishedBattle;
struct PFBattleLogInfo;
struct BattleSetup;

/// What the trail asks for, and whether it was done.
struct ResultConditionRow : Component {
    Ref<SceneObject> imgDone;
    Ref<Label> txtCondition;
};

/// Each mode fills what it has to tell.
struct PopupResultParam {
    /// Of an arena's ladder or of a tournament.
    struct PointResult {
        int playerNewPoint = 0, playerPointChanged = 0, opponentNewPoint = 0, opponentPointChanged = 0;
    };

    BattleResult result = BattleResult::WIN;
    GameMode gameMode = GameMode::CAMPAIGN;
    std::shared_ptr<const FinishedBattle> battle;                       // null: it was only watched
    std::shared_ptr<GiftPack> giftPack = std::make_shared<GiftPack>();  // null: nothing
    PointResult pointResult;
    int countPlayers = 0;  // of the server: how many of them the player has overtaken
    List<std::shared_ptr<PFBattleLogInfo>> logs = kEmpty;  // of a match or stage that several teams fight
    List<int> listRunes = kEmpty;  // from which the player may choose one after the dialog
    bool isHardBattleDungeon = false;
    TowerRace towerRace = TowerRace::Normal;
    int64_t dealDamageClanBoss = 0;            // to a clan's or a friend's boss
    int floor = 0;                             // of the trail or a tower; 0: not known
    List<int> listTSQuestCompleted = kEmpty;   // kinds of the trail's rewards whose condition was met
    bool isRefundHelp = false;                 // the player has called for it, and won without
    bool isHelpSuccess = false;                // it was fought for somebody else
    int oldStage = 0, currentStage = 0;        // of the campaign, before and after
    int conquestPoint = 0, prestigePoint = 0;  // of a clan war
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
    int BestHero() const;

    // PopupResultSteps.cpp
    void GoTo(int tab, Signal<> then = {});

    bool isLeaving_ = false;  // one of the ways out has been taken
};

}  // namespace talvenor

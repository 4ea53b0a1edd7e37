// The BattleMode of the towers: how their battles are set up, started and reported.

#include <fmt/core.h>

#include <string>

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ArenaManager.h"
#include "battle/flow/BattleAnalytics.h"
#include "battle/flow/BattleReport.h"
#include "battle/flow/UnitLoader.h"
#include "data/Me.h"
#include "engine/io/Preferences.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "heroes/team_setup/Bench.h"
#include "heroes/team_setup/PopupResult.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STFightState.h"
#include "model/config/ConfigTower.h"
#include "model/data/PlayerNotice.h"
#include "model/net/messages/CampaignMessages.h"
#include "modes/tower/PopupTowerRace.h"
#include "net/api/RequestSender.h"
#include "ui/UIManager.h"

namespace talvenor {

/// Sets up the fight for the next floor of a tower.
class STTowerState : public STFightState {
public:
    void EnterState(PopupSetupTeam& dialog) override {
        Bench::LeaveTower(Setup().Team(), Setup());
        STFightState::EnterState(dialog);
        // Above the last floor there is nobody to fight.
        popup->btnFight->SetInteractable(GameManager::instance->confTower != nullptr);
    }

    /// Checks again that the tower is open: its day may have ended since the dialog was opened.
    void OnClickedBattle() override {
        if (const auto refusal = PopupTowerRace::Refusal(Setup().towerRace); !refusal.empty())
            return ShowFloatingText(refusal);
        STFightState::OnClickedBattle();
    }

protected:
    void LoadEnemies() override { UnitLoader::LoadEnemyFromTowerLevel(Floor()); }
    std::string Title() const override { return Translate("UI_FLOOR_NAME", Floor()); }

private:
    static int Floor() { return Me().Statistic.GetTowerLevelByRace(Setup().towerRace); }
};

namespace {

using Battle = BattleReport::Battle;

void Begin(BattleSetup& setup, const BattleMode::Outcome& started) {
    const TowerRace race = setup.towerRace;
    const int level = Me().Statistic.GetTowerLevelByRace(race);
    AskOnce(TowerBeginRequest{.towerType = race, .towerLevel = level}, started, [=](auto&, auto&) {
        if (race == TowerRace::Normal)
            GameAnalytic::TowerStart(level, Preferences::GetInt("retryTower"), race);
    });
}

void ReportToAnalytics(const FinishedBattle& battle, const TowerCompletedResponse& answer, int level) {
    const bool isLost = answer.battleResult == BattleResult::LOSE;
    if (!isLost) GameAnalytic::EarnVirtualCurrency(answer.giftPack, "tower_completed_reward");
    if (battle.setup.towerRace != TowerRace::Normal) return;
    const Losses losses = Losses::Count("retryTower", answer.battleResult, &PlayerNotice::towerFirstLose);
    if (isLost)
        losses.Report([=] { GameAnalytic::TowerFirstLose(level); },
                      [=] { GameAnalytic::TowerDoubleLoseStreak(level); },
                      [=] { GameAnalytic::TowerTripleLoseStreak(level); });
    GameAnalytic::TowerEnd(answer.battleResult, level, losses.before + isLost, &Me(), TowerRace::Normal,
                           BestHeroesOf(battle));
}

void Report(BattleReport& report, const Battle& battle) {
    const TowerRace tower = battle->setup.towerRace;
    const int level = Me().Statistic.GetTowerLevelByRace(tower);  // before the server sends the next floor
    report.Send(TowerCompletedRequest{.result = battle->result},
                [=](TowerCompletedResponse& answer, ClientDataPlayer& me) {
                    constexpr int kLastWithoutReplay = 50;  // replays of later floors are kept for others
                    if (answer.battleResult == BattleResult::WIN) {
                        me.Statistic.SetTowerLevelByRace(tower, answer.nextTower);
                        if (level > kLastWithoutReplay)
                            BattleReport::UploadSampleReplay(battle, "ReplayTower", "TowerLevel", level);
                    }
                    ReportToAnalytics(*battle, answer, level);
                    PopupResult::Param result = BattleReport::ResultOf(battle);
                    result.result = answer.battleResult;
                    result.giftPack = answer.giftPack;
                    return BattleReport::ShowResult(result);
                });
}

BattleMode::EnemyDrops DropsOfFloor() {
    const ConfigTowerRecord* floor = GameManager::instance->confTower;
    return floor ? BattleMode::EnemyDrops{floor->goldReward, floor->GetListItemReward()}
                 : BattleMode::EnemyDrops();
}

void ShowResult(PopupResult& dialog) {
    if (const ConfigTowerRecord* floor = GameManager::instance->confTower)
        PopupResult::Write(dialog.txtStage, Translate("UI_FLOOR_NAME", floor->level));
    if (!dialog.IsWon()) return dialog.OfferAnotherTry();
    const TowerRace tower = dialog.shown().towerRace;
    const char* offer = tower == TowerRace::Normal ? "TOWER" : "FACTION_TOWER";
    const int level = Me().Statistic.GetTowerLevelByRace(tower);
    if (PopupResult::HasNewOffer(fmt::format("{};{}", offer, level - 1))) return;
    if (const auto refusal = PopupTowerRace::Refusal(tower); !refusal.empty())
        dialog.SetProgress("UI_NEXT_FLOOR", [refusal] { ShowFloatingText(refusal); });
    else if (ConfigTower::Of(tower).GetRecordByIndex(level))
        dialog.OfferNext("UI_NEXT_FLOOR", {.gameMode = GameMode::TOWER, .towerRace = tower});
}

const BattleMode kTower{{.mode = GameMode::TOWER,
                         .setupState = MakeState<STTowerState>,
                         .begin = Begin,
                         .scenery = ArenaManager::IDMapOfTower,
                         .enemyDrops = DropsOfFloor,
                         .report = Report,
                         .showResult = ShowResult,
                         .questNamePart = "TOWER",
                         .questGoals = {AchievementID::MaxMadnessTowerFloor}}};

}  // namespace
}  // namespace talvenor

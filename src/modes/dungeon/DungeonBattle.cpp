// The BattleMode of the dungeon: how its battles are set up, started and reported.

#include "battle/BattleMode.h"
#include "battle/board/ArenaManager.h"
#include "battle/flow/BattleAnalytics.h"
#include "battle/flow/BattleReport.h"
#include "battle/flow/RunReport.h"
#include "battle/flow/UnitLoader.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "heroes/team_setup/PopupResult.h"
#include "heroes/team_setup/STBaseState.h"
#include "model/battle/SpecialUnits.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/GameConfigManager.h"
#include "model/items/PFItemRune.h"
#include "model/modes/DungeonMode.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/net/messages/DungeonMessages.h"
#include "modes/ModeSignals.h"
#include "modes/STRunState.h"
#include "net/api/RequestSender.h"
#include "ui/UIManager.h"

namespace talvenor {

/// Sets up a fight of a dungeon run.
class STDungeonState : public STRunState {
protected:
    void LoadEnemies() override {
        BattleSetup& param = Setup();
        // Takes the enemies from the run, because those in the dialog's parameter are out of date after a
        // lost fight.
        const auto& run = Me().Data.KeyGameMode.DungeonMode;
        if (run && run->nextNode && run->nextNode->nodeChosen >= 0) {
            const auto known = run->nextNode->GetListEnemies(Me().Statistic.Stage);
            if (!known.empty()) param.listEnemies = known;
        }
        if (!param.isDungeonMysteryBoss) return STRunState::LoadEnemies();
        constexpr float kScale = 2.8f;
        const auto* lord = GameConfigManager::configHero->GetConfigRecordById(kLordOfLight);
        UnitLoader::LoadMysteryBoss(
            param.listEnemies.empty() ? nullptr : param.listEnemies[0], kScale,
            ConfigSingleValue::GetFloatValue(ConfigSingleValueName::DUNGEON_BOSS_HP_MUL, 1),
            ConfigSingleValue::GetFloatValue(ConfigSingleValueName::DUNGEON_BOSS_CRIT_CHANCE, 1),
            lord ? lord->abilityList : "");
    }
};

namespace {

using Battle = BattleReport::Battle;

BattleRun Run(const ClientDataPlayer& me, const BattleSetup&) {
    const auto& run = me.Data.KeyGameMode.DungeonMode;
    if (!run) return {};
    return {.heroes = run->listHeroes,
            .enemies = run->nextNode ? run->nextNode->GetListEnemies(me.Statistic.Stage) : kEmpty,
            .runes = run->listRunes,
            .isHard = run->hardMode};
}

BattleMode::EnemyDrops DropsOfNode() {
    const auto& run = Me().Data.KeyGameMode.DungeonMode;
    if (!run || !run->nextNode) return {};
    const PFDungeonNode& node = *run->nextNode;
    const DungeonNodeType fight = node.nodeChosen == 0 ? node.nodeLeft : node.nodeRight;
    const auto& pays = fight == DungeonNodeType::NORMAL_BATTLE  ? node.giftPackNormal
                       : fight == DungeonNodeType::ELITE_BATTLE ? node.giftPackHard
                       : fight == DungeonNodeType::BOSS         ? node.giftPackBoss
                                                                : nullptr;
    return {.gold = pays ? pays->PrimitiveInts.Get("GO") : 0};
}

void Begin(BattleSetup&, const BattleMode::Outcome& started) {
    const auto heard = [started](bool isAllowed) {
        started(isAllowed);
        // If a new run has begun meanwhile, it has no fight yet, so the player returns to its map.
        const auto& run = Me().Data.KeyGameMode.DungeonMode;
        const bool hasFight = run && run->nextNode && run->nextNode->nodeChosen >= 0;
        if (!isAllowed && !hasFight) UIManager::Instance().HideDialog(UIDialogName::PopupSetupTeam);
    };
    AskOnce(DungeonStartBattleRequest{}, heard, [](auto&, ClientDataPlayer& me) {
        const auto& run = me.Data.KeyGameMode.DungeonMode;
        if (run && run->nextNode)
            GameAnalytic::DungeonStart(run->floor, run->nextNode->node, me.Statistic.Server,
                                       me.Statistic.Stage);
    });
}

void Report(BattleReport& report, const Battle& battle) {
    const std::shared_ptr<DungeonMode> run = Me().Data.KeyGameMode.DungeonMode;
    if (!run || !run->nextNode) return BattleReport::LeaveWithMessage(NetAPIErrorCode::DUNGEON_NODE_EMPTY);
    const PFDungeonNode node = *run->nextNode;
    const BattleRun::Heroes heroes = RunReport::HeroesAfterBattle(run->listHeroes, *battle);
    report.Send(DungeonCompletedNodeRequest{.heroesStatus = heroes,
                                            .result = battle->result,
                                            .enemiesStatus = RunReport::Winners(*battle),
                                            .pathChosen = node.nodeChosen},
                [=](DungeonCompletedNodeResponse& answer, ClientDataPlayer& me) {
                    const bool isWon = battle->result == BattleResult::WIN;
                    run->listHeroes = heroes;

                    PopupResult::Param result = BattleReport::ResultOf(battle);
                    result.giftPack = answer.giftPack;
                    result.isHardBattleDungeon = node.IsHardBattle();
                    if (isWon)
                        for (const auto& rune : answer.runesToChoose)
                            if (rune) result.listRunes.push_back(rune->id);
                    if (!isWon || !result.listRunes.empty() || node.IsBossNode())
                        GameAnalytic::DungeonEnd(run->floor, node.node, battle->result,
                                                 Losses::Count("retryDungeon", battle->result).before,
                                                 BestHeroesOf(*battle), me.Statistic.Server,
                                                 me.Statistic.Stage);
                    if (isWon) Messages::Send(MessageType::OnCompletedNodeDungeon, answer);
                    return BattleReport::ShowResult(result);
                });
}

const BattleMode kDungeon{
    {.mode = GameMode::DUNGEON,
     .setupState = MakeState<STDungeonState>,
     .run = Run,
     .begin = Begin,
     .scenery = ArenaManager::IDMapDungeon,
     .enemyDrops = DropsOfNode,
     .report = Report,
     .returnDialogs = {UIDialogName::PopupDungeon},
     .questNamePart = "CHALLENGER",
     .questGoals = {AchievementID::FirstFloorOfChallenger, AchievementID::SecondFloorOfChallenger,
                    AchievementID::ThirdFloorOfChallenger}}};

}  // namespace
}  // namespace talvenor

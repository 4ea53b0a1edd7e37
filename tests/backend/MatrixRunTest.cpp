// Plays the matrix with random taps. After each step the back end has to know the floor as the board shows
// it.

#include <fmt/core.h>

#include <set>

#include "BackendTest.h"
#include "battle/BattleMode.h"
#include "battle/BattleScene.h"
#include "battle/flow/BattleReport.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/io/Preferences.h"
#include "engine/io/Settings.h"
#include "engine/math/Random.h"
#include "events/EventSignals.h"
#include "events/wheel/PopupLuckyWheelAds.h"
#include "heroes/HeroSignals.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "items/PopupReward.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/config/ConfigRune.h"
#include "model/items/PFItemRune.h"
#include "model/modes/GameMatrixBoardHelper.h"
#include "model/modes/MatrixMode.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/messages/EventMessages.h"
#include "model/net/messages/FormationMessages.h"
#include "model/net/messages/MatrixMessages.h"
#include "modes/PopupRecruitHero.h"
#include "modes/dungeon/PopupChooseRune.h"
#include "modes/matrix/GameMatrixMessageType.h"
#include "modes/matrix/MatrixBoard.h"
#include "modes/matrix/MatrixGameManager.h"
#include "modes/matrix/PopupMatrixAdvanceBattle.h"
#include "modes/matrix/PopupMatrixInteractTile.h"
#include "modes/matrix/TileMatrixComp.h"
#include "net/accounts/GameServerSuggestion.h"
#include "net/accounts/PlayFabWebClient.h"
#include "net/api/ServerAPINetwork.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor::backend {
namespace {

using Game = MatrixGameManager;
using Helper = GameMatrixBoardHelper;

/// Answers the board's questions at random.
struct ChancePlayer : UIDialogManager, UIManager {
    Random chance{11};
    std::optional<BattleSetup> fight;
    std::shared_ptr<MatrixClaimedReward> wheel;
    bool isDone = false;

    ChancePlayer() { UIDialogManager::instance = this, UIManager::instance = this; }
    ~ChancePlayer() override { UIDialogManager::instance = nullptr, UIManager::instance = nullptr; }

    int Below(int end) { return chance.Int(0, end); }
    void Show(MessageBox::MessageItem question) override {
        if (question.callback)
            question.callback(question.buttons == MessageBox::OK ? MessageBox::DialogResult::Ok
                                                                 : MessageBox::DialogResult::Yes);
    }
    void ShowDialog(UIDialogName name, std::any parameter, bool) override {
        using enum UIDialogName;
        if (name == PopupMatrixAdvanceBattle) {
            const auto param = std::any_cast<talvenor::PopupMatrixAdvanceBattle::Param>(parameter);
            if (param.canAdvance) param.OnClickedButtonAdvance();
        } else if (name == PopupSetupTeam) {
            fight = std::any_cast<BattleSetup>(parameter);
        } else if (name == PopupChooseRune) {
            const auto param = std::any_cast<talvenor::PopupChooseRune::Param>(parameter);
            param.OnChooseRune(Below(param.runesId.Count()));
        } else if (name == PopupRecruitHero) {
            const auto param = std::any_cast<talvenor::PopupRecruitHero::Param>(parameter);
            if (param.canRecruit) param.OnSelectHero(Below(param.listRecruits.Count()));
        } else if (name == PopupMatrixInteractTile) {
            Handle(std::any_cast<talvenor::PopupMatrixInteractTile::Param>(parameter));
        } else if (name == PopupReward) {
            if (const auto param = std::any_cast<talvenor::PopupReward::Param>(parameter); param.callbacks)
                param.callbacks();
        } else if (name == PopupLuckyWheelAds) {
            wheel = std::any_cast<talvenor::PopupLuckyWheelAds::Param>(parameter).adsIndexInteract;
        } else if (name == PopupAdventureCompleted) {
            isDone = true;
        }
    }
    void Handle(const PopupMatrixInteractTile::Param& item) {
        const auto run = Game::PlayerMatrix();
        if (item.eTile == EMatrixTile::CANNON) {
            if (run->IsExistItem(EMatrixTile::BULLET)) item.OnClickedUseCannon();
        } else if (!Helper::IsItemTile(item.eTile) || !item.canInteract) {
            return;
        } else if (run->listItemsCollected.Count() < MatrixMode::kSlots && chance.Coin()) {
            item.OnClickedCollect();
        } else if (item.eTile == EMatrixTile::LIFE_POTION) {
            item.OnClickedUse(kEmpty);
        } else if (item.hasEnemy) {
            item.OnClickedUse(Targets(item.eTile));
        }
    }
    static List<EMatrixTile> Targets(EMatrixTile item) {
        List<EMatrixTile> targets = Helper::ListEnemiesTile();
        if (item == EMatrixTile::BULLET) targets.push_back(EMatrixTile::CANNON);
        return targets;
    }
};

struct MatrixRunTest : BackendTest {
    ChancePlayer player;
    PlayFabWebClient accounts{backend->Url()};

    MatrixRunTest() {
        Settings::Set("ads.rewarded", "wheel");
        PlayFabClient::Instance = &accounts;
        GameServerSuggestion::Instance().servers = nullptr;
        Preferences::RemoveAll();
        Network().LoginAPISuccess = false;
        Network().StartService();
        EXPECT_TRUE(Until([&] { return Network().LoginAPISuccess; }, [] {}));
        BuildBattlefield();
    }
    ~MatrixRunTest() override {
        Settings::Set("ads.rewarded", "");
        Network().StopService();
        PlayFabClient::Instance = nullptr;
    }

    static ServerAPINetwork& Network() { return ServerAPINetwork::Instance(); }
    static ClientDataPlayer& Me() { return *Network().PlayerMe(); }
    static MatrixBoard& Board() { return *Game::GetOrCreate().matrixBoard; }
    StoredPlayer& MyRecord() { return *backend->Game().Players().Find(Me().PlayerId); }
    MatrixMode Stored() { return MyRecord().Section<MatrixMode>(); }

    template <class Question>
    typename Question::Answer Ask(Question question) {
        typename Question::Answer result;
        bool isDone = false;
        EXPECT_TRUE(Network().SendRequest(question, {.finally = [&](auto& answer, ClientDataPlayer&) {
                                              result = answer;
                                              isDone = true;
                                          }}));
        EXPECT_TRUE(Until([&] { return isDone; }, [] {})) << "no answer";
        EXPECT_EQ(result.Header.Error, 0);
        return result;
    }
    /// Waits for all answers and what follows from them. Returns true if the client and the server have the
    /// same state then.
    bool Agree() {
        for (int round = 0; round < 4; ++round) {
            Game::GetOrCreate().FlushBoard();
            Ask(HelloRequest{});
            if (Tell(Stored()) == Tell(*Game::PlayerMatrix())) return true;
        }
        return false;
    }

    void Enter(int stage) {
        backend->Game().Change(MyRecord(), [&] {
            MyRecord().statistics["stage"] = 3001;
            MatrixMode run = Stored();
            if (!run.stages.Get(stage)) run.stages[stage] = std::make_shared<MatrixStage>();
            MyRecord().SetSection(run);
        });
        bool isIn = false;
        Game::GetOrCreate().SendRequestInitMatrix(
            *GameConfigManager::ConfigMatrixGameMode->GetConfigByStage(stage),
            [&](MatrixInitStageResponse* answer) { isIn = answer != nullptr; });
        ASSERT_TRUE(Until([&] { return isIn; }, [] {}));
    }

    /// Saves a team, starts a battle and reports its result, mostly a victory.
    void Fight() {
        const BattleSetup setup = *std::exchange(player.fight, std::nullopt);
        Messages::Send(MessageType::OnShowPopupSetupTeam, GameMode::MATRIX);
        Map<int, Text> team = kEmpty;
        for (const ItemRef& hero : Me().Inventory.FindFromItemClass("Hero"))
            if (team.Count() < 5) team[team.Count()] = hero->ItemInstanceId;
        Ask(SetupFormationRequest{.gameMode = GameMode::MATRIX, .heroes = team});
        Ask(MatrixStartBattleRequest{.tileIndex = setup.tileIndex});

        FinishedBattle battle{.result = player.Below(4) ? BattleResult::WIN : BattleResult::LOSE,
                              .setup = setup};
        const auto add = [&](const BattleHeroInfo& hero, bool isMine, float hp) {
            battle.units.push_back({.isPlayer = isMine,
                                    .heroId = hero.id,
                                    .idxFormation = hero.idx,
                                    .instanceId = hero.instanceId,
                                    .hpPercent = hp,
                                    .status = hp > 0 ? HeroStatus::ALIVE : HeroStatus::DIED});
        };
        for (const auto& hero : Game::PlayerMatrix()->listHeroes)
            if (hero->idx >= 0) add(*hero, true, 0.8f);
        for (const auto& enemy : setup.listEnemies)
            if (enemy->idx >= 0) add(*enemy, false, enemy->idx == 0 ? 0 : 0.5f);
        BattleMode::Of(GameMode::MATRIX)
            .report(*BattleReport::instance, std::make_shared<FinishedBattle>(battle));
        Ask(HelloRequest{});
        Messages::Send(MessageType::OnClosePopupSetupTeam, GameMode::MATRIX);
    }

    void SpinWheel() {
        const auto tile = std::exchange(player.wheel, nullptr);
        Ask(ClaimFortuneWheelRewardAdsRequest{.gameMode = GameMode::MATRIX, .matrixClaimData = tile});
        Messages::Send(MessageType::OnClaimedAdsLuckyWheel);
        EXPECT_EQ(Board().ListTileComp[tile->listIndexClaimed[0]]->ETile, EMatrixTile::EMPTY)
            << "it gives once";
    }

    /// Does something that a player could do next.
    void Step() {
        MatrixBoard& board = Board();
        const auto floor = Game::PlayerFloor();
        if (board.interactType == MatrixBoard::InteractType::DIRECTION)
            return Messages::Send(GameMatrixMessageType::OnMatrixDirectionSelected, player.Below(5) - 1);
        const auto run = Game::PlayerMatrix();
        if (!run->listItemsCollected.empty() && player.Below(12) == 0) {
            const auto [slot, item] = run->listItemsCollected.At(0);
            if (item == EMatrixTile::LIFE_POTION || player.Below(8) == 0)
                return Game::GetOrCreate().SendRequestDiscardItem(slot, [slot = slot](auto* answer) {
                    if (answer) Game::PlayerMatrix()->listItemsCollected.Remove(slot);
                });
            board.SetItemSelectTargetParam(nullptr, ChancePlayer::Targets(item), slot);
        }
        if (board.chestCrystal->Owner().IsActive()) {
            board.OnClickedChooseTile(*board.chestCrystal);
            Agree();
            return Loop::Run(2);  // the chest opens
        }
        List<int> useful = kEmpty;
        for (const Ref<TileMatrixComp>& tile : board.ListTileComp)
            if (IsUseful(board, *tile)) useful.push_back(tile->Index);
        if (useful.empty()) return;  // a later step takes the gate
        board.OnClickedChooseTile(*board.ListTileComp[useful[player.Below(useful.Count())]]);
    }
    /// Returns true if a tap on the tile does something. Open gates mostly wait, so that more of the floor is
    /// played.
    bool IsUseful(const MatrixBoard& board, const TileMatrixComp& tile) {
        using enum EMatrixTile;
        if (board.interactType == MatrixBoard::InteractType::SELECT_TARGET)
            return board.SelectTargetParam.listTargets.Contains(tile.ETile) || player.Below(20) == 0;
        if (tile.ETile == GATE_OPENED && player.Below(3)) return false;
        return tile.ETile == ADS_LUCKY_WHEEL ||
               (board.IsReachable(tile.Index) && tile.ETile != EMPTY && tile.ETile != UNUSED &&
                tile.ETile != BLOCKED && tile.ETile != GATE_CLOSED && tile.ETile != ELEC_GUN);
    }

    static std::string Tell(const MatrixMode& run) {
        std::string text = run.GetCurrentMatrixFloor()->ToMapString();
        for (const auto& [slot, item] : run.listItemsCollected)
            text += std::to_string(slot) + " " + std::string(ToString(item)) + "\n";
        for (const auto& rune : run.listRunes) text += std::to_string(rune->id) + " ";
        for (const int tile : run.GetCurrentMatrixFloor()->GetListTileIndexEnemy()) {
            const auto info = run.GetCurrentStageFloorTileInfo(tile);
            text += fmt::format("\n{}: {:.3f} x{:.2f}, {}{}", tile, info->GetTotalHPPercent(),
                                info->GetTotalBuffPercent(), info->countdownProgress,
                                info->beDisabledAbility ? ", frozen" : "");
        }
        for (const auto& hero : run.listHeroes)
            text += fmt::format("\n{} {:.3f} {}", std::string(hero->instanceId), hero->hpPercent, hero->idx);
        return text;
    }

    void Play(int number) {
        const auto& stage = *GameConfigManager::ConfigMatrixGameMode->GetConfigByStage(number);
        ASSERT_NO_FATAL_FAILURE(Enter(number));
        for (int step = 0; !player.isDone; ++step) {
            ASSERT_LT(step, 1500) << "it has no end\n" << Tell(*Game::PlayerMatrix());
            Step();
            if (player.fight) Fight();
            if (player.wheel) SpinWheel();
            // Now and then the next tap comes while an animation is still running.
            if (player.Below(4) == 0) continue;
            ASSERT_TRUE(Agree()) << "step " << step << "\n"
                                 << Tell(Stored()) << "\n---\n"
                                 << Tell(*Game::PlayerMatrix());
        }
        bool isOver = false;
        Game::GetOrCreate().SendRequestFinishMatrix(
            stage, [&](MatrixFinishStageResponse* answer) { isOver = answer != nullptr; });
        EXPECT_TRUE(Until([&] { return isOver; }, [] {}));
    }
};

TEST_F(MatrixRunTest, ARuneIsOnlyOfferedUntilItReachesItsLimit) {
    const auto& stage = *GameConfigManager::ConfigMatrixGameMode->GetConfigByStage(3);
    const auto idOf = [](const char* name) {
        return GameConfigManager::configRune->Find(&ConfigRuneRecord::itemName, name)->id;
    };
    const int bread = idOf("Shared_Bread"), hunter = idOf("Trophy_Hunter");  // each up to four times
    for (int tries = 0; tries < 30; ++tries) {
        backend->Game().Change(MyRecord(), [&] {
            MyRecord().Edit<MatrixMode>([&](auto& run) {
                run.InitMatrixStagexFloor(stage, 0);
                run.GetCurrentMatrixFloor()->OpenGate();
                for (const int rune : {bread, bread, bread, hunter, hunter, hunter, hunter})
                    run.listRunes.push_back(std::make_shared<PFItemRune>(PFItemRune{.id = rune}));
            });
        });
        std::multiset<int> offered;
        const auto answer = Ask(MatrixInteractTileRequest{.tileIndex = stage.GetGateTile(0)});
        for (const int enemy : stage.GetEnemyTiles(1)) {
            const auto& runes = answer.nextFloorData->tilesInfo.Get(enemy)->listRunesId;
            EXPECT_EQ(runes.Count(), 3);
            offered.insert(runes.begin(), runes.end());
        }
        EXPECT_LE(offered.count(bread), 1u) << "the player may choose it wherever it is offered";
        EXPECT_EQ(offered.count(hunter), 0u);
    }
}

// Later stages only mirror these boards.
TEST_F(MatrixRunTest, TheBackEndKnowsEveryFloorOfTheGarden) { Play(1); }
TEST_F(MatrixRunTest, TheBackEndKnowsEveryFloorOfTheClockwork) { Play(2); }
TEST_F(MatrixRunTest, TheBackEndKnowsEveryFloorOfTheKeep) { Play(3); }

}  // namespace
}  // namespace talvenor::backend

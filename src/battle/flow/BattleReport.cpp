#include "battle/flow/BattleReport.h"

#include <algorithm>

#include "battle/BattleMode.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/replay/Recording.h"
#include "battle/replay/ReplayManager.h"
#include "data/Me.h"
#include "data/PFLogEvent.h"
#include "engine/core/Messages.h"
#include "engine/time/After.h"
#include "engine/time/Clock.h"
#include "foundation/Utils.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "net/NetSignals.h"
#include "net/accounts/PlayFabClient.h"
#include "net/api/APINetworkHelper.h"
#include "net/api/ServerErrorHandler.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

constexpr float kCheering = 3;  // seconds

/// Returns true if the server says that it doesn't know the battle, or no longer knows it.
bool IsUnknownBattle(int error) {
    using Code = NetAPIErrorCode;
    constexpr int codes[] = {Code::BATTLE_END_INVALID,
                             Code::BATTLE_SESSION_IS_NULL,
                             Code::CAMPAIGN_END_INVALID,
                             Code::TOWER_END_INVALID,
                             Code::ARENA_BATTLE_SESSION_NULL,
                             Code::ARENA_END_INVALID,
                             Code::TOURNAMENT_BATTLE_SESSION_NULL,
                             Code::TOURNAMENT_END_INVALID,
                             Code::DUNGEON_END_INVALID,
                             Code::FRIEND_EXPLORE_BATTLE_SESSION_NULL,
                             Code::CLAN_BOSS_BATTLE_SESSION_NULL};
    return std::ranges::count(codes, error) > 0;
}

}  // namespace

void BattleReport::OnCreated() {
    instance = this;
    Messages::Listen<&BattleReport::OnEndBattle>(MessageType::OnEndBattle, this);
    Messages::Listen<&BattleReport::OnReLoginSuccessful>(MessageType::OnReLoginSuccessful, this);
    Messages::Listen<&BattleReport::Forget>(MessageType::OnResetGame, this);
    Messages::Listen<&BattleReport::Forget>(MessageType::OnRetryGame, this);
}

void BattleReport::OnEndBattle(BattleResult result) {
    GameManager& game = *GameManager::instance;
    if (!ServerAPINetwork::HasInstance() || game.isReplay) return;
    Forget();
    battle_ = FinishedBattle::Of(game, result);
    if (!game.LastBattleLog) game.LastBattleLog = battle_->log;
    // The result would be lost if the connection is about to break. So the server has to answer first.
    if (!Me().IsValidConnection()) return;
    APINetworkHelper::SayHello([self = Ref(this), battle = battle_](bool answers, ClientDataPlayer*) {
        if (self && answers && self->battle_ == battle) self->Dispatch();
    });
}

void BattleReport::OnReLoginSuccessful() {
    if (battle_ && !isDispatched_) return Dispatch();
    SendAgain(number_);
}

void BattleReport::Forget() {
    UIManager::Instance().HideDialog(UIDialogName::PopupConfirmReward);
    battle_ = nullptr;
    pendingRequest_ = nullptr;
    isDispatched_ = false;
    ++number_;
    CancelStepsOf(this);
}

void BattleReport::Dispatch() {
    if (std::exchange(isDispatched_, true)) return;
    endedAt_ = Clock::UnscaledTime();
    if (const auto report = BattleMode::Of(battle_->setup.gameMode).report) report(*this, Battle(battle_));
}

void BattleReport::SendNewRequest(std::function<void(int)> send) {
    pendingRequest_ = std::move(send);
    isRepeated_ = false;
    pendingRequest_(++number_);
}

void BattleReport::SendAgain(int number) {
    if (!pendingRequest_ || number != number_) return;
    isRepeated_ = true;
    pendingRequest_(number_);
}

/// Returns true only for the first answer to the newest request.
bool BattleReport::AcceptAnswer(int number) {
    if (!pendingRequest_ || number != number_) return false;
    pendingRequest_ = nullptr;
    return true;
}

void BattleReport::OnRefused(int error, const Refused& refused) {
    // The server already had the report, and only its answer was lost. The rewards came with the login.
    if (isRepeated_ && IsUnknownBattle(error)) {
        GameManager::instance->NextStage = GameManager::GetCurrentStageId();
        return End(ShowResult(ResultOf(battle_)));
    }
    refused ? refused(error) : LeaveWithMessage(error);
}

void BattleReport::LeaveWithMessage(int error) {
    ServerErrorHandler::HandleError(error);
    GameManager& game = *GameManager::instance;
    if (game.gamePhase() != GamePhase::NONE) game.ForceGotoMainMenu();
}

void BattleReport::End(Ending ending) {
    const double left = endedAt_ + kCheering - Clock::UnscaledTime();
    AfterUnscaled(static_cast<float>(std::max(left, 0.0)), this, std::move(ending));
}

BattleReport::Ending BattleReport::ShowResult(PopupResultParam param) {
    return [param = std::move(param)] { OpenDialog(UIDialogName::PopupResult, param); };
}

void BattleReport::UploadReplay(const Battle& battle, int64_t id, std::function<void()> stored) {
    const Ref<ReplayManager> recorder = ReplayManager::Instance();
    if (!recorder || !battle->replay || battle->replay->Size() == 0) return;
    const auto done = [stored = std::move(stored)](bool, std::string_view) {
        if (stored) stored();
    };
    recorder->UploadReplay(std::to_string(id), done, battle->replay);
}

void BattleReport::SendLog(std::string_view key, int64_t replayId) {
    PlayFabClient::UpdateUserData({{key, std::to_string(replayId)}});
}

void BattleReport::UploadAsLastReplay(const Battle& battle) {
    const int64_t id = battle->log->battleId;
    if (id) UploadReplay(battle, id, [id] { SendLog("Replay", id); });
}

void BattleReport::UploadSampleReplay(const Battle& battle, const char* event, const char* place,
                                      int number) {
    const int64_t id = battle->log->battleId ? battle->log->battleId : Utils::RandomLong();
    UploadReplay(battle, id, [=] {
        PFLogEvent::Write(
            event,
            {{place, std::to_string(number)}, {"ReplayId", std::to_string(id)}, {"Time", battle->seconds}},
            [id] { SendLog("Replay", id); });
    });
}

PopupResultParam BattleReport::ResultOf(const Battle& battle) {
    const GameManager& game = *GameManager::instance;
    return {.result = battle->result,
            .gameMode = battle->setup.gameMode,
            .battle = battle,
            .logs = battle->rounds,
            .towerRace = battle->setup.towerRace,
            .dealDamageClanBoss = battle->boss ? battle->boss->damage : 0,
            .floor = battle->setup.floorTrailAscension,
            .oldStage = game.OldStage,
            .currentStage = game.NextStage};
}

}  // namespace talvenor

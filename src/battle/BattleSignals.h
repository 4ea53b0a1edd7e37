#pragma once

#include "engine/core/Messages.h"
#include "model/battle/BattleResult.h"
#include "model/battle/GameMode.h"

namespace talvenor {

class SceneObject;
struct HeroMoveToInfo;

/// The mode whose screens open once the board is cleared, and how the battle ended.
struct ResetParam {
    GameMode gameMode = GameMode::CAMPAIGN;
    BattleResult result = BattleResult::NONE;
};

/// Signals about battles.
namespace MessageType {

constexpr Signal<> OnPreparePhase{"OnPreparePhase"};
constexpr Signal<> OnBattlePhase{"OnBattlePhase"};
constexpr Signal<> OnBattlePhaseInitialized{"OnBattlePhaseInitialized"};
constexpr Signal<> OnPrepareTestHeroPhase{"OnPrepareTestHeroPhase"};
constexpr Signal<> OnBattleTestHeroPhase{"OnBattleTestHeroPhase"};
constexpr Signal<int> OnCooldown{"OnCooldown"};  // seconds that are left
constexpr Signal<BattleResult> OnEndBattle{"OnEndBattle"};
constexpr Signal<ResetParam> OnResetGame{"OnResetGame"};
constexpr Signal<> OnRetryGame{"OnRetryGame"};
constexpr Signal<GameMode> OnReplayGame{"OnReplayGame"};
constexpr Signal<> OnStartReplay{"OnStartReplay"};
constexpr Signal<> OnReceiveRequestFindNewOpp{"OnReceiveRequestFindNewOpp"};

constexpr Signal<HeroMoveToInfo> OnHeroMoveTo{"OnHeroMoveTo"};
constexpr Signal<Ref<SceneObject>> OnHeroDied{"OnHeroDied"};

// Touches on units, and on the battlefield beside them.
constexpr Signal<Ref<SceneObject>> OnHeroTapDown{"OnHeroTapDown"};
constexpr Signal<Ref<SceneObject>> OnHeroTapUp{"OnHeroTapUp"};
constexpr Signal<Ref<SceneObject>> OnHeroDrag{"OnHeroDrag"};
constexpr Signal<Ref<SceneObject>> OnHeroDrop{"OnHeroDrop"};
constexpr Signal<Ref<SceneObject>> OnChessLongPress{"OnChessLongPress"};
constexpr Signal<> OnUserClickOnSpace{"OnUserClickOnSpace"};

}  // namespace MessageType

}  // namespace talvenor

#pragma once

#include <memory>

#include "engine/core/Messages.h"
#include "engine/values/Text.h"

namespace talvenor {

struct GiftPack;
struct MatrixInteractTileResponse;
enum class EMatrixTile : int;

/// Signals by which the screens, board and tiles of the matrix tell each other what happens. Tiles are named
/// by their index. Two more are in ModeSignals.h: OnSetupMatrixGameSuccess and OnCloseMatrixGameSuccess.
struct GameMatrixMessageType {
    // For the board.
    static constexpr Signal<int> OnMatrixTileOpenSuccess{"OnMatrixTileOpenSuccess"};
    static constexpr Signal<int> OnMatrixTileDefeatEnemySuccess{"OnMatrixTileDefeatEnemySuccess"};
    static constexpr Signal<int> OnMatrixTileSetEmpty{"OnMatrixTileSetEmpty"};
    static constexpr Signal<int> OnMatrixTileBeDisabledAbility{"OnMatrixTileBeDisabledAbility"};
    // Sends the item's tile, and its target or -1.
    static constexpr Signal<int, int> OnMatrixInteractItemSuccess{"OnMatrixInteractItemSuccess"};
    static constexpr Signal<std::shared_ptr<GiftPack>> OnMatrixClaimedGoldChest{"OnMatrixClaimedGoldChest"};
    static constexpr Signal<> OnMatrixItemChooseTarget{"OnMatrixItemChooseTarget"};
    static constexpr Signal<> OnMatrixItemChooseDirection{"OnMatrixItemChooseDirection"};
    // Sends the direction as in MatrixRules::LineOfFire, or -1 if the player cancels.
    static constexpr Signal<int> OnMatrixDirectionSelected{"OnMatrixDirectionSelected"};

    // For the run.
    static constexpr Signal<MatrixInteractTileResponse> OnMatrixEnterGateOpened{"OnMatrixEnterGateOpened"};
    // The damage and the healing are shares of the maximum health.
    static constexpr Signal<float> OnTileEnemyStrikeDamagePercent{"OnTileEnemyStrikeDamagePercent"};
    static constexpr Signal<float> OnTileHealPlayerHP{"OnTileHealPlayerHP"};
    static constexpr Signal<int> OnTileHealPlayerMana{"OnTileHealPlayerMana"};
    static constexpr Signal<Text> OnTileResurrectPlayerHero{"OnTileResurrectPlayerHero"};  // the instance id

    // For screens.
    static constexpr Signal<> OnMatrixDoneUpdateplayerFloor{"OnMatrixDoneUpdateplayerFloor"};
    static constexpr Signal<> OnMatrixDoneAdventuring{"OnMatrixDoneAdventuring"};
    static constexpr Signal<> OnMarkAsReadMatrixStage{"OnMarkAsReadMatrixStage"};
    // Sends the slot and the item.
    static constexpr Signal<int, EMatrixTile> OnAddedItemToSlot{"OnAddedItemToSlot"};
    static constexpr Signal<int> OnUsedItemFromSlot{"OnUsedItemFromSlot"};  // the slot
};

}  // namespace talvenor

#pragma once

#include <string_view>

namespace talvenor {

/// What screens, board and tiles of the matrix tell each other without knowing each other. Tiles are named by
/// their index. Two more are in MessageType: "OnSetupMatrixGameSuccess" and "OnCloseMatrixGameSuccess".
struct GameMatrixMessageType {
    // For the board.
    static constexpr std::string_view OnMatrixTileOpenSuccess = "OnMatrixTileOpenSuccess";  // int tile
    static constexpr std::string_view OnMatrixTileDefeatEnemySuccess =
        "OnMatrixTileDefeatEnemySuccess";                                             // int tile
    static constexpr std::string_view OnMatrixTileSetEmpty = "OnMatrixTileSetEmpty";  // int tile
    static constexpr std::string_view OnMatrixTileBeDisabledAbility =
        "OnMatrixTileBeDisabledAbility";  // int tile
    static constexpr std::string_view OnMatrixInteractItemSuccess =
        "OnMatrixInteractItemSuccess";  // std::pair<int, int>: the item's tile and its target, or -1
    static constexpr std::string_view OnMatrixClaimedGoldChest =
        "OnMatrixClaimedGoldChest";  // std::shared_ptr<GiftPack>
    static constexpr std::string_view OnMatrixItemChooseTarget = "OnMatrixItemChooseTarget";
    static constexpr std::string_view OnMatrixItemChooseDirection = "OnMatrixItemChooseDirection";
    static constexpr std::string_view OnMatrixDirectionSelected =
        "OnMatrixDirectionSelected";  // int: see MatrixRules::LineOfFire; -1 for none

    // For the run.
    static constexpr std::string_view OnMatrixEnterGateOpened =
        "OnMatrixEnterGateOpened";  // MatrixInteractTileResponse
    static constexpr std::string_view OnTileEnemyStrikeDamagePercent =
        "OnTileEnemyStrikeDamagePercent";                                         // float: a share of health
    static constexpr std::string_view OnTileHealPlayerHP = "OnTileHealPlayerHP";  // float
    static constexpr std::string_view OnTileHealPlayerMana = "OnTileHealPlayerMana";  // int
    static constexpr std::string_view OnTileResurrectPlayerHero =
        "OnTileResurrectPlayerHero";  // Text: the hero's instance id

    // For screens.
    static constexpr std::string_view OnMatrixDoneUpdateplayerFloor = "OnMatrixDoneUpdateplayerFloor";
    static constexpr std::string_view OnMatrixDoneAdventuring = "OnMatrixDoneAdventuring";
    static constexpr std::string_view OnMarkAsReadMatrixStage = "OnMarkAsReadMatrixStage";
    static constexpr std::string_view OnAddedItemToSlot =
        "OnAddedItemToSlot";  // std::pair<int, EMatrixTile>: slot and item
    static constexpr std::string_view OnUsedItemFromSlot = "OnUsedItemFromSlot";  // int slot
};

}  // namespace talvenor

#pragma once

#include <functional>
#include <string_view>

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

class MatrixBoard;
class TileMatrixComp;

/// The effects on the matrix board: bursts, flying objects, and highlighted tiles. They are only for show:
/// the game never waits for them.
class MatrixBoardVisualizer : public Component {
public:
    static constexpr Color colorHighlight{1, 1, 1, 1}, colorDim{0.78f, 0.76f, 0.84f, 1};

    // --- Effects
    void SpawnFx(std::string_view effect, const TileMatrixComp& tile);
    /// Lets `effect` fly from tile to tile. Where it arrives, `after` is shown.
    Ref<SceneObject> SpawnFxTranslate(std::string_view effect, std::string_view after,
                                      const TileMatrixComp& from, const TileMatrixComp& to, float seconds);
    void ShowDamage(const TileMatrixComp& tile, float share);
    void ShowHeal(const TileMatrixComp& tile, float share);
    /// Shows that a tile is opened, taken or used.
    void PlayTileVFX(const TileMatrixComp& tile);
    /// Shows the shot of a cannon.
    void PlayTileTriggerAbilityVFX(const TileMatrixComp& cannon, const TileMatrixComp& last, float seconds);
    /// Shows how an enemy strikes the player's heroes.
    void PlayTileTriggerAbilityVFXToPlayerStatus(const TileMatrixComp& tile, std::function<void()> arrives);
    void PlayKeyOpenGate(const TileMatrixComp& from, const TileMatrixComp& gate, float seconds);
    void DespawnAllFx();

    // --- Highlighted tiles
    /// Dims the hidden tiles that can't be opened yet. Also ends the highlighting of targets.
    void UpdateHighlightTiles();
    /// Highlights the possible targets of an item.
    void HighlightTarget();
    void ResetHighlightTarget();

    // --- Treasure floors
    void PlayChestAppear();
    void PlayChestOpen();
    void PlayChestClaimedAlready();
    void PlayDoorOpen();

    void OnCreated() override;

private:
    Ref<SceneObject> Fly(std::string_view effect, Vector3 from, Vector3 to, float seconds,
                         std::function<void()> arrives = {});
    void Rise(const TileMatrixComp& tile, std::string text, Color color);

    Ref<MatrixBoard> matrixBoard;
};

}  // namespace talvenor

#pragma once

#include <functional>
#include <string_view>

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

class MatrixBoard;
class TileMatrixComp;

/// What the player sees happen on the matrix board: effects, things that fly, and which tiles matter. Nothing
/// waits for it.
class MatrixBoardVisualizer : public Component {
public:
    static constexpr Color colorHighlight{1, 1, 1, 1}, colorDim{0.5f, 0.5f, 0.6f, 1};

    // --- Effects
    void SpawnFx(std::string_view effect, const TileMatrixComp& tile);
    /// Flies from tile to tile; `after` shows where it arrives.
    void SpawnFxTranslate(std::string_view effect, std::string_view after, const TileMatrixComp& from,
                          const TileMatrixComp& to, float seconds);
    void ShowDamage(const TileMatrixComp& tile, float share);
    void ShowHeal(const TileMatrixComp& tile, float share);
    /// The tile is opened, taken or used.
    void PlayTileVFX(const TileMatrixComp& tile);
    /// The way of a cannon's shot.
    void PlayTileTriggerAbilityVFX(const TileMatrixComp& cannon, const TileMatrixComp& last, float seconds);
    /// An enemy strikes the player's heroes.
    void PlayTileTriggerAbilityVFXToPlayerStatus(const TileMatrixComp& tile, std::function<void()> arrives);
    void PlayKeyOpenGate(const TileMatrixComp& from, const TileMatrixComp& gate, float seconds);
    void DespawnAllFx();

    // --- Which tiles matter
    /// Whatever can't be reached yet is dim.
    void UpdateHighlightTiles();
    /// The possible targets of an item.
    void HighlightTarget();
    void ResetHighlightTarget();

    // --- The last floor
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

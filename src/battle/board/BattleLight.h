#pragma once

#include <memory>

#include "engine/draw/Drawable.h"
#include "engine/draw/Material.h"

namespace talvenor {

/// Darkens ground and scenery a little once a fight begins, and hides the board's cells, so that the figures
/// stand out. While somebody begins an ultimate, all others are in the dark. After a victory the light comes
/// back, with rays. After a defeat, night falls.
class BattleLight : public Drawable {
public:
    BattleLight();

    /// Returns the material that tints the ground and the scenery, or the board's cells.
    static const std::shared_ptr<Material>& Ground();
    static const std::shared_ptr<Material>& Cells();

    /// Darkens the fight for a blink, with rays around a unit that begins its ultimate. Does nothing if that
    /// has just happened, or else it would always be dark.
    static void BeginUltimate(Vector3 place);
    /// Returns how much light falls on units that don't use an ultimate: 1 is all.
    static float OnOthers() { return 1 - 0.55f * blink_; }

    /// Hides the cells while no battle needs them.
    static void HideCells(bool hidden) { areCellsHidden_ = hidden; }

    void OnLateFrame() override;
    void Draw(Painter& painter, const Camera* camera) override;

private:
    static inline double ultimateAt_ = -9;   // when the last ultimate began
    static inline Vector3 ultimateFrom_{0};  // where that was
    static inline float blink_ = 0;          // how dark it is because of that, from 0 to 1
    static inline bool areCellsHidden_ = false;

    float dimming_ = 0, cellsFaded_ = 1, nightfall_ = 0;  // 0 to 1
    float cheering_ = 0;                                  // seconds since a victory
};

}  // namespace talvenor

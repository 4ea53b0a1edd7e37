#pragma once

#include <functional>
#include <vector>

#include "engine/math/Curve.h"
#include "engine/time/Routine.h"
#include "engine/ui/Graphic.h"

namespace talvenor {

class ConfigWheelOfFortune;
struct ConfigWheelOfFortuneRecord;

/// The coloured sectors under the cells of a wheel.
class WheelDisc final : public Graphic {
public:
    int sectors = 8;

    void Paint(Painter& painter, Rect area) override;
};

/// A disc that turns until a slot of its table lies under the pointer above it. The server has drawn that
/// slot before. Its children are the cells; the first is the one that others are copies of.
class SpinWheel : public Component {
public:
    std::vector<const ConfigWheelOfFortuneRecord*> Records;
    List<Curve> animationCurves = kEmpty;  // one of them is drawn for each spin
    int randomTime = 4;                    // both the whole turns and the seconds
    bool spinning = false;
    float anglePerItem = 0, maxAngle = 0;

    void Initialize(const ConfigWheelOfFortune& table);
    /// Doesn't call back if the wheel is stopped before.
    void Spin(int itemId, std::function<void()> onCompleteSpin = {});
    void ResetState();
    void Stop() { ResetState(); }
    bool IsSpinning() const { return spinning; }

private:
    void ShowSectors();
    Routine SpinTheWheel(float duration, float maxAngle, std::function<void()> onCompleteSpin);
};

/// Lists what a wheel holds, and how likely each of it is.
void ShowProbabilities(const Ref<SceneObject>& content, const ConfigWheelOfFortune& table);

}  // namespace talvenor

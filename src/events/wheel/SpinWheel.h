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

/// A disc that turns until a slot of its table is under the pointer. The server has drawn that slot before.
/// The children of this object are the cells, and the first child is the template for the others.
class SpinWheel : public Component {
public:
    std::vector<const ConfigWheelOfFortuneRecord*> Records;
    List<Curve> animationCurves = kEmpty;  // each spin uses a random one
    int randomTime = 4;                    // about how many turns a spin makes, and the seconds that it takes
    bool spinning = false;
    float anglePerItem = 0, maxAngle = 0;

    void Initialize(const ConfigWheelOfFortune& table);
    /// Turns the wheel to the slot `itemId`. If the wheel is stopped before, `onCompleteSpin` isn't called.
    void Spin(int itemId, std::function<void()> onCompleteSpin = {});
    void ResetState();
    void Stop() { ResetState(); }
    bool IsSpinning() const { return spinning; }

private:
    void ShowSectors();
    Routine SpinTheWheel(float duration, float maxAngle, std::function<void()> onCompleteSpin);
};

/// Lists the prizes of a wheel with their probabilities.
void ShowProbabilities(const Ref<SceneObject>& content, const ConfigWheelOfFortune& table);

}  // namespace talvenor

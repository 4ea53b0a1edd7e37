#pragma once

#include <memory>
#include <vector>

#include "engine/draw/Material.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

class Shape;

/// On the board. Once a fight begins, dusk falls on the ground, its lines fade and its middle is lit, so that
/// one sees the figures first.
class BattleLight : public Component {
public:
    /// What all ground and scenery is tinted with.
    static const std::shared_ptr<Material>& Tint();

    void OnFirstFrame() override;
    void OnLateFrame() override;

private:
    struct Cell {
        Ref<Shape> shape;
        Color color, outline;  // by day
        float light;           // that falls on it in a fight
    };
    void Show() const;

    std::vector<Cell> cells_;
    float dusk_ = 0;
};

}  // namespace talvenor

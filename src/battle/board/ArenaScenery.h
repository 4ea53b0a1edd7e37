#pragma once

#include <vector>

#include "engine/describe/Asset.h"
#include "engine/math/Vector.h"

namespace talvenor {

class SceneObject;

/// The scenery around the board of one arena, from a file in content/handmade/Arenas.
class ArenaScenery : public Asset {
public:
    /// One thing, or a row of equal things, such as a wall or an avenue.
    struct Thing {
        std::string picture;
        Vector2 place{0};  // right of the board's middle and behind it
        Vector2 size{1, 1};
        Color color{};
        int count = 1;
        Vector2 step{0};  // from one thing to the next
    };
    /// Things that are scattered around the board. They are in the same places at every visit.
    struct Growth {
        std::string picture;
        int count = 1;
        Vector2 size{1, 1};
        Color color{};
        float variety = 0.3f;  // how much their sizes vary
    };

    Color ground{0.3f, 0.4f, 0.25f, 1};
    Color patches{0.35f, 0.45f, 0.28f, 1};  // on the ground
    Color yard{0.25f, 0.3f, 0.25f, 1};      // what the board lies on
    Color yardEdge{0.5f, 0.5f, 0.4f, 1};
    std::vector<Thing> things;
    std::vector<Growth> growths;

    /// Builds the scenery as a template that can be copied.
    Ref<SceneObject> Build() const;
};

}  // namespace talvenor

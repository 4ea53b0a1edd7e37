#include "engine/draw/Drawable.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

// Returns all drawables. The list is never freed, because components may outlive all static objects.
static std::vector<Drawable*>& Drawables() {
    static auto& all = *new std::vector<Drawable*>;
    return all;
}

DESCRIBE(Drawable, MEMBERS(sortingLayer, sortingOrder, depthOffset));

Drawable::Drawable() { Drawables().push_back(this); }

Drawable::~Drawable() {
    auto& all = Drawables();
    // Searches from the end, because the youngest usually die first. All others keep their order, or else
    // things in the same place would flicker.
    all.erase(std::find(all.rbegin(), all.rend(), this).base() - 1);
}

bool Drawable::IsOnScreen() const { return Owner().layer == kLayerUI; }

const std::vector<Drawable*>& Drawable::All() { return Drawables(); }

}  // namespace talvenor

/*
 * Searches the tree breadth-first, so the match nearest the root wins, and on one level the one
 * that comes first in sibling order.
 */
#include "ui/TransformExtensions.h"

#include <vector>

namespace talvenor {

Ref<SceneObject> TransformExtensions::FindDeepChild(const SceneObject& parent, std::string_view name) {
    std::vector<Ref<SceneObject>> level{const_cast<SceneObject*>(&parent)};
    while (!level.empty()) {
        std::vector<Ref<SceneObject>> next;
        for (const Ref<SceneObject>& object : level) {
            if (object->name == name) return object;
            for (int i = 0; i < object->ChildCount(); ++i) next.push_back(object->Child(i));
        }
        level = std::move(next);
    }
    // Reached once a level has no children left.
    return nullptr;
}

}  // namespace talvenor

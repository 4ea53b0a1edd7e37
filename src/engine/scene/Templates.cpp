#include "engine/scene/Templates.h"

namespace talvenor {

Event<Ref<SceneObject>(std::string_view)>& Templates::OnWanted() {
    static auto& event = *new Event<Ref<SceneObject>(std::string_view)>;
    return event;
}

Ref<SceneObject> ResourceOf<SceneObject>::Load(std::string_view path) {
    Ref<SceneObject> found;
    Templates::OnWanted().Each([&](const auto& ask) { return !(found = ask(path)); });
    return found;
}

}  // namespace talvenor

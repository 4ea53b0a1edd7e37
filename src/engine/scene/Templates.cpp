#include "engine/scene/Templates.h"

#include <nlohmann/json.hpp>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/io/Content.h"
#include "engine/scene/TreeReader.h"

namespace talvenor {
namespace {

auto& KnownTemplates() {
    static auto& known = *new std::unordered_map<std::string, Ref<SceneObject>>;
    return known;
}
// Forgets the templates when content comes or goes, since it may have others. Code that uses the old ones
// keeps them.
const bool isListeningToContent =
    (Content::OnChanged().Add([](const std::string&) { KnownTemplates().clear(); }), true);

/// Finds the template of something that stands in the world: a file with a tree that has "world": true. The
/// other trees are screens.
Ref<SceneObject> FindInWorld(std::string_view path) {
    static auto& world = *new Ref<SceneObject>;  // the parent of all these templates
    Ref<SceneObject>& found = KnownTemplates()[std::string(path)];
    auto file = found ? nullptr : Resources::Load<TextAsset>(path);
    if (!file) return found;
    auto tree = nlohmann::ordered_json::parse(file->text, nullptr, false, true);
    if (!tree.is_object() || !tree.value("world", false)) return nullptr;
    if (!world) world = SceneObject::CreateTemplate("World");
    return found = TreeReader(path).Read(tree, world);
}
const bool isListening = (Templates::OnRequested().Add<&FindInWorld>(), true);

}  // namespace

Event<Ref<SceneObject>(std::string_view)>& Templates::OnRequested() {
    static auto& event = *new Event<Ref<SceneObject>(std::string_view)>;
    return event;
}

Ref<SceneObject> ResourceOf<SceneObject>::Load(std::string_view path) {
    Ref<SceneObject> found;
    Templates::OnRequested().Each([&](const auto& ask) { return !(found = ask(path)); });
    return found;
}

}  // namespace talvenor

#include "engine/scene/Scenes.h"

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/scene/SceneLoop.h"
#include "engine/time/Clock.h"

namespace talvenor {
namespace {

struct KnownScene {
    std::string_view name;
    void (*build)();
};
std::vector<KnownScene>& Known() {
    static auto& known = *new std::vector<KnownScene>;
    return known;
}

std::string_view active;
const KnownScene* wanted = nullptr;
double loadedAt = 0;

/// Visits shown objects, depth first, until `visit` returns true.
template <class Visit>
SceneObject* Search(SceneObject& object, const Visit& visit) {
    if (!object.IsShown()) return nullptr;
    if (visit(object)) return &object;
    for (int i = 0; i < object.ChildCount(); ++i)
        if (SceneObject* found = Search(*object.Child(i), visit)) return found;
    return nullptr;
}
template <class Visit>
SceneObject* Search(const Visit& visit) {
    for (auto& root : SceneLoop::Roots())
        if (SceneObject* found = Search(*root, visit)) return found;
    return nullptr;
}

}  // namespace

Scenes::Registration::Registration(std::string_view name, void (*build)()) {
    Known().push_back({name, build});
}

void Scenes::Load(std::string_view name) {
    for (const KnownScene& scene : Known())
        if (scene.name == name) {
            wanted = &scene;
            return;
        }
    LogError("there is no scene \"{}\"", name);
}

bool Scenes::IsLoading() { return wanted; }
std::string_view Scenes::Active() { return active; }
float Scenes::TimeSinceLoad() { return static_cast<float>(Clock::Time() - loadedAt); }

Event<void(std::string_view, std::string_view)>& Scenes::OnChanged() {
    static auto& event = *new Event<void(std::string_view, std::string_view)>;
    return event;
}

void Scenes::LoadWanted() {
    if (!wanted) return;
    SceneLoop::Clear(false);
    std::string_view left = active;
    const KnownScene& scene = *std::exchange(wanted, nullptr);  // the new scene may already want another
    active = scene.name;
    loadedAt = Clock::Time();
    Guarded(scene.name, scene.build);
    OnChanged()(left, active);
}

void Scenes::Reset() {
    wanted = nullptr;
    active = {};
    loadedAt = 0;
}

Ref<SceneObject> Scenes::Find(std::string_view name) {
    if (name.find('/') == name.npos) return Search([&](SceneObject& object) { return object.name == name; });
    name.remove_prefix(std::min(name.find_first_not_of('/'), name.size()));
    std::string_view rootName = name.substr(0, name.find('/'));
    for (auto& root : SceneLoop::Roots()) {
        if (root->name != rootName) continue;
        Ref<SceneObject> found = root->FindChild(name.substr(rootName.size()));
        if (found && found->IsShown()) return found;
    }
    return nullptr;
}

std::vector<Ref<SceneObject>> Scenes::FindAllByTag(std::string_view tag) {
    std::vector<Ref<SceneObject>> all;
    Search([&](SceneObject& object) {
        if (object.tag == tag) all.push_back(&object);
        return false;
    });
    return all;
}

std::vector<Ref<SceneObject>> Scenes::Roots() {
    std::vector<Ref<SceneObject>> roots;
    for (auto& root : SceneLoop::Roots()) roots.push_back(root.get());
    return roots;
}

}  // namespace talvenor

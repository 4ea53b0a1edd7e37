#include "engine/scene/SceneLoop.h"

#include "engine/core/Guard.h"

namespace talvenor {
namespace {

/// The acting components that override one hook, in the order they started to act.
struct HookList {
    std::vector<Component*> components;  // null where one has left
    bool hasGaps = false;
};

struct Scene {
    std::vector<std::unique_ptr<SceneObject>> roots, templates;
    HookList lists[3];                     // OnFrame, OnLateFrame, OnFixedStep
    std::vector<Ref<Component>> starting;  // wait for their first frame
    std::vector<Ref<Object>> dying;
};
Scene& scene = *new Scene;  // outlives every static object

constexpr ComponentClass::Hook kHookOfList[] = {ComponentClass::kFrame, ComponentClass::kLateFrame,
                                                ComponentClass::kFixedStep};

}  // namespace

std::vector<std::unique_ptr<SceneObject>>& SceneLoop::Roots() { return scene.roots; }
std::vector<std::unique_ptr<SceneObject>>& SceneLoop::Templates() { return scene.templates; }

void SceneLoop::AddToHookLists(Component& component) {
    uint8_t hooks = component.class_->hooks;
    if (hooks & ComponentClass::kFirstFrame && !component.started_) scene.starting.push_back(&component);
    for (int i = 0; i < 3; ++i) {
        if (!(hooks & kHookOfList[i])) continue;
        component.places_[i] = static_cast<uint32_t>(scene.lists[i].components.size());
        scene.lists[i].components.push_back(&component);
    }
}

void SceneLoop::RemoveFromHookLists(Component& component) {
    for (int i = 0; i < 3; ++i) {
        if (!(component.class_->hooks & kHookOfList[i])) continue;
        scene.lists[i].components[component.places_[i]] = nullptr;
        scene.lists[i].hasGaps = true;
    }
}

/// Calls a hook of all components in its list. Components that become active meanwhile wait for the next
/// call. Before that, components that are new in the scene get their first frame.
void SceneLoop::Walk(int which, void (Component::*hook)()) {
    for (size_t i = 0; i < scene.starting.size(); ++i) {
        Component* component = scene.starting[i].Get();
        if (!component || !component->enabledAndShown_ || component->started_) continue;
        component->started_ = true;
        Guarded(typeid(*component).name(), [&] { component->OnFirstFrame(); });
    }
    scene.starting.clear();

    HookList& list = scene.lists[which];
    if (list.hasGaps) {
        uint32_t kept = 0;
        for (Component* component : list.components) {
            if (!component) continue;
            component->places_[which] = kept;
            list.components[kept++] = component;
        }
        list.components.resize(kept);
        list.hasGaps = false;
    }
    Component* running = nullptr;
    for (size_t i = 0, n = list.components.size(); i < n;) {
        try {
            while (i < n)
                if ((running = list.components[i++])) (running->*hook)();
        } catch (...) {
            ReportFailure(typeid(*running).name());
        }
    }
}

void SceneLoop::Frame() { Walk(0, &Component::OnFrame); }
void SceneLoop::LateFrame() { Walk(1, &Component::OnLateFrame); }
void SceneLoop::FixedStep() { Walk(2, &Component::OnFixedStep); }

void SceneLoop::Quit() {
    std::vector<Ref<Component>> all;
    for (auto& root : scene.roots) root->Collect(all, false);
    for (const Ref<Component>& component : all)
        if (component && component->class_->hooks & ComponentClass::kQuit)
            Guarded(typeid(*component).name(), [&] { component->OnQuit(); });
}

void SceneLoop::EndNow(Object* object) {
    if (auto* sceneObject = dynamic_cast<SceneObject*>(object)) sceneObject->End();
    if (auto* component = dynamic_cast<Component*>(object)) component->End();
}

void SceneLoop::EndLater(Object* object) {
    if (auto* sceneObject = dynamic_cast<SceneObject*>(object)) sceneObject->dying_ = true;
    scene.dying.push_back(object);
}

void SceneLoop::EndFrame() {
    for (size_t i = 0; i < scene.dying.size(); ++i)  // an object that ends may end others
        EndNow(scene.dying[i].Get());
    scene.dying.clear();
}

void SceneLoop::Clear(bool all) {
    // The last hooks may create new objects, which have to go, too. It gives up after some rounds, in case
    // they always create another one.
    for (int round = 0; round < 8; ++round) {
        std::vector<Ref<SceneObject>> leaving;
        for (auto& root : scene.roots)
            if (all || !root->kept_) leaving.push_back(root.get());
        if (leaving.empty()) break;
        for (const auto& root : leaving)
            if (root) root->End();
    }
    while (all && !scene.templates.empty()) scene.templates.back()->End();
}

}  // namespace talvenor

#include "engine/scene/Component.h"

#include <algorithm>

#include "engine/core/Guard.h"
#include "engine/scene/SceneLoop.h"

namespace talvenor {

void Component::ThrowNoOwner() { ThrowEmptyRef(typeid(SceneObject)); }

Transform& Component::GetTransform() const { return Owner().transform; }

void Component::SetEnabled(bool enabled) {
    enabled_ = enabled;
    if (owner_) UpdateEnabledAndShown();
}

Ref<Object> Component::Visit() {
    if (!visit_) visit_ = std::make_unique<Object>();
    return visit_.get();
}

void Component::Create() {
    if (created_ || !owner_->shown_) return;
    created_ = true;
    Guarded(typeid(*this).name(), [&] { OnCreated(); });
}

void Component::UpdateEnabledAndShown() {
    if (!owner_->shown_) StopRoutines();
    bool acts = created_ && enabled_ && owner_->shown_;
    if (acts == enabledAndShown_) return;
    enabledAndShown_ = acts;
    if (acts) {
        SceneLoop::AddToHookLists(*this);
        Guarded(typeid(*this).name(), [&] { OnEnabled(); });
    } else {
        SceneLoop::RemoveFromHookLists(*this);
        Guarded(typeid(*this).name(), [&] { OnDisabled(); });
        visit_.reset();
    }
}

void Component::RunLastHook() {
    visit_.reset();
    if (!created_) return;
    created_ = false;
    Guarded(typeid(*this).name(), [&] { OnDestroyed(); });
}

void Component::End() {
    if (!IsAlive()) return;
    SetEnabled(false);
    StopRoutines();
    RunLastHook();
    if (!IsAlive() || !owner_) return;  // the last hook ended the whole object
    auto& components = owner_->components_;
    auto at = std::ranges::find(components, this, &std::unique_ptr<Component>::get);
    std::unique_ptr<Component> self = std::move(*at);
    components.erase(at);
    ++SceneObject::changes;
    DeleteLater(std::move(self));
}

}  // namespace talvenor

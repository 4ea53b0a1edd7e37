#include "engine/scene/SceneObject.h"

#include <algorithm>

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/describe/Copy.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneLoop.h"
#include "engine/time/After.h"

namespace talvenor {

DESCRIBE(SceneObject);

namespace {

/// The components whose hooks are about to run. They are gathered first, because each hook may change the
/// tree. They are kept on a stack, because a hook may show or destroy another tree.
class Gathering {
public:
    Gathering() : begin_(stack.size()) {}
    ~Gathering() { stack.erase(stack.begin() + begin_, stack.end()); }
    void Add(Component* component) { stack.push_back(component); }
    template <class F>
    void Each(F&& f) {
        for (size_t i = begin_, end = stack.size(); i < end; ++i)
            if (Component* component = stack[i].Get()) f(*component);
    }

private:
    static inline std::vector<Ref<Component>>& stack = *new std::vector<Ref<Component>>;
    size_t begin_;
};

}  // namespace

SceneObject::SceneObject(std::string_view name) : name(name) {}
SceneObject::~SceneObject() = default;

Ref<SceneObject> SceneObject::Create(std::string_view name, Ref<SceneObject> parent) {
    SceneObject* created = Place(std::unique_ptr<SceneObject>(new SceneObject(name)), parent.Get());
    created->UpdateShown();
    return created;
}

Ref<SceneObject> SceneObject::CreateTemplate(std::string_view name) {
    std::unique_ptr<SceneObject> object(new SceneObject(name));
    object->template_ = true;
    return Place(std::move(object), nullptr);
}

Ref<SceneObject> SceneObject::Copy(Ref<SceneObject> original, Ref<SceneObject> parent) {
    SceneObject* copy = Place(CopyTree(*original), parent.Get());
    copy->UpdateShown();
    return copy;
}

std::vector<std::unique_ptr<SceneObject>>& SceneObject::Siblings() const {
    return parent_ ? parent_->children_ : template_ ? SceneLoop::Templates() : SceneLoop::Roots();
}

/// Adds an object to the tree. Callers have to call UpdateShown afterwards, which shows the object if it is
/// active.
SceneObject* SceneObject::Place(std::unique_ptr<SceneObject> object, SceneObject* parent) {
    SceneObject* placed = object.get();
    placed->parent_ = parent;
    if (parent) placed->MakeTemplate(parent->template_);
    placed->Siblings().push_back(std::move(object));
    placed->transform.Moved();
    ++changes;
    return placed;
}

std::unique_ptr<SceneObject> SceneObject::TakeOut() {
    auto& siblings = Siblings();
    auto at = std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get);
    std::unique_ptr<SceneObject> self = std::move(*at);
    siblings.erase(at);
    ++changes;
    return self;
}

void SceneObject::MakeTemplate(bool isTemplate) {
    if (template_ == isTemplate) return;
    template_ = isTemplate;
    for (auto& child : children_) child->MakeTemplate(isTemplate);
}

void SceneObject::SetActive(bool active) {
    active_ = active;
    UpdateShown();
}

void SceneObject::UpdateShown() {
    bool shown = active_ && !template_ && !ending_ && IsAlive() && (!parent_ || parent_->shown_);
    if (shown == shown_) return;
    ++changes;
    Gathering components;
    SetShown(shown, [&](Component* component) { components.Add(component); });
    if (shown) components.Each([](Component& component) { component.Create(); });
    components.Each([](Component& component) { component.UpdateEnabledAndShown(); });
}

template <class Gather>
void SceneObject::SetShown(bool shown, const Gather& gather) {
    shown_ = shown;
    for (auto& component : components_) gather(component.get());
    for (auto& child : children_)
        if (child->active_) child->SetShown(shown, gather);
}

void SceneObject::End() {
    if (ending_ || !IsAlive()) return;
    ending_ = true;
    UpdateShown();
    Gathering components;
    GatherAll([&](Component* component) { components.Add(component); });
    // Components that a hook has moved out of this tree live on.
    components.Each([&](Component& component) {
        if (component.owner_->IsPartOf(*this)) component.UpdateEnabledAndShown();
    });
    components.Each([&](Component& component) {
        if (component.owner_->IsPartOf(*this)) component.RunLastHook();
    });
    if (!IsAlive()) return;  // a last hook ended a parent, and this object with it
    EndLives();
    DeleteLater(TakeOut());
}

template <class Gather>
void SceneObject::GatherAll(const Gather& gather) const {
    for (auto& component : components_) gather(component.get());
    for (auto& child : children_) child->GatherAll(gather);
}

void SceneObject::EndLives() {
    EndLife();
    for (auto& component : components_) component->EndLife();
    for (auto& child : children_) child->EndLives();
}

Ref<SceneObject> SceneObject::Parent() const { return parent_; }

Ref<SceneObject> SceneObject::Root() const {
    const SceneObject* root = this;
    while (root->parent_) root = root->parent_;
    return const_cast<SceneObject*>(root);
}

bool SceneObject::IsPartOf(const SceneObject& other) const {
    const SceneObject* at = this;
    while (at && at != &other) at = at->parent_;
    return at;
}

void SceneObject::SetParent(Ref<SceneObject> newParent, bool keepWorldPlace) {
    SceneObject* parent = newParent.Get();
    if (parent && parent->IsPartOf(*this))
        throw std::invalid_argument("a scene object can't be placed below itself: " + name);
    if (!IsAlive() || parent == parent_) return;
    Vector3 position = transform.Position(), scale = transform.Scale();
    Quaternion rotation = transform.Rotation();
    bool kept = Root()->kept_;
    std::unique_ptr<SceneObject> self = TakeOut();
    kept_ = !parent && kept;
    Place(std::move(self), parent);
    if (keepWorldPlace) {
        transform.SetScale(scale);
        transform.SetRotation(rotation);
        transform.SetPosition(position);
    }
    NotifyMovedInTree(keepWorldPlace);
    UpdateShown();
}

void SceneObject::NotifyMovedInTree(bool keptWorldPlace) {
    for (size_t i = 0; i < components_.size(); ++i) {
        Component& component = *components_[i];
        if (component.class_->hooks & ComponentClass::kMovedInTree)
            Guarded(typeid(component).name(), [&] { component.OnMovedInTree(keptWorldPlace); });
    }
}

Ref<SceneObject> SceneObject::Child(int index) const {
    return index >= 0 && index < ChildCount() ? children_[index].get() : nullptr;
}

int SceneObject::SiblingIndex() const {
    auto& siblings = Siblings();
    return static_cast<int>(std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get) -
                            siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    if (!IsAlive()) return;
    auto& siblings = Siblings();
    int last = static_cast<int>(siblings.size()) - 1;
    auto from = siblings.begin() + SiblingIndex(), to = siblings.begin() + std::clamp(index, 0, last);
    if (from < to) std::rotate(from, from + 1, to + 1);
    if (to < from) std::rotate(to, from, from + 1);
    if (to == from) return;
    ++changes;
    NotifyMovedInTree(true);
}

Ref<SceneObject> SceneObject::FindChild(std::string_view path) const {
    const SceneObject* at = this;
    while (!path.empty()) {
        std::string_view step = path.substr(0, path.find('/'));
        path.remove_prefix(std::min(path.size(), step.size() + 1));
        if (step.empty()) continue;
        auto child =
            std::ranges::find(at->children_, step, [](auto& c) { return std::string_view(c->name); });
        if (child == at->children_.end()) return nullptr;
        at = child->get();
    }
    return const_cast<SceneObject*>(at);
}

void SceneObject::SetLayerOfAll(int newLayer) {
    layer = newLayer;
    for (auto& child : children_) child->SetLayerOfAll(newLayer);
}

std::unique_ptr<SceneObject> SceneObject::CopyTree(const SceneObject& original) {
    Copies copies;
    std::unique_ptr<SceneObject> copy = CopyTree(original, copies);
    Redirect redirect = [&](Object* target) {
        auto copied = copies.find(target);
        return copied == copies.end() ? target : copied->second;
    };
    for (const auto& [from, to] : copies) {
        auto* component = dynamic_cast<const Component*>(from);
        if (!component) continue;
        if (const Description* type = Description::Of(typeid(*component)))
            CopyMembers(*type, dynamic_cast<const void*>(from), dynamic_cast<void*>(to), redirect);
        static_cast<Component*>(to)->OnCopied(*component);
    }
    return copy;
}

std::unique_ptr<SceneObject> SceneObject::CopyTree(const SceneObject& original, Copies& copies) {
    std::unique_ptr<SceneObject> copy(new SceneObject(original.name));
    copies.emplace(&original, copy.get());
    copy->tag = original.tag;
    copy->layer = original.layer;
    copy->active_ = original.active_;
    copy->transform.SetLocalPosition(original.transform.LocalPosition());
    copy->transform.SetLocalRotation(original.transform.LocalRotation());
    copy->transform.SetLocalScale(original.transform.LocalScale());
    for (auto& component : original.components_) {
        if (!component->class_->create) continue;
        std::unique_ptr<Component> copied(component->class_->create());
        copies.emplace(component.get(), copied.get());
        copied->enabled_ = component->enabled_;
        copy->Attach(std::move(copied), *component->class_);
    }
    for (auto& child : original.children_) Place(CopyTree(*child, copies), copy.get());
    return copy;
}

Ref<Component> SceneObject::Get(std::string_view className) const {
    const Description* wanted = Description::Of(className);
    for (auto& component : components_) {
        const Description* type = wanted ? Description::Of(typeid(*component)) : nullptr;
        if (type && type->IsA(*wanted)) return component.get();
    }
    return nullptr;
}

Ref<Component> SceneObject::Add(std::string_view className) {
    const Description* description = Description::Of(className);
    const ComponentClass* type = description ? description->AsComponent() : nullptr;
    if (!type || !type->create) {
        LogError("{}: no component has the name {}", name, className);
        return nullptr;
    }
    Component* component = type->create();
    Attach(std::unique_ptr<Component>(component), *type);
    return component;
}

void SceneObject::Call(std::string_view operation) {
    CallEach(operation, [](const Operation& o, void* object) {
        if (o.call) o.Call(object);
    });
}
void SceneObject::Call(std::string_view operation, int argument) {
    CallEach(operation, [=](const Operation& o, void* object) {
        if (o.callWithNumber) o.Call(object, argument);
    });
}
void SceneObject::Call(std::string_view operation, std::string_view argument) {
    CallEach(operation, [=](const Operation& o, void* object) {
        if (o.callWithText) o.Call(object, argument);
    });
}

template <class F>
void SceneObject::CallEach(std::string_view operation, const F& call) {
    for (const Ref<Component>& component : Components()) {
        if (!component) continue;
        const Description* type = Description::Of(typeid(*component));
        if (const Operation* found = type ? type->FindOperation(operation) : nullptr)
            Guarded(typeid(*component).name(), [&] { call(*found, dynamic_cast<void*>(component.Get())); });
    }
}

void SceneObject::Attach(std::unique_ptr<Component> component, const ComponentClass& type) {
    Component& added = *component;
    added.owner_ = this;
    added.class_ = &type;
    if (GetLife() != GetIdentity()) added.PrepareForRenewal();  // a pool lends this object again and again
    components_.push_back(std::move(component));
    ++changes;
    if (!shown_) return;
    added.Create();
    added.UpdateEnabledAndShown();
}

std::vector<Ref<Component>> SceneObject::Components() const { return GetAll<Component>(); }

void SceneObject::KeepBetweenScenes() {
    if (parent_)
        LogWarning("{} has a parent and can't be kept between scenes", name);
    else
        kept_ = true;
}

void Destroy(Ref<SceneObject> object) {
    if (object) SceneLoop::EndLater(object.Get());
}
void Destroy(Ref<Component> component) {
    if (component) SceneLoop::EndLater(component.Get());
}
void DestroyNow(Ref<SceneObject> object) { SceneLoop::EndNow(object.Get()); }
void DestroyNow(Ref<Component> component) { SceneLoop::EndNow(component.Get()); }

}  // namespace talvenor

#include "engine/scene/Pool.h"

#include <algorithm>
#include <utility>

#include "engine/Loop.h"
#include "engine/core/Log.h"
#include "engine/describe/References.h"
#include "engine/time/After.h"

namespace talvenor {

/// The copies of one template.
struct Pool::Shelf {
    Ref<SceneObject> original;
    std::string name;
    std::vector<Ref<SceneObject>> waiting;
};

/// Remembers which pool a copy belongs to. Every copy has this component.
class Pool::Lent final : public Component {
public:
    Pool* pool = nullptr;
    Shelf* shelf = nullptr;
    /// The components whose described members may refer to other objects.
    std::vector<std::pair<const Description*, Component*>> referring;

    bool IsOut() const { return isOut_; }
    void GoOut() {
        isOut_ = true;
        place_ = pool->lent_.size();
        pool->lent_.push_back(this);
    }
    void ComeBack() {
        if (!std::exchange(isOut_, false)) return;
        pool->lent_.back()->place_ = place_;
        pool->lent_[place_] = pool->lent_.back();
        pool->lent_.pop_back();
    }
    void OnDestroyed() override { ComeBack(); }

    template <class F>
    static void ForEachPart(SceneObject& object, const F& f) {
        f(object);
        for (auto& component : object.components_) f(*component);
        for (auto& child : object.children_) ForEachPart(*child, f);
    }

    /// Empties all references to the tree, except those in its own described members.
    void Renew() {
        struct Kept {
            const Type* type;
            void* reference;
            Object* target;
        };
        std::vector<Kept> kept;
        for (auto [type, component] : referring) {
            ForEachReference(*type, dynamic_cast<void*>(component), [&](const Type& t, void* reference) {
                Object* target = t.reference->get(reference);
                auto* part = dynamic_cast<Component*>(target);
                auto* object = part ? &part->Owner() : dynamic_cast<SceneObject*>(target);
                if (object && object->IsPartOf(Owner())) kept.push_back({&t, reference, target});
            });
        }
        ForEachPart(Owner(), [](Object& part) { part.RenewIdentity(); });
        for (const Kept& k : kept) k.type->reference->set(k.reference, k.target);
    }

private:
    bool isOut_ = false;
    size_t place_ = 0;  // in the pool's list of lent objects
};

namespace {

std::vector<std::unique_ptr<Pool>>& Pools() {
    static auto& pools = *new std::vector<std::unique_ptr<Pool>>;
    return pools;
}

bool MayHoldReferences(const Type& type) {
    bool holdsOthers = type.kind >= Kind::Record;
    return holdsOthers && (!type.element || MayHoldReferences(*type.element));
}

}  // namespace

Pool::Pool(std::string_view name) : name_(name) {}
Pool::~Pool() = default;

Pool& Pool::Of(std::string_view name) {
    auto& pools = Pools();
    auto at = std::ranges::find(pools, name, [](auto& pool) { return std::string_view(pool->name_); });
    if (at != pools.end()) return **at;
    pools.push_back(std::make_unique<Pool>(name));
    Loop::OnReset().Add([pool = pools.back().get()] { pool->shelves_.clear(); });
    return *pools.back();
}

void Pool::Add(Ref<SceneObject> original) {
    if (original) shelves_.push_back(std::make_unique<Shelf>(Shelf{original, original->name, {}}));
}

Pool::Shelf* Pool::Find(std::string_view name) {
    auto find = [&] {
        auto at = std::ranges::find_if(shelves_, [&](auto& s) { return s->name == name && s->original; });
        return at == shelves_.end() ? nullptr : at->get();
    };
    if (Shelf* shelf = find()) return shelf;
    Ref<SceneObject> original = OnMissing(name);
    if (!original) return nullptr;
    Shelf* shelf = Find(original);
    shelf->name = name;
    return shelf;
}

Pool::Shelf* Pool::Find(const Ref<SceneObject>& original) {
    if (!original) return nullptr;
    auto at = std::ranges::find(shelves_, original, [](auto& shelf) { return shelf->original; });
    if (at != shelves_.end()) return at->get();
    Add(original);
    return shelves_.back().get();
}

Ref<SceneObject> Pool::Spawn(std::string_view name, Ref<SceneObject> parent) {
    return Spawn(Find(name), nullptr, kNoRotation, parent);
}
Ref<SceneObject> Pool::Spawn(std::string_view name, Vector3 position, Quaternion rotation,
                             Ref<SceneObject> parent) {
    return Spawn(Find(name), &position, rotation, parent);
}
Ref<SceneObject> Pool::Spawn(Ref<SceneObject> original, Ref<SceneObject> parent) {
    return Spawn(Find(original), nullptr, kNoRotation, parent);
}
Ref<SceneObject> Pool::Spawn(Ref<SceneObject> original, Vector3 position, Quaternion rotation,
                             Ref<SceneObject> parent) {
    return Spawn(Find(original), &position, rotation, parent);
}

SceneObject& Pool::Home() {
    if (!home_) home_ = SceneObject::Create(name_);
    return *home_;
}

SceneObject& Pool::Make(Shelf& shelf) {
    std::unique_ptr<SceneObject> copy = SceneObject::CopyTree(*shelf.original);
    copy->active_ = false;
    SceneObject* made = SceneObject::Place(std::move(copy), &Home());
    Lent::ForEachPart(*made, [](Object& part) { part.PrepareForRenewal(); });
    const std::vector<Ref<Component>> parts = made->GetAllInChildren<Component>(true);
    Lent& lent = made->Add<Lent>();
    lent.pool = this;
    lent.shelf = &shelf;
    for (const Ref<Component>& component : parts) {
        const Description* type = Description::Of(typeid(*component));
        if (!type)
            LogError("{}: copies lose the values of {}, because it has no DESCRIBE", shelf.name,
                     ReadableName(typeid(*component).name()));
        else if (std::ranges::any_of(type->Fields(), [](auto& f) { return MayHoldReferences(*f.type); }))
            lent.referring.emplace_back(type, component.Get());
    }
    return *made;
}

Ref<SceneObject> Pool::Spawn(Shelf* shelf, const Vector3* position, Quaternion rotation,
                             Ref<SceneObject> parent) {
    if (!shelf) return nullptr;
    SceneObject* object = nullptr;
    while (!object && !shelf->waiting.empty()) {  // some may have gone with the scene they waited in
        object = shelf->waiting.back().Get();
        shelf->waiting.pop_back();
    }
    if (!object) object = &Make(*shelf);
    if (parent) object->SetParent(parent, false);
    const Transform& original = shelf->original->transform;
    object->transform.SetLocalScale(original.LocalScale());
    if (position) {
        object->transform.SetPosition(*position);
        object->transform.SetRotation(rotation);
    } else {
        object->transform.SetLocalPosition(original.LocalPosition());
        object->transform.SetLocalRotation(original.LocalRotation());
    }
    object->Get<Lent>()->GoOut();
    Ref<SceneObject> lent = object;
    object->SetActive(true);
    return lent;
}

bool Pool::IsSpawned(Ref<SceneObject> object) const {
    const Lent* lent = object ? object->Get<Lent>() : nullptr;
    return lent && lent->pool == this && lent->IsOut();
}

std::vector<Ref<SceneObject>> Pool::Spawned() const {
    std::vector<Ref<SceneObject>> objects;
    for (const Lent* lent : lent_) objects.emplace_back(&lent->Owner());
    return objects;
}

void Pool::Return(Ref<SceneObject> object, float afterSeconds) {
    if (!object) return;
    if (!IsSpawned(object)) {
        LogWarning("{} does not come from the pool {}", object->name, name_);
        return;
    }
    if (afterSeconds > 0) {
        // Finds the pool through the object, because a function that captures only one reference needs no
        // memory.
        After(afterSeconds, object, [object] { object->Get<Lent>()->pool->Return(object); });
        return;
    }
    Lent& lent = *object->Get<Lent>();
    lent.ComeBack();
    object->SetActive(false);
    if (!object) return;  // a hook has destroyed it
    object->SetParent(&Home(), false);
    lent.Renew();
    lent.shelf->waiting.push_back(&lent.Owner());
}

void Pool::ReturnAll() {
    while (!lent_.empty()) Return(&lent_.back()->Owner());
}

}  // namespace talvenor

#include "engine/scene/Pool.h"

#include <algorithm>
#include <utility>

#include "engine/Loop.h"
#include "engine/core/Log.h"
#include "engine/describe/References.h"
#include "engine/time/After.h"

namespace talvenor {

/// The copies of one template.
struct Pool::TemplatePool {
    Ref<SceneObject> original;
    std::string name;
    std::vector<Ref<SceneObject>> waiting;
};

/// Remembers which pool a copy belongs to. Every copy has this component.
class Pool::Lent final : public Component {
public:
    Pool* pool = nullptr;
    TemplatePool* templatePool = nullptr;
    /// The components whose described members may refer to other objects.
    std::vector<std::pair<const Description*, Component*>> referring;

    bool IsLent() const { return isLent_; }
    void MarkLent() {
        isLent_ = true;
        place_ = pool->lent_.size();
        pool->lent_.push_back(this);
    }
    void MarkReturned() {
        if (!std::exchange(isLent_, false)) return;
        pool->lent_.back()->place_ = place_;
        pool->lent_[place_] = pool->lent_.back();
        pool->lent_.pop_back();
    }
    void OnDestroyed() override { MarkReturned(); }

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
    bool isLent_ = false;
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
    Loop::OnReset().Add([pool = pools.back().get()] { pool->templatePools_.clear(); });
    return *pools.back();
}

void Pool::Add(Ref<SceneObject> original) {
    if (original)
        templatePools_.push_back(std::make_unique<TemplatePool>(TemplatePool{original, original->name, {}}));
}

Pool::TemplatePool* Pool::Find(std::string_view name) {
    auto find = [&] {
        auto at =
            std::ranges::find_if(templatePools_, [&](auto& s) { return s->name == name && s->original; });
        return at == templatePools_.end() ? nullptr : at->get();
    };
    if (TemplatePool* templatePool = find()) return templatePool;
    Ref<SceneObject> original = OnMissing(name);
    if (!original) return nullptr;
    TemplatePool* templatePool = Find(original);
    templatePool->name = name;
    return templatePool;
}

Pool::TemplatePool* Pool::Find(const Ref<SceneObject>& original) {
    if (!original) return nullptr;
    auto at = std::ranges::find(templatePools_, original,
                                [](auto& templatePool) { return templatePool->original; });
    if (at != templatePools_.end()) return at->get();
    Add(original);
    return templatePools_.back().get();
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

SceneObject& Pool::Make(TemplatePool& templatePool) {
    std::unique_ptr<SceneObject> copy = SceneObject::CopyTree(*templatePool.original);
    copy->active_ = false;
    SceneObject* made = SceneObject::Place(std::move(copy), &Home());
    Lent::ForEachPart(*made, [](Object& part) { part.PrepareForRenewal(); });
    const std::vector<Ref<Component>> parts = made->GetAllInChildren<Component>(true);
    Lent& lent = made->Add<Lent>();
    lent.pool = this;
    lent.templatePool = &templatePool;
    for (const Ref<Component>& component : parts) {
        const Description* type = Description::Of(typeid(*component));
        if (!type)
            LogError("{}: copies lose the values of {}, because it has no DESCRIBE", templatePool.name,
                     ReadableName(typeid(*component).name()));
        else if (std::ranges::any_of(type->Fields(), [](auto& f) { return MayHoldReferences(*f.type); }))
            lent.referring.emplace_back(type, component.Get());
    }
    return *made;
}

Ref<SceneObject> Pool::Spawn(TemplatePool* templatePool, const Vector3* position, Quaternion rotation,
                             Ref<SceneObject> parent) {
    if (!templatePool) return nullptr;
    SceneObject* object = nullptr;
    while (!object && !templatePool->waiting.empty()) {  // some may have gone with the scene they waited in
        object = templatePool->waiting.back().Get();
        templatePool->waiting.pop_back();
    }
    if (!object) object = &Make(*templatePool);
    if (parent) object->SetParent(parent, false);
    const Transform& original = templatePool->original->transform;
    object->transform.SetLocalScale(original.LocalScale());
    if (position) {
        object->transform.SetPosition(*position);
        object->transform.SetRotation(rotation);
    } else {
        object->transform.SetLocalPosition(original.LocalPosition());
        object->transform.SetLocalRotation(original.LocalRotation());
    }
    object->Get<Lent>()->MarkLent();
    Ref<SceneObject> lent = object;
    object->SetActive(true);
    return lent;
}

bool Pool::IsSpawned(Ref<SceneObject> object) const {
    const Lent* lent = object ? object->Get<Lent>() : nullptr;
    return lent && lent->pool == this && lent->IsLent();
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
    lent.MarkReturned();
    object->SetActive(false);
    if (!object) return;  // a hook has destroyed it
    object->SetParent(&Home(), false);
    lent.Renew();
    lent.templatePool->waiting.push_back(&lent.Owner());
}

void Pool::ReturnAll() {
    while (!lent_.empty()) Return(&lent_.back()->Owner());
}

}  // namespace talvenor

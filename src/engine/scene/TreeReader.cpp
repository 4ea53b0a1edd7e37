#include "engine/scene/TreeReader.h"

#include <nlohmann/json.hpp>

#include "engine/core/Log.h"
#include "engine/describe/Asset.h"
#include "engine/describe/Description.h"
#include "engine/describe/TypeOf.h"

namespace talvenor {
namespace {

bool HasElement(const SceneObject& object, std::string_view name) {
    for (const Ref<Component>& component : object.Components())
        if (const Description* type = Description::Of(typeid(*component)))
            for (const ScreenElement& element : type->Elements())
                if (element.name == name) return true;
    return false;
}

/// Finds the nearest object of a name: this one, or one below it. Skips what lies below objects whose own
/// component has an element of this name, such as the rows of a list.
Ref<SceneObject> FindNamed(SceneObject& from, std::string_view name) {
    std::deque<SceneObject*> next{&from};
    while (!next.empty()) {
        SceneObject& object = *next.front();
        next.pop_front();
        if (object.name == name && &object != &from) return &object;
        if (&object != &from && object.ChildCount() > 0 && HasElement(object, name)) continue;
        for (int i = 0; i < object.ChildCount(); ++i) next.push_back(object.Child(i).Get());
    }
    return from.name == name ? &from : nullptr;
}

/// Sets a reference to an object, or to the first component on it that fits.
bool SetReference(const Type& type, void* reference, const Ref<SceneObject>& object) {
    if (!object) return false;
    if (type.reference->set(reference, object.Get())) return true;
    for (const Ref<Component>& component : object->Components())
        if (type.reference->set(reference, component.Get())) return true;
    return false;
}

/// Sets a member to the object that has the member's name. For a list, these objects have its name with a
/// number, counted from 0.
void FindElement(SceneObject& owner, std::string_view name, const Type& type, void* member) {
    if (type.kind == Kind::Ref) {
        SetReference(type, member, FindNamed(owner, name));
    } else if (type.kind == Kind::List) {
        auto numbered = [&](size_t i) { return std::string(name) + std::to_string(i); };
        size_t count = 0;
        while (FindNamed(owner, numbered(count))) ++count;
        if (count == 0 || !type.container->resize(member, count))
            count = std::min(count, type.container->size(member));
        for (size_t i = 0; i < count; ++i)
            FindElement(owner, numbered(i), *type.element, type.container->at(member, i));
    } else if (type.kind == Kind::Record) {
        if (Ref<SceneObject> object = FindNamed(owner, name))
            for (const Field& field : type.description().Fields())
                FindElement(*object, field.name, *field.type, field.In(member));
    }
}

}  // namespace

Ref<SceneObject> TreeReader::Read(const Json& tree, const Ref<SceneObject>& parent) {
    root_ = Make(tree, parent);
    for (const Part& part : parts_) ReadPart(part);
    reading_ = nullptr;
    for (const auto& [object, element] : objects_) Place(*object, element);
    return root_;
}

Ref<SceneObject> TreeReader::Make(const Json& element, const Ref<SceneObject>& parent) {
    Ref<SceneObject> object = SceneObject::Create(element.value("name", "Element"), parent);
    object->SetActive(!element.value("hidden", false));
    Begin(*object);
    objects_.emplace_back(object, element);
    for (const auto& [name, values] : element.items()) {
        if (name.empty() || name[0] < 'A' || name[0] > 'Z') continue;  // not a component
        Ref<Component> component = object->Get(name);
        if (!component) component = object->Add(name);
        if (component) parts_.push_back({component, *Description::Of(name), values});
    }
    if (auto children = element.find("children"); children != element.end())
        for (const Json& child : *children) Make(child, object);
    return object;
}

void TreeReader::Place(SceneObject& object, const Json& element) {
    auto read = [&](const char* name, Vector3 value) {
        if (auto at = element.find(name); at != element.end())
            JsonReader::Read(*at, TypeOf<Vector3>::value, &value);
        return value;
    };
    object.tag = element.value("tag", "");
    object.layer = element.value("layer", 0);
    object.transform.SetLocalPosition(read("position", kOrigin));
    object.transform.SetLocalEulerAngles(read("rotation", kOrigin));
    object.transform.SetLocalScale(read("scale", Vector3(1)));
}

void TreeReader::ReadPart(const Part& part) {
    reading_ = &part;
    void* members = dynamic_cast<void*>(part.component.Get());
    ReadMembers(part.values, part.type, members);
    for (const ScreenElement& element : part.type.Elements()) {
        if (element.field < 0 || element.outside) continue;
        const Field& field = part.type.Fields()[element.field];
        if (!part.values.contains(std::string(field.jsonName)))
            FindElement(part.component->Owner(), element.name, *field.type, field.In(members));
    }
}

void TreeReader::OnBadValue(const std::string& reason) {
    std::string owner = reading_ ? reading_->component->Owner().name + ": " : "", place = JsonReader::Place();
    LogError("{}: {}{}{}{}", file_, owner, place, place.empty() ? "" : ": ", reason);
}

void TreeReader::OnUnknownMember(std::string_view name) {
    auto value = reading_->values.find(std::string(name));
    if (value == reading_->values.end() || !ReadOther(*reading_, name, *value))
        OnBadValue(std::string(reading_->type.Name()) + " has no such member");
}

void TreeReader::ReadReference(const Json& json, const Type& type, void* reference) {
    type.reference->set(reference, nullptr);
    if (json.is_null()) return;
    bool fits = false;
    if (json.is_string()) {
        auto name = json.get<std::string>();
        Ref<SceneObject> found;
        for (Ref<SceneObject> at = &reading_->component->Owner(); at && !found;
             at = at == root_ ? nullptr : at->Parent())
            found = FindNamed(*at, name);
        fits = SetReference(type, reference, found);
    } else if (json.is_object() && json.contains("$ref")) {
        fits = type.reference->set(reference, Assets::Load(json.value("$ref", "")).Get());
    }
    if (!fits) OnBadValue(json.dump() + " is no " + std::string(type.description().Name()));
}

}  // namespace talvenor

#pragma once

#include <deque>

#include "engine/describe/JsonReader.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

/// Makes the scene objects of a tree that a designer has written down:
///
///     {"name": "Fx_Hit", "position": [0, 1, 0],
///      "ParticleBurst": {"amount": 12, "picture": "Spark"},
///      "children": [{"name": "Flash", "hidden": true, "Sprite": {"picture": "Star"}}]}
///
/// Names with a capital are components with their members. A member that refers to a part of the tree gives
/// the name of its object, the nearest counts; without a value it finds the object of its own name. Other
/// assets are
/// {"$ref": "Animators/Hero"}. What does not fit is logged with its place, and the rest loads.
class TreeReader : protected JsonReader {
public:
    /// `file` is for the log.
    explicit TreeReader(std::string_view file) : file_(file) {}

    Ref<SceneObject> Read(const Json& tree, const Ref<SceneObject>& parent);

protected:
    struct Part {
        Ref<Component> component;
        const Description& type;
        const Json& values;
    };

    /// Comes first: what every object has.
    virtual void Begin(SceneObject& /*object*/) {}
    /// Comes last, parents before their children.
    virtual void Place(SceneObject& object, const Json& element);
    /// A value that is not among the members; answers whether it is known.
    virtual bool ReadOther(const Part& /*part*/, std::string_view /*name*/, const Json& /*value*/) {
        return false;
    }

    void OnMisfit(const std::string& reason) override;
    void OnUnknownMember(std::string_view name) override;
    void ReadReference(const Json& json, const Type& type, void* reference) override;

private:
    Ref<SceneObject> Make(const Json& element, const Ref<SceneObject>& parent);
    void ReadPart(const Part& part);

    std::string file_;
    Ref<SceneObject> root_;
    std::deque<std::pair<Ref<SceneObject>, const Json&>> objects_;
    std::deque<Part> parts_;
    const Part* reading_ = nullptr;
};

}  // namespace talvenor

#pragma once

#include <deque>

#include "engine/describe/JsonReader.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

/// Makes the scene objects of a tree that a designer has written down:
///
///     {"name": "Fx_Hit", "position": [0, 1, 0],
///      "ParticleBurst": {"burst": 12, "picture": "Spark"},
///      "children": [{"name": "Flash", "hidden": true, "Sprite": {"picture": "Star"}}]}
///
/// Names that begin with a capital are components with their members. The value of a member that refers to a
/// part of the tree is the name of its object; the nearest one counts. Without a value, it refers to the
/// object that has the member's own name. Other assets are {"$ref": "Tutorial/FirstLose"}. A member that
/// does not fit is logged with its place, and the rest loads.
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

    /// Called first for each object, to give it what every object has.
    virtual void Begin(SceneObject& /*object*/) {}
    /// Called last, for parents before their children.
    virtual void Place(SceneObject& object, const Json& element);
    /// Reads a value that is not among the members; returns false if it isn't known.
    virtual bool ReadOther(const Part& /*part*/, std::string_view /*name*/, const Json& /*value*/) {
        return false;
    }

    void OnBadValue(const std::string& reason) override;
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

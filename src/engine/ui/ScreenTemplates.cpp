#include "engine/ui/ScreenTemplates.h"

#include <cstring>
#include <deque>
#include <fstream>
#include <nlohmann/json.hpp>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/describe/Description.h"
#include "engine/describe/TypeOf.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Layout.h"
#include "engine/ui/PlainScreen.h"
#include "engine/ui/Selectable.h"

namespace talvenor {
namespace {

using Json = nlohmann::ordered_json;

Json ReadFile(const std::string& path) {
    std::ifstream file(path);
    if (!file) return nullptr;
    try {
        return Json::parse(file, nullptr, true, true);
    } catch (const std::exception& error) {
        LogError("{}: {}", path, error.what());
        return nullptr;
    }
}

template <class Number>
bool ReadNumber(const Json& json, void* value) {
    if (!json.is_number()) return false;
    *static_cast<Number*>(value) = json.get<Number>();
    return true;
}

/// What designers set on widgets. Colours are written "#rrggbb", vectors and sizes [x, y].
bool ReadValue(const Json& json, const Type& type, void* value) {
    auto floats = [&](int count) {
        if (!json.is_array() || json.size() != static_cast<size_t>(count)) return false;
        for (int i = 0; i < count; ++i)
            if (!ReadNumber<float>(json[i], static_cast<float*>(value) + i)) return false;
        return true;
    };
    switch (type.kind) {
        case Kind::Bool:
            if (!json.is_boolean()) return false;
            *static_cast<bool*>(value) = json.get<bool>();
            return true;
        case Kind::Int32:
            return ReadNumber<int32_t>(json, value);
        case Kind::Float:
            return ReadNumber<float>(json, value);
        case Kind::Double:
            return ReadNumber<double>(json, value);
        case Kind::Enum: {
            if (!json.is_string() || !type.names) return false;
            auto number = type.names().ValueOf(json.get<std::string>());
            if (number) std::memcpy(value, &*number, type.size);  // little-endian, like all we build for
            return number.has_value();
        }
        case Kind::Text:
            if (!json.is_string()) return false;
            *static_cast<Text*>(value) = json.get<std::string>();
            return true;
        case Kind::String:
            if (!json.is_string()) return false;
            *static_cast<std::string*>(value) = json.get<std::string>();
            return true;
        case Kind::Vector2:
            return floats(2);
        case Kind::Vector3:
            return floats(3);
        case Kind::Color: {
            auto color = json.is_string() ? ParseColor(json.get<std::string>()) : std::nullopt;
            if (color) *static_cast<Color*>(value) = *color;
            return color.has_value();
        }
        case Kind::Record: {
            if (!json.is_object()) return false;
            for (const auto& [key, member] : json.items()) {
                const Field* field = type.description().FindJson(key);
                if (!field || !ReadValue(member, *field->type, field->In(value))) return false;
            }
            return true;
        }
        case Kind::List: {
            if (!json.is_array() || !type.container->resize(value, json.size())) return false;
            for (size_t i = 0; i < json.size(); ++i)
                if (!ReadValue(json[i], *type.element, type.container->at(value, i))) return false;
            return true;
        }
        default:
            return false;
    }
}

/// Objects grow together, null takes away, everything else replaces what was there.
void Merge(Json& target, const Json& changes) {
    if (!target.is_object() || !changes.is_object()) {
        target = changes;
        return;
    }
    for (const auto& [key, value] : changes.items()) {
        if (value.is_null())
            target.erase(key);
        else
            Merge(target[key], value);
    }
}

Json* FindElement(Json& element, std::string_view name) {
    if (element.value("name", "") == name) return &element;
    if (auto children = element.find("children"); children != element.end())
        for (Json& child : *children)
            if (Json* found = FindElement(child, name)) return found;
    return nullptr;
}

Json Document(std::string_view path) {
    std::string file = "content/" + std::string(path) + ".json";
    std::string name(path.substr(path.rfind('/') + 1));
    if (path.find("..") != path.npos) return nullptr;
    Json design = ReadFile(file);
    if (design.is_object() && design.contains("children")) {
        if (!design.contains("name")) design["name"] = name;
        return design;
    }
    std::string className = design.is_object() ? design.value("class", name) : name;
    const Description* description = Description::Of(className);
    if (!description || !description->AsComponent()) {
        if (design.is_object()) LogError("{}: no component has the name {}", file, className);
        return nullptr;
    }
    Json document = PlainScreen(*description);
    document["name"] = name;
    if (!design.is_object()) return document;
    Json elements = design.value("elements", Json::object());
    design.erase("class");
    design.erase("elements");
    Merge(document, design);
    for (const auto& [element, changes] : elements.items()) {
        if (Json* found = FindElement(document, element))
            Merge(*found, changes);
        else
            LogError("{}: the screen has no element {}", file, element);
    }
    return document;
}

/// Makes the objects of one document, then ties their references together.
class Builder {
public:
    explicit Builder(std::string_view path) : path_(path) {}

    Ref<SceneObject> Build(const Json& document, const Ref<SceneObject>& parent) {
        root_ = Make(document, parent);
        root_->SetLayerOfAll(kLayerUI);
        for (const Part& part : parts_) Tie(part);
        return root_;
    }

private:
    struct Part {
        Ref<Component> component;
        const Description& type;
        const Json& values;
        void* At(const Field& field) const { return field.In(dynamic_cast<void*>(component.Get())); }
    };

    Ref<SceneObject> Make(const Json& element, const Ref<SceneObject>& parent) {
        Ref<SceneObject> object = SceneObject::Create(element.value("name", "Element"), parent);
        object->SetActive(!element.value("hidden", false));
        Box& box = object->Add<Box>();
        for (const auto& [key, values] : element.items()) {
            if (key.empty() || key[0] < 'A' || key[0] > 'Z') continue;  // not a component
            const Description* type = Description::Of(key);
            Ref<Component> component = key == "Box" ? Ref<Component>(&box) : object->Add(key);
            if (!component) continue;
            parts_.push_back({component, *type, values});
            SetValues(parts_.back());
        }
        if (auto position = element.find("position"); position != element.end())
            if (Vector2 place; ReadValue(*position, TypeOf<Vector2>::value, &place))
                box.SetAnchoredPosition(place);
        if (auto children = element.find("children"); children != element.end())
            for (const Json& child : *children) Make(child, object);
        return object;
    }

    void SetValues(const Part& part) {
        for (const auto& [key, value] : part.values.items()) {
            const Field* field = part.type.FindJson(key);
            if (!field) {
                LogError("{}: {} has no {}", path_, part.type.Name(), key);
            } else if (field->type->kind != Kind::Ref && key != "calls" &&
                       !ReadValue(value, *field->type, part.At(*field))) {
                LogError("{}: {} can't be the {} of {}", path_, value.dump(), key, part.type.Name());
            }
        }
    }

    void Tie(const Part& part) {
        for (const auto& [key, value] : part.values.items()) {
            const Field* field = part.type.FindJson(key);
            if (key == "calls") {
                BindCalls(part, value);
            } else if (field && field->type->kind == Kind::Ref && value.is_string()) {
                auto name = value.get<std::string>();
                Ref<SceneObject> object = Search(part.component->Owner(), name);
                if (!object) object = Search(*root_, name);
                if (!SetReference(*field->type, part.At(*field), object))
                    LogError("{}: {} is no {} for {}", path_, name, key, part.type.Name());
            }
        }
        for (const ScreenElement& element : part.type.Elements()) {
            if (element.field < 0 || element.outside) continue;
            const Field& field = part.type.Fields()[element.field];
            if (!part.values.contains(std::string(field.jsonName)))
                Find(part.component->Owner(), element.name, *field.type, part.At(field));
        }
    }

    /// Lets a member refer to the element of its name. Lists count their elements from 0.
    void Find(SceneObject& owner, std::string_view name, const Type& type, void* member) {
        if (type.kind == Kind::Ref) {
            SetReference(type, member, Search(owner, name));
        } else if (type.kind == Kind::List) {
            auto numbered = [&](size_t i) { return std::string(name) + std::to_string(i); };
            size_t count = 0;
            while (Search(owner, numbered(count))) ++count;
            if (count == 0 || !type.container->resize(member, count))
                count = std::min(count, type.container->size(member));
            for (size_t i = 0; i < count; ++i)
                Find(owner, numbered(i), *type.element, type.container->at(member, i));
        } else if (type.kind == Kind::Record) {
            if (Ref<SceneObject> object = Search(owner, name))
                for (const Field& field : type.description().Fields())
                    Find(*object, field.name, *field.type, field.In(member));
        }
    }

    bool SetReference(const Type& type, void* reference, const Ref<SceneObject>& object) {
        if (!object) return false;
        if (type.reference->set(reference, object.Get())) return true;
        for (const Ref<Component>& component : object->Components())
            if (type.reference->set(reference, component.Get())) return true;
        return false;
    }

    /// The nearest object of a name on or below another. Where a component has an element of that name
    /// itself, as every row of a list may have, what is below belongs to that component.
    static Ref<SceneObject> Search(SceneObject& from, std::string_view name) {
        std::deque<SceneObject*> next{&from};
        while (!next.empty()) {
            SceneObject& object = *next.front();
            next.pop_front();
            if (object.name == name) return &object;
            if (&object != &from && HasElement(object, name)) continue;
            for (int i = 0; i < object.ChildCount(); ++i) next.push_back(object.Child(i).Get());
        }
        return nullptr;
    }
    static bool HasElement(const SceneObject& object, std::string_view name) {
        for (const Ref<Component>& component : object.Components())
            if (const Description* type = Description::Of(typeid(*component)))
                for (const ScreenElement& element : type->Elements())
                    if (element.name == name) return true;
        return false;
    }

    /// "OnClickedBuy" or "OnClickedTab(2)", of the nearest component around the widget that has it.
    void BindCalls(const Part& part, const Json& value) {
        auto* widget = dynamic_cast<Selectable*>(part.component.Get());
        for (const Json& one : value.is_array() ? value : Json::array({value})) {
            std::string text = one.is_string() ? one.get<std::string>() : "";
            size_t bracket = text.find('(');
            BoundCall call;
            call.operation = text.substr(0, bracket);
            if (bracket != text.npos) call.argument = text.substr(bracket + 1, text.rfind(')') - bracket - 1);
            for (Ref<SceneObject> at = &part.component->Owner(); at && !call.target; at = at->Parent())
                for (const Ref<Component>& component : at->Components())
                    if (const Description* type = Description::Of(typeid(*component));
                        type && type->FindOperation(call.operation))
                        call.target = at;
            if (widget && call.target)
                widget->calls.push_back(call);
            else
                LogError("{}: nothing around {} has an operation {}", path_, part.component->Owner().name,
                         text);
        }
    }

    std::string path_;
    Ref<SceneObject> root_;
    std::deque<Part> parts_;
};

/// Lists of numbers stand in one line: they are read as one thing.
std::string Write(const Json& document) {
    std::string text = document.dump(2), result;
    bool inText = false, inNumbers = false;
    for (size_t i = 0; i < text.size(); ++i) {
        char c = text[i];
        if (c == '"' && text[i - 1] != '\\') inText = !inText;
        if (!inText && c == '[') inNumbers = text.find_first_of("{\"[", i + 1) > text.find(']', i);
        if (c == ']') inNumbers = false;
        if (inNumbers && c == '\n') {
            while (text[i + 1] == ' ') ++i;
            if (result.back() == ',') result += ' ';
        } else {
            result += c;
        }
    }
    return result + "\n";
}

}  // namespace

Ref<SceneObject> ScreenTemplates::Find(std::string_view path) {
    static auto& known = *new std::unordered_map<std::string, Ref<SceneObject>>;
    static Ref<SceneObject>& screen = *new Ref<SceneObject>;
    Ref<SceneObject>& found = known[std::string(path)];
    if (found) return found;
    Json document = Document(path);
    if (!document.is_object()) return nullptr;
    if (!screen) {  // templates are laid out once, so that code finds everything in its place
        screen = SceneObject::CreateTemplate("Screen");
        screen->Add<Box>();
    }
    screen->Get<Box>()->SetSize(Screen::Size());
    found = Builder(path).Build(document, screen);
    Layout::Now(*found->Get<Box>());
    return found;
}

std::string ScreenTemplates::Dump(std::string_view path) {
    Json document = Document(path);
    return document.is_object() ? Write(document) : "";
}

}  // namespace talvenor

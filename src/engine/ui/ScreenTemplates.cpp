#include "engine/ui/ScreenTemplates.h"

#include <nlohmann/json.hpp>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/describe/Description.h"
#include "engine/describe/TypeOf.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"
#include "engine/io/Files.h"
#include "engine/scene/Templates.h"
#include "engine/scene/TreeReader.h"
#include "engine/ui/Box.h"
#include "engine/ui/Layout.h"
#include "engine/ui/PlainScreen.h"
#include "engine/ui/Selectable.h"

namespace talvenor {
namespace {

using Json = nlohmann::ordered_json;

Json ReadFile(const std::string& file) {
    auto text = Files::ReadText(file);
    if (!text) return nullptr;
    try {
        return Json::parse(*text, nullptr, true, true);
    } catch (const std::exception& error) {
        LogError("{}: {}", file, error.what());
        return nullptr;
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
    if (!Files::StaysInside(path)) return nullptr;
    std::string file = Files::Content(std::string(path) + ".json");
    std::string name(path.substr(path.rfind('/') + 1));
    Json design = ReadFile(file);
    if (design.is_object() && design.value("world", false)) return nullptr;  // engine/scene/Templates.cpp
    if (design.is_object() && design.contains("children")) {
        if (!design.contains("name")) design["name"] = name;
        return design;
    }
    std::string className = design.is_object() ? design.value("class", name) : name;
    if (!path.starts_with("Dialogs/") && !design.contains("class")) return nullptr;  // a file of another kind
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
    document.merge_patch(design);
    for (const auto& [element, changes] : elements.items()) {
        if (Json* found = FindElement(document, element))
            found->merge_patch(changes);
        else
            LogError("{}: the screen has no element {}", file, element);
    }
    return document;
}

/// The tree of a screen: every object has a box, and widgets say what they call.
class ScreenReader : public TreeReader {
public:
    using TreeReader::TreeReader;

private:
    void Begin(SceneObject& object) override {
        object.Add<Box>();
        object.layer = kLayerUI;
    }
    void Place(SceneObject& object, const Json& element) override {
        auto position = element.find("position");
        if (position == element.end()) return;
        Vector2 place{0, 0};
        JsonReader::Read(*position, TypeOf<Vector2>::value, &place);
        object.Get<Box>()->SetAnchoredPosition(place);
    }
    bool ReadOther(const Part& part, std::string_view name, const Json& value) override {
        if (name != "calls") return false;
        for (const Json& call : value.is_array() ? value : Json::array({value})) Bind(part, call);
        return true;
    }

    /// "OnClickedBuy" or "OnClickedTab(2)", of the nearest component around the widget that has it.
    void Bind(const Part& part, const Json& value) {
        auto* widget = dynamic_cast<Selectable*>(part.component.Get());
        std::string text = value.is_string() ? value.get<std::string>() : "";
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
            OnMisfit("nothing around it has an operation " + text);
    }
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

const bool isListening = (Templates::OnWanted().Add<&ScreenTemplates::Find>(), true);

}  // namespace

/// A file that is no tree of elements at all is logged, and as good as none.
template <class F>
static auto Guard(std::string_view path, const F& f) -> decltype(f()) {
    try {
        return f();
    } catch (const Json::exception& error) {
        LogError("{}: {}", Files::Content(std::string(path) + ".json"), error.what());
        return {};
    }
}

Ref<SceneObject> ScreenTemplates::Find(std::string_view path) {
    static auto& known = *new std::unordered_map<std::string, Ref<SceneObject>>;
    static Ref<SceneObject>& screen = *new Ref<SceneObject>;
    Ref<SceneObject>& found = known[std::string(path)];
    if (found) return found;
    return found = Guard(path, [&]() -> Ref<SceneObject> {
               Json document = Document(path);
               if (!document.is_object()) return nullptr;
               if (!screen) {  // templates are laid out once, so that code finds everything in its place
                   screen = SceneObject::CreateTemplate("Screen");
                   screen->Add<Box>();
               }
               screen->Get<Box>()->SetSize(Screen::Size());
               Ref<SceneObject> made = ScreenReader(path).Read(document, screen);
               Layout::Now(*made->Get<Box>());
               return made;
           });
}

std::string ScreenTemplates::Dump(std::string_view path) {
    Json document = Guard(path, [&] { return Document(path); });
    return document.is_object() ? Write(document) : "";
}

}  // namespace talvenor

#include "engine/ui/ScreenTemplates.h"

#include <algorithm>
#include <array>
#include <nlohmann/json.hpp>
#include <unordered_map>
#include <utility>

#include "engine/core/Log.h"
#include "engine/describe/Description.h"
#include "engine/describe/TypeOf.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"
#include "engine/io/Content.h"
#include "engine/io/Files.h"
#include "engine/scene/Templates.h"
#include "engine/scene/TreeReader.h"
#include "engine/text/Translate.h"
#include "engine/ui/Arrangement.h"
#include "engine/ui/Box.h"
#include "engine/ui/GenerateScreen.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Theme.h"

namespace talvenor {
namespace {

using Json = nlohmann::ordered_json;

constexpr const char* kCloseOperation =
    "OnEscapePress";  // called by the back key and by the button beside the title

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

/// Gives numbers the icon, name or both that `named` has for them, so that they never stand alone.
void NameValues(Json& document, const Json& named, const std::string& file) {
    for (const auto& [element, by] : named.items()) {
        Json* found = FindElement(document, element);
        if (!found) {
            LogError("{}: the screen has no element {}", file, element);
            continue;
        }
        if (found->value("look", "text") == "text") (*found)["look"] = "value";
        for (const Json& one : by.is_array() ? by : Json::array({by})) {
            const std::string text = one.get<std::string>();
            const bool isIcon = !text.starts_with("UI_") && (Pictures::Exists(text) || Pictures::Named(text));
            (*found)["Label"][isIcon ? "icon" : "name"] = one;
        }
    }
}

/// Moves the last buttons of a screen without a plan out of the scrolling part, to the bottom. A single
/// button becomes the main button.
void MoveButtons(Json& elements, Json& foot) {
    constexpr size_t kMax = 3;
    size_t first = elements.size();
    while (first > 0 && elements[first - 1].contains("Button")) --first;
    const size_t count = elements.size() - first;
    if (count == 0 || count > kMax) return;
    Json line{{"name", "Buttons"}, {"look", "line"}, {"children", Json::array()}};
    for (size_t i = first; i < elements.size(); ++i) line["children"].push_back(std::move(elements[i]));
    if (count == 1) line["children"][0]["look"] = "mainButton single";
    elements.erase(elements.begin() + static_cast<ptrdiff_t>(first), elements.end());
    foot = Json::array({line});
}

void ShowCurrencies(Json& frame, const Json& codes) {
    Json* shown = FindElement(frame, "Currencies");
    if (!shown) return;
    shown->erase("hidden");
    (*shown)["children"] = Json::array();
    for (const Json& code : codes)
        (*shown)["children"].push_back(
            {{"name", code}, {"look", "OwnedCurrency"}, {"OwnedCurrency", {{"code", code}}}});
}

/// Lets the frame's close button do what the component's own close button does. Hides it if the component has
/// none.
void SetUpClosing(Json& frame, const Json& own) {
    Json* close = FindElement(frame, "Close");
    if (!close) return;
    if (own.is_null()) {
        (*close)["hidden"] = true;
    } else {
        (*close)["name"] = kCloseOperation;
        (*close)["Button"] = own["Button"];
    }
}

/// Returns the elements of a component, inside the frame that its designer has chosen.
Json BuildFramedScreen(const Description& component, const Json& design, const std::string& file) {
    Json frame = Theme::Frame(design.value("frame", "card"));
    if (!frame.is_object()) frame = {{"children", Json::array({{{"name", "Content"}}})}};
    Json elements = GenerateScreen(component);
    const auto takeOut = [&](std::string_view name) {
        Json taken;
        auto found = std::ranges::find_if(elements, [&](const Json& e) { return e["name"] == name; });
        if (found == elements.end()) return taken;
        taken = std::move(*found);
        elements.erase(found);
        return taken;
    };
    const Json closing = takeOut(kCloseOperation);
    // A title that code sets takes the place of the written one.
    const std::string written = design.value("title", CaptionOf(component.Name()));
    std::string ownTitle;
    for (const std::string& name : {written, std::string("txtTitle"), std::string("txt_title")})
        if (ownTitle.empty() && !takeOut(name).is_null()) ownTitle = name;
    Json foot = Json::array(), head = Json::array(), lines;
    Json& content = *FindElement(frame, "Content");
    if (design.contains("arrange")) {
        Arrangement arrangement(std::move(elements), file);
        head = arrangement.Lines(design.value("head", Json::array()));
        lines = arrangement.Lines(design["arrange"]);
        foot = arrangement.Lines(design.value("foot", Json::array()));
        const Json over = design.value("over", Json::object());
        for (const auto& [name, plan] : over.items())
            frame["children"].push_back(arrangement.Over(name, plan));
        frame["children"].push_back(arrangement.TakeUnplaced());
    } else {
        MoveButtons(elements, foot);
        lines = std::move(elements);
        content["look"] = "flow";
    }
    // A list among them scrolls by itself, in the room that is left.
    Json* body = FindElement(frame, "Body");
    if (body && std::ranges::any_of(lines, [](const Json& line) { return line.contains("ScrollView"); })) {
        *body = {{"name", "Body"}, {"look", "column fill"}, {"children", lines}};
    } else {
        content["children"] = lines;
    }
    for (const auto& [name, part] : {std::pair{"Head", &head}, {"Foot", &foot}})
        if (Json* holder = FindElement(frame, name)) {
            (*holder)["children"] = *part;
            if (part->empty()) (*holder)["hidden"] = true;
        }
    if (design.contains("currencies")) ShowCurrencies(frame, design["currencies"]);
    if (Json* title = FindElement(frame, "Title")) {
        (*title)["Label"]["text"] = ownTitle.empty() ? written : "";
        if (!ownTitle.empty()) (*title)["name"] = ownTitle;
    }
    SetUpClosing(frame, closing);
    return frame;
}

/// Returns the frame's values for the component itself, such as how it opens, if the component has these
/// members.
Json ValuesFor(const Description& component, Json& frame) {
    Json values = Json::object(), all = frame.value("component", Json::object());
    frame.erase("component");
    for (const auto& [name, value] : all.items())
        if (component.FindJson(name)) values[name] = value;
    return values;
}

/// Drops elements that the plan leaves out if another element's design contains them, such as a dot on a
/// button.
void RemoveDuplicates(Json& document) {
    Json* unseen = FindElement(document, "Unseen");
    if (!unseen) return;
    Json rest = std::exchange((*unseen)["children"], Json::array());
    for (Json& element : rest)
        if (!FindElement(document, element["name"].get<std::string>()))
            (*unseen)["children"].push_back(std::move(element));
}

/// Returns the tree in a designer's file, or the plain screen with the changes from that file. The theme
/// isn't applied yet.
Json LoadDocument(std::string_view path) {
    if (!Files::StaysInside(path)) return nullptr;
    const std::string file = Content::FileOf(path, {".json"});
    std::string name(path.substr(path.rfind('/') + 1));
    Json design = ReadFile(file);
    if (design.is_object() && design.value("world", false)) return nullptr;  // see engine/scene/Templates.cpp
    const bool isWidget = path.starts_with("Widgets/");
    if (isWidget && !design.is_object()) return nullptr;
    std::string className = design.is_object() ? design.value("class", name) : name;
    if (className != name) {  // screens of the same class can share a design
        Json shared = ReadFile(Content::FileOf("Dialogs/" + className, {".json"}));
        if (shared.is_object()) {
            Theme::Merge(shared, std::move(design));
            design = std::move(shared);
        }
    }
    const Description* description = Description::Of(className);
    const bool isComponent = description && description->AsComponent();
    const bool hasTree = design.contains("children") || (isWidget && design.contains("look") &&
                                                         !design.contains("arrange"));  // the look has a tree
    const bool isTree = design.is_object() && (hasTree || (isWidget && !isComponent));
    if (isTree) {
        if (!design.contains("name")) design["name"] = name;
        if (isWidget && isComponent && !design.contains(className)) design[className] = Json::object();
        return design;
    }
    if (!isWidget && !path.starts_with("Dialogs/") && !design.contains("class"))
        return nullptr;  // a file of another kind
    if (!isComponent) {
        if (design.is_object()) LogError("{}: no component has the name {}", file, className);
        return nullptr;
    }
    if (!design.is_object()) design = Json::object();
    Json document{{"name", name}};
    if (isWidget) {
        document["look"] = "row";
        Arrangement arrangement(GenerateScreen(*description), file);
        document["children"] = arrangement.Lines(design.value("arrange", Json::array()));
        document["children"].push_back(arrangement.TakeUnplaced());
    } else {
        document["Box"] = {{"anchorMin", {0, 0}}, {"anchorMax", {1, 1}}, {"sizeDelta", {0, 0}}};
        Json screen = BuildFramedScreen(*description, design, file);
        document[className] = ValuesFor(*description, screen);
        Theme::Merge(document, screen);
    }
    if (!document.contains(className)) document[className] = Json::object();
    NameValues(document, design.value("named", Json::object()), file);
    const Json elements = design.value("elements", Json::object());
    for (const auto& [element, changes] : elements.items()) {
        if (Json* found = FindElement(document, element))
            Theme::Merge(*found, changes);
        else
            LogError("{}: the screen has no element {}", file, element);
    }
    RemoveDuplicates(document);
    for (const char* done :
         {"class", "elements", "named", "frame", "title", "currencies", "head", "arrange", "foot", "over"})
        design.erase(done);
    Theme::Merge(document, design);
    return document;
}

/// Returns the look that a component has on all screens.
Json Widget(std::string_view name) { return LoadDocument("Widgets/" + std::string(name)); }

/// Mirrors a value: "MiddleLeft" becomes "MiddleRight", and arrows point the other way.
void MirrorValue(Json& value) {
    constexpr std::pair<std::string_view, std::string_view> kSides[] = {{"Left", "Right"}, {"back", "next"}};
    if (!value.is_string()) return;
    const std::string text = value;
    for (const auto& [one, other] : kSides)
        for (const auto& [from, to] : {std::pair{one, other}, {other, one}})
            if (text.ends_with(from)) {
                value = text.substr(0, text.size() - from.size()) + std::string(to);
                return;
            }
}

/// Mirrors an element, for languages that are written from right to left. Layouts do this themselves for the
/// elements that they place.
void Mirror(Json& element) {
    if (!element.is_object()) return;
    if (const auto position = element.find("position"); position != element.end() && position->is_array())
        (*position)[0] = -position->at(0).get<float>();
    if (const auto box = element.find("Box"); box != element.end() && box->is_object()) {
        const auto across = [&](const char* name, float missing) {
            const auto found = box->find(name);
            return found == box->end() ? missing : found->at(0).get<float>();
        };
        const float least = across("anchorMin", 0.5f), most = across("anchorMax", 0.5f);
        if (box->contains("anchorMin")) (*box)["anchorMin"][0] = 1 - most;
        if (box->contains("anchorMax")) (*box)["anchorMax"][0] = 1 - least;
        if (box->contains("pivot")) (*box)["pivot"][0] = 1 - across("pivot", 0.5f);
    }
    if (const auto label = element.find("Label"); label != element.end() && label->is_object())
        for (const char* key : {"align", "icon"})
            if (label->contains(key)) MirrorValue((*label)[key]);
    if (const auto rotation = element.find("rotation"); rotation != element.end() && rotation->is_number())
        *rotation = -rotation->get<float>();
    if (const auto image = element.find("Image"); image != element.end() && image->is_object()) {
        if (image->contains("picture")) MirrorValue((*image)["picture"]);
        if (!image->contains("fillFrom")) (*image)["fillFrom"] = static_cast<int>(Painter::FillFrom::Right);
    }
    if (const auto children = element.find("children"); children != element.end() && children->is_array())
        for (Json& child : *children) Mirror(child);
}

/// Reads the tree of a screen. Every object gets a box, and widgets name the operations that they call.
class ScreenReader : public TreeReader {
public:
    using TreeReader::TreeReader;

private:
    void Begin(SceneObject& object) override {
        object.Add<Box>();
        object.layer = kLayerUI;
    }
    void Place(SceneObject& object, const Json& element) override {
        if (auto degrees = element.find("rotation"); degrees != element.end() && degrees->is_number())
            object.transform.SetLocalEulerAngles({0, 0, degrees->get<float>()});
        if (auto scale = element.find("scale"); scale != element.end()) {
            Vector3 size(1);
            JsonReader::Read(*scale, TypeOf<Vector3>::value, &size);
            object.transform.SetLocalScale(size);
        }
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

    /// Binds "OnClickedBuy" or "OnClickedTab(2)" to the nearest component around the widget that has this
    /// operation.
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
            OnBadValue("nothing around it has an operation " + text);
    }
};

/// Writes lists of numbers in one line, since they are easier to read like that.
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

/// Returns the templates for each reading direction: from left to right, and from right to left.
auto& Known() {
    static auto& known = *new std::array<std::unordered_map<std::string, Ref<SceneObject>>, 2>;
    return known;
}

const bool isListening = (Templates::OnRequested().Add<&ScreenTemplates::Find>(),
                          // Drops the templates when content is added or removed, because it may have other
                          // designs. Open screens stay as they are.
                          Content::OnChanged().Add([](const std::string&) { Known() = {}; }), true);

}  // namespace

/// Logs an error if a file is no tree of elements, and goes on as if there was no file.
template <class F>
static auto LogJsonErrors(std::string_view path, const F& f) -> decltype(f()) {
    try {
        return f();
    } catch (const Json::exception& error) {
        LogError("{}: {}", path, error.what());
        return {};
    }
}

Ref<SceneObject> ScreenTemplates::Find(std::string_view path) {
    static Ref<SceneObject>& screen = *new Ref<SceneObject>;
    Ref<SceneObject>& found = Known()[Language::IsRightToLeft()][std::string(path)];
    if (found) return found;
    return found = LogJsonErrors(path, [&]() -> Ref<SceneObject> {
               Json document = LoadDocument(path);
               if (!document.is_object()) return nullptr;
               Theme::ApplyLooks(document, &Widget);
               if (Language::IsRightToLeft()) Mirror(document);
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
    Json document = LogJsonErrors(path, [&] { return LoadDocument(path); });
    return document.is_object() ? Write(document) : "";
}

}  // namespace talvenor

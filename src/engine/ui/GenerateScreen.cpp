#include "engine/ui/GenerateScreen.h"

#include <algorithm>
#include <cctype>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

#include "engine/describe/Description.h"
#include "engine/io/Content.h"
#include "engine/scene/Component.h"
#include "engine/text/Translate.h"
#include "engine/values/FindBy.h"

namespace talvenor {
namespace {

using Json = nlohmann::ordered_json;

/// Removes beginnings that only say what kind of element a name stands for.
std::string_view WithoutKind(std::string_view name) {
    for (std::string_view beginning : {"OnClicked", "OnClick", "On", "Popup", "UI"}) {
        if (name.size() > beginning.size() && name.starts_with(beginning) &&
            std::isupper(name[beginning.size()])) {
            name.remove_prefix(beginning.size());
            break;
        }
    }
    size_t lower = 0;
    while (lower < name.size() && std::islower(name[lower])) ++lower;
    const std::string_view kind = name.substr(0, lower);  // txt, btn_, img...
    if (lower < name.size() && (lower <= 5 || kind == "toggle" || kind == "button" || kind == "slider"))
        name.remove_prefix(lower);
    return name;
}

std::string WordsOf(std::string_view name) {
    name = WithoutKind(name);
    std::string words;
    for (size_t i = 0; i < name.size(); ++i) {
        char letter = name[i] == '_' ? ' ' : name[i];
        const bool begins = words.empty() || words.back() == ' ';
        if (letter == ' ' && begins) continue;
        if (!begins && std::isupper(letter) && std::islower(name[i - 1])) words += ' ';
        words += begins ? static_cast<char>(std::toupper(letter)) : letter;
    }
    return words;
}

/// Returns the name of the look that a component has on all screens: its own below content/handmade/Widgets,
/// or that of a class it derives from. Returns an empty text if there is none.
std::string WidgetOf(const Description& type) {
    for (const Description* at = &type; at; at = at->Parent()) {
        std::string name(at->Name());
        if (!Content::FileOf("Widgets/" + name, {".json"}).empty()) return name;
    }
    return "";
}

class Builder {
public:
    /// Returns the elements of one component. An element that names a parent lies inside that parent.
    Json ElementsOf(const Description& component) {
        building_.push_back(&component);
        struct Node {
            std::string name, parent;
            Json json;
            bool isPlaced = false;
        };
        std::vector<Node> nodes;
        for (const ScreenElement& element : component.Elements()) {
            if (element.outside) continue;
            for (Json& json : Make(element))
                nodes.push_back({json["name"], std::string(element.parent), std::move(json)});
        }
        building_.pop_back();

        // Places the innermost elements first, because an element has to be complete before it is placed in
        // its parent.
        auto hasOpenChildren = [&](const Node& node) {
            return std::ranges::any_of(
                nodes, [&](const Node& other) { return !other.isPlaced && other.parent == node.name; });
        };
        Json top = Json::array();
        for (size_t placed = 0, before = nodes.size() + 1; placed < nodes.size() && placed != before;) {
            before = placed;
            for (Node& node : nodes) {
                if (node.isPlaced || node.parent.empty() || hasOpenChildren(node)) continue;
                Node* parent = FindBy(nodes, &Node::name, node.parent);
                if (!parent) continue;
                if (parent->json.contains("ToggleGroup")) JoinGroup(node.json, parent->name);
                if (parent->json.contains("Button") && IsText(node.json)) {  // replaces the button's own text
                    parent->json["Label"] = nullptr;
                    node.json["look"] = "caption";
                }
                Inside(parent->json).push_back(node.json);
                node.isPlaced = true;
                ++placed;
            }
        }
        for (Node& node : nodes)
            if (!node.isPlaced) top.push_back(std::move(node.json));
        return top;
    }

private:
    /// Returns the list to which elements inside another element are added. A scroll view has them in its
    /// content.
    static Json& Inside(Json& element) {
        Json& children = element["children"];
        if (children.is_null()) children = Json::array();
        return element.contains("ScrollView") ? Inside(children[0]) : children;
    }

    static bool IsText(const Json& element) {
        return element.contains("Label") && !element.contains("Button");
    }

    std::vector<Json> Make(const ScreenElement& element) {
        std::string name(element.name);
        if (!element.type) return {Finish(Button(name, element), element)};
        const Type& type = *element.type;
        if (type.kind == Kind::Ref) {
            const Description& widget = type.description();
            bool refersBack = std::ranges::find(building_, &widget) != building_.end();  // a row to its list
            if (refersBack || widget.Name() == "Camera") return {};
            return {Finish(Widget(name, widget, element), element)};
        }
        if (type.kind == Kind::Record) return RecordElement(name, type.description(), element);
        if (type.kind != Kind::List) return {};
        int count = element.count > 0 ? element.count : 3;
        std::vector<Json> all;
        for (int i = 0; i < count; ++i) {
            ScreenElement one = element;
            std::string numbered = name + std::to_string(i);
            std::string caption = PartOf(element.caption, i);
            if (caption.empty()) caption = WordsOf(name) + ' ' + std::to_string(i + 1);
            one.name = numbered;
            one.caption = caption;
            one.type = type.element;
            if (one.number == ScreenElement::kNone) one.number = i;
            for (Json& json : Make(one)) all.push_back(std::move(json));
        }
        if (all.empty() || !all[0].contains("Toggle")) return all;
        for (Json& json : all) JoinGroup(json, name);  // several toggles are the tabs of something
        return {{{"name", name},
                 {"look", count > 5 ? "holder" : "tabs"},
                 {"ToggleGroup", Json::object()},
                 {"children", all}}};
    }

    static void JoinGroup(Json& element, const std::string& group) {
        if (element.contains("Toggle")) element["Toggle"]["group"] = group;
    }

    static Json Finish(Json json, const ScreenElement& element) {
        if (element.hidden) json["hidden"] = true;
        return json;
    }

    /// Returns the elements for a record that refers to widgets.
    std::vector<Json> RecordElement(const std::string& name, const Description& record,
                                    const ScreenElement& of) {
        Json children = Json::array();
        for (const Field& field : record.Fields()) {
            if (field.type->kind != Kind::Ref) continue;
            ScreenElement element;
            element.name = field.name;
            element.type = field.type;
            for (Json& json : Make(element)) children.push_back(std::move(json));
        }
        if (children.empty()) return {};
        return {Finish({{"name", name}, {"look", "holder"}, {"children", children}}, of)};
    }

    static Json CallsOf(const ScreenElement& element) {
        std::string call(element.operation);
        if (!element.text.empty())
            call += '(' + std::string(element.text) + ')';
        else if (element.number != ScreenElement::kNone)
            call += '(' + std::to_string(element.number) + ')';
        return element.operation.empty() ? Json::object() : Json{{"calls", call}};
    }

    /// Returns the caption for one element of a list, from a text such as "Weapons|Armour|Food".
    static std::string PartOf(std::string_view captions, int index) {
        for (; index > 0; --index) {
            size_t end = captions.find('|');
            if (end == captions.npos) return "";
            captions.remove_prefix(end + 1);
        }
        return std::string(captions.substr(0, captions.find('|')));
    }

    static std::string CaptionFor(const ScreenElement& element) {
        return element.caption.empty() ? CaptionOf(element.name) : std::string(element.caption);
    }

    static Json Button(const std::string& name, const ScreenElement& element) {
        return {{"name", name},
                {"look", "button"},
                {"Label", {{"text", CaptionFor(element)}}},
                {"Button", CallsOf(element)}};
    }

    Json Rows(const Description& row) {
        Json json{{"name", "Row"}};
        if (std::string widget = WidgetOf(row); !widget.empty()) {
            json["look"] = widget;
            json[std::string(row.Name())] = Json::object();
            return json;
        }
        json["look"] = "plainRow";
        json[std::string(row.Name())] = Json::object();
        json["children"] = ElementsOf(row);
        for (Json& child :
             json["children"])  // texts of several words break their lines, so that the row needn't
            if (IsText(child)) child["LayoutElement"]["preferred"] = {240, -1};
        return json;
    }

    /// Returns the element for a reference to a widget, to another component, or to an object that holds
    /// others.
    Json Widget(const std::string& name, const Description& type, const ScreenElement& element) {
        std::string_view kind = type.Name();
        if (kind == "Button") return Button(name, element);
        Json json{{"name", name}};
        Json children = Json::array();
        if (element.rows) children.push_back(Rows(element.rows()));
        if (kind == "Label") {
            json["look"] = "text";
            json["Label"] = {{"text", CaptionFor(element)}};
        } else if (kind == "Image") {
            json["look"] = "picture";
            json["Image"] = Json::object();
        } else if (kind == "Toggle") {
            json["look"] = "tab";
            json["Toggle"] = CallsOf(element);
            children = Json::array({{{"name", "Caption"}, {"Label", {{"text", CaptionFor(element)}}}}});
        } else if (kind == "Slider") {
            json["look"] = "bar";
            json["Slider"] = Json::object();
        } else if (kind == "TextInput") {
            json["look"] = "input";
            json["TextInput"] = CallsOf(element);
            children = Json::array({{{"name", "Hint"}, {"Label", {{"text", CaptionFor(element)}}}}});
        } else if (kind == "ScrollView" || kind == "RecyclingList") {
            json["look"] = "list";
            json["ScrollView"] = {{"content", "Content"}};
            if (kind == "RecyclingList") json["RecyclingList"] = Json::object();
            children = Json::array({{{"name", "Content"}, {"look", "listContent"}, {"children", children}}});
        } else if (std::string widget = WidgetOf(type); !widget.empty()) {
            json["look"] = widget;
            json[std::string(kind)] = Json::object();
            return json;
        } else {
            // A holder for other elements, or for what code puts there.
            const bool isLayout = kind.ends_with("Layout");
            json["look"] = isLayout ? "layout" : "holder";
            if (isLayout) json[std::string(kind)] = {{"spacing", {16, 16}}, {"align", {0.5, 1}}};
            if (element.rows && !isLayout) json["FlowLayout"] = {{"even", true}, {"leavesMoved", false}};
            if (!isLayout && kind != "SceneObject" && kind != "Box" && type.AsComponent() &&
                type.AsComponent()->create)
                json[std::string(kind)] = Json::object();
            for (Json& child : ElementsOf(type)) children.push_back(std::move(child));
        }
        if (!children.empty()) json["children"] = children;
        return json;
    }

    std::vector<const Description*> building_;
};

}  // namespace

std::string CaptionOf(std::string_view name) {
    std::string words = WordsOf(name), term = "UI_";
    for (char letter : words) term += letter == ' ' ? '_' : static_cast<char>(std::toupper(letter));
    return Translate(term) == term ? words : term;
}

Json GenerateScreen(const Description& component) { return Builder().ElementsOf(component); }

}  // namespace talvenor

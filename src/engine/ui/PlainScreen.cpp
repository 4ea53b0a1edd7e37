#include "engine/ui/PlainScreen.h"

#include <algorithm>
#include <cctype>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

#include "engine/describe/Description.h"
#include "engine/scene/Component.h"

namespace talvenor {
namespace {

using Json = nlohmann::ordered_json;

// A calm look: dark blue panels, gold where the eye should go.
constexpr const char* kCard = "#18213f";
constexpr const char* kPanel = "#222e54";
constexpr const char* kRow = "#2c3a68";
constexpr const char* kField = "#101730";
constexpr const char* kBlank = "#46568c";  // where a picture will be
constexpr const char* kButton = "#3a4f96";
constexpr const char* kButtonRim = "#6179c8";
constexpr const char* kGold = "#d8b45c";
constexpr const char* kText = "#eef1fb";
constexpr const char* kFaint = "#9fabd2";
constexpr float kTitleSize = 50, kButtonSize = 36, kTextSize = 34;
constexpr int kTouchHeight = 96;  // a thumb hits this

/// "txtHeroName", "PopupHeroName" and "OnClickedHeroName" are all about the hero name.
std::string Caption(std::string_view name) {
    for (std::string_view beginning : {"OnClicked", "OnClick", "On", "Popup", "UI"}) {
        if (name.size() > beginning.size() && name.starts_with(beginning) &&
            std::isupper(name[beginning.size()])) {
            name.remove_prefix(beginning.size());
            break;
        }
    }
    size_t lower = 0;
    while (lower < name.size() && std::islower(name[lower])) ++lower;
    if (lower <= 5 && lower < name.size()) name.remove_prefix(lower);  // txt, btn_, img...
    std::string caption;
    for (size_t i = 0; i < name.size(); ++i) {
        char letter = name[i] == '_' ? ' ' : name[i];
        bool newWord = i > 0 && std::isupper(letter) && std::islower(name[i - 1]);
        if (newWord) caption += ' ';
        if (letter == ' ' && (caption.empty() || caption.back() == ' ')) continue;
        caption +=
            caption.empty() || caption.back() == ' ' ? static_cast<char>(std::toupper(letter)) : letter;
    }
    return caption;
}

Json Panel(const char* color, int radius, int rim = 0, const char* rimColor = kButtonRim) {
    Json panel{{"color", color}, {"radius", radius}};
    if (rim > 0) panel.update({{"rim", rim}, {"rimColor", rimColor}});
    return panel;
}

Json Flow(int padding, int spacing) {
    return {{"padding", {{"left", padding}, {"right", padding}, {"top", padding}, {"bottom", padding}}},
            {"spacing", {spacing, spacing}},
            {"align", {0.5, 1}}};
}

const Json kFillParent = {{"anchorMin", {0, 0}}, {"anchorMax", {1, 1}}, {"sizeDelta", {0, 0}}};
const Json kHangFromTop = {
    {"anchorMin", {0, 1}}, {"anchorMax", {1, 1}}, {"pivot", {0.5, 1}}, {"sizeDelta", {0, 0}}};
constexpr std::string_view kCloses =
    "OnEscapePress";  // what the back key does has its button beside the title

Json Caption(std::string_view text, const char* color, float size, const char* align = "MiddleCenter") {
    return {{"name", "Caption"},
            {"Box", {{"anchorMin", {0, 0}}, {"anchorMax", {1, 1}}, {"sizeDelta", {-24, -8}}}},
            {"Label",
             {{"text", text},
              {"color", color},
              {"style", {{"size", size}, {"smallest", 20}}},
              {"align", align}}}};
}

class Builder {
public:
    /// The elements of one component, those of members that lie in others below them.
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

        // The innermost first: what lies in a node has to be there before the node itself is placed.
        auto hasOpenChildren = [&](const Node& node) {
            return std::ranges::any_of(
                nodes, [&](const Node& other) { return !other.isPlaced && other.parent == node.name; });
        };
        Json top = Json::array();
        for (size_t placed = 0, before = nodes.size() + 1; placed < nodes.size() && placed != before;) {
            before = placed;
            for (Node& node : nodes) {
                if (node.isPlaced || node.parent.empty() || hasOpenChildren(node)) continue;
                auto parent = std::ranges::find(nodes, node.parent, &Node::name);
                if (parent == nodes.end()) continue;
                if (parent->json.contains("ToggleGroup")) JoinGroup(node.json, parent->name);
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
    /// Where further elements go: a scroll view has them in its content, a button instead of its caption.
    static Json& Inside(Json& element) {
        Json& children = element["children"];
        if (children.is_null()) children = Json::array();
        if (element.contains("ScrollView")) return Inside(children[0]);
        if (element.contains("Button") && children.size() == 1 && children[0]["name"] == "Caption")
            children.clear();
        return children;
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
            if (caption.empty()) caption = Caption(name) + ' ' + std::to_string(i + 1);
            one.name = numbered;
            one.caption = caption;
            one.type = type.element;
            if (one.number == ScreenElement::kNone) one.number = i;
            for (Json& json : Make(one)) all.push_back(std::move(json));
        }
        if (all.empty() || !all[0].contains("Toggle")) return all;
        for (Json& json : all) JoinGroup(json, name);  // several toggles are the tabs of something
        return {{{"name", name},
                 {"ToggleGroup", Json::object()},
                 {count > 5 ? "FlowLayout" : "HorizontalLayout", Flow(0, 12)},
                 {"LayoutElement", {{"stretch", {1, 0}}}},
                 {"children", all}}};
    }

    static void JoinGroup(Json& element, const std::string& group) {
        if (element.contains("Toggle")) element["Toggle"]["group"] = group;
    }

    static Json Finish(Json json, const ScreenElement& element) {
        if (element.hidden) json["hidden"] = true;
        return json;
    }

    /// A record that refers to widgets.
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
        return {Finish({{"name", name}, {"FlowLayout", Flow(0, 12)}, {"children", children}}, of)};
    }

    static Json CallsOf(const ScreenElement& element) {
        std::string call(element.operation);
        if (!element.text.empty())
            call += '(' + std::string(element.text) + ')';
        else if (element.number != ScreenElement::kNone)
            call += '(' + std::to_string(element.number) + ')';
        return element.operation.empty() ? Json::object() : Json{{"calls", call}};
    }

    /// "Weapons|Armour|Food" has a caption for each element of a list.
    static std::string PartOf(std::string_view captions, int index) {
        for (; index > 0; --index) {
            size_t end = captions.find('|');
            if (end == captions.npos) return "";
            captions.remove_prefix(end + 1);
        }
        return std::string(captions.substr(0, captions.find('|')));
    }

    static std::string CaptionOf(const ScreenElement& element) {
        return element.caption.empty() ? Caption(element.name) : std::string(element.caption);
    }

    static Json Button(const std::string& name, const ScreenElement& element) {
        std::string caption = CaptionOf(element);
        float width =
            std::clamp(static_cast<float>(caption.size()) * kButtonSize * 0.6f + 60, 200.0f, 900.0f);
        return {{"name", name},
                {"Image", Panel(kButton, 24, 3)},
                {"LayoutElement", {{"preferred", {width, kTouchHeight}}, {"stretch", {1, 0}}}},
                {"Button", CallsOf(element)},
                {"children", Json::array({Caption(caption, kText, kButtonSize)})}};
    }

    Json Rows(const Description& row) {
        Json json{{"name", "Row"},
                  {"Image", Panel(kRow, 16)},
                  {"FlowLayout", Flow(16, 12)},
                  {"LayoutElement", {{"stretch", {1, 0}}}}};
        json[std::string(row.Name())] = Json::object();
        json["children"] = ElementsOf(row);
        for (Json& child :
             json["children"])  // texts of several words break their lines, so that the row needn't
            if (child.contains("Label")) child["LayoutElement"]["preferred"] = {240, -1};
        return json;
    }

    /// The element for a reference to a widget, to another component, or to an object that holds others.
    Json Widget(const std::string& name, const Description& type, const ScreenElement& element) {
        std::string_view kind = type.Name();
        Json json{{"name", name}};
        Json children = Json::array();
        if (element.rows) children.push_back(Rows(element.rows()));
        if (kind == "Button") return Button(name, element);
        if (kind == "Label") {
            json["Label"] = {
                {"text", CaptionOf(element)}, {"color", kText}, {"style", {{"size", kTextSize}}}};
            json["LayoutElement"] = {{"stretch", {1, 0}}};
        } else if (kind == "Image") {
            json["Image"] = {{"blank", kBlank}, {"radius", 16}, {"keepsShape", true}};
            json["LayoutElement"] = {{"preferred", {120, 120}}};
        } else if (kind == "Toggle") {
            json["Image"] = Panel(kField, 24);
            json["LayoutElement"] = {{"preferred", {220, kTouchHeight}}, {"stretch", {1, 0}}};
            json["Toggle"] = CallsOf(element);
            json["Toggle"]["mark"] = "Mark";
            children = Json::array(
                {{{"name", "Mark"}, {"Box", kFillParent}, {"Image", Panel(kButton, 24, 4, kGold)}},
                 Caption(CaptionOf(element), kText, kButtonSize)});
        } else if (kind == "Slider") {
            json["Image"] = Panel(kField, 14);
            json["LayoutElement"] = {{"preferred", {400, 28}}, {"stretch", {1, 0}}};
            json["Slider"] = {{"bar", "Bar"}};
            children = Json::array({{{"name", "Bar"}, {"Box", kFillParent}, {"Image", Panel(kGold, 14)}}});
        } else if (kind == "TextInput") {
            json["Image"] = Panel(kField, 16, 2);
            json["LayoutElement"] = {{"preferred", {600, kTouchHeight}}, {"stretch", {1, 0}}};
            json["TextInput"] = CallsOf(element);
            json["TextInput"]["label"] = "Typed";
            json["TextInput"]["hint"] = "Hint";
            Json typed = Caption("", kText, kTextSize, "MiddleLeft");
            Json hint = Caption(CaptionOf(element), kFaint, kTextSize, "MiddleLeft");
            typed["name"] = "Typed";
            typed["Label"]["style"] = {{"size", kTextSize}, {"wrap", false}};
            hint["name"] = "Hint";
            children = Json::array({typed, hint});
        } else if (kind == "ScrollView" || kind == "RecyclingList") {
            Json content{{"name", "Content"},
                         {"Box", kHangFromTop},
                         {"FlowLayout", Flow(12, 12)},
                         {"FitContent", Json::object()},
                         {"children", children}};
            json["Image"] = Panel(kPanel, 20);
            json["Mask"] = Json::object();
            json["ScrollView"] = {{"content", "Content"}};
            json["LayoutElement"] = {{"preferred", {900, kind == "ScrollView" ? -1 : 700}},
                                     {"stretch", {1, 0}}};
            if (kind == "RecyclingList") json["RecyclingList"] = Json::object();
            children = Json::array({content});
        } else {
            // A holder: whatever lies in it, or what code puts there.
            bool isLayout = kind.ends_with("Layout");
            json[isLayout ? std::string(kind) : "FlowLayout"] = Flow(0, 12);
            if (element.rows && !isLayout) json["FlowLayout"]["even"] = true;
            if (!element.rows) json["FlowLayout"]["leavesMoved"] = true;
            if (!isLayout && kind != "SceneObject" && kind != "Box" && type.AsComponent() &&
                type.AsComponent()->create)
                json[std::string(kind)] = Json::object();
            json["LayoutElement"] = {{"stretch", {1, 0}}};
            for (Json& child : ElementsOf(type)) children.push_back(std::move(child));
        }
        json["children"] = children;
        return json;
    }

    std::vector<const Description*> building_;
};

}  // namespace

Json PlainScreen(const Description& component) {
    Json title = {{"name", "Title"},
                  {"Label",
                   {{"text", Caption(component.Name())},
                    {"color", kGold},
                    {"style", {{"size", kTitleSize}, {"bold", true}, {"smallest", 28}}}}},
                  {"LayoutElement", {{"preferred", {-1, kTouchHeight}}, {"stretch", {1, 0}}}}};
    Json header = {{"LayoutElement", {{"least", {-1, kTouchHeight}}}},
                   {"name", "Header"},
                   {"HorizontalLayout", {{"spacing", {16, 0}}}},
                   {"children", Json::array({title})}};
    Json content = {{"name", "Content"},
                    {"Box", kHangFromTop},
                    {"FlowLayout", Flow(0, 18)},
                    {"FitContent", Json::object()},
                    {"children", Json::array()}};
    content["FlowLayout"]["leavesMoved"] = true;
    for (Json& element : Builder().ElementsOf(component)) {
        bool closes = element["name"] == kCloses;
        if (closes) {
            element["LayoutElement"] = {{"preferred", {kTouchHeight, kTouchHeight}}};
            element["children"][0]["Label"]["text"] = "×";
        }
        (closes ? header : content)["children"].push_back(std::move(element));
    }
    Json body = {{"name", "Body"},
                 {"Mask", Json::object()},
                 {"ScrollView", {{"content", "Content"}}},
                 {"children", Json::array({content})}};
    Json card = {{"name", "Card"},
                 {"Box", {{"sizeDelta", {1000, 400}}}},
                 {"Image", Panel(kCard, 36, 4, kGold)},
                 {"VerticalLayout", Flow(36, 24)},
                 {"FitContent", {{"most", {0, 1720}}}},
                 {"children", Json::array({header, body})}};
    card["Image"]["takesTouches"] = true;  // nothing behind it feels them
    return {{"name", component.Name()},
            {"Box", kFillParent},
            {std::string(component.Name()), Json::object()},
            {"children", Json::array({card})}};
}

}  // namespace talvenor

#include "engine/ui/Arrangement.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/ui/Theme.h"

namespace talvenor {

using Json = Arrangement::Json;

namespace {

/// Adds a look to the one that an element has. The looks of components, which begin with a capital, stay as
/// they are.
void AddLook(Json& element, const char* look) {
    const std::string name = element.value("look", "");
    if (!name.empty() && std::islower(name[0])) element["look"] = name + ' ' + look;
}

}  // namespace

Arrangement::Arrangement(Json elements, std::string file)
    : elements_(std::move(elements)), file_(std::move(file)) {}

/// Removes and returns the element of this name, however deep it lies.
Json Arrangement::TakeOut(Json& elements, const std::string& name) {
    for (size_t i = 0; i < elements.size(); ++i) {
        if (elements[i].value("name", "") == name) {
            Json found = std::move(elements[i]);
            elements.erase(i);
            return found;
        }
        if (auto children = elements[i].find("children"); children != elements[i].end())
            if (Json found = TakeOut(*children, name); !found.is_null()) return found;
    }
    return nullptr;
}

Json Arrangement::Lines(const Json& plan) {
    Json lines = Json::array();
    for (const Json& part : plan) {
        if (part.is_object())
            for (const auto& [name, values] : part.items()) lines.push_back(Named(name, values, false));
        else
            lines.push_back(Place(part, false));
    }
    return lines;
}

Json Arrangement::Place(const Json& part, bool isInRow) {
    if (part.is_string()) return Named(part, nullptr, isInRow);
    if (!part.is_array()) throw std::invalid_argument(part.dump() + " has no place in a plan");
    if (isInRow) return {{"name", "Column"}, {"look", "column"}, {"children", Lines(part)}};

    Json row{{"name", "Line"}, {"look", "line"}, {"children", Json::array()}};
    Json& children = row["children"];
    for (const Json& one : part) {
        if (one.is_object())
            for (const auto& [name, values] : one.items()) children.push_back(Named(name, values, true));
        else
            children.push_back(Place(one, true));
    }
    // Texts side by side are equally high: numbers lie on plates, and only some of them have a name.
    auto isText = [](const Json& child) { return child.value("look", "") == "text"; };
    if (std::ranges::all_of(children, isText)) row["HorizontalLayout"] = {{"fill", true}};
    // Columns alone share a row evenly. Beside a picture or a button, a column gets the room that is left,
    // and its texts are aligned to the left.
    auto isColumn = [](const Json& child) { return child.value("look", "") == "column"; };
    const auto columns = std::ranges::count_if(children, isColumn);
    if (columns == 0 || columns == static_cast<ptrdiff_t>(children.size())) return row;
    for (Json& child : children) {
        if (isColumn(child)) {
            child["look"] = "column aside";
            for (Json& text : child["children"]) AddLook(text, "left");
        } else {
            AddLook(child, "tight");
        }
    }
    return row;
}

Json Arrangement::Named(const std::string& name, const Json& values, bool isInRow) {
    if (name.empty()) return {{"name", "Room"}, {"look", "room"}};
    if (name.starts_with("UI_"))
        return {{"name", "Heading"}, {"look", "heading"}, {"Label", {{"text", name}}}};
    Json element = TakeOut(elements_, name);
    if (element.is_null()) {
        if (!values.is_structured()) LogError("{}: the screen has no element {}", file_, name);
        element = {{"name", name}};
    }
    if (values.is_string()) {
        element["look"] = values;
    } else if (values.is_object()) {
        Theme::Merge(element, values);
    } else if (values.is_array()) {
        // The plan can name elements of this holder. TakeUnplaced returns those that it leaves out.
        if (auto children = element.find("children"); children != element.end())
            for (Json& child : *children) elements_.push_back(std::move(child));
        element.erase("FlowLayout");
        const Json line = Place(values, isInRow);
        element["look"] = line["look"];
        element["children"] = line["children"];
    }
    return element;
}

Json Arrangement::Over(const std::string& name, const Json& plan) {
    Json lines = Lines(plan), element = TakeOut(elements_, name);
    if (element.is_null()) LogError("{}: the screen has no element {}", file_, name);
    if (element.contains("children"))  // those that the plan leaves out
        for (Json& left : element["children"]) elements_.push_back(std::move(left));
    return {{"name", name},
            {"look", "popover"},
            {"hidden", true},
            {"children", Json::array({{{"name", "Card"}, {"children", std::move(lines)}}})}};
}

Json Arrangement::TakeUnplaced() {
    return {{"name", "Unseen"}, {"hidden", true}, {"children", std::exchange(elements_, Json::array())}};
}

}  // namespace talvenor

#include "engine/ui/Theme.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <unordered_map>
#include <utility>

#include "engine/core/Log.h"
#include "engine/describe/Description.h"
#include "engine/describe/Json.h"
#include "engine/describe/TypeOf.h"
#include "engine/io/Content.h"
#include "engine/io/Files.h"

namespace talvenor {
namespace {

using Json = Theme::Json;

/// Returns the content of Theme.json. It is null until it is needed, and again after the content has changed.
Json& Read() {
    static auto& theme = *new Json;
    return theme;
}
std::unordered_map<std::string, Json>& Looks() {
    static auto& looks = *new std::unordered_map<std::string, Json>;
    return looks;
}
const bool isListeningToContent = (Content::OnChanged().Add([](const std::string&) {
    Read() = nullptr;
    Looks().clear();
}),
                                   true);

const Json& Document() {
    Json& theme = Read();
    if (!theme.is_null()) return theme;
    const std::string file = Content::FileOf("Dialogs/Theme.json");
    auto text = Files::ReadText(file);
    theme = text ? Json::parse(*text, nullptr, false, true) : Json();
    if (!theme.is_object()) {
        LogError("The theme is missing or damaged: {}", file);
        theme = Json::object();
    }
    return theme;
}

const Json* Find(const char* part, std::string_view name) {
    auto all = Document().find(part);
    if (all == Document().end()) return nullptr;
    auto found = all->find(std::string(name));
    return found == all->end() ? nullptr : &*found;
}

/// Returns the colours of a part of the game, which override the theme's, or null if there are none.
const Json* ColorsOf(const std::string& screen) { return Find("places", Theme::PlaceOf(screen)); }

/// Replaces a colour's name, such as "$gold", by its value for this part of the game, or else by the theme's.
void ReplaceColorNames(Json& value, const Json* place) {
    if (value.is_structured()) {
        for (Json& part : value) ReplaceColorNames(part, place);
    } else if (value.is_string()) {
        const auto& text = value.get_ref<const std::string&>();
        if (!text.starts_with('$')) return;
        const std::string name = text.substr(1);
        if (place && place->contains(name)) {
            value = Json((*place)[name]);
            ReplaceColorNames(value, nullptr);  // it may be one of the theme's colours
        } else if (const Json* color = Find("colors", name)) {
            value = Json(*color);
        } else if (const Json* size = Find("sizes", name)) {
            value = Json(*size);
        } else {
            LogError("The theme has no {}", text);
        }
    }
}

void MergeChildren(Json& below, Json children) {
    for (Json& child : children) {
        const std::string name = child.value("name", "");
        auto same = std::ranges::find_if(
            below, [&](const Json& other) { return !name.empty() && other.value("name", "") == name; });
        if (same == below.end())
            below.push_back(std::move(child));
        else
            Theme::Merge(*same, std::move(child));
    }
}

/// Gives the component the values that the look has for one of its base classes.
void RenameBaseKeys(Json& look, const std::string& component) {
    const Description* own = look.contains(component) ? nullptr : Description::Of(component);
    if (!own || !own->AsComponent()) return;
    Json renamed = Json::object();
    for (const auto& [key, value] : look.items()) {
        const Description* base = std::isupper(key[0]) ? Description::Of(key) : nullptr;
        renamed[base && own->IsA(*base) ? component : key] = value;
    }
    look = std::move(renamed);
}

using Widgets = std::function<Json(std::string_view)>;

void MergeLooks(Json& tree, const Widgets& widgets);

/// Returns a look, merged with the looks that it asks for itself. Its colours are not filled in yet, so all
/// screens can share it.
const Json& LookOf(const std::string& name, const Widgets& widgets) {
    const auto [known, isNew] = Looks().try_emplace(name);
    Json& look = known->second;  // null until it is done: a widget that holds itself would never end
    if (!isNew) return look;
    Json found;
    if (std::isupper(name[0]))
        found = widgets(name);
    else if (const Json* own = Find("looks", name))
        found = *own;
    if (found.is_object()) MergeLooks(found, widgets);
    return look = std::move(found);
}

void MergeLooks(Json& tree, const Widgets& widgets) {
    auto asked = tree.find("look");
    if (asked != tree.end() && asked->is_string()) {
        // "button wide": later looks override earlier ones.
        Json dressed = Json::object();
        dressed.get_ref<Json::object_t&>().reserve(16);  // growing copies all that it has
        std::string rest = asked->get<std::string>() + ' ';
        for (size_t end; (end = rest.find(' ')) != rest.npos; rest.erase(0, end + 1)) {
            const std::string name = rest.substr(0, end);
            if (name.empty()) continue;
            const Json& look = LookOf(name, widgets);
            if (!look.is_object()) LogError("{}: there is no look {}", tree.value("name", ""), name);
            Theme::Merge(dressed, look);
        }
        tree.erase("look");
        for (const auto& [key, value] : tree.items())
            if (std::isupper(key[0])) RenameBaseKeys(dressed, key);
        Theme::Merge(dressed, std::move(tree));
        tree = std::move(dressed);
    }
    if (const auto children = tree.find("children"); children != tree.end())
        for (Json& child : *children) MergeLooks(child, widgets);
}

}  // namespace

std::string Theme::PlaceOf(std::string_view screen) {
    if (const auto places = Document().find("places"); places != Document().end())
        for (const auto& [name, place] : places->items())
            for (const Json& own : place.at("screens"))
                if (screen.starts_with(own.get_ref<const std::string&>())) return name;
    return "camp";
}

Color Theme::ColorOf(std::string_view name, std::string_view place) {
    Color color;
    Json found = '$' + std::string(name);
    ReplaceColorNames(found, Find("places", place));
    ReadParsedJson(TypeOf<Color>::value, &color, found);
    return color;
}

Json Theme::Frame(std::string_view name) {
    const Json* found = Find("frames", name);
    if (!found) return Json();
    Json frame = *found;
    if (const auto base = frame.find("frame"); base != frame.end()) {
        const Json own = std::exchange(frame, Frame(base->get<std::string>()));
        Merge(frame, own);
    }
    return frame;
}

void Theme::Merge(Json& below, Json values) {
    if (!below.is_object() || !values.is_object()) {
        below = std::move(values);
        return;
    }
    for (auto& [key, value] : values.items()) {
        if (value.is_null())
            below.erase(key);
        else if (value.is_object())
            Merge(below[key], std::move(value));
        else if (key == "children" && value.is_array() && below.contains(key))
            MergeChildren(below[key], std::move(value));
        else
            below[key] = std::move(value);
    }
}

void Theme::ApplyLooks(Json& tree, const std::function<Json(std::string_view)>& widgets) {
    MergeLooks(tree, widgets);
    ReplaceColorNames(tree, ColorsOf(tree.value("name", "")));
}

}  // namespace talvenor

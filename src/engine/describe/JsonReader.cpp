#include "engine/describe/JsonReader.h"

#include <limits>
#include <nlohmann/json.hpp>
#include <utility>

#include "engine/describe/AfterReading.h"
#include "engine/describe/Description.h"
#include "engine/describe/Raw.h"
#include "engine/describe/TypeOf.h"
#include "engine/text/Parse.h"

namespace talvenor {

namespace {

constexpr int kMaxJsonDepth = 64;

const std::string& TextOf(const JsonReader::Json& json) { return json.get_ref<const std::string&>(); }

std::optional<double> DecimalOf(const std::string& text) {
    constexpr double kInfinity = std::numeric_limits<double>::infinity();
    if (text == "NaN") return std::numeric_limits<double>::quiet_NaN();
    if (text == "Infinity") return kInfinity;
    if (text == "-Infinity") return -kInfinity;
    return Parse<double>(text);
}

/// Removes references from a list if their objects were not found, but keeps those that are null in the JSON.
void CloseGapsOfReferences(const JsonReader::Json& json, const Type& type, void* list) {
    std::vector<Object*> found;
    for (size_t i = 0; i < json.size(); ++i) {
        Object* object = type.element->reference->get(type.container->at(list, i));
        if (object || json[i].is_null()) found.push_back(object);
    }
    if (found.size() == json.size() || !type.container->resize(list, found.size())) return;
    for (size_t i = 0; i < found.size(); ++i)
        type.element->reference->set(type.container->at(list, i), found[i]);
}

/// Reads flags joined by "&", such as "Human&Elf".
std::optional<int64_t> ValueOfNames(const EnumNames& names, std::string_view text) {
    int64_t all = 0;
    while (true) {
        std::string_view name = text.substr(0, text.find('&'));
        std::optional<int64_t> value = names.ValueOf(name);
        if (!value) return std::nullopt;
        all |= *value;
        if (name.size() == text.size()) return all;
        text.remove_prefix(name.size() + 1);
    }
}

}  // namespace

template <class F>
void JsonReader::Enter(std::string_view member, size_t index, const F& f) {
    Step step{at_, member, index, at_ ? at_->depth + 1 : 1};
    at_ = &step;
    struct Leave {
        JsonReader& reader;
        ~Leave() { reader.at_ = reader.at_->outer; }
    } leave{*this};
    if (step.depth > kMaxJsonDepth)
        OnBadValue("is nested too deeply");
    else
        f();
}

std::string JsonReader::Place() const {
    std::string place;
    for (const Step* step = at_; step; step = step->outer) {
        if (step->member.empty())
            place = "[" + std::to_string(step->index) + "]" + place;
        else
            place = "." + std::string(step->member) + place;
    }
    return place.starts_with('.') ? place.substr(1) : place;
}

void JsonReader::Read(const Json& json, const Type& type, void* value) {
    const Type::Container* container = type.container;
    if (json.is_null() && container) return container->setNull(value);
    switch (type.kind) {
        case Kind::Bool:
            if (!json.is_boolean()) return OnBadValue("needs true or false");
            return Store(value, json.get<bool>());
        case Kind::Text:
        case Kind::String:
            return ReadText(json, type, value);
        case Kind::DateTime: {
            auto date = json.is_string() ? DateTime::FromText(TextOf(json)) : std::nullopt;
            if (!date) return OnBadValue("needs a date");
            return Store(value, *date);
        }
        case Kind::Color:
            if (json.is_string()) {
                std::optional<Color> color = ParseColor(TextOf(json));
                return color ? Store(value, *color) : OnBadValue("needs a colour");
            }
            return Read(json, *AsList(type), value);
        case Kind::Record:
            return ReadMembers(json, type.description(), value);
        case Kind::Shared:
            if (const Field* alone = type.description().OnlyJsonMember();
                alone && alone->type->kind == Kind::List && !json.is_array())
                return container->setNull(value);
            container->resize(value, 1);
            return ReadMembers(json, type.description(), container->at(value, 0));
        case Kind::Optional:
            container->resize(value, 1);
            return Read(json, *type.element, container->at(value, 0));
        case Kind::List:
            return ReadElements(json, type, value);
        case Kind::Grid:
            return ReadGrid(json, type, value);
        case Kind::Map:
            return ReadMap(json, type, value);
        case Kind::Ref:
            return ReadReference(json, type, value);
        default:
            if (const Type* list = AsList(type)) return Read(json, *list, value);
            return ReadNumber(json, type, value);
    }
}

void JsonReader::ReadText(const Json& json, const Type& type, void* value) {
    if (!json.is_string() && !json.is_null()) return OnBadValue("needs a text");
    if (type.kind == Kind::String)
        *static_cast<std::string*>(value) = json.is_null() ? "" : TextOf(json);
    else
        *static_cast<Text*>(value) = json.is_null() ? Text() : Text(TextOf(json));
}

void JsonReader::ReadNumber(const Json& json, const Type& type, void* value) {
    if (type.kind == Kind::Float || type.kind == Kind::Double) {
        std::optional<double> number;
        if (json.is_number()) number = json.get<double>();
        if (json.is_string()) number = DecimalOf(TextOf(json));
        if (!number) return OnBadValue("needs a number");
        return type.kind == Kind::Float ? Store(value, static_cast<float>(*number)) : Store(value, *number);
    }
    std::optional<int64_t> named;
    if (json.is_string()) {
        if (type.names) named = ValueOfNames(type.names(), TextOf(json));
        if (!named) named = Parse<int64_t>(TextOf(json));
        if (!named)
            return OnBadValue(type.names ? "no " + std::string(type.names().enumeration) + " has the name " +
                                               TextOf(json)
                                         : "needs a whole number");
    } else if (!json.is_number_integer()) {
        return OnBadValue("needs a whole number");
    }
    WithInteger(type, [&]<class T>(T) {
        auto store = [&](auto number) {
            if (!std::in_range<T>(number)) return OnBadValue("the number is out of range");
            Store(value, static_cast<T>(number));
        };
        if (named)
            store(*named);
        else if (json.is_number_unsigned())
            store(json.get<uint64_t>());
        else
            store(json.get<int64_t>());
    });
}

void JsonReader::ReadElements(const Json& json, const Type& type, void* list) {
    if (!json.is_array()) return OnBadValue("needs a list");
    if (!type.container->resize(list, json.size())) return OnBadValue("needs another number of elements");
    for (size_t i = 0; i < json.size(); ++i)
        Enter({}, i, [&] { Read(json[i], *type.element, type.container->at(list, i)); });
    if (type.element->kind == Kind::Ref) CloseGapsOfReferences(json, type, list);
    CloseGaps(type, list);
}

void JsonReader::ReadGrid(const Json& json, const Type& type, void* grid) {
    size_t columns = json.is_array() && !json.empty() ? json[0].size() : 0;
    bool fits = json.is_array() && std::ranges::all_of(json, [&](const Json& row) {
                    return row.is_array() && row.size() == columns;
                });
    if (!fits) return OnBadValue("needs a list of rows, each as long as the others");
    type.container->reshape(grid, static_cast<int>(json.size()), static_cast<int>(columns));
    for (size_t i = 0; i < json.size() * columns; ++i)
        Enter({}, i / columns, [&] {
            Enter({}, i % columns,
                  [&] { Read(json[i / columns][i % columns], *type.element, type.container->at(grid, i)); });
        });
}

void JsonReader::ReadMap(const Json& json, const Type& type, void* map) {
    if (!json.is_object()) return OnBadValue("needs an object");
    type.container->resize(map, json.size());
    for (const auto& [name, member] : json.get_ref<const Json::object_t&>()) {
        if (type.element->kind == Kind::Shared && member.is_null()) continue;
        Enter(name, 0, [&] {
            int64_t number = 0;
            Text text;
            void* key = type.key->kind == Kind::Text ? static_cast<void*>(&text) : &number;
            Read(name, *type.key, key);
            Read(member, *type.element, type.container->valueOf(map, key));
        });
    }
}

void JsonReader::ReadReference(const Json& json, const Type& type, void* reference) {
    type.reference->set(reference, nullptr);
    if (!json.is_null()) OnBadValue("can't refer to an object");
}

void JsonReader::ReadMembers(const Json& json, const Description& type, void* object) {
    if (json.is_null()) return;
    if (const Field* alone = type.OnlyJsonMember(); alone && !json.is_object())
        return Read(json, *alone->type, alone->In(object));
    if (!json.is_object()) return OnBadValue("needs an object");
    for (const auto& [name, member] : json.get_ref<const Json::object_t&>()) {
        Enter(name, 0, [&] {
            if (const Field* field = type.FindJson(name))
                Read(member, *field->type, field->In(object));
            else
                OnUnknownMember(name);
        });
    }
    AfterReading::RunCallbacks(type.TypeInfo(), object);
}

}  // namespace talvenor

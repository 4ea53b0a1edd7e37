#include "engine/describe/Json.h"

#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/core/Log.h"
#include "engine/describe/Description.h"
#include "engine/describe/JsonReader.h"
#include "engine/describe/ParseJson.h"
#include "engine/describe/Raw.h"

namespace talvenor {
namespace {

using Json = JsonReader::Json;

/// Returns the double with the shortest text for a float: 0.1, and not 0.10000000149011612.
double ToShortestDouble(float number) {
    char text[32];
    char* end = std::to_chars(text, text + sizeof text, number).ptr;
    double shortest = 0;
    std::from_chars(text, end, shortest);
    return shortest;
}

Json Decimal(double number) {
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number > 0 ? "Infinity" : "-Infinity";
    return number;
}

class JsonWriter {
public:
    explicit JsonWriter(bool readable) : readable_(readable) {}

    Json Write(const Type& type, const void* value) const {
        const Type::Container* container = type.container;
        if (container && container->isNull(value)) return nullptr;
        switch (type.kind) {
            case Kind::Bool:
                return Load<bool>(value);
            case Kind::Float:
                return Decimal(ToShortestDouble(Load<float>(value)));
            case Kind::Double:
                return Decimal(Load<double>(value));
            case Kind::Text: {
                auto& text = *static_cast<const Text*>(value);
                return text.IsNull() ? Json() : Json(static_cast<const std::string&>(text));
            }
            case Kind::String:
                return *static_cast<const std::string*>(value);
            case Kind::DateTime:
                return static_cast<const DateTime*>(value)->ToText();
            case Kind::Record:
                return Members(type.description(), value);
            case Kind::Shared:
                return Members(type.description(), container->at(value, 0));
            case Kind::Optional:
                return Write(*type.element, container->at(value, 0));
            case Kind::List:
                return Elements(type, value, 0, container->size(value));
            case Kind::Grid: {
                int rows = 0, columns = 0;
                container->shape(value, rows, columns);
                Json json = Json::array();
                for (int row = 0; row < rows; ++row)
                    json.push_back(Elements(type, value, size_t(row) * columns, columns));
                return json;
            }
            case Kind::Map:
                return Map(type, value);
            case Kind::Ref:
                return Reference(type, value);
            default:
                if (const Type* list = AsList(type)) return Write(*list, value);
                return Integer(type, value);
        }
    }

private:
    Json Integer(const Type& type, const void* value) const {
        Json json;
        WithInteger(type, [&](auto zero) { json = Load<decltype(zero)>(value); });
        if (readable_ && type.names)
            if (std::string_view name = type.names().NameOf(json.get<int64_t>()); !name.empty()) return name;
        return json;
    }

    Json Elements(const Type& type, const void* list, size_t first, size_t count) const {
        Json json = Json::array();
        for (size_t i = 0; i < count; ++i)
            json.push_back(Write(*type.element, type.container->at(list, first + i)));
        return json;
    }

    Json Map(const Type& type, const void* map) const {
        Json::object_t members;
        for (size_t i = 0; i < type.container->size(map); ++i) {
            Json key = Write(*type.key, type.container->keyAt(map, i));
            members.emplace_back(key.is_string() ? key.get<std::string>() : key.dump(),
                                 Write(*type.element, type.container->at(map, i)));
        }
        return members;
    }

    Json Members(const Description& type, const void* object) const {
        if (const Field* alone = type.OnlyJsonMember()) return Write(*alone->type, alone->In(object));
        Json::object_t members;
        for (const Field& field : type.Fields()) {
            std::string_view name = readable_ ? field.name : field.jsonName;
            if (!name.empty()) members.emplace_back(std::string(name), Write(*field.type, field.In(object)));
        }
        return members;
    }

    Json Reference(const Type& type, const void* reference) const {
        if (!readable_) throw std::logic_error("a reference to an object can't be stored");
        Object* object = type.reference->get(reference);
        if (!object) return nullptr;
        return ReadableName(typeid(*object).name()) + " " + std::to_string(object->GetIdentity().slot);
    }

    bool readable_;
};

class StrictJsonReader : public JsonReader {
public:
    struct BadValueError : std::runtime_error {
        using runtime_error::runtime_error;
    };

protected:
    void OnBadValue(const std::string& reason) override {
        throw BadValueError(Place().empty() ? reason : Place() + ": " + reason);
    }
};

std::string Dump(const Json& json) { return json.dump(-1, ' ', false, Json::error_handler_t::replace); }

}  // namespace

std::string WriteJson(const Type& type, const void* value) {
    return Dump(JsonWriter(false).Write(type, value));
}
std::string Readable(const Type& type, const void* value) {
    return Dump(JsonWriter(true).Write(type, value));
}

std::string ReadJson(const Type& type, void* value, std::string_view json) {
    try {
        return ReadParsedJson(type, value, ParseJson(json));
    } catch (const Json::parse_error& error) {  // its text quotes the input, which may hold secrets
        return "no JSON from byte " + std::to_string(error.byte) + " on";
    } catch (const Json::out_of_range&) {
        return "a number is out of range";
    } catch (const Json::other_error&) {
        return "nested too deeply";
    }
}
std::string ReadParsedJson(const Type& type, void* value, const Json& json) {
    try {
        StrictJsonReader().Read(json, type, value);
        return {};
    } catch (const StrictJsonReader::BadValueError& error) {
        return error.what();
    }
}

}  // namespace talvenor

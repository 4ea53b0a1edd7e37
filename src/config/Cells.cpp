#include "config/Cells.h"

#include <algorithm>
#include <cstring>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/describe/Description.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"

namespace talvenor {
namespace {

using Json = nlohmann::ordered_json;

void Read(const Json& json, const Type& type, void* value) {
    if (json.is_null()) return;
    switch (type.kind) {
        case Kind::Bool:
            *static_cast<bool*>(value) = json.get<bool>();
            return;
        case Kind::Int32:
            *static_cast<int32_t*>(value) = json.get<int32_t>();
            return;
        case Kind::Enum: {
            auto number = json.get<int64_t>();
            std::memcpy(value, &number, type.size);
            return;
        }
        case Kind::Float:
            *static_cast<float*>(value) = json.get<float>();
            return;
        case Kind::Text:
            *static_cast<Text*>(value) = Text(json.get<std::string>());
            return;
        case Kind::String:
            *static_cast<std::string*>(value) = json.get<std::string>();
            return;
        case Kind::Record:
            for (const auto& [name, member] : json.items())
                if (const Field* field = type.description().FindJson(name))
                    Read(member, *field->type, field->In(value));
            return;
        case Kind::Shared:
            type.container->resize(value, 1);
            for (const auto& [name, member] : json.items())
                if (const Field* field = type.description().FindJson(name))
                    Read(member, *field->type, field->In(type.container->at(value, 0)));
            return;
        case Kind::Optional:
            type.container->resize(value, 1);
            return Read(json, *type.element, type.container->at(value, 0));
        case Kind::List:
            type.container->resize(value, json.size());
            for (size_t i = 0; i < json.size(); ++i)
                Read(json.at(i), *type.element, type.container->at(value, i));
            return;
        case Kind::Grid:
            type.container->reshape(value, static_cast<int>(json.size()),
                                    json.empty() ? 0 : static_cast<int>(json[0].size()));
            for (size_t i = 0, place = 0; i < json.size(); ++i)
                for (const Json& cell : json[i])
                    Read(cell, *type.element, type.container->at(value, place++));
            return;
        case Kind::Map:
            type.container->resize(value, 0);
            for (const auto& [name, member] : json.items()) {
                if (type.key->kind == Kind::Int32) {
                    int key = ReadInt(name);
                    Read(member, *type.element, type.container->valueOf(value, &key));
                } else if (type.key->kind == Kind::String) {
                    Read(member, *type.element, type.container->valueOf(value, &name));
                } else {
                    Text key(name);
                    Read(member, *type.element, type.container->valueOf(value, &key));
                }
            }
            return;
        default:
            throw std::invalid_argument("unexpected type in JSON");
    }
}

}  // namespace

void ReadJsonCell(std::string_view cell, const Type& type, void* value) {
    Read(Json::parse(cell), type, value);
}
int ReadInt(std::string_view text) {
    if (auto number = Parse<int32_t>(text)) return *number;
    throw std::invalid_argument("\"" + std::string(text) + "\" is no whole number");
}
int ReadIntOrZero(std::string_view text) { return Parse<int32_t>(text).value_or(0); }
float ReadFloat(std::string_view text) {
    if (auto number = Parse<float>(text)) return *number;
    throw std::invalid_argument("\"" + std::string(text) + "\" is no number");
}

std::vector<int> ReadInts(std::string_view cell) {
    std::vector<int> numbers;
    if (!cell.empty())
        for (std::string_view piece : Split(cell, ';')) numbers.push_back(ReadInt(piece));
    return numbers;
}

void ReadItems(std::string_view ids, std::string_view quantities, List<Text>& idOfItems,
               List<int>& quantityOfItems) {
    idOfItems = nullptr;
    quantityOfItems = nullptr;
    if (ids.empty() || quantities.empty()) return;
    for (std::string_view id : Split(ids, ';')) idOfItems.push_back(Text(Trim(id)));
    for (int quantity : ReadInts(quantities)) quantityOfItems.push_back(quantity);
    size_t pairs = std::min(idOfItems.size(), quantityOfItems.size());
    idOfItems.resize(pairs);
    quantityOfItems.resize(pairs);
}

}  // namespace talvenor

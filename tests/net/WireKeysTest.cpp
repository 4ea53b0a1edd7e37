#include <gtest/gtest.h>

#include <fstream>
#include <map>
#include <sstream>

#include "engine/describe/Description.h"
#include "engine/describe/Enum.h"

namespace talvenor {

/// A type as wire-keys.tsv writes it: list<map<int,GiftPack>>.
static std::string Name(const Type& type) {
    switch (type.kind) {
        case Kind::Bool:
            return "bool";
        case Kind::UInt8:
            return "byte";
        case Kind::Int32:
            return "int";
        case Kind::Int64:
            return "long";
        case Kind::Float:
            return "float";
        case Kind::Text:
            return "string";
        case Kind::Bytes:
            return "bytes";
        case Kind::DateTime:
            return "date";
        case Kind::Vector3:
            return "Vector3";
        case Kind::Vector2Int:
            return "Vector2Int";
        case Kind::Enum:
            return std::string(type.names().enumeration);
        case Kind::Shared:
            return std::string(type.description().Name());
        case Kind::Optional:
            return Name(*type.element) + "?";
        case Kind::List:
            return "list<" + Name(*type.element) + ">";
        case Kind::Grid:
            return "grid<" + Name(*type.element) + ">";
        case Kind::Map:
            return "map<" + Name(*type.key) + "," + Name(*type.element) + ">";
        default:
            return "not on the wire";
    }
}

// Both sides of every connection rely on this table. It was not made from the descriptions, so it finds what
// writing and reading again never would: two members swapped, a name misspelt, a number too narrow.
TEST(WireKeys, AgreeWithEveryDescription) {
    using Keys = std::map<int, std::string>;
    std::map<std::string, Keys> types;
    std::ifstream table("tests/net/wire-keys.tsv");
    std::string line;
    std::getline(table, line);
    while (std::getline(table, line)) {
        std::istringstream cells(line);
        std::string type, key, member;
        std::getline(cells, type, '\t');
        std::getline(cells, key, '\t');
        std::getline(cells, member);
        Keys& keys = types[type];
        if (!key.empty()) keys[std::stoi(key)] = member;
    }
    ASSERT_EQ(types.size(), 758u);

    for (const auto& [name, keys] : types) {
        const Description* description = Description::Of(name);
        if (!description) {
            ADD_FAILURE() << name << " has no description";
            continue;
        }
        Keys found;
        for (const Field* field : description->ByKey())
            if (field) found[field->key] = std::string(field->name) + "\t" + Name(*field->type);
        EXPECT_EQ(found, keys) << name;
    }
}

}  // namespace talvenor

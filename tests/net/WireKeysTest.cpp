#include <gtest/gtest.h>

#include <fstream>
#include <map>
#include <set>
#include <sstream>

#include "engine/describe/Description.h"
#include "model/social/ClanWar.h"
#include "net/GeneratedResolver.h"

namespace talvenor {

// Both sides of every connection and all stored data rely on this table. It was not made from the
// descriptions, so it finds what writing and reading again never would: two members swapped, a name misspelt,
// a number too narrow.
TEST(WireKeys, AgreeWithEveryDescription) {
    using Keys = std::set<std::string>;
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
        if (!member.starts_with('\t')) keys.insert(key + "\t" + member);
    }
    ASSERT_GT(types.size(), 700u);

    std::set<const Description*> bases;  // never travel by themselves
    for (const Description* description : Description::All()) bases.insert(description->Parent());
    for (const Description* description : Description::All()) {
        const bool isJsonOnly = description->KeyCount() == 0;
        Keys found;
        for (const Field& field : description->Fields())
            if (field.key >= 0 || (isJsonOnly && !field.jsonName.empty()))
                found.insert((isJsonOnly ? "" : std::to_string(field.key)) + "\t" + std::string(field.name) +
                             "\t" + WireName(*field.type) + "\t" + std::string(field.jsonName));
        const auto known = types.extract(std::string(description->Name()));
        if (known || (!isJsonOnly && !bases.contains(description)))
            EXPECT_EQ(found, known ? known.mapped() : Keys()) << description->Name();
    }
    for (const auto& [name, keys] : types) ADD_FAILURE() << name << " has no description";
}

TEST(GeneratedResolver, KnowsWhatPeersUnderstand) {
    EXPECT_EQ(GeneratedResolver::GetFormatter<List<List<uint8_t>>>(), &TypeOf<List<List<uint8_t>>>::value);
    EXPECT_TRUE(GeneratedResolver::GetFormatter<std::shared_ptr<ClanWar>>());
    EXPECT_FALSE(GeneratedResolver::GetFormatter<List<std::shared_ptr<ClanWar>>>());
}

}  // namespace talvenor

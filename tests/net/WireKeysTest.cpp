#include <gtest/gtest.h>

#include <algorithm>
#include <set>
#include <sstream>

#include "SavedKey.h"
#include "engine/describe/Description.h"
#include "engine/describe/Enum.h"
#include "engine/io/Files.h"
#include "model/data/SyncEntityName.h"
#include "model/social/ClanWar.h"
#include "net/GeneratedResolver.h"

namespace talvenor {
namespace {

constexpr const char *kTable = "tests/net/wire-keys.tsv", *kValue = "value", *kSavedKey = "SavedKey";

/// A line of the table: a member of a class, a value of an enumeration, or a SavedKey.
struct Row {
    std::string owner, key, member, type, json;

    auto operator<=>(const Row&) const = default;
};
using Rows = std::set<Row>;

Rows ReadTable() {
    Rows rows;
    std::istringstream lines(Files::Read(kTable).value());
    std::string line;
    std::getline(lines, line);
    while (std::getline(lines, line)) {
        Row row;
        std::istringstream cells(line);
        for (std::string* cell : {&row.owner, &row.key, &row.member, &row.type, &row.json})
            std::getline(cells, *cell, '\t');
        rows.insert(row);
    }
    return rows;
}

/// The rows of classes and enumerations, with everything that they contain.
struct KnownRows {
    Rows rows;
    std::set<const Description*> seen;

    void Add(const Description& type) {
        if (!seen.insert(&type).second) return;
        const std::string owner(type.Name());
        const bool isJsonOnly = type.KeyCount() == 0;
        if (type.Fields().empty()) rows.insert({owner});
        for (const Field& field : type.Fields()) {
            if (isJsonOnly ? field.jsonName.empty() : field.key < 0) continue;
            rows.insert({owner, isJsonOnly ? "" : std::to_string(field.key), std::string(field.name),
                         WireName(*field.type), std::string(field.jsonName)});
            Add(*field.type);
        }
    }
    void Add(const Type& type) {
        if (type.key) Add(*type.key);
        if (type.element) Add(*type.element);
        if (type.names) Add(type.names());
        if (type.description) Add(type.description());
    }
    void Add(const EnumNames& names) {
        for (const auto& [name, value] : names.entries)
            rows.insert({std::string(names.enumeration), std::to_string(value), std::string(name), kValue});
    }
};

/// Says what players lose because a row of the table isn't true any more, and what to do.
std::string Explain(const Row& old, const Rows& now) {
    const std::string name = old.owner + "." + old.member;
    if (old.owner == kSavedKey)
        return "Players lose what features have saved under \"" + old.member +
               "\": their day, season or limit begins anew. Keep this text, even if another reads better.";
    if (old.type == kValue)
        return name + " isn't " + old.key +
               " any more. Players' records still have this number, and would "
               "mean something else. Put new values at the end, or give them numbers of their own.";
    const auto isRenamed = [&](const Row& row) {
        return row.owner == old.owner && row.key == old.key && row.type == old.type && row.json == old.json;
    };
    if (std::ranges::any_of(now, isRenamed))
        return name + " has a new name in the code. Nobody loses anything: change it in the table, too.";
    return "Players lose " + name + ": their records and earlier clients have it as " + old.type + " \"" +
           old.json +
           "\". If you want another name in the code, keep this one in the data: Member<&Self::name>(" +
           (old.key.empty() ? "" : old.key + ", ") + "\"" + old.json + "\").";
}

}  // namespace

// All stored data and both sides of every connection rely on this table. Most of it was not made from the
// descriptions, so it finds what writing and reading again never would: two members swapped, a name misspelt,
// a number too narrow.
TEST(WireKeys, StayAsPlayersHaveThem) {
    const Rows table = ReadTable();
    std::set<std::string_view> listed;
    for (const Row& row : table) listed.insert(row.owner);
    std::set<const Description*> bases;  // never travel by themselves
    for (const Description* type : Description::All()) bases.insert(type->Parent());
    KnownRows now;
    for (const Description* type : Description::All())
        if (listed.contains(type->Name()) || (type->KeyCount() > 0 && !bases.contains(type))) now.Add(*type);
    now.Add(SyncEntityName::Names());
    for (const std::string& key : backend::SavedKey::All()) now.rows.insert({kSavedKey, "", key, kValue});

    for (const Row& row : table)
        if (!now.rows.contains(row)) ADD_FAILURE() << Explain(row, now.rows);
    std::string added;
    for (const Row& row : now.rows) {
        if (table.contains(row)) continue;
        std::string line = row.owner + "\t" + row.key + "\t" + row.member + "\t" + row.type + "\t" + row.json;
        added += line.erase(line.find_last_not_of('\t') + 1) + "\n";
    }
    if (added.empty() || HasFailure()) return;
    Files::Write("build/new-keys.tsv", added);
    ADD_FAILURE() << "These are new:\n"
                  << added
                  << "Earlier clients don't send new members of messages: they arrive as 0, false or null.\n"
                     "If that is all right:  cat build/new-keys.tsv >> "
                  << kTable;
}

TEST(GeneratedResolver, KnowsWhatPeersUnderstand) {
    EXPECT_EQ(GeneratedResolver::GetFormatter<List<List<uint8_t>>>(), &TypeOf<List<List<uint8_t>>>::value);
    EXPECT_TRUE(GeneratedResolver::GetFormatter<std::shared_ptr<ClanWar>>());
    EXPECT_FALSE(GeneratedResolver::GetFormatter<List<std::shared_ptr<ClanWar>>>());
}

}  // namespace talvenor

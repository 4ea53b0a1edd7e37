#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <regex>
#include <set>
#include <sstream>

#include "Answers.h"
#include "SavedKey.h"
#include "engine/describe/Description.h"
#include "engine/describe/Enum.h"
#include "engine/io/Files.h"
#include "model/data/SyncEntityName.h"
#include "model/shop/MerchantShopType.h"
#include "model/social/ClanWar.h"
#include "net/GeneratedResolver.h"

namespace talvenor {
namespace {

constexpr const char *kValue = "value", *kSavedKey = "SavedKey";

/// A line of the table: a member of a class, a value of an enumeration, a command of the game server, or a
/// SavedKey.
struct Row {
    std::string owner, key, name, type, json;

    auto operator<=>(const Row&) const = default;
    std::string Line() const {
        std::string line = owner + "\t" + key + "\t" + name + "\t" + type + "\t" + json;
        return line.erase(line.find_last_not_of('\t') + 1) + "\n";
    }
};
using Rows = std::set<Row>;

Row ReadRow(const std::string& line) {
    Row row;
    std::istringstream cells(line);
    for (std::string* cell : {&row.owner, &row.key, &row.name, &row.type, &row.json})
        std::getline(cells, *cell, '\t');
    return row;
}
Rows ReadTable(const std::string& text) {
    Rows rows;
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) rows.insert(ReadRow(line));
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

/// Returns what the program has now: all messages, all records of the back end, and the other classes that
/// the table lists, because nothing else shows that a class is stored.
Rows FindRows(const Rows& table) {
    std::set<std::string_view> listed;
    for (const Row& row : table) listed.insert(row.owner);
    std::set<const Description*> bases;  // never travel by themselves
    for (const Description* type : Description::All()) bases.insert(type->Parent());
    KnownRows now;
    for (const Description* type : Description::All())
        if (listed.contains(type->Name()) || type->Name().starts_with("backend::") ||
            (type->KeyCount() > 0 && !bases.contains(type)))
            now.Add(*type);
    now.Add(SyncEntityName::Names());
    now.Add(TypeOf<MerchantShopType>::value);  // records have its values as plain numbers
    for (const auto& [command, request] : backend::Answers::Questions())
        now.rows.insert(
            {"Command", std::to_string(command), std::string(request->description().Name()), kValue});
    for (const std::string& key : backend::SavedKey::All()) now.rows.insert({kSavedKey, "", key, kValue});
    return now.rows;
}

/// Puts the new names of classes and enumerations into the table's text, because no data has these names.
/// Returns them.
std::string RenameTypes(std::string& text, const Rows& now) {
    const auto contents = [](const Rows& rows) {
        std::map<std::string, std::string> all;
        for (const Row& row : rows) all[row.owner] += row.Line().substr(row.owner.size());
        return all;
    };
    const auto before = contents(ReadTable(text)), after = contents(now);
    std::string renamed;
    for (const auto& [name, content] : before) {
        if (after.contains(name)) continue;
        const auto found = std::ranges::find_if(
            after, [&](const auto& type) { return type.second == content && !before.contains(type.first); });
        if (found == after.end()) continue;
        text = std::regex_replace(text, std::regex("\\b" + name + "\\b"), found->first);
        renamed += name + " is " + found->first + "\n";
    }
    return renamed;
}

/// Says what a row that isn't true any more means for players, and what to do.
std::string Explain(const Row& old, const Rows& table, const Rows& now) {
    if (old.owner == kSavedKey)
        return "Players lose what features have saved under these keys: their day, season or limit\n"
               "begins anew. Keep the texts, even if others read better.";
    const auto isNameIn = [&](const Rows& rows, const std::string& name) {
        return std::ranges::any_of(
            rows, [&](const Row& row) { return row.owner == old.owner && row.name == name; });
    };
    const auto place = std::ranges::find_if(now, [&](const Row& row) {
        return row.owner == old.owner && row.key == old.key && row.json == old.json;
    });
    if (place != now.end() && place->type == old.type && !isNameIn(now, old.name) &&
        !isNameIn(table, place->name))
        return "These have a new name in the code. If they mean the same as before, nobody loses anything.";
    if (old.type == kValue)
        return "Players' records and earlier versions have these numbers, which now mean something else,\n"
               "or nothing. Put new values at the end, or give them numbers of their own.";
    if (place != now.end() && place->name == old.name)
        return "These have another type now. Players may lose what is saved as the old one, and earlier\n"
               "versions can't read the new one. Keep the type, or add another member.";
    return "Players lose these, because their records and earlier versions have them under these keys\n"
           "and names. If you want another name in the code, keep the old one in the data:\n"
           "Member<&Self::newName>(3, \"oldName\"), or without the 3 if they have no key.";
}

}  // namespace

// All stored data and both sides of every connection rely on this table. Most of it was not made from the
// descriptions, so it finds what writing and reading again never would: two members swapped, a name misspelt,
// a number too narrow.
TEST(WireKeys, StayAsPlayersHaveThem) {
    std::string text = Files::Read("tests/net/wire-keys.tsv").value();
    const Rows now = FindRows(ReadTable(text));
    std::map<std::string, std::string> changes;  // the lines by what their change means
    if (const std::string renamed = RenameTypes(text, now); !renamed.empty())
        changes["These types have a new name in the code. Nobody loses anything."] = renamed;
    const Rows table = ReadTable(text);
    std::istringstream lines(text);
    std::string line, renewed, added;
    std::getline(lines, renewed);  // the titles of the columns
    renewed += "\n";
    while (std::getline(lines, line)) {
        const Row row = ReadRow(line);
        (now.contains(row) ? renewed : changes[Explain(row, table, now)]) += line + "\n";
    }
    for (const Row& row : now)
        if (!table.contains(row)) added += row.Line();
    if (changes.empty() && added.empty()) return;
    Files::Write("build/wire-keys.tsv", renewed + added);
    std::string report;
    for (const auto& [meaning, rows] : changes) report += meaning + "\n\n" + rows + "\n";
    if (!added.empty())
        report +=
            "These are new. If they are in a message, earlier clients don't send them: they arrive as\n"
            "0, false or null.\n\n" +
            added + "\n";
    ADD_FAILURE() << report << "If all of this is what you want:  cp build/wire-keys.tsv tests/net/";
}

TEST(GeneratedResolver, KnowsWhatPeersUnderstand) {
    EXPECT_EQ(GeneratedResolver::GetFormatter<List<List<uint8_t>>>(), &TypeOf<List<List<uint8_t>>>::value);
    EXPECT_TRUE(GeneratedResolver::GetFormatter<std::shared_ptr<ClanWar>>());
    EXPECT_FALSE(GeneratedResolver::GetFormatter<List<std::shared_ptr<ClanWar>>>());
}

}  // namespace talvenor

#include <nlohmann/json.hpp>

#include "Clans.h"
#include "TestClient.h"
#include "model/net/messages/ClanMessages.h"
#include "model/social/ClanActivity.h"
#include "model/social/GiftMails.h"

namespace talvenor::backend {
namespace {

struct TakeOverFilesTest : BackendTest {
    /// Writes all data into files, as earlier versions did, and removes the database.
    void WriteOldFiles() {
        Map<Text, Text> logins = kEmpty;
        for (const std::string& id : Data().Run("SELECT id FROM logins"))
            logins[id] = *Data().Read("logins", id);
        Files::Write(folder + "/logins.json", ToJson(logins));
        for (const std::string table : {"players", "clans", "boards"})
            for (const std::string& id : Data().Run("SELECT id FROM " + table))
                Files::Write(folder + (table == "boards" ? "/" : "/" + table + "/") + id + ".json",
                             *Data().Read(table, id));
        backend.reset();
        for (const char* name : {"/records.db", "/records.copy.db"}) std::filesystem::remove(folder + name);
    }
};

TEST_F(TakeOverFilesTest, NothingIsLost) {
    allowedErrors.push_back("can't be read");
    const Text ann = LogIn("ann")["PlayFabId"].get<std::string>(),
               bob = LogIn("bob")["PlayFabId"].get<std::string>();
    StoredPlayer& player = *backend->Game().Players().Find(ann);
    backend->Game().Players().Change(player, [&] { player.displayName = "Änn"; });
    Data().Write("players", bob, "{damaged");
    Data().Write("boards", "hall-of-fame-1", "{}");
    WriteOldFiles();
    for (int starts = 0; starts < 2; ++starts) {
        Restart();
        EXPECT_EQ(LogIn("ann")["PlayFabId"], std::string(ann));
        EXPECT_EQ(backend->Game().Players().Find(ann)->displayName, "Änn");
        EXPECT_EQ(LogIn("bob")["error"], "ServiceUnavailable") << "and not a new account in the place of his";
        EXPECT_EQ(Data().Read("players", bob), "{damaged") << "for whoever can mend it";
        EXPECT_EQ(Data().Read("boards", "hall-of-fame-1"), "{}");
    }
    EXPECT_EQ(Files::Read(folder + "/old-files/players/" + bob + ".json"), "{damaged");
    EXPECT_FALSE(Json::accept(Files::Read(folder + "/logins.json").value()))
        << "or else earlier versions would start with new accounts";
}

TEST_F(TakeOverFilesTest, PlayersOfTwoVersionsAreNotMixed) {
    const Text ann = LogIn("ann")["PlayFabId"].get<std::string>();
    Restart();
    Files::Write(folder + "/logins.json", "{}");  // of an earlier version, which somebody has used since
    backend.reset();
    EXPECT_ANY_THROW(Restart());
    std::filesystem::remove(folder + "/logins.json");
    Restart();
    EXPECT_EQ(LogIn("ann")["PlayFabId"], std::string(ann));
}

/// Earlier versions saved what a command changes one after the other, and could be killed in between.
TEST_F(TakeOverFilesTest, HalfSavedCommandsAreCompleted) {
    TestClient ann(*this, "ann"), bob(*this, "bob");
    ASSERT_EQ(ann.Connect(), 0);
    ASSERT_EQ(bob.Connect(), 0);
    ann.Change([](StoredPlayer& player) { player.currencies["GE"] = 5000; });
    const Text clan = ann.Ask(ClanCreateRequest{.clanName = "Owls", .lang = "en"}).clanId;
    EXPECT_EQ(bob.ErrorOf(JoinClanRequest{.clanId = clan}), 0);
    bob.Change([](StoredPlayer& player) { player.SetSection(ClanPersistenceInfo{.id = ""}); });
    std::string json = Data().Read("clans", clan).value();
    json.pop_back();
    for (const char* next : {R"(,"owed":[)", ","})
        json += next + (R"({"what":"war","number":7,"playerId":")" + ann.id) + R"(","reward":)" +
                ToJson(GiftPack{.Name = "owed"}) + "}";
    Data().Write("clans", clan, json + "]}");
    WriteOldFiles();
    Restart();
    EXPECT_EQ(backend->Game().AllClans().Find(clan)->clan.members.Count(), 1);
    const auto mails = backend->Game().Players().Find(ann.id)->Section<UndefinedMails>().Mails;
    EXPECT_EQ(std::ranges::count(mails, "owed", [](const auto& mail) { return mail->Name; }), 1) << "once";
}

}  // namespace
}  // namespace talvenor::backend

#include <nlohmann/json.hpp>

#include "TestClient.h"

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
        for (const char* name : {"/records.db", "/records.db.backup"}) std::filesystem::remove(folder + name);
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
}

TEST_F(TakeOverFilesTest, ANoteForAnOlderVersionStopsNothing) {
    Files::Write(folder + "/logins.json", "A newer version of Talvenor keeps the players in records.db.");
    Restart();
    EXPECT_TRUE(LogIn("ann")["NewlyCreated"]);
}

}  // namespace
}  // namespace talvenor::backend

#include <fcntl.h>
#include <signal.h>
#include <sys/resource.h>
#include <unistd.h>

#include "BackendTest.h"
#include "Clans.h"
#include "model/social/ClanPlayer.h"

namespace talvenor::backend {
namespace {

struct DatabaseTest : BackendTest {
    std::string Saved(const char* id) { return Data().Read("boards", id).value_or(""); }
};

TEST_F(DatabaseTest, AFailedStepTakesBackItsOwnPart) {
    std::string log;
    const auto write = [&](const char* id) {
        Data().OnUndo([&log, id] { log += id; });
        Data().OnSaved([&log, id] { log += id; });
        Data().Write("boards", id, "x");
    };
    Data().Transact([&] {
        write("a");
        EXPECT_ANY_THROW(Data().Transact([&] {
            write("b");
            write("c");
            throw std::runtime_error("");
        }));
        EXPECT_EQ(log, "cb");
        write("d");
    });
    EXPECT_EQ(log, "cbad");
    EXPECT_EQ(Saved("a") + Saved("b") + Saved("c") + Saved("d"), "xx");
}

TEST_F(DatabaseTest, AFullDiskTakesBackEverythingEvenIfAStepHidesIt) {
    bool isUndone = false;
    EXPECT_ANY_THROW(Data().Transact([&] {
        Data().OnUndo([&] { isUndone = true; });
        Data().Write("boards", "a", "x");
        Data().Run("CREATE TEMP TRIGGER full BEFORE INSERT ON boards BEGIN SELECT RAISE(ROLLBACK, ''); END");
        EXPECT_ANY_THROW(Data().Write("boards", "b", "x"));
        EXPECT_ANY_THROW(Data().Write("logins", "c", "x")) << "it would be saved alone";
    }));
    EXPECT_TRUE(isUndone);
    EXPECT_EQ(Saved("a"), "");
}

/// Runs a step while a file of the database can't be read, as on a damaged disk.
void WithUnreadable(const std::string& file, const std::function<void()>& step) {
    for (int number = 3; number < 1000; ++number) {
        std::error_code none;
        if (std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(number), none) != file) continue;
        const int kept = dup(number), unreadable = open(file.c_str(), O_WRONLY);
        dup2(unreadable, number);
        step();
        dup2(kept, number);
        close(kept);
        close(unreadable);
        return;
    }
    FAIL() << file << " isn't open";
}

TEST_F(DatabaseTest, ABlockThatCanNotBeReadTakesBackEverythingEvenIfAStepHidesIt) {
    Data().Write("boards", "a", std::string(50'000, 'x'));
    EXPECT_ANY_THROW(Data().Transact([&] {
        Data().Write("boards", "b", "x");
        Data().Run("PRAGMA shrink_memory");  // or else SQLite would know the block
        WithUnreadable(Data().File(), [&] { EXPECT_ANY_THROW(Saved("a")); });
        EXPECT_ANY_THROW(Data().Write("boards", "c", "x")) << "it would be saved alone";
    }));
    EXPECT_EQ(Saved("b") + Saved("c"), "");
}

TEST_F(DatabaseTest, LongChangesNeedNoRoomInOtherFolders) {
    Data().Transact([&] {
        Data().Write("boards", "a", std::string(200'000, 'x'));
        Data().Transact([&] { Data().Write("boards", "a", std::string(200'000, 'y')); });
        for (const auto& file : std::filesystem::directory_iterator("/proc/self/fd")) {
            std::error_code none;
            const std::string name = std::filesystem::read_symlink(file, none).string();
            EXPECT_EQ(name.find("etilqs"), name.npos) << "a temporary file of SQLite";
        }
    });
}

TEST_F(DatabaseTest, WhatIsTakenBackInMemoryIsAlsoTakenBackOnTheDisk) {
    PlayerStore& players = backend->Game().Players();
    StoredPlayer& player = players.Create("custom", "ann");
    const std::string before = *Data().Read("players", player.id);
    players.Change(player, [&] {
        const StoredPlayer copy = player;
        players.Change(player, [&] { player.displayName = "Ann"; });
        player = copy;
    });
    EXPECT_EQ(Data().Read("players", player.id), before);
}

TEST_F(DatabaseTest, DamageCostsOnlyWhatWasSavedSinceTheLastStart) {
    allowedErrors.push_back("A player is left out");
    const std::string name = folder + "/records.db";
    const Text ann = backend->Game().Players().Create("custom", "ann").id,
               bob = backend->Game().Players().Create("custom", "bob").id;
    const auto rename = [&](const char* newName) {
        PlayerStore& players = backend->Game().Players();
        for (const Text& id : {ann, bob})
            players.Change(*players.Find(id), [&, player = players.Find(id)] {
                player->displayName = newName;
                player->documents["long"] = std::string(50'000, 'x');
            });
        Data().Run("VACUUM");  // removes the former texts from the file
    };
    rename("1");
    Restart();
    rename("2");
    backend.reset();
    const std::string file = Files::Read(name).value(), copy = Files::Read(name + ".backup").value();
    const auto damageAnn = [&](std::string bytes) {
        return bytes.replace(bytes.find("{\"id\":\"" + ann), 1, 1, '\xff');
    };
    std::string half = file.substr(0, file.size() / 2), withoutAPage = file;
    withoutAPage.replace(file.find(std::string(4'000, 'x')), 4'096, 4'096, '\xff');  // in Ann's long text
    struct Start {
        std::string file, copy, names;
    };
    for (const auto& [file, copy, names] : {Start{half, copy, "11"},
                                            {withoutAPage, copy, "11"},
                                            {withoutAPage, "", "-2"},
                                            {"", copy, "11"},
                                            {"", damageAnn(copy), "-1"},
                                            {damageAnn(file), copy, "12"},
                                            {damageAnn(file), damageAnn(copy), "-2"},
                                            {damageAnn(file), "", "-2"}}) {
        Files::Write(name, file);
        Files::Write(name + ".backup", copy);
        for (int starts = 0; starts < 2; ++starts) {
            Restart();
            std::string found;
            for (const Text& id : {ann, bob}) {
                const StoredPlayer* player = backend->Game().Players().Find(id);
                found += player ? std::string(player->displayName) : "-";
            }
            EXPECT_EQ(found, names) << file.size() << " and " << copy.size() << " bytes";
        }
        backend.reset();
        EXPECT_TRUE(Files::Read(name + ".backup") == Files::Read(name));
    }
    EXPECT_TRUE(Files::Read(name + ".damaged") == half) << "the next one has another name";
}

TEST_F(DatabaseTest, ARecordThatLacksAPartComesFromTheCopy) {
    StoredClan clan;
    clan.Info().id = "owls";
    clan.clan.members.push_back(std::make_shared<ClanMember>());
    const std::string whole = ToJson(clan);
    const auto without = [&](const char* part) {
        Json damaged = Json::parse(whole);
        damaged["clan"][part] = nullptr;
        return damaged.dump();
    };
    const std::string ann = ToJson(StoredPlayer{.id = "ann"});
    Json withoutItems = Json::parse(ann);
    withoutItems["items"] = nullptr;
    struct Record {
        const char *table, *id;
        std::string whole, damaged;
    };
    for (const auto& [table, id, whole, damaged] : {Record{"clans", "owls", whole, without("sharedInfo")},
                                                    {"clans", "owls", whole, without("clanWar")},
                                                    {"clans", "owls", whole, without("members")},
                                                    {"players", "ann", ann, withoutItems.dump()},
                                                    {"boards", "hall-of-fame-1", R"({"s":1})", "5"}}) {
        Data().Write(table, id, whole);
        Restart();
        Data().Write(table, id, damaged);
        Restart();
        EXPECT_EQ(Data().Read(table, id), whole) << damaged;
    }
}

TEST_F(DatabaseTest, AnEarlierVersionKeepsWhatANewerOneHasSaved) {
    const Text ann = backend->Game().Players().Create("custom", "ann").id;
    Restart();
    StoredPlayer& player = *backend->Game().Players().Find(ann);
    backend->Game().Players().Change(player, [&] {
        player.displayName = "Ann";
        player.sections[990] = "{}";  // which this version doesn't know
    });
    const std::string saved = Data().Read("players", ann).value();
    Restart();
    EXPECT_EQ(Data().Read("players", ann), saved);
    EXPECT_EQ(ToJson(*backend->Game().Players().Find(ann)), saved);
}

TEST_F(DatabaseTest, ACrashWhileSavingChangesNothing) {
    backend.reset();
    const std::string file = folder + "/test.db";
    const auto write = [&](char letter) {
        Database database(file);
        database.Transact([&] {
            for (const char* id : {"a", "b", "c"}) database.Write("boards", id, std::string(50'000, letter));
        });
    };
    const auto read = [&] {
        Database database(file);
        std::string letters;
        for (const char* id : {"a", "b", "c"}) letters += database.Read("boards", id).value_or("?").at(0);
        return letters + database.Run("PRAGMA integrity_check").at(0);
    };
    const auto killWhileSaving = [&] {  // as soon as the file grows, when other parts are written already
        Database database(file);
        const rlimit limit{std::filesystem::file_size(file), std::filesystem::file_size(file)};
        setrlimit(RLIMIT_FSIZE, &limit);
        database.Write("boards", "d", std::string(50'000, '3'));
    };
    write('2');
    EXPECT_EXIT(killWhileSaving(), testing::KilledBySignal(SIGXFSZ), "");
    EXPECT_EQ(read(), "222ok");
}

}  // namespace
}  // namespace talvenor::backend

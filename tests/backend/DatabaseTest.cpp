#include <fcntl.h>
#include <signal.h>
#include <sys/resource.h>
#include <unistd.h>

#include "BackendTest.h"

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

TEST_F(DatabaseTest, ADamagedFileIsReplacedWithThatOfTheLastStart) {
    const std::string file = folder + "/test.db", text = '"' + std::string(50'000, 'x') + '"';
    for (const char* id : {"a", "b"}) Database(file).Write("boards", id, text);
    const std::string whole = Files::Read(file).value();
    const auto erase = [&](size_t from, size_t size) {
        return std::string(whole).replace(from, size, size, '\0');
    };
    for (const std::string& damaged : {erase(4096, 16'000), erase(whole.find("xxx"), 1),
                                       whole.substr(0, whole.size() / 2), std::string()}) {
        Files::Write(file, damaged);
        for (int starts = 0; starts < 2; ++starts) {
            Database database(file);
            EXPECT_TRUE(database.Read("boards", "a")) << damaged.size();
            EXPECT_FALSE(database.Read("boards", "b")) << "it was saved after the last start";
        }
        EXPECT_TRUE(Files::Read(file + ".damaged") == damaged);
    }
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

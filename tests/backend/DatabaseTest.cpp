#include <fcntl.h>
#include <signal.h>
#include <sys/resource.h>
#include <unistd.h>

#include <fstream>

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

TEST_F(DatabaseTest, ADamagedBlockCostsNothing) {
    const std::string file = folder + "/test.db";
    constexpr size_t kBlock = 4096;
    const auto text = [](size_t length) { return '"' + std::string(length, 'x') + '"'; };
    {
        Database database(file);
        database.Transact([&] {
            for (size_t i = 0; i < 20; ++i) {
                database.Write("players", std::to_string(i), text(i * 500));
                database.Write("logins", std::string(600, static_cast<char>('a' + i)), "player");
            }
        });
    }
    for (size_t block = 0; block * kBlock < std::filesystem::file_size(file); ++block) {
        std::fstream(file, std::ios::in | std::ios::out | std::ios::binary)
            .seekp(static_cast<std::streamoff>(block * kBlock))
            .write(std::string(kBlock, '\0').data(), kBlock);
        Database database(file);
        for (size_t i = 0; i < 20; ++i) {
            EXPECT_EQ(database.Read("players", std::to_string(i)), text(i * 500)) << "block " << block;
            EXPECT_EQ(database.Read("logins", std::string(600, static_cast<char>('a' + i))), "player");
        }
    }
}

TEST_F(DatabaseTest, IfBothFilesAreDamagedBothAreKept) {
    const std::string file = folder + "/test.db", copy = folder + "/test.copy.db";
    const auto write = [&](std::initializer_list<const char*> ids) {
        Database database(file);
        for (const std::string id : ids) database.Write("players", id, '"' + id + '"');
    };
    write({"ann", "bob"});
    const auto damage = [](const std::string& where, const std::string& record) {
        std::string bytes = Files::Read(where).value();
        bytes[bytes.find(record)] = '\0';
        Files::Write(where, bytes);
        return bytes;
    };
    damage(file, "\"ann\"");
    const std::string other = damage(copy, "\"bob\"");
    EXPECT_EQ(Database(file).Read("players", "bob"), "\"bob\"");
    EXPECT_TRUE(Files::Read(file + ".damaged") == other) << "which still has ann";
    write({"cid"});
    write({"dan"});
    EXPECT_FALSE(std::filesystem::exists(file + ".damaged-2")) << "nothing new is damaged";
    const std::string later = damage(copy, "\"bob\"");
    write({});
    EXPECT_TRUE(Files::Read(file + ".damaged") == other);
    EXPECT_TRUE(Files::Read(file + ".damaged-2") == later);
}

TEST_F(DatabaseTest, ACrashWhileSavingHarmsNeitherTheRecordsNorABackupThatIsPutBack) {
    backend.reset();
    const std::string file = folder + "/test.db", backup = folder + "/backup.db";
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
    write('1');
    std::filesystem::copy_file(file, backup);
    write('2');
    EXPECT_EXIT(killWhileSaving(), testing::KilledBySignal(SIGXFSZ), "");
    EXPECT_EQ(read(), "222ok");
    EXPECT_EXIT(killWhileSaving(), testing::KilledBySignal(SIGXFSZ), "");
    std::filesystem::copy_file(backup, file, std::filesystem::copy_options::overwrite_existing);
    EXPECT_EQ(read(), "111ok");
}

}  // namespace
}  // namespace talvenor::backend

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "engine/Loop.h"
#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/io/Gzip.h"
#include "engine/io/Preferences.h"

namespace talvenor {

TEST(Files, PathsFromOutsideStayInside) {
    for (const char* path : {"a", "a/b.tsv", "a/..b", ""}) EXPECT_TRUE(Files::StaysInside(path)) << path;
    for (const char* path : {"/a", "..", "a/../b", "a/..", "a\\..\\b"})
        EXPECT_FALSE(Files::StaysInside(path)) << path;
}

TEST(Files, AFailedWriteLeavesNothingBehind) {
    const std::string file = Files::Data("taken");
    std::filesystem::create_directories(file + "/by a folder");
    EXPECT_ANY_THROW(Files::Write(file, "x"));
    EXPECT_FALSE(std::filesystem::exists(file + ".new"));
}

TEST(Preferences, KeepEachTypeAndAreThePlayersOnly) {
    Preferences::SetInt("speed", 2);
    Preferences::SetFloat("sound", 1);
    Preferences::SetText("token", "Ünï\n");
    Preferences::Save();
    Preferences::SetInt("speed", 3);
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("speed"), 2);
    EXPECT_EQ(Preferences::GetFloat("sound"), 1);
    EXPECT_EQ(Preferences::GetText("token"), "Ünï\n");
    EXPECT_EQ(Preferences::GetInt("token", 7), 7);
    struct stat file;
    ASSERT_EQ(stat(Files::Data("preferences.json").c_str(), &file), 0);
    EXPECT_EQ(file.st_mode & 0777, 0600u);
    Preferences::Remove("token");
    Preferences::Save();
    Preferences::Reload();
    EXPECT_FALSE(Preferences::Has("token"));
    EXPECT_TRUE(Preferences::Has("speed"));
}

TEST(Preferences, OutlastAKillFromTheNextFrameOn) {
    Preferences::SetInt("speed", 4);
    Loop::Frame(0);
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("speed"), 4);
}

TEST(Preferences, SurviveTheEndOfTheProgramWhileTheyAreSaved) {
    for (int delay = 0; delay < 20; ++delay) {
        Preferences::Reload();
        Preferences::SetText("long", std::string(200'000, 'x'));
        Preferences::SetInt("written", 1);
        Preferences::Save();
        pid_t child = fork();
        if (child == 0)
            for (int i = 2;; ++i) Preferences::SetInt("written", i), Preferences::Save();
        usleep(500 + 700 * delay);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        Preferences::Reload();
        ASSERT_EQ(Preferences::GetText("long").size(), 200'000u);
        ASSERT_GE(Preferences::GetInt("written"), 1);
    }
    Preferences::RemoveAll();
}

TEST(Preferences, DamagedFileIsKeptAndReported) {
    Files::Write(Files::Data("preferences.json"), "{\"speed\": ");
    std::string logged;
    LogWatcher watcher([&](LogLevel, std::string_view line) { logged = line; });
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("speed", 1), 1);
    EXPECT_NE(logged.find("damaged"), logged.npos);
    EXPECT_EQ(Files::Read(Files::Data("preferences.json.damaged")), "{\"speed\": ");
}

TEST(Gzip, RefusesDamagedAndHugeData) {
    std::string bytes(1'000'000, 'a'), packed = Gzip(bytes);
    EXPECT_LT(packed.size(), 2000u);
    EXPECT_EQ(Gunzip(packed), bytes);
    EXPECT_EQ(Gunzip(packed, bytes.size()), bytes);
    EXPECT_EQ(Gunzip(packed, bytes.size() - 1), std::nullopt);
    EXPECT_EQ(Gunzip(packed.substr(0, packed.size() - 9)), std::nullopt);
    packed[packed.size() / 2] ^= 1;
    EXPECT_EQ(Gunzip(packed), std::nullopt);
    EXPECT_EQ(Gunzip(Gzip("")), "");
}

}  // namespace talvenor

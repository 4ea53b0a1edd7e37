#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/describe/Asset.h"

namespace talvenor {

// A misspelt member costs a skill its effect and the game only a line in the log.
TEST(SkillAssets, LoadWithoutComplaint) {
    LogWatcher watcher([](LogLevel level, std::string_view line) {
        if (level == LogLevel::Error) ADD_FAILURE() << line;
    });
    std::vector<std::string> paths = Assets::Below("Skills");
    EXPECT_GT(paths.size(), 200u);
    for (const std::string& path : paths) EXPECT_TRUE(Assets::Load(path)) << path;
}

}  // namespace talvenor

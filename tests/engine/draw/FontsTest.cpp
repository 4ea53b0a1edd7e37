#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/draw/Fonts.h"
#include "engine/io/Files.h"

namespace talvenor {
namespace {

TEST(Fonts, DamagedFilesHideNoGoodFont) {
    // In a separate process, because each process looks for fonts only once.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto start = [] {
        const std::filesystem::path share = Files::Data("share");
        std::filesystem::create_directories(share / "fonts" / "NotoSans-Regular.ttf");
        std::ofstream(share / "fonts" / "NotoSans-Bold.ttf") << "damaged";
        setenv("XDG_DATA_DIRS", share.c_str(), 1);  // comes before the system's folders
        return Fonts::Find('a', false) == 0 && Fonts::Find('a', true) == 1 ? 0 : 1;
    };
    EXPECT_EXIT(std::exit(start()), testing::ExitedWithCode(0), "");
}

}  // namespace
}  // namespace talvenor

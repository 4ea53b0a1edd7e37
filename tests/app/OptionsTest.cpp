#include <gtest/gtest.h>

#include <stdexcept>
#include <vector>

#include "app/Options.h"

namespace talvenor {

TEST(Options, ReadsEveryOption) {
    std::vector<const char*> arguments = {"--headless", "--stage",    "12",           "--seed",  "4294967295",
                                          "--server",   "http://h:1", "--screenshot", "a b.png", "--at",
                                          "2.5",        "--try",      "Ares:Bram"};
    Options options = Options::Parse(arguments);
    EXPECT_TRUE(options.headless);
    EXPECT_EQ(options.stage, 12);
    EXPECT_EQ(options.seed, 4294967295u);
    EXPECT_EQ(options.server, "http://h:1");
    EXPECT_EQ(options.screenshot, "a b.png");
    EXPECT_EQ(options.screenshotAt, 2.5);
    EXPECT_EQ(options.teamsToTry, "Ares:Bram");
}

TEST(Options, RefusesWhatItCannotUse) {
    for (std::vector<const char*> arguments : std::vector<std::vector<const char*>>{{"--stage"},
                                                                                    {"--stage", "0"},
                                                                                    {"--stage", "3x"},
                                                                                    {"--seed", "-1"},
                                                                                    {"--at", "nan"},
                                                                                    {"--size", "100x8193"},
                                                                                    {"--fast"},
                                                                                    {"7"}})
        EXPECT_THROW(Options::Parse(arguments), std::invalid_argument) << arguments.front();
}

}  // namespace talvenor

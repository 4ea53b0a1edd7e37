#include <gtest/gtest.h>

#include "app/StageBattle.h"

namespace talvenor {

TEST(StageBattle, RefusesTeamsThatCannotFight) {
    for (const char* teams :
         {"Nobody", "Ares,Nobody", "Ares:Nobody", ":Ares", "Ares,Ares,Ares,Ares,Ares,Ares,Ares,Ares"})
        EXPECT_NE(StageBattle::Try(teams), "") << teams;
}

}  // namespace talvenor

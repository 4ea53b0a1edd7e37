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

}  // namespace
}  // namespace talvenor::backend

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>

#include <fstream>
#include <optional>
#include <stdexcept>

#include "app/LocalBackend.h"
#include "engine/io/Files.h"

namespace talvenor {
namespace {

TEST(LocalBackend, NoticesACrashAndCanBeStartedAgain) {
    std::optional<LocalBackend> servers(std::in_place);
    EXPECT_TRUE(servers->IsRunning());
    pid_t process = 0;
    std::ifstream("/proc/thread-self/children") >> process;
    ASSERT_GT(process, 0);
    kill(process, SIGKILL);
    siginfo_t end;
    waitid(P_PID, process, &end, WEXITED | WNOWAIT);
    EXPECT_FALSE(servers->IsRunning());
    servers.emplace();
    EXPECT_TRUE(servers->IsRunning());
}

TEST(LocalBackend, DoesNotShareItsData) {
    const LocalBackend servers;
    EXPECT_TRUE(Files::Read(Files::Data("backend/records.db"))) << "Players begin anew. Keep the names.";
    EXPECT_THROW(LocalBackend(), std::runtime_error);
    EXPECT_TRUE(servers.IsRunning());
}

}  // namespace
}  // namespace talvenor

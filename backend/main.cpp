#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <random>
#include <system_error>
#include <thread>

#include "Backend.h"
#include "HousePlayers.h"
#include "engine/io/Files.h"
#include "engine/math/Random.h"
#include "model/config/GameConfigManager.h"
#include "model/net/transport/Doorbell.h"

using namespace talvenor;
using namespace std::chrono_literals;

static std::atomic<bool> isEnding = false;

/// The game keeps the other end of our input open as long as it runs, and it closes however that ends.
static void FollowGame() {
    char ignored[64];
    while (read(STDIN_FILENO, ignored, sizeof ignored) > 0) continue;
    isEnding = true;
    Doorbell::Ring();
}

/// Two at once would write over each other's files. One that is just ending may finish.
static bool LockFolder(const std::string& folder) {
    std::filesystem::create_directories(folder);
    int lock = open((folder + "/lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    if (lock < 0)
        throw std::system_error(errno, std::generic_category(), "nothing can be written to " + folder);
    for (int tries = 0; tries < 30; ++tries) {
        if (flock(lock, LOCK_EX | LOCK_NB) == 0) return true;
        usleep(100'000);
    }
    return false;
}

int main() {
    // The address goes out alone; whatever else is written belongs to the log.
    int address = dup(STDOUT_FILENO);
    dup2(STDERR_FILENO, STDOUT_FILENO);
    std::signal(SIGPIPE, SIG_IGN);
    std::signal(SIGXFSZ, SIG_IGN);  // a file that may not grow is refused like one on a full disk
    // Ctrl-C and a closed terminal are for the game.
    std::signal(SIGINT, SIG_IGN);
    std::signal(SIGHUP, SIG_IGN);
    std::signal(SIGTERM, [](int) { isEnding = true; });  // as soon as all that has begun is written
    try {
        Files::CheckContent();
        std::string folder = Files::Data("backend");
        if (!LockFolder(folder)) {
            std::fputs("Talvenor is running already.\n", stderr);
            return 1;
        }
        GameConfigManager::LoadAll();
        Random::Battle().Seed(std::random_device()());  // for summons
        backend::Backend backend(folder);
        backend::HousePlayers others(backend.Game());
        dprintf(address, "%s\n", backend.Url().c_str());
        std::thread(FollowGame).detach();
        while (!isEnding) {
            backend.Update(others.IsBusy() ? 0ms : 500ms);
            others.Update();
        }
    } catch (const std::exception& error) {
        std::fprintf(stderr, "The local back end has to stop: %s\n", error.what());
        return 1;
    }
    return 0;
}

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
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
#include "ComputerPlayers.h"
#include "engine/io/Files.h"
#include "engine/math/Random.h"
#include "model/config/GameConfigManager.h"
#include "model/net/transport/WakeEvent.h"

using namespace talvenor;
using namespace std::chrono_literals;

static std::atomic<bool> isEnding = false;

/// Ends the back end with the game. The game holds the other end of standard input open, which closes even if
/// the game crashes.
static void WaitForGameToEnd() {
    char ignored[64];
    while (read(STDIN_FILENO, ignored, sizeof ignored) > 0) continue;
    isEnding = true;
    WakeEvent::Notify();
}

/// Makes sure that only one back end uses the folder: two would overwrite each other's data. Waits for one
/// that is just ending.
static bool LockFolder(const std::string& folder) {
    std::filesystem::create_directories(folder);
    const int file = open((folder + "/lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    if (file < 0) throw std::system_error(errno, std::generic_category(), "can't write to " + folder);
    for (int tries = 0; tries < 30; ++tries) {
        if (flock(file, LOCK_EX | LOCK_NB) == 0) return true;
        if (errno != EWOULDBLOCK)
            throw std::system_error(errno, std::generic_category(), "can't lock " + folder);
        usleep(100'000);
    }
    return false;
}

int main() {
    // Standard output is only for the address; everything else goes to the log.
    int address = dup(STDOUT_FILENO);
    dup2(STDERR_FILENO, STDOUT_FILENO);
    umask(077);  // only the current user may read the players' data
    std::signal(SIGPIPE, SIG_IGN);
    std::signal(SIGXFSZ, SIG_IGN);  // writing beyond the size limit fails as on a full disk
    // Ctrl-C and a closed terminal are for the game.
    std::signal(SIGINT, SIG_IGN);
    std::signal(SIGHUP, SIG_IGN);
    std::signal(SIGTERM, [](int) { isEnding = true; });  // ends when everything in progress is written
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
        backend::ComputerPlayers others(backend.Game());
        dprintf(address, "%s\n", backend.Url().c_str());
        std::thread(WaitForGameToEnd).detach();
        while (!isEnding) {
            backend.Update(others.IsBusy() ? 0ms : 500ms);
            others.Update();
        }
    } catch (const std::exception& error) {
        std::fprintf(stderr, "The servers on this machine have stopped: %s\n", error.what());
        return 1;
    }
    return 0;
}

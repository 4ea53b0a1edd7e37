#include <fcntl.h>
#include <spdlog/spdlog.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

#include "Measure.h"
#include "app/LocalBackend.h"
#include "assets/SpriteResource.h"
#include "engine/Loop.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/HugePages.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Rasterizer.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/time/After.h"
#include "engine/time/MainThread.h"
#include "engine/ui/Button.h"
#include "net/accounts/PlayFabWebClient.h"
#include "ui/UIDialog.h"
#include "ui/UIDialogManager.h"

using namespace talvenor;

namespace {

/// The buttons of pages that players see every day, in the order in which they are tapped. Those of the
/// menu's own pages have numbers; a second tap opens the next tab of the page.
constexpr std::array kTaps{"btnWorldMap",   "btnMerchant",     "btnQuest",     "btnMail",        "ico_bag",
                           "btnHallOfFame", "btnSettings",     "ButtonEvents", "btnFastRewards", "IdleChest",
                           "Current",       "avatar",          "buttons3",     "txt_shard",      "gearWeapon",
                           "buttons0",      "buttons0",        "buttons1",     "TowerUI",        "DungeonUI",
                           "BountyUI",      "ColosseumUI",     "Arena",        "ColosseumUI",    "Tournament",
                           "ColosseumUI",   "GrandTournament", "buttons4",     "buttons4",       "buttons4",
                           "buttons2",      "btnStartBattle"};
using Times = std::array<double, kTaps.size()>;  // milliseconds of the slowest frame after each

/// Returns the processor time of all threads in milliseconds, which other programs hardly affect.
double Spent() {
    timespec time{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

/// Runs and draws a frame as on a machine without a graphics card, and returns its time.
double Frame() {
    constexpr int kWidth = 1080, kHeight = 1920;
    static std::vector<uint32_t> pixels(kWidth * kHeight);
    const double before = Spent();
    Loop::Frame(1.0 / 60);
    DrawList list(kWidth, kHeight, 1);
    Painter painter(list);
    Screen::Draw(painter);
    Rasterize(list, pixels.data(), kWidth);
    const double spent = Spent() - before;
    std::this_thread::sleep_for(std::chrono::milliseconds(1));  // gives the server time
    return spent;
}

/// Runs frames until all requested data has come and all fades have ended. Returns the time of the slowest.
double SlowestFrame() {
    constexpr int kFades = 15, kMax = 5000;
    double slowest = 0;
    for (int frame = 0; frame < kFades || (frame < kMax && MainThread::IsAwaiting()); ++frame)
        slowest = std::max(slowest, Frame());
    return slowest;
}

double Tap(const char* name) {
    const auto button = [name] {
        const Ref<SceneObject> found = Scenes::Find(name);
        return found ? Ref(found->GetInParents<Button>()) : nullptr;
    };
    if (!button() || !button()->Owner().GetInParents<UIDialog>()) {
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.5);
    }
    const Ref<Button> found = button();
    if (!found) throw std::runtime_error(std::string("there is no ") + name);
    AfterUnscaled(0, [found] { found->Click(); });
    return SlowestFrame();
}

/// Logs in as an advanced player, and opens all pages for the first time.
Times LookAtAll() {
    spdlog::set_level(spdlog::level::err);
    const LocalBackend backend;
    PlayFabWebClient accounts(backend.Url());
    PlayFabClient::Instance = &accounts;
    UseHugePages();
    Screen::SetWatched(true);
    SpriteResource::LoadCacheSprites();
    Scenes::Load("scene_startup");
    while (!Scenes::Find(kTaps[0])) Frame();
    // The menu begins with dialogs about what is new today, one after the other.
    for (int second = 0; second < 8; ++second) {
        Loop::Run(1);
        UIDialogManager::Instance().HideAllActiveDialogs();
    }
    SlowestFrame();  // that of the menu itself
    Times times;
    std::ranges::transform(kTaps, times.begin(), &Tap);
    Loop::Quit();
    return times;
}

/// Does the same in a process of its own, where nothing is loaded yet.
Times LookAtAllAnew(const std::string& home) {
    std::filesystem::remove_all(home);
    setenv("XDG_DATA_HOME", home.c_str(), 1);
    int ends[2];
    if (std::system("tools/grown-player $XDG_DATA_HOME >/dev/null") || pipe2(ends, O_CLOEXEC))
        throw std::runtime_error("there is no player");
    Times times{};
    const pid_t game = fork();
    if (game == 0) {
        times = LookAtAll();
        _exit(write(ends[1], &times, sizeof times) != sizeof times);
    }
    close(ends[1]);
    const bool isDone = read(ends[0], &times, sizeof times) == sizeof times;
    close(ends[0]);
    waitpid(game, nullptr, 0);
    std::filesystem::remove_all(home);
    if (!isDone) throw std::runtime_error("the game did not show all pages");
    return times;
}

}  // namespace

// The slowest frame in which a page opens for the first time. PAGES=1 ./bench --quick slowest-frame prints it
// for each page.
MEASURE("slowest-frame", "ms") {
    constexpr int kTimes = 3;
    const std::string home =
        std::filesystem::temp_directory_path() / ("talvenor-pages-" + std::to_string(getpid()));
    Times best;
    best.fill(HUGE_VAL);
    for (int time = 0; time < kTimes; ++time)
        std::ranges::transform(best, LookAtAllAnew(home), best.begin(),
                               [](double a, double b) { return std::min(a, b); });
    if (std::getenv("PAGES"))
        for (size_t i = 0; i < kTaps.size(); ++i) std::fprintf(stderr, "%-18s %5.1f\n", kTaps[i], best[i]);
    return *std::ranges::max_element(best);
}

#include <spdlog/sinks/rotating_file_sink.h>
#include <spdlog/spdlog.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <optional>
#include <random>
#include <stdexcept>
#include <thread>

#include "app/DialogPreview.h"
#include "app/LocalBackend.h"
#include "app/Options.h"
#include "app/StageBattle.h"
#include "assets/SpriteResource.h"
#include "assets/audio/AudioCassette.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "engine/Loop.h"
#include "engine/Window.h"
#include "engine/core/Guard.h"
#include "engine/core/Messages.h"
#include "engine/draw/HugePages.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"
#include "engine/io/Content.h"
#include "engine/io/Files.h"
#include "engine/io/Settings.h"
#include "engine/math/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/time/After.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScreenTemplates.h"
#include "foundation/SceneName.h"
#include "foundation/SessionReset.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "model/config/GameConfigManager.h"
#include "modes/campaign/UIBattleTab.h"
#include "net/ReturnToLogin.h"
#include "net/accounts/PlayFabWebClient.h"
#include "net/api/APINetworkHandler.h"
#include "platform/PlatformUtils.h"
#include "pvp/battle_server/ServerBattle.h"
#include "ui/UIDialogManager.h"
#include "ui/UIMessageBox.h"

using namespace talvenor;

/// Returns true if the game waits for somebody to read a message, or can't go on at all.
static bool IsWaitingForUser() {
    if (Loop::IsQuitting()) return true;
    const Ref<UIMessageBox> message = Scenes::Find<UIMessageBox>();
    const Ref<UIDialog> dialog = UIDialogManager::Instance().GetTopDialogShowing();
    return (message && message->isShown()) || (dialog && UIDialogManager::BlocksGame(dialog->dialogName));
}

/// Runs the game until `condition` is true. Returns false if it waits for somebody instead, or takes too
/// long.
template <class Condition>
static bool WaitFor(Condition condition) {
    using namespace std::chrono;
    const auto end = steady_clock::now() + 2min;  // the first login is long on a slow disk
    while (!condition()) {
        if (IsWaitingForUser() || steady_clock::now() > end) return false;
        Loop::RunRealTimeFrame();
        std::this_thread::sleep_for(10ms);
    }
    return true;
}

/// Logs in and sends the saved team into the next battle, for a game without a window.
static bool BeginNextBattle() {
    return WaitFor([] {
        const Ref<UIDialog> dialog = UIDialogManager::Instance().GetTopDialogShowing();
        const Ref<UIBattleTab> menu = Scenes::Find<UIBattleTab>();
        if (const auto setup = dialog.As<PopupSetupTeam>())
            setup->OnClickedBattle();
        else if (menu && menu->btnStartBattle->IsInteractable())
            menu->OnPlayClick();
        return GameManager::instance && GameManager::instance->IsBattlePhase();
    });
}

static void PrintOutcome() {
    const GameManager& battle = *GameManager::instance;
    std::printf("%sresult %s seconds %.1f steps %d\n", StageBattle::Report().c_str(),
                std::string(ToString(battle.battleResult)).c_str(), battle.Steps() / 60.0, battle.Steps());
    std::fflush(stdout);
}

/// Fights one battle without a window, and prints the result. In the campaign the server is told, too.
static int FightHeadless(bool isInCampaign) {
    if (isInCampaign && !BeginNextBattle()) {
        std::fputs("The login has failed.\n", stderr);
        return 1;
    }
    StageBattle::FightToTheEnd();
    PrintOutcome();
    if (isInCampaign && !WaitFor([] { return UIDialogManager::Instance().GetTopDialogShowing(); })) {
        std::fputs("The server has not accepted the result.\n", stderr);
        return 1;
    }
    return 0;
}

static void UseServer(PlayFabWebClient& accounts, const std::string& server) {
    if (server.empty()) return;
    PlayFabClient::Instance = &accounts;
    // That server also keeps the bundles and replays, unless the settings name another address.
    for (const auto& [setting, path] : {std::pair{"bundles.url", "/bundles"}, {"replays.url", "/replays/"}})
        if (Settings::Get(setting).empty()) Settings::Set(setting, server + path);
}

static void ShowStartupError(const Options& options, const std::string& why) {
    std::fprintf(stderr, "%s\n", why.c_str());
    if (!options.headless && options.screenshot.empty()) Window::ShowStartupError("Talvenor", why);
}

/// Starts the game's own servers again if they have crashed. They have another address then.
static void Revive(std::optional<LocalBackend>& own, PlayFabWebClient& accounts) {
    if (own && own->IsRunning()) return;
    own.emplace();
    for (const char* setting : {"bundles.url", "replays.url"})
        if (accounts.IsServiceUrl(Settings::Get(setting))) Settings::Set(setting, "");
    accounts.MoveTo(own->Url());
    UseServer(accounts, own->Url());
}

/// Also writes the log into a file, for players who start the game from the menu. The former one stays.
static void LogIntoFile() {
    Guarded("the log file", [] {
        constexpr size_t kMax = 10 << 20;  // bytes
        spdlog::default_logger()->sinks().push_back(
            std::make_shared<spdlog::sinks::rotating_file_sink_mt>(Files::Data("game.log"), kMax, 1, true));
        spdlog::flush_on(spdlog::level::info);  // or else a crash would take the last lines with it
    });
}

static int Play(const Options& options) {
    if (!options.headless) UseHugePages();
    std::optional<LocalBackend> own;
    try {
        Files::CheckContent();
        if (options.server.empty() && options.NeedsServer()) {
            own.emplace();
            LogIntoFile();
        }
    } catch (const std::runtime_error& error) {
        ShowStartupError(options, std::string("The game can't start. ") + error.what());
        return 1;
    }
    const std::string server = own ? own->Url() : options.server;
    PlayFabWebClient accounts(server);
    UseServer(accounts, server);
    int exitCode = 0;
    if (own) {
        OnSessionReset().Add([&] {
            try {
                Revive(own, accounts);
            } catch (const std::runtime_error& error) {
                ShowStartupError(options, std::string("The game can't go on. ") + error.what());
                exitCode = 1;
                Loop::Quit();
            }
        });
        // After a crash the servers can't be reached at their old address, and only a new login starts them
        // again.
        APINetworkHandler::OnReconnect().Add([&] {
            if (!own->IsRunning()) ReturnToLogin();
        });
    }
    PlatformUtils::isHeadless = options.headless;
    Random::Battle().Seed(options.seed ? *options.seed : std::random_device()());
    if (!options.screenshot.empty()) Screen::SetPixels(options.width, options.height);
    AudioCassette::Open();  // a fight may begin at once, and asks for its music
    if (!options.dialog.empty()) {
        if (!DialogPreview::Open(options.dialog)) {
            std::fprintf(stderr, "There is no dialog %s.\n", options.dialog.c_str());
            return 1;
        }
    } else if (!options.teamsToTry.empty()) {
        if (const std::string error = StageBattle::Try(options.teamsToTry); !error.empty()) {
            std::fprintf(stderr, "%s\n", error.c_str());
            return 1;
        }
    } else if (!options.stage) {
        Scenes::Load("scene_startup");
    } else if (!StageBattle::Start(*options.stage)) {
        std::fprintf(stderr, "There is no stage %d.\n", *options.stage);
        return 1;
    }
    if (options.cells) StageBattle::ShowCellNumbers();
    if (!options.screenshot.empty())
        return Window::Screenshot(options.screenshot, options.screenshotAt) ? 0 : 1;
    if (!options.headless && Window::Open("Talvenor", *Pictures::Find("talvenor"))) {
        AfterUnscaled(0.01f, SpriteResource::LoadCacheSprites);  // the title is seen first
        // New content clears the cache of pictures, so it has to be filled again.
        Content::OnChanged().Add([](const std::string&) { SpriteResource::LoadCacheSprites(); });
        // Without a server there is no dialog with the result, so it is printed.
        if (options.stage) Messages::Of(MessageType::OnEndBattle).Add([](BattleResult) { PrintOutcome(); });
        Window::Run();
        return exitCode;
    }
    if (!options.teamsToTry.empty() || !options.dialog.empty()) {
        std::fputs("This needs a display. Without one, add --screenshot FILE to get a picture.\n", stderr);
        return 1;
    }
    const int code = FightHeadless(!options.stage);
    Loop::Quit();
    return code;
}

/// Decides one match of the grand tournament and tells its coordinator.
static int DecideMatch(const BattleServerArguments& arguments) {
    using namespace std::chrono;
    const std::string server = Settings::Get("playFab.url");
    PlayFabWebClient accounts(server);
    UseServer(accounts, server);
    PlatformUtils::isHeadless = true;
    GameConfigManager::LoadAll();
    ServerBattle::arguments = arguments;
    Scenes::Load(SceneName::ServerOnly);
    for (auto next = steady_clock::now(); !ServerBattle::exitCode; std::this_thread::sleep_until(next)) {
        constexpr auto kFrame = 16'667us;
        next = std::max(next + kFrame, steady_clock::now());
        Loop::RunRealTimeFrame();
    }
    Loop::Quit();
    return *ServerBattle::exitCode;
}

int main(int argc, char** argv) {
    if (const auto match = BattleServerArguments::Find({argv, argv + argc})) return DecideMatch(*match);
    Options options;
    try {
        options = Options::Parse({argv + 1, argv + argc});
    } catch (const std::invalid_argument& error) {
        std::fprintf(stderr, "%s\n%s", error.what(), Options::kHelp);
        return 2;
    }
    if (options.help) {
        std::fputs(Options::kHelp, stdout);
        return 0;
    }
    if (!options.dumpTemplate.empty()) {
        std::string text = ScreenTemplates::Dump("Dialogs/" + options.dumpTemplate);
        if (text.empty()) std::fprintf(stderr, "There is no dialog %s.\n", options.dumpTemplate.c_str());
        std::fputs(text.c_str(), stdout);
        return text.empty() ? 1 : 0;
    }
    return Play(options);
}

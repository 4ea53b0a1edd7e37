#include "net/accounts/NetApiConfig.h"

#include "engine/Window.h"
#include "engine/io/Settings.h"
#include "foundation/Version.h"
#include "model/net/codes/NetAPICommand.h"

namespace talvenor {

namespace {

void PassOnFocus(bool hasFocus) {
    if (NetApiConfig::IsInstanceValid()) NetApiConfig::Instance().OnApplicationFocusOrUnPause(hasFocus);
}

}  // namespace

NetApiConfig::NetApiConfig() {
    Window::OnFocusChanged().Remove<&PassOnFocus>();
    Window::OnFocusChanged().Add<&PassOnFocus>();
    buildVersion = Settings::Get("api.buildVersion", kVersion);
    netAddressFromTitleData = Settings::Get("api.netAddressFromTitleData", "true") == "true";
    host = Settings::Get("api.host", "127.0.0.1");
    port = std::atoi(Settings::Get("api.port", "7100").c_str());
    secret = Settings::Get("api.secret");
    serverEnv =
        Settings::Get("api.serverEnv", "REAL") == "DEV" ? ServerEnvironment::DEV : ServerEnvironment::REAL;
    // After the login, the game fetches friends' heroes unnoticed.
    const std::string unnoticed = std::to_string(NetAPICommand::FRIEND_GET_SHARE_HEROES);
    for (std::string commands = Settings::Get("api.listCommandIgnoreTimeout", unnoticed);
         !commands.empty();) {
        size_t end = commands.find(',');
        listCommandIgnoreTimeout.push_back(std::atoi(commands.substr(0, end).c_str()));
        commands = end == std::string::npos ? "" : commands.substr(end + 1);
    }
}

}  // namespace talvenor

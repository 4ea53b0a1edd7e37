#include "net/accounts/NetApiConfig.h"

#include "engine/Window.h"
#include "engine/io/Settings.h"
#include "engine/text/Strings.h"
#include "foundation/Version.h"
#include "model/net/messages/MercenaryMessages.h"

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
    listCommandIgnoreTimeout = {NetAPICommand::FRIEND_GET_SHARE_HEROES};
    const std::string more = Settings::Get("api.listCommandIgnoreTimeout");
    for (const std::string_view command : Split(more, ','))
        if (const int number = std::atoi(std::string(command).c_str()))
            listCommandIgnoreTimeout.push_back(number);
}

}  // namespace talvenor

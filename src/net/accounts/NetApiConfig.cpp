#include "net/accounts/NetApiConfig.h"

#include "engine/Window.h"
#include "engine/io/Settings.h"
#include "platform/Version.h"

namespace talvenor {

namespace {

void PassOnFocus(bool hasFocus) {
    if (NetApiConfig::IsInstanceValid()) NetApiConfig::Instance().OnApplicationFocusOrUnPause(hasFocus);
}

}  // namespace

NetApiConfig::NetApiConfig() {
    Window::OnFocusChanged().Remove<&PassOnFocus>();
    Window::OnFocusChanged().Add<&PassOnFocus>();
    auto set = [](const char* name, std::string missing) {
        std::string value = Settings::Get(name);
        return value.empty() ? missing : value;
    };
    buildVersion = set("api.buildVersion", std::string(kVersion));
    netAddressFromTitleData = set("api.netAddressFromTitleData", "true") == "true";
    host = set("api.host", "127.0.0.1");
    port = std::atoi(set("api.port", "7100").c_str());
    secret = Settings::Get("api.secret");
    serverEnv = set("api.serverEnv", "REAL") == "DEV" ? ServerEnvironment::DEV : ServerEnvironment::REAL;
    for (std::string commands = Settings::Get("api.listCommandIgnoreTimeout"); !commands.empty();) {
        size_t end = commands.find(',');
        listCommandIgnoreTimeout.push_back(std::atoi(commands.substr(0, end).c_str()));
        commands = end == std::string::npos ? "" : commands.substr(end + 1);
    }
}

}  // namespace talvenor

/*
 * Reads the chat server's address and mode from the settings once, at construction, and passes the
 * window's focus changes on to whoever subscribed to the config's own event.
 */
#include "net/chat/NetChatConfig.h"

#include "engine/Window.h"
#include "engine/io/Settings.h"
#include "model/net/Debugger.h"

namespace talvenor {

namespace {

void PassOnFocus(bool hasFocus) {
    Debugger::Write("OnApplicationFocus {0}", hasFocus);
    NetChatConfig::Instance().OnApplicationFocusOrUnPause(hasFocus);
}

}  // namespace

NetChatConfig::NetChatConfig()
    : host(Settings::Get("chat.host")),
      port(std::atoi(Settings::Get("chat.port").c_str())),
      secret(Settings::Get("chat.secret")) {
    // An empty or unknown type matches none of these and leaves LIVE, just as any environment but
    // "DEV" leaves REAL.
    std::string type = Settings::Get("chat.serverType");
    if (type == "LOCAL") serverType = ServerType::LOCAL;
    if (type == "DEV") serverType = ServerType::DEV;
    if (type == "CUSTOM") serverType = ServerType::CUSTOM;
    if (Settings::Get("chat.serverEnv") == "DEV") serverEnv = ServerEnvironment::DEV;
    Window::OnFocusChanged().Add<&PassOnFocus>();
}

NetChatConfig::~NetChatConfig() { Window::OnFocusChanged().Remove<&PassOnFocus>(); }

}  // namespace talvenor

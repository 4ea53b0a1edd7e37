/*
 * Reconnects a ZKNetClient that has lost its server, and reports when that fails. OnLateFrame
 * counts time and attempts while there is no connection, and OnConnected resets both. After the
 * last attempt it pings the pages once, sends one of two messages and then rests until OnConnected
 * clears pinging_.
 */
#include "spare/realtime/NetworkConnectionHelper.h"

#include <sstream>

#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/io/Http.h"
#include "engine/io/Settings.h"
#include "engine/time/Clock.h"
#include "net/NetSignals.h"
#include "net/accounts/PlayFabClient.h"
#include "spare/realtime/ZKNetClient.h"

namespace talvenor {

NetworkConnectionHelper::NetworkConnectionHelper() {
    std::istringstream pages(Settings::Get("realtime.pingHosts"));
    for (std::string page; std::getline(pages, page, ',');) pingHosts.push_back(page);
}

void NetworkConnectionHelper::OnFirstFrame() {
    netClient_ = Owner().Get<ZKNetClient>();
    if (netClient_) netClient_->OnConnected.Add<&NetworkConnectionHelper::OnConnected>(this);
}

void NetworkConnectionHelper::OnConnected() {
    currAttemptRetry_ = 0;
    currTimeReconnect_ = 0;
    pinging_ = false;
}

void NetworkConnectionHelper::OnLateFrame() {
    if (!useAutoReconnect || pinging_ || !netClient_ || !netClient_->InitializedNetwork() ||
        netClient_->Connecting || netClient_->IsConnectedServerAPI() || !PlayFabClient::IsLoggedIn())
        return;
    if (currAttemptRetry_ >= maxAttemptRetry) {
        pinging_ = true;
        // A readable page means that the device is online and only the game's server can't be
        // reached.
        return Ping([](bool isReachable) {
            Messages::Send(isReachable ? MessageType::OnNetworkNotReached
                                       : MessageType::OnNetworkNotAvailable);
        });
    }
    currTimeReconnect_ += Clock::FrameTime();
    // With a delay of 0.1 and frames of 0.04 seconds, the third frame starts an attempt, at 0.12.
    if (currTimeReconnect_ < timeDelayReconnect) return;
    currTimeReconnect_ = 0;
    netClient_->ConnectServerAPI(false);
    ++currAttemptRetry_;
}

void NetworkConnectionHelper::Ping(std::function<void(bool)> callback) { Run(PingHosts(callback)); }

// The callback is taken by value because the routine goes on after the call that starts it has
// returned. One readable page is enough; without any pages the result is false.
Routine NetworkConnectionHelper::PingHosts(std::function<void(bool)> callback) {
    bool isReachable = false;
    for (size_t i = 0; i < pingHosts.size() && !isReachable; ++i) {
        HttpCall call = Http::Get(pingHosts[i]);
        co_await Until([&call] { return call.IsDone(); });
        isReachable = call.Response().IsSuccess();
        if (!isReachable) LogError("{}", call.Response().error);
    }
    callback(isReachable);
}

}  // namespace talvenor

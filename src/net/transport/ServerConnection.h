#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "model/net/transport/NetRouter.h"
#include "net/transport/NetClient.h"
#include "net/transport/TimeOutChecker.h"

namespace talvenor {

/// What the connections to the game server and to the chat have in common: addresses to try one after
/// another, and time-outs of requests. `Server` is the class of the player's session: ClientDataPlayer or
/// ClientChatPlayer.
template <class Server>
class ServerConnection : public Object, protected ClientReceiveNetDataHandler {
public:
    /// Returns the player's session, or null without one.
    const std::shared_ptr<Server>& Player() const { return player_; }

    /// Returns whether a request still waits for its answer. Ends with its time-out, and with the connection.
    bool IsAwaiting(int requestId) const { return timeOutChecker_.Has(requestId); }

    /// Sends a message, or returns false without a session.
    template <class Message>
    bool SendMessage(const Message& message) {
        if (!player_) return false;
        player_->Send(message, true);
        return true;
    }

protected:
    ServerConnection(const char* router, const char* client) : router_(router), netClient_(client, *this) {}

    /// Sends a request, or returns false without a session. `options` are APIRequestOptions or
    /// ChatRequestOptions.
    template <class Question, class Options>
    bool Ask(Question& question, Options& options) {
        const std::shared_ptr<Server> player = player_;
        if (!player) return false;
        router_.SendRequest(*player, question,
                            {.response = [this](auto& answer, Server&) { OnAnswer(answer.Header); },
                             .success = std::move(options.success),
                             .error = std::move(options.error),
                             .finally = std::move(options.finally)});
        if (options.timeOut > 0)
            timeOutChecker_.Add(question.Header, options.timeOut, std::move(options.onTimeOut));
        return true;
    }
    virtual void OnAnswer(const ResponseHeader& answer) { timeOutChecker_.Remove(answer.RequestId); }

    void SetServer(std::vector<std::string> addresses, int port, std::string connectionKey) {
        addresses_ = std::move(addresses);
        port_ = port;
        connectionKey_ = std::move(connectionKey);
        addressIndex_ = 0;
    }
    const std::string& Address() const { return addresses_.at(addressIndex_); }
    /// Goes on to the next address. Returns false if there is none, or after the first successful connection,
    /// because then the current address is known to be right.
    bool TakeNextAddress() {
        if (hadSuccessfulConnection_ || addressIndex_ + 1 >= addresses_.size()) return false;
        ++addressIndex_;
        return true;
    }
    /// Does the same, but only if the server couldn't be reached at the current address.
    bool TakeNextAddress(const DisconnectInfo& info) {
        const bool isOutOfReach = info.Reason == DisconnectReason::ConnectionFailed ||
                                  info.Reason == DisconnectReason::HostUnreachable;
        return isOutOfReach && TakeNextAddress();
    }

    void Perform(NetClient&, const std::shared_ptr<NetPeer>&, FrameReader& frame) override {
        const std::shared_ptr<Server> player = player_;
        if (player) router_.ReadAllPackets(frame, *player);
    }

    NetRouter<Server> router_;
    NetClient netClient_;
    TimeOutChecker timeOutChecker_{*this};
    std::shared_ptr<Server> player_;

    std::vector<std::string> addresses_;
    size_t addressIndex_ = 0;
    int port_ = 0;
    std::string connectionKey_;
    bool hadSuccessfulConnection_ = false;
};

}  // namespace talvenor

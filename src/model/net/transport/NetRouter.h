#pragma once

#include <atomic>
#include <functional>
#include <string>
#include <type_traits>
#include <unordered_map>

#include "model/net/transport/Frame.h"
#include "model/net/transport/NetPlayer.h"

namespace talvenor {

/// The callbacks for a request's answer, called in this order. The answer to a failed request usually has
/// nothing but its error. A late answer still counts.
template <class Answer, class Player>
struct RequestCallbacks {
    std::function<void(Answer&, Player&)> response = {};
    std::function<void(Answer&, Player&)> success = {};
    std::function<void(Answer&, int error)> error = {};
    std::function<void(Answer&, Player&)> finally = {};
};

/// The part of NetRouter that doesn't depend on the types of messages and players.
class NetRouterBase {
public:
    explicit NetRouterBase(std::string name) : name_(std::move(name)) {}

protected:
    using Callback = std::function<void(const AnyHeader&, FrameReader&, NetPlayer&)>;

    /// Calls the handler for the frame. Returns false if there is none.
    bool Route(FrameReader& frame, NetPlayer& player);
    void RouteSafely(FrameReader& frame, NetPlayer& player);
    static int NextId(std::atomic<int>& last);

    std::string name_;
    std::unordered_map<int, Callback> incoming_;  // by command
    std::unordered_map<int, Callback> waiting_;   // by request id
    Callback unknown_;
};

/// Turns frames into calls: requests and messages go to the subscriber of their command, answers to the
/// callbacks of their request. Either end of a connection has a router, with its own class of players.
template <class Player>
class NetRouter : public NetRouterBase {
public:
    using NetRouterBase::NetRouterBase;

    /// Sets the handler of a command. A second one for the same command replaces the first. Example:
    /// router.Subscribe<LoginRequest>([](LoginRequest& request, Player& player) {...});
    template <class Message, class Handler>
    void Subscribe(Handler handler) {
        Subscribe<Message>(CommandOf<Message>(), std::move(handler));
    }
    template <class Message, class Handler>
    void Subscribe(int command, Handler handler) {
        incoming_[command] = [handler](const AnyHeader& header, FrameReader& frame, NetPlayer& player) {
            Message message;
            frame.GetBody(TypeOf<Message>::value, &message);
            using Header = std::remove_reference_t<decltype(message.Header)>;
            if (const Header* same = std::get_if<Header>(&header))
                message.Header = *same;
            else
                static_cast<INetDataHeader&>(message.Header) = CommonPart(header);
            handler(message, static_cast<Player&>(player));
        };
    }

    /// Sets the handler of all commands without a subscriber. For servers.
    void SubscribeUnknown(std::function<void(const RequestHeader&, Player&)> handler) {
        unknown_ = [handler = std::move(handler)](const AnyHeader& header, FrameReader&, NetPlayer& player) {
            if (const auto* request = std::get_if<RequestHeader>(&header))
                handler(*request, static_cast<Player&>(player));
        };
    }

    /// Sends a request at once. The server only answers if there is a callback for success, error or the end;
    /// `response` alone isn't enough.
    template <class Question>
    void SendRequest(Player& to, Question& question,
                     RequestCallbacks<typename Question::Answer, Player> callbacks = {}) {
        if (callbacks.success || callbacks.error || callbacks.finally)
            SubscribeWaitingRequest(question, std::move(callbacks));
        to.Send(question, true);
    }
    template <class Question>
    void SubscribeWaitingRequest(Question& question,
                                 RequestCallbacks<typename Question::Answer, Player> callbacks) {
        question.Header.RequestId = GenID();
        waiting_[question.Header.RequestId] =
            [callbacks = std::move(callbacks)](const AnyHeader& header, FrameReader& frame, NetPlayer& peer) {
                typename Question::Answer answer;
                answer.Header = std::get<ResponseHeader>(header);
                auto& player = static_cast<Player&>(peer);
                frame.GetBody(TypeOf<typename Question::Answer>::value, &answer);
                if (callbacks.response) callbacks.response(answer, player);
                if (int error = answer.Header.Error) {
                    if (callbacks.error) callbacks.error(answer, error);
                } else if (callbacks.success) {
                    callbacks.success(answer, player);
                }
                if (callbacks.finally) callbacks.finally(answer, player);
            };
    }

    /// These handle one frame. If it is invalid or its subscriber fails, ReadPacket throws and ReadAllPackets
    /// logs it.
    bool ReadPacket(FrameReader& frame, Player& player) { return Route(frame, player); }
    void ReadAllPackets(FrameReader& frame, Player& player) { RouteSafely(frame, player); }

    /// Returns 1, 2 and so on. After the highest number it starts again at 1.
    static int GenID() { return NextId(IDMaker); }
    static inline std::atomic<int> IDMaker = 0;

private:
    template <class Message>
    static constexpr int CommandOf() {
        if constexpr (requires { Message::kCommand; })
            return Message::kCommand;
        else
            return Message::Question::kCommand;
    }
};

}  // namespace talvenor

#pragma once

#include <memory>

#include "model/net/messages/INetData.h"
#include "model/net/transport/Frame.h"
#include "model/net/transport/NetPeer.h"

namespace talvenor {

/// A player and his connection. On a client, it leads to the server; on a server, to the player's client.
class NetPlayer {
public:
    Text PlayerId;
    /// Given by the server at login. Once it is set, all requests carry it.
    Text Token;

    explicit NetPlayer(Text playerId, std::shared_ptr<NetPeer> peer = nullptr, Text token = nullptr)
        : PlayerId(std::move(playerId)), Token(std::move(token)), peer_(std::move(peer)) {}
    virtual ~NetPlayer() = default;

    /// Returns whether the player is logged in and connected.
    bool IsValidConnection() const { return !Token.empty() && IsConnected(); }
    bool IsConnected() const { return peer_ && peer_->IsConnected(); }
    const std::shared_ptr<NetPeer>& Peer() const { return peer_; }

    template <class Message>
    void Send(const Message& message, bool flush = false) {
        SendFrame(message.Header, TypeOf<Message>::value, &message, flush);
    }
    void Flush();

    /// For servers: answers a request, unless its sender does not wait for it.
    template <class Question, class Answer>
    void Reply(const Question& question, Answer answer, int error = 0) {
        if (question.Header.RequestId == 0) return;
        answer.Header = AnswerHeader(question.Header, error);
        Send(answer, true);
    }
    /// Does the same with an answer that has nothing but the error.
    void Refuse(const RequestHeader& question, int error);
    template <class Question>
    void Refuse(const Question& question, int error) {
        Refuse(question.Header, error);
    }

    /// Continues over another connection, on which the player first has to log in.
    void Connect(std::shared_ptr<NetPeer> peer) {
        peer_ = std::move(peer);
        Token = nullptr;
    }
    void Disconnect();
    /// Ends the connection. Over UDP, the other side learns why: see KickReason.
    void Kick(int reason);

private:
    static ResponseHeader AnswerHeader(const RequestHeader& question, int error);
    void SendFrame(const RequestHeader& header, const Type& type, const void* message, bool flush);
    void SendFrame(const ResponseHeader& header, const Type& type, const void* message, bool flush);
    void SendBody(const Type& type, const void* message, bool flush);

    std::shared_ptr<NetPeer> peer_;
    FrameWriter writer_;
};

}  // namespace talvenor

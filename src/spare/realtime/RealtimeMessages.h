#pragma once

#include <functional>
#include <memory>

#include "engine/values/List.h"
#include "spare/realtime/RealtimeCodes.h"

namespace talvenor {

class FrameReader;
class FrameWriter;

class ZKUBaseRequest {
public:
    explicit ZKUBaseRequest(RequestType type) : type_(type) {}
    virtual ~ZKUBaseRequest() = default;
    RequestType GetRequestType() const { return type_; }
    virtual void Write(FrameWriter& body) const = 0;

private:
    RequestType type_;
};

/// An answer. Derived classes inherit the constructor. The body is only read if the error code is OK.
class ZKUBaseReceiveResponse {
public:
    explicit ZKUBaseReceiveResponse(talvenor::ErrorCode code) : ErrorCode(code) {}
    virtual ~ZKUBaseReceiveResponse() = default;
    const talvenor::ErrorCode ErrorCode;

    virtual void Read(FrameReader& body) = 0;
    virtual void Execute() {}

    /// Reads an answer, which is null if none came in time.
    template <class Response>
    static std::unique_ptr<Response> GetResponseData(FrameReader* answer) {
        auto response = std::make_unique<Response>(ReadErrorCode(answer));
        response->ReadAndExecute(answer);
        return response;
    }

private:
    static talvenor::ErrorCode ReadErrorCode(FrameReader* answer);
    void ReadAndExecute(FrameReader* answer);
};

/// Handles a message that the server sends by itself. Made anew for each message.
class ZKUBaseMessageReceiver {
public:
    virtual ~ZKUBaseMessageReceiver() = default;
    virtual void Read(FrameReader& body) = 0;
    virtual void Process() = 0;
};

/// A message that gets no answer. It has a number for one SenderType, and 0 for the others.
class ZKUBaseMessageSender {
public:
    explicit ZKUBaseMessageSender(MessageToServer type) : toServer_(type) {}
    explicit ZKUBaseMessageSender(MessageFromBattleClient type) : fromBattleClient_(type) {}
    explicit ZKUBaseMessageSender(MessageFromBattleServer type) : fromBattleServer_(type) {}
    virtual ~ZKUBaseMessageSender() = default;

    int GetId(SenderType destination) const;
    virtual void Write(FrameWriter& body) const = 0;

private:
    MessageToServer toServer_{};
    MessageFromBattleClient fromBattleClient_{};
    MessageFromBattleServer fromBattleServer_{};
};

/// A request that waits for its answer.
class ZKURequestUnit {
public:
    enum class State { None, Requesting, Completed, Timeout };
    /// Called with null if the time is over.
    using Callback = std::function<void(FrameReader* answer, const ZKURequestUnit&)>;

    ZKURequestUnit(std::shared_ptr<ZKUBaseRequest> request, Callback callback, float timeOut);

    const std::shared_ptr<ZKUBaseRequest> Request;
    const int Id;
    const float TimeOut;  // seconds
    float TimeElapsed = 0;
    State StateStatus = State::Requesting;

    bool IsTimeOut() const { return TimeOut <= TimeElapsed; }
    /// Only the first call of either function counts.
    void OnCompleted(FrameReader& answer) { End(State::Completed, &answer); }
    void OnTimeout() { End(State::Timeout, nullptr); }

private:
    void End(State state, FrameReader* answer);

    Callback callback_;
};

struct MsgEndGame : ZKUBaseMessageSender {
    explicit MsgEndGame(int sessionId)
        : ZKUBaseMessageSender(MessageToServer::SESSION_END_BATTLE), sessionId(sessionId) {}
    int sessionId;
    void Write(FrameWriter& body) const override;
};

struct MsgUserQuitGame : ZKUBaseMessageSender {
    MsgUserQuitGame(int sessionId, Text pfId, List<int> quests)
        : ZKUBaseMessageSender(MessageToServer::SESSION_USER_QUIT_GAME),
          sessionId(sessionId),
          pfId(std::move(pfId)),
          quests(std::move(quests)) {}
    int sessionId;
    Text pfId;
    List<int> quests;  // can be missing
    void Write(FrameWriter& body) const override;
};

}  // namespace talvenor

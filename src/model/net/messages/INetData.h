#pragma once

#include "engine/describe/Enum.h"
#include "engine/values/Text.h"

namespace talvenor {

ENUM(ENetType, int, REQUEST = 1, RESPONSE = 2, MESSAGE = 3)

/// Sent in front of a message's body.
struct INetDataHeader {
    ENetType NetType{};
    int NetCommand = 0;
    int RequestId = 0;  // 0: the sender doesn't wait for an answer
};
struct RequestHeader : INetDataHeader {
    Text Token;
};
struct ResponseHeader : INetDataHeader {
    int Error = 0;
};

/// What all messages share. They are plain records: HeroAscendRequest{.heroId = 7}.
struct INetData {
    /// Returns whether the members are valid for the command. The servers refuse messages that aren't.
    bool IsValid() const { return true; }
};

template <int Command, class AnswerType = void, ENetType Type = ENetType::REQUEST>
struct Request : INetData {
    static constexpr int kCommand = Command;
    static constexpr ENetType kNetType = Type;
    using Answer = AnswerType;

    RequestHeader Header{{Type, Command}};
};

/// Sent without waiting for an answer, by either side.
template <int Command>
using OneWay = Request<Command, void, ENetType::MESSAGE>;

/// The answer to a request. The receiver takes its header from the frame.
template <class RequestType>
struct Response : INetData {
    using Question = RequestType;

    ResponseHeader Header;
};

}  // namespace talvenor

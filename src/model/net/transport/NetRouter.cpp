#include "model/net/transport/NetRouter.h"

#include <climits>
#include <exception>
#include <stdexcept>

#include "model/net/Debugger.h"

namespace talvenor {

int NetRouterBase::NextId(std::atomic<int>& last) {
    int id = ++last;
    if (id == INT_MAX) last = 0;
    return id;
}

/// Returns whether an answer has nil in place of its value. Only the answer to a failed request may be empty.
static bool IsEmpty(FrameReader frame) {
    constexpr uint8_t kNil = 0xC0;
    const auto body = frame.GetBytesWithLength();
    return !body.empty() && body[0] == kNil;
}

bool NetRouterBase::Route(FrameReader& frame, NetPlayer& player) {
    AnyHeader header = ReadHeader(frame);
    const INetDataHeader& common = CommonPart(header);
    bool isAnswer =
        common.NetType != ENetType::REQUEST && common.NetType != ENetType::MESSAGE && common.RequestId != 0;
    if (isAnswer) {
        if (auto waiting = waiting_.extract(common.RequestId)) {
            const auto* answer = std::get_if<ResponseHeader>(&header);
            if (answer && answer->Error == 0 && IsEmpty(frame))
                throw std::runtime_error("an answer is empty");
            waiting.mapped()(header, frame, player);
            return true;
        }
        Debugger::WriteWarning("Not implement handler of response: router={0} NetType={1}, command={2}",
                               name_, common.NetType, common.NetCommand);
        return false;
    }
    if (auto incoming = incoming_.find(common.NetCommand); incoming != incoming_.end()) {
        incoming->second(header, frame, player);
        return true;
    }
    if (unknown_) {  // handles all other commands
        unknown_(header, frame, player);
        return true;
    }
    Debugger::WriteError("Not implement handler of request-message: router={0} NetType={1}, command={2}",
                         name_, common.NetType, common.NetCommand);
    return false;
}

void NetRouterBase::RouteSafely(FrameReader& frame, NetPlayer& player) {
    try {
        Route(frame, player);
    } catch (const std::exception& error) {
        Debugger::WriteError("{0}: {1}", name_, error.what());
    }
}

}  // namespace talvenor

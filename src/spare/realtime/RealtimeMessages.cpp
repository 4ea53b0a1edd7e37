/*
 * Turns received bytes into typed responses, lets a waiting request end once, and writes message
 * bodies. An answer starts with its error code; Read and Execute follow only if that is OK.
 */
#include "spare/realtime/RealtimeMessages.h"

#include <stdexcept>

#include "engine/core/Guard.h"
#include "model/net/transport/Frame.h"

namespace talvenor {

ErrorCode ZKUBaseReceiveResponse::ReadErrorCode(FrameReader* answer) {
    return answer ? static_cast<talvenor::ErrorCode>(answer->GetInt32())
                  : talvenor::ErrorCode::REQUEST_TIME_OUT;
}

void ZKUBaseReceiveResponse::ReadAndExecute(FrameReader* answer) {
    // Covers the null answer too: its code is REQUEST_TIME_OUT, so the reader isn't dereferenced
    // below.
    if (ErrorCode != talvenor::ErrorCode::OK) return;
    // If the answer is broken, the caller still gets what could be read of it.
    Guarded("the answer to a request", [&] {
        Read(*answer);
        Execute();
    });
}

int ZKUBaseMessageSender::GetId(SenderType destination) const {
    switch (destination) {
        case SenderType::BATTLE_CLIENT:
            return static_cast<int>(fromBattleClient_);
        case SenderType::BATTLE_SERVER:
            return static_cast<int>(fromBattleServer_);
        default:
            return static_cast<int>(toServer_);
    }
}

// Request is declared before Id, so it is set, and known not to be null, when Id is taken from it.
ZKURequestUnit::ZKURequestUnit(std::shared_ptr<ZKUBaseRequest> request, Callback callback, float timeOut)
    : Request(request ? std::move(request)
                      : throw std::invalid_argument("ZKURequestUnit request cannot be null!")),
      Id(static_cast<int>(Request->GetRequestType())),
      TimeOut(timeOut),
      callback_(std::move(callback)) {}

void ZKURequestUnit::End(State state, FrameReader* answer) {
    if (StateStatus != State::Requesting) return;
    // Set before the callback, so that a second end from inside it is ignored.
    StateStatus = state;
    if (callback_) Guarded(ToString(Request->GetRequestType()), [&] { callback_(answer, *this); });
}

void MsgEndGame::Write(FrameWriter& body) const { body.PutInt32(sessionId); }

void MsgUserQuitGame::Write(FrameWriter& body) const {
    body.PutInt32(sessionId);
    body.PutString(pfId);
    // A missing list writes nothing, not even a length; the body then ends after pfId.
    if (!quests.IsNull()) body.PutInt32Array(quests);
}

}  // namespace talvenor

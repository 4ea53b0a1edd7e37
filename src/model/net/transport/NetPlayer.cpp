#include "model/net/transport/NetPlayer.h"

#include "model/net/KickReason.h"
#include "model/net/messages/AccountMessages.h"

namespace talvenor {

void NetPlayer::Flush() {
    if (peer_) peer_->Flush();
}

void NetPlayer::Disconnect() {
    if (peer_) peer_->Disconnect();
}

void NetPlayer::Kick(int reason) {
    KickReason why{reason};
    FrameWriter lastWords;
    lastWords.PutBody(TypeOf<KickReason>::value, &why);
    if (peer_) peer_->Disconnect(lastWords.Bytes());
}

ResponseHeader NetPlayer::AnswerHeader(const RequestHeader& question, int error) {
    return {{ENetType::RESPONSE, question.NetCommand, question.RequestId}, error};
}

void NetPlayer::Refuse(const RequestHeader& question, int error) {
    if (question.RequestId == 0) return;
    CommonErrorResponse refusal;
    refusal.Header = AnswerHeader(question, error);
    Send(refusal, true);
}

void NetPlayer::SendFrame(const RequestHeader& header, const Type& type, const void* message, bool flush) {
    writer_.Reset();
    if (Token.IsNull()) {
        WriteHeader(writer_, header);
    } else {
        RequestHeader signedHeader = header;
        signedHeader.Token = Token;
        WriteHeader(writer_, signedHeader);
    }
    SendBody(type, message, flush);
}

void NetPlayer::SendFrame(const ResponseHeader& header, const Type& type, const void* message, bool flush) {
    writer_.Reset();
    WriteHeader(writer_, header);
    SendBody(type, message, flush);
}

void NetPlayer::SendBody(const Type& type, const void* message, bool flush) {
    if (!peer_) return;
    writer_.PutBody(type, message);
    peer_->Send(writer_.Bytes());
    if (flush) peer_->Flush();
}

}  // namespace talvenor

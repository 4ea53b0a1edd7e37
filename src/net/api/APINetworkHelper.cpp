#include "net/api/APINetworkHelper.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/time/After.h"
#include "model/net/Debugger.h"
#include "model/net/messages/AccountMessages.h"
#include "net/NetSignals.h"
#include "net/api/ServerAPINetwork.h"

namespace talvenor {

void APINetworkHelper::SayHello(std::function<void(bool, ClientDataPlayer*)> callback) {
    Debugger::Write("NET: SayHello...");
    auto isAnswered = std::make_shared<bool>(false);
    auto answer = [=](ClientDataPlayer* me) {
        *isAnswered = true;
        Debugger::Write("NET: SayHello OK");
        callback(true, me);
    };
    ServerAPINetwork::Instance().SendRequest(
        HelloRequest{}, {.success = [=](HelloResponse&, ClientDataPlayer& me) { answer(&me); },
                         .error = [=](HelloResponse&, int) { answer(nullptr); },
                         .timeOut = 0});
    // Wait in real time, because a battle may run faster or stand still.
    AfterUnscaled(1, [=] {
        if (*isAnswered) return;
        Debugger::Write("NET: SayHello fail");
        callback(false, nullptr);
    });
}

void APINetworkHelper::WhenConnected(const std::function<void()>& step) {
    const ClientDataPlayer* me = PlayerMe();
    if (me && me->IsValidConnection()) return step();
    const auto waiting = std::make_shared<Subscription>();
    *waiting = Messages::Of(MessageType::OnReLoginSuccessful).Add([waiting, step] {
        Messages::Of(MessageType::OnReLoginSuccessful).Remove(*waiting);
        step();
    });
}

}  // namespace talvenor

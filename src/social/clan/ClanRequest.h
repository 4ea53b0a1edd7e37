#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "net/api/ServerAPINetwork.h"
#include "social/clan/ClientClanManager.h"

namespace talvenor::clan_request {

/// False while a request with this command is under way. The connection's end frees all of them.
bool Lock(int command);
void Unlock(int command);

using Hear = std::function<void()>;

/// Sends what a clan asks, one of a kind at a time. `succeed` takes over the answer and calls `tell` where
/// those who wait for it may hear of it. An answer that comes too late is taken over all the same.
template <class Question, class Succeed>
void Send(
    Question question, ClientClanManager::Done<typename Question::Answer> done, Succeed succeed,
    std::function<void(int error)> refuse = [](int) {}) {
    using Answer = typename Question::Answer;
    constexpr int kCommand = Question::kCommand;
    if (!Lock(kCommand)) return;
    const auto tell = [done = std::make_shared<decltype(done)>(std::move(done))](Answer* answer, int error) {
        std::exchange(*done, {})(answer, error);  // only once
    };
    const bool isSent = ServerAPINetwork::Instance().SendRequest(
        std::move(question), {.success =
                                  [=](Answer& answer, ClientDataPlayer&) {
                                      Unlock(kCommand);
                                      succeed(answer, [&] { tell(&answer, 0); });
                                  },
                              .error =
                                  [=](Answer&, int error) {
                                      Unlock(kCommand);
                                      refuse(error);
                                      tell(nullptr, error);
                                  },
                              .onTimeOut =
                                  [=] {
                                      Unlock(kCommand);
                                      tell(nullptr, 0);
                                  }});
    if (isSent) return;
    Unlock(kCommand);
    tell(nullptr, 0);
}
/// One whose answer changes nothing here.
template <class Question>
void Send(Question question, ClientClanManager::Done<typename Question::Answer> done) {
    Send(std::move(question), std::move(done), [](typename Question::Answer&, const Hear& tell) { tell(); });
}

}  // namespace talvenor::clan_request

#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "net/api/RequestSender.h"
#include "social/clan/ClientClanManager.h"

namespace talvenor::clan_request {

/// Returns the RequestSender of a command, which lets only one request be under way at a time.
RequestSender& SenderOf(int command);

using Hear = std::function<void()>;

/// Sends a clan request. `succeed` takes over the answer and calls `tell`, which runs `done`. An answer that
/// comes too late is taken over as well.
template <class Question, class Succeed>
void Send(
    Question question, ClientClanManager::Done<typename Question::Answer> done, Succeed succeed,
    std::function<void(int error)> refuse = [](int) {}) {
    using Answer = typename Question::Answer;
    const auto tell = [done = std::make_shared<decltype(done)>(std::move(done))](Answer* answer, int error) {
        std::exchange(*done, {})(answer, error);  // calls back only once
    };
    SenderOf(Question::kCommand)
        .Send(
            std::move(question), [=](Answer& answer) { succeed(answer, [&] { tell(&answer, 0); }); },
            [=](int error) {
                refuse(error);
                tell(nullptr, error);
            });
}
/// Sends a request whose answer changes nothing here.
template <class Question>
void Send(Question question, ClientClanManager::Done<typename Question::Answer> done) {
    Send(std::move(question), std::move(done), [](typename Question::Answer&, const Hear& tell) { tell(); });
}

}  // namespace talvenor::clan_request

#pragma once

#include <functional>
#include <utility>

#include "net/api/RequestSender.h"
#include "social/clan/ClientClanManager.h"

namespace talvenor::clan_request {

/// Returns the RequestSender of a command, which lets only one request be under way at a time.
RequestSender& SenderOf(int command);

using Hear = std::function<void()>;

/// Sends the request of a button. `succeed` takes over the answer and calls `tell`, which runs `done`. If the
/// answer comes too late, both still run, because the player's clan has changed.
template <class Question, class Succeed>
void Send(
    Question question, ClientClanManager::Done<typename Question::Answer> done, Succeed succeed,
    std::function<void(int error)> refuse = [](int) {}) {
    SenderOf(Question::kCommand)
        .Send(
            std::move(question),
            [=](typename Question::Answer& answer) { succeed(answer, [&] { done(&answer, 0); }); },
            [=](int error) {
                refuse(error);
                done(nullptr, error);
            });
}
/// Sends a request whose answer changes nothing here.
template <class Question>
void Send(Question question, ClientClanManager::Done<typename Question::Answer> done) {
    Send(std::move(question), std::move(done), [](typename Question::Answer&, const Hear& tell) { tell(); });
}

/// Sends a request that no button waits for, mostly to fetch data. Does the same as Send, but any number of
/// requests can be under way, and the loading wheel only turns while `waiting` exists.
template <class Question, class Succeed>
void Ask(Question question, const ClientClanManager::Done<typename Question::Answer>& done, Succeed succeed,
         Identity waiting = kNobody) {
    ServerAPINetwork::Instance().SendRequest(
        std::move(question),
        {.success = [=](auto& answer, auto&) { succeed(answer, [&] { done(&answer, 0); }); },
         .failed = [=](int error) { done(nullptr, error); },
         .showLoadingFor = waiting});
}
/// Sends such a request whose answer changes nothing here.
template <class Question>
void Ask(Question question, const ClientClanManager::Done<typename Question::Answer>& done) {
    Ask(
        std::move(question), done, [](typename Question::Answer&, const Hear& tell) { tell(); }, done.screen);
}

}  // namespace talvenor::clan_request

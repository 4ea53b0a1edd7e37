#pragma once

#include <functional>
#include <memory>

#include "engine/core/Log.h"
#include "foundation/PreventSendMultiRequests.h"
#include "net/api/ServerAPINetwork.h"

namespace talvenor {

/// Sends what the buttons of a screen ask for, and nothing while an answer is awaited: whoever taps twice
/// pays once. A screen that opens anew takes a new one, since a cut connection answers nothing.
class SingleRequest {
public:
    template <class Question>
    void Send(Question question, std::function<void(ClientDataPlayer&)> success,
              std::function<void(int code)> refused = {}) {
        using Answer = typename Question::Answer;
        if (lock_->IsLocked()) return;
        lock_->Lock();
        const auto unlock = [lock = lock_] { lock->Unlock(); };
        const bool isSent = ServerAPINetwork::Instance().SendRequest(
            std::move(question), {.success =
                                      [unlock, success = std::move(success)](Answer&, ClientDataPlayer& me) {
                                          unlock();
                                          success(me);
                                      },
                                  .error =
                                      [unlock, refused = std::move(refused)](Answer&, int code) {
                                          unlock();
                                          LogError("Error {}", code);
                                          if (refused) refused(code);
                                      },
                                  .onTimeOut = unlock});
        if (!isSent) unlock();
    }

private:
    static constexpr float kLongestAnswer = 12;  // seconds

    std::shared_ptr<PreventSendMultiRequests> lock_ =
        std::make_shared<PreventSendMultiRequests>(kLongestAnswer);
};

}  // namespace talvenor

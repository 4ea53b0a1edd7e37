#pragma once

#include <functional>
#include <utility>

#include "foundation/PreventSendMultiRequests.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/DungeonMessages.h"

namespace talvenor {

class Message;

/// The way through the dungeon is gone step by step. No request names the node that it is for, so a second
/// one would go on to the next node: while an answer is awaited all screens of the run together send nothing
/// more.
class DungeonStep {
public:
    static bool IsAwaited() { return lock_.IsLocked(); }

    /// `done` gets the answer. A refusal tells the player why; after it, or when no answer comes, he may try
    /// again.
    template <class Question>
    static void Ask(Question question, std::function<void(typename Question::Answer&)> done,
                    std::function<void()> failed = {}) {
        using Answer = typename Question::Answer;
        if (lock_.IsLocked()) return;
        lock_.Lock();
        const auto end = [sent = ++sent_] {
            if (sent == sent_) lock_.Unlock();
        };
        const auto fail = [end, failed = std::move(failed)] {
            end();
            if (failed) failed();
        };
        const bool isSent = ServerAPINetwork::Instance().SendRequest(
            std::move(question), {.success =
                                      [end, done = std::move(done)](Answer& answer, ClientDataPlayer&) {
                                          end();
                                          if (done) done(answer);
                                      },
                                  .error = [fail](Answer&, int) { fail(); },
                                  .onTimeOut = fail});
        if (!isSent) fail();
    }

    /// The node ahead is done. `done` comes first; then the screen of the run hears of it.
    static void Complete(const DungeonCompletedNodeRequest& request,
                         std::function<void(DungeonCompletedNodeResponse&)> done = {});

private:
    static void OnPlayerMeChanged(const Message&);

    static inline PreventSendMultiRequests lock_{12};  // seconds: longer than any answer takes
    static inline int sent_ = 0;                       // a late answer frees nothing that was sent after it
    static const bool follows_;
};

}  // namespace talvenor

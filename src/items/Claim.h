#pragma once

#include <concepts>
#include <functional>
#include <memory>

#include "engine/scene/Component.h"
#include "foundation/PreventSendMultiRequests.h"
#include "net/api/ServerAPINetwork.h"
#include "net/api/ServerErrorHandler.h"

namespace talvenor {

struct GiftPack;

/// For every button that takes something, for free or for a price. Until the answer is there further taps do
/// nothing; then the player sees what came, and the screen draws itself anew:
///
///     Claim claim_{this};
///     claim_.Send(HeroResetRequest{...}, [this] { LoadHeroList(); });
///
/// The last step may take the answer, and runs only while the screen exists. A refusal tells the player why.
/// Both it and a lost connection leave the button ready for another try.
class Claim {
public:
    explicit Claim(Component* screen) : screen_(screen) {}

    /// Off where the screen itself shows what has come.
    bool showsReward = true;

    template <class Question, class Done>
    void Send(Question question, Done done, std::function<void()> refused = {}) {
        using Answer = typename Question::Answer;
        if (lock_.IsLocked()) return;
        lock_.Lock();
        const auto end = [this, screen = screen_, sent = ++sent_] {
            if (screen && sent == sent_) lock_.Unlock();
            return static_cast<bool>(screen);
        };
        const bool isSent = ServerAPINetwork::Instance().SendRequest(
            std::move(question), {.success =
                                      [end, done, shows = showsReward](Answer& answer, ClientDataPlayer&) {
                                          if (shows) ShowReward(RewardOf(answer));
                                          if (!end()) return;
                                          if constexpr (std::invocable<Done, Answer&>)
                                              done(answer);
                                          else
                                              done();
                                      },
                                  .error =
                                      [end, refused](Answer&, int code) {
                                          ServerErrorHandler::HandleError(code);
                                          if (end() && refused) refused();
                                      },
                                  .onTimeOut = [end] { end(); }});
        if (!isSent) end();
    }

    /// What an answer brings, whatever it calls that; null when only the screen knows.
    template <class Answer>
    static std::shared_ptr<GiftPack> RewardOf(const Answer& answer) {
        if constexpr (requires { answer.giftPack; })
            return answer.giftPack;
        else if constexpr (requires { answer.gift; })
            return answer.gift;
        else if constexpr (requires { answer.rewards; })
            return answer.rewards;
        else if constexpr (requires { answer.reward; })
            return answer.reward;
        else
            return nullptr;
    }

private:
    static void ShowReward(const std::shared_ptr<GiftPack>& reward);

    Ref<Component> screen_;
    PreventSendMultiRequests lock_{12};  // seconds: longer than any answer, for when there will be none
    int sent_ = 0;                       // a late answer frees nothing that was sent after it
};

}  // namespace talvenor

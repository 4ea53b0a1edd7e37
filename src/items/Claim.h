#pragma once

#include <memory>

#include "net/api/Asking.h"

namespace talvenor {

struct GiftPack;

/// For every button that takes something, for free or for a price: what Asking does, and the player sees what
/// came, also when the screen has gone meanwhile.
///
///     Claim claim_{this};
///     claim_.Send(HeroResetRequest{...}, [this] { LoadHeroList(); });
class Claim : Asking {
public:
    using Asking::Asking, Asking::IsAwaited;

    /// Off where the screen itself shows what has come.
    bool showsReward = true;

    template <class Question, class Done, class Failed = void (*)()>
    void Send(
        Question question, Done done, Failed failed = [] {}) {
        Ask(
            std::move(question),
            [shows = showsReward](auto& answer) {
                if (shows) ShowReward(RewardOf(answer));
            },
            std::move(done), std::move(failed));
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
};

}  // namespace talvenor

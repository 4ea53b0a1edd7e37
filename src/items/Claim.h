#pragma once

#include <memory>

#include "items/PendingReward.h"
#include "items/PopupReward.h"
#include "net/api/RequestSender.h"

namespace talvenor {

/// Sends requests as RequestSender does, for buttons that claim or buy something. Shows the reward to the
/// player, even if the screen was closed or the connection lost meanwhile.
///
///     Claim claim_{this};
///     claim_.Send(ClaimRiseOfEmpireRewardRequest{...}, [this] { Setup(); });
class Claim : RequestSender {
public:
    using RequestSender::RequestSender, RequestSender::IsAwaited;

    /// Whether to show the reward that the answer contains.
    bool showsReward = true;

    template <class Question, class Done, class Failed = void (*)()>
    void Send(
        Question question, Done done, Failed failed = [] {}) {
        if (IsAwaited()) return;
        const auto end = PendingReward::Begin();
        Ask(
            std::move(question),
            [end, shows = showsReward](auto& answer) {
                end();
                if (shows) ShowReward({.rewards = RewardOf(answer)});
            },
            std::move(done), std::move(failed), end);
    }

    /// Returns the reward in an answer, under any of its usual names, or null if it has none.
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

    /// Shows what the player has got: Claim::ShowReward({.rewards = gift}). If another reward or a new level
    /// is still open, waits until the player has closed it. Shows nothing for an empty one, but calls its
    /// `callbacks`.
    static void ShowReward(const PopupRewardParam& reward);
};

}  // namespace talvenor

#pragma once

#include <functional>
#include <string>
#include <vector>

#include "model/social/FriendExplore.h"
#include "model/social/PFFriend.h"

namespace talvenor {

class RequestSender;
struct ConfigFriendExploreQuestRecord;

/// What the screens of the friends' exploration share.
struct ExploreQuests {
    using Record = ConfigFriendExploreQuestRecord;
    using Plan = std::vector<std::pair<const Record*, PFFriend::List>>;  // who goes on which quest

    /// Returns true if the player's VIP level lets the game choose who goes.
    static bool CanAutoAssign();

    static int64_t PowerOf(const FriendInfo& player);
    static int64_t PowerOf(const PFFriend::List& friends);
    /// Returns a text such as "320/4500". The first number is red if it is too low.
    static std::string PowerText(int64_t has, int64_t needs);
    /// Returns the player's friends, the strongest first.
    static PFFriend::List Friends();

    /// Plans who goes on which quest: the hardest quests get the strongest friends. Friends who aren't strong
    /// enough for one stay free for the next. `failed` counts the open quests that stay without friends.
    static Plan Distribute(const FriendExplore& explore, int stage, PFFriend::List friends, int& failed);
    /// Sends friends on their quests; `done` runs when the server has agreed.
    static void Depart(RequestSender& ask, const Plan& plan, std::function<void()> done);
};

}  // namespace talvenor

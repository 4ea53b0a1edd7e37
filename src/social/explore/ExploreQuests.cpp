#include "social/explore/ExploreQuests.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/ConfigFriendExploreQuest.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PlayerSignals.h"
#include "model/net/messages/FriendExploreMessages.h"
#include "net/api/RequestSender.h"
#include "social/friends/PFFriendManager.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"

namespace talvenor {

bool ExploreQuests::CanAutoAssign() {
    const auto* feature =
        GameConfigManager::configFeatureUnlock->GetConfigByFeature("QuickAssignFriendExplore");
    return feature && Me().Statistic.VipLevel >= feature->vip;
}

int64_t ExploreQuests::PowerOf(const FriendInfo& player) { return player.Statistics.Get("powerCampaign"); }
int64_t ExploreQuests::PowerOf(const PFFriend::List& friends) {
    int64_t power = 0;
    for (const FriendInfo& info : friends) power += PowerOf(info);
    return power;
}

std::string ExploreQuests::PowerText(int64_t has, int64_t needs) {
    const std::string shown = GameUtils::MinimizeValue(static_cast<uint64_t>(has));
    return (has < needs ? "<color=#ff696a>" + shown + "</color>" : shown) + "/" +
           GameUtils::MinimizeValue(static_cast<uint64_t>(needs));
}

static void SortByPower(PFFriend::List& friends) {
    std::ranges::stable_sort(friends, std::greater(),
                             [](const FriendInfo& info) { return ExploreQuests::PowerOf(info); });
}

PFFriend::List ExploreQuests::Friends() {
    PFFriend::List friends = PFFriendManager::GetFriendList();
    SortByPower(friends);
    return friends;
}

ExploreQuests::Plan ExploreQuests::Distribute(const FriendExplore& explore, int stage, PFFriend::List friends,
                                              int& failed) {
    std::vector<const Record*> open;
    for (const auto& quest : explore.friendExploreQuest) {
        if (!quest) continue;
        const Record* record = GameConfigManager::ConfigFriendExploreQuest->GetConfigById(quest->questId);
        if (record && !quest->dispatched && stage >= record->stageRequired) open.push_back(record);
    }
    std::ranges::stable_sort(open, std::greater(), &Record::powerRequired);
    std::erase_if(friends, [&](const FriendInfo& info) { return explore.IsOut(info.FriendPlayFabId); });
    SortByPower(friends);

    Plan plan;
    failed = 0;
    for (const Record* record : open) {
        size_t count = 0;
        int64_t power = 0;
        while (power < record->powerRequired &&
               count < std::min<size_t>(FriendExplore::kMaxFriends, friends.size()))
            power += PowerOf(friends[count++]);
        if (power < record->powerRequired || count == 0) {
            ++failed;
            continue;
        }
        const auto end = friends.begin() + static_cast<ptrdiff_t>(count);
        plan.emplace_back(record, PFFriend::List(friends.begin(), end));
        friends.erase(friends.begin(), end);
    }
    return plan;
}

void ExploreQuests::Depart(RequestSender& ask, const Plan& plan, std::function<void()> done) {
    FriendExploreDispatchRequest request{.questId = kEmpty, .friendId = kEmpty};
    for (const auto& [record, friends] : plan) {
        request.questId.push_back(record->id);
        List<Text>& ids = request.friendId[record->id];
        ids = kEmpty;
        for (const FriendInfo& info : friends) ids.push_back(info.FriendPlayFabId);
    }
    ask.Ask(
        std::move(request),
        [](auto&) {
            Messages::Send(MessageType::OnUpdateFriendExploreQuest);
            ShowFloatingText("UI_DEPART_SUCCESSFUL", FloatingType::OK);
        },
        std::move(done), [] { PFFriendManager::PullFriendInfos(true); });  // refused: a friend has lost power
}

}  // namespace talvenor

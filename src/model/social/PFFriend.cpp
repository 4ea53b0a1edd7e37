#include "model/social/PFFriend.h"

#include <algorithm>

#include "engine/values/FindBy.h"
#include "model/data/PFStatistic.h"
#include "model/net/accounts/PlayFabJson.h"

namespace talvenor {

using playfab::MemberOf, playfab::TextOf, playfab::NumberOf;

int FriendInfo::GetStatistic(std::string_view name) const {
    return PFStatistic::GetValueFromStatisticValue(Statistics, name);
}
int FriendInfo::GetStatisticOfServer(std::string_view name) const {
    return GetStatistic(PFStatistic::GetKeyStatisticLeaderboardByServer(name, Statistics.Get("server")));
}

FriendInfo FriendInfo::Read(const playfab::Json& entry) {
    FriendInfo info = ReadProfile(MemberOf(entry, "Profile"));
    info.FriendPlayFabId = TextOf(entry, "FriendPlayFabId");
    info.Username = TextOf(entry, "Username");
    if (const Text name = TextOf(entry, "TitleDisplayName"); !name.empty()) info.TitleDisplayName = name;
    for (const auto& tag : MemberOf(entry, "Tags"))
        if (tag.is_string()) info.Tags.push_back(tag.get<std::string>());
    return info;
}

FriendInfo FriendInfo::ReadProfile(const playfab::Json& profile) {
    return {.FriendPlayFabId = TextOf(profile, "PlayerId"),
            .TitleDisplayName = TextOf(profile, "DisplayName"),
            .Statistics = playfab::StatisticsOf(MemberOf(profile, "Statistics"))};
}

void PFFriend::Accept(std::string_view id) {
    for (FriendInfo& info : infos_) {
        if (info.FriendPlayFabId != id) continue;
        const int place = info.Tags.IndexOf(Text(std::string(ToString(FriendStatus::RESPONSE))));
        if (place >= 0) info.Tags[place] = std::string(ToString(FriendStatus::FRIEND));
    }
}

const FriendInfo* PFFriend::GetFriendInfo(std::string_view id) const {
    return FindBy(infos_, &FriendInfo::FriendPlayFabId, id);
}

FriendStatus PFFriend::GetFriendStatus(std::string_view id) const {
    const FriendInfo* info = GetFriendInfo(id);
    if (!info) return FriendStatus::NOT_EXIST;
    for (const FriendStatus status :
         {FriendStatus::FRIEND, FriendStatus::REQUESTED, FriendStatus::RESPONSE, FriendStatus::BLOCKED})
        if (info->Has(status)) return status;
    return FriendStatus::NULL_TAG;
}

bool PFFriend::IsTagged(std::string_view id, FriendStatus tag) const {
    return std::ranges::any_of(
        infos_, [&](const FriendInfo& info) { return info.FriendPlayFabId == id && info.Has(tag); });
}

PFFriend::List PFFriend::TaggedWith(FriendStatus tag) const {
    List tagged;
    std::ranges::copy_if(infos_, std::back_inserter(tagged),
                         [&](const FriendInfo& info) { return info.Has(tag); });
    return tagged;
}

}  // namespace talvenor

#include "modes/trail/UITrailAscensionBoard.h"

#include <string>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/net/messages/LeaderboardMessages.h"
#include "modes/trail/MyTrail.h"
#include "net/api/RequestSender.h"
#include "social/UILeaderboardComp.h"

namespace talvenor {

DESCRIBE(UITrailAscensionBoard, Extends<OverPanel>(),
         Member<&Self::leaderboardContent>().Rows<UILeaderboardComp>(),
         MEMBERS(leaderboardMe));

static void ShowPlace(UILeaderboardComp& row, const PublicPlayer& player, const std::string& position,
                      int chests) {
    row.LoadData({.player = player, .position = position, .progress = std::to_string(chests)},
                 LeaderboardType::CAMPAIGN);
    row.txt_progress->SetIcon(SpriteResource::GetSprite("chest_golden"));
}

void UITrailAscensionBoard::OnClickedLeaderboard() {
    constexpr auto kBoard = CacheDataType::TrailAscension_Leaderboard;
    AskOnce(this, GetLeaderboardCacheRequest{.cacheDataType = static_cast<int>(kBoard)},
            [this](GetLeaderboardCacheResponse& answer) {
                if (const auto* entries = answer.data.Find(ToString(kBoard))) Show(*entries);
            });
}

void UITrailAscensionBoard::Show(const List<std::shared_ptr<CacheLeaderboardEntry>>& entries) {
    const ClientDataPlayer& me = Me();
    Open();
    std::string myPlace = "N/A";
    const int myChests = MyTrail()->GetAllCountChestUnlocked();  // the list may be some minutes old
    Rows(leaderboardContent, entries.size(), [&](int i, UILeaderboardComp& row) {
        const CacheLeaderboardEntry& entry = *entries[i];
        const std::string place = std::to_string(i + 1);
        const bool isMe = entry.PlayFabId == me.PlayerId;
        if (isMe) myPlace = place;
        PublicPlayer player = PublicPlayer::Of(entry, entry.PowerCampaign);
        player.server = me.Statistic.Server;
        ShowPlace(row, player, place, isMe ? myChests : entry.StatValue);
    });
    ShowPlace(*leaderboardMe, PublicPlayer::Of(me), myPlace, myChests);
}

}  // namespace talvenor

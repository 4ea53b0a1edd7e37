#include "events/bosses/WorldBossBoard.h"

#include <algorithm>
#include <string>

#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/data/KeyEvent.h"
#include "model/events/WorldBoss.h"
#include "model/net/messages/BossMessages.h"
#include "net/api/RequestSender.h"
#include "pvp/PvpSignals.h"
#include "social/UILeaderboardComp.h"
#include "ui/widgets/EmptyNote.h"

namespace talvenor {

DESCRIBE(UIWorldBossTopPlayerReward, MEMBERS(TxtMyRank, ImgReward, ImgRank));
DESCRIBE(WorldBossBoard, Member<&Self::ContentList>().Rows<UILeaderboardComp>(),
         MEMBERS(myRank, topPlayerContent));

void UIWorldBossTopPlayerReward::UpdateData(int place) {
    constexpr const char* kBadges[] = {"medal_gold", "medal_silver", "medal_bronze", "icon_ranking"};
    ImgRank->SetPicture(kBadges[place < 1 ? 3 : std::min(place, 4) - 1]);
    TxtMyRank->SetText(place < 1 ? "N/A" : std::to_string(place));
    ImgReward->SetText(std::to_string(EventWorldBoss::GemsOfPlace(place)));
}

int WorldBossBoard::MyCrowns() { return Me().Inventory.CountOf("ITEM_CROWN"); }

int WorldBossBoard::CrownsOfAll() {
    const auto& event = Me().Data.KeyEvent->eventWorldBoss;
    return std::max(PFDataManager::Instance().CachedTotalItemWorldBoss, event ? event->totalServerItem : 0);
}

void WorldBossBoard::OnEnabled() {
    const bool isKnown = !PFDataManager::Instance().worldBossLeaderboard.empty();
    EmptyNote::SetKnown(ContentList, isKnown);
    Show();
    if (isKnown) return;
    AskOnce(this, WorldBossGetLeaderboardRequest{}, [this](WorldBossGetLeaderboardResponse& answer) {
        PFDataManager::Instance().worldBossLeaderboard = answer.listCached;
        EmptyNote::SetKnown(ContentList, true);
        Show();
    });
}

/// Keeps the list in the cache for ten minutes. After that, it is fetched again.
void WorldBossBoard::OnDisabled() {
    constexpr int kSeconds = 600;
    Messages::Send(MessageType::OnLeaderboardHidden, kSeconds);
}

void WorldBossBoard::Show() {
    constexpr int kMax = 50;
    const ClientDataPlayer& me = Me();
    const auto& board = PFDataManager::Instance().worldBossLeaderboard;
    int place = 0;
    for (const auto& [rank, player] : board)
        if (player && player->playfabId == me.PlayerId) place = rank;
    Rows(ContentList, std::min(board.Count(), kMax), [&](int i, UILeaderboardComp& row) {
        const auto& [rank, player] = board.At(i);
        row.LoadDataWorldBoss({.player = {.id = player->playfabId,
                                          .name = player->displayName,
                                          .avatar = player->avatar,
                                          .frame = player->frame,
                                          .level = player->level,
                                          .power = player->powerRating},
                               .position = std::to_string(rank),
                               .progress = std::to_string(player->itemGot)});
    });
    myRank->LoadDataWorldBoss({.player = PublicPlayer::Of(me),
                               .position = place ? std::to_string(place) : "N/A",
                               .progress = std::to_string(MyCrowns())});
    topPlayerContent->UpdateData(place);
}

}  // namespace talvenor

#include "social/bosses/PopupFriendExploreBossList.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/values/OrEmpty.h"
#include "foundation/UtcTime.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/net/messages/FriendExploreMessages.h"
#include "model/social/FriendExplore.h"
#include "net/api/ServerAPINetwork.h"
#include "social/bosses/UIFriendExploreBossComp.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupFriendExploreBossList, Extends<UIDialog>(), MEMBERS(Txt_Challenge_Remain),
         Member<&Self::ViewContent>().Rows<UIFriendExploreBossComp>(),
         Operation<&Self::OnBtnScountClicked>().Button().Caption("UI_SCOUT"));

static FriendExplore Sample() {
    FriendExplore sample{.dailyChallengeChances = 2};
    for (int boss : {27, 57, 18})
        sample.bossChallengeInfo.push_back(
            std::make_shared<BossChallenge>(BossChallenge{.playerId = Me().PlayerId,
                                                          .expiredAt = UtcTime::Tomorrow(),
                                                          .isChallenged = boss == 57,
                                                          .bossId = boss}));
    return sample;
}

void PopupFriendExploreBossList::Shown() {
    Setup();
    UpdateBossInfo();
}

/// Lists the bosses; those that stay longest come first.
void PopupFriendExploreBossList::Setup() {
    const FriendExplore explore = useMockupData ? Sample() : OrEmpty(Me().Data.KeyFriend.friendExplore);
    Txt_Challenge_Remain->SetText(
        Translate("UI_CHALLENGE_CHANCES", explore.dailyChallengeChances, explore.maxChallengeChances));
    std::vector<std::shared_ptr<BossChallenge>> bosses;
    for (const auto& boss : explore.bossChallengeInfo)
        if (boss && boss->expiredAt > UtcTime::Now()) bosses.push_back(boss);
    std::ranges::stable_sort(bosses, std::greater(), [](const auto& boss) { return boss->expiredAt; });
    Rows(ViewContent, bosses.size(), [&](int i, UIFriendExploreBossComp& row) { row.LoadUI(bosses[i]); });
}

/// Tells the server that the player has seen the new bosses.
void PopupFriendExploreBossList::UpdateBossInfo() {
    if (OrEmpty(Me().Data.KeyFriend.friendExplore).isNewBossApproach)
        ServerAPINetwork::Tell(FriendExploreUpdateBossRequest{});
}

void PopupFriendExploreBossList::OnBtnScountClicked() {
    ask_.Ask(
        FriendExploreOpenBossRequest{
            .curCount = OrEmpty(Me().Data.KeyFriend.friendExplore).bossChallengeInfo.Count()},
        [](FriendExploreOpenBossResponse& answer) {
            ClientDataPlayer* me = PlayerMe();
            if (me && answer.isChanged && answer.Receipt) me->Sync(*answer.Receipt);
        },
        [this](FriendExploreOpenBossResponse& answer) {
            answer.isChanged ? ShowFloatingText("UI_NEW_BOSS_UPDATED", FloatingType::OK)
                             : ShowFloatingText("UI_NO_BOSS_UPDATED", FloatingType::WARNING);
            Setup();
        });
}

}  // namespace talvenor

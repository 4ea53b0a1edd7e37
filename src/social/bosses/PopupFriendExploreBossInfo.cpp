#include "social/bosses/PopupFriendExploreBossInfo.h"

#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/values/OrEmpty.h"
#include "foundation/UtcTime.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "model/config/ConfigFriendExploreQuest.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/social/FriendExplore.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupFriendExploreBossInfo, Extends<GreatBossPage>());

static std::shared_ptr<BossChallenge> Mockup() {
    return std::make_shared<BossChallenge>(BossChallenge{
        .expiredAt = UtcTime::Tomorrow(), .bossId = GameConfigManager::configBoss->Records()[0]->id});
}

void PopupFriendExploreBossInfo::Shown() {
    GreatBossPage::Shown();
    if (useMockupData) param_ = Mockup();
    if (!param_) return CloseDialog();
    ShowBoss(param_->bossId);
    ShowAttempts(1, 1);
    ShowCountdown(param_->expiredAt);
    List<Text> drops = {"GE", "GO"};
    if (const auto* rates = GameConfigManager::ConfigFriendExploreBossItemRate->GetConfigById(param_->bossId))
        for (const Text& id : rates->ListItemIdAbbr) drops.push_back(id);
    else
        LogError("No table says what the boss {} drops", param_->bossId);
    ShowDrops(drops);
}

void PopupFriendExploreBossInfo::OnClickedChallengeBoss() {
    if (!param_ || useMockupData) return;
    if (OrEmpty(Me().Data.KeyFriend.friendExplore).dailyChallengeChances <= 0)
        return ShowFloatingText("UI_CHALLENGE_LIMIT_REACHED");
    const std::shared_ptr<BossChallenge> boss = param_;
    UIDialogManager::Instance().HideAllActiveDialogs();
    // The opponent is the player who found the boss, because two bosses may have the same id.
    PopupSetupTeam::Open(
        {.gameMode = GameMode::FRIEND_BOSS, .opponentId = boss->playerId, .bossId = boss->bossId});
}

}  // namespace talvenor

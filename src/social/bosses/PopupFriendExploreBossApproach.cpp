#include "social/bosses/PopupFriendExploreBossApproach.h"

#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "heroes/collection/RaceBackground.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/social/FriendExplore.h"
#include "social/bosses/PopupFriendExploreBossInfo.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(PopupFriendExploreBossApproach, Extends<UIDialog>(),
         MEMBERS(Ground, BossAvatar, txtBossName, Txt_Expired),
         Operation<&Self::OnClickedChallenge>().Button().Caption("UI_CHALLENGE"));

void PopupFriendExploreBossApproach::Shown() {
    constexpr int kSample = 27;
    if (useMockupData)
        param_ = std::make_shared<BossChallenge>(
            BossChallenge{.expiredAt = UtcTime::Tomorrow(), .bossId = kSample});
    if (!param_) return CloseDialog();
    if (const auto* boss = GameConfigManager::configBoss->GetConfigRecordById(param_->bossId)) {
        ShowRaceBackground(Ground, boss->Race_());
        BossAvatar->SetPicture("banner_" + ToLower(boss->name));
    }
    txtBossName->SetText(BossPage::NameOf(param_->bossId));
    Txt_Expired->Init({}, param_->expiredAt, {}, "UI_EXPIRE_IN");
}

void PopupFriendExploreBossApproach::OnClickedChallenge() {
    CloseDialog();
    OpenDialog<PopupFriendExploreBossInfo>(param_);
}

}  // namespace talvenor

#include "social/bosses/PopupFriendExploreBossApproach.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "model/social/FriendExplore.h"
#include "social/bosses/PopupFriendExploreBossInfo.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(PopupFriendExploreBossApproach, Extends<UIDialog>(), MEMBERS(BossAvatar, txtBossName, Txt_Expired),
         Operation<&Self::OnClickedChallenge>().Button().Caption("UI_CHALLENGE"));

void PopupFriendExploreBossApproach::Shown() {
    constexpr int kSample = 27;
    if (useMockupData)
        param_ = std::make_shared<BossChallenge>(
            BossChallenge{.expiredAt = UtcTime::Tomorrow(), .bossId = kSample});
    if (!param_) return CloseDialog();
    BossAvatar->SetPicture(SpriteResource::GetSpriteAvatar(param_->bossId));
    txtBossName->SetText(BossPage::NameOf(param_->bossId));
    Txt_Expired->Init({}, param_->expiredAt, {}, "UI_EXPIRE_IN");
}

void PopupFriendExploreBossApproach::OnClickedChallenge() {
    CloseDialog();
    OpenDialog<PopupFriendExploreBossInfo>(param_);
}

}  // namespace talvenor

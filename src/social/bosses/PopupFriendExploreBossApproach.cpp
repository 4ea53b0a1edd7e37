#include "social/bosses/PopupFriendExploreBossApproach.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "social/bosses/PopupFriendExploreBossInfo.h"
#include "social/friends/FriendExplore.h"
#include "social/friends/PopupBossApproachParam.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(PopupFriendExploreBossApproach, Extends<UIDialog>(), MEMBERS(BossAvatar, txtBossName, Txt_Expired),
         Operation<&Self::OnClickedChallenge>().Button().Caption("UI_CHALLENGE"));

void PopupFriendExploreBossApproach::Shown() {
    constexpr int kSample = 27;
    boss_ = useMockupData ? std::make_shared<BossChallenge>(
                                BossChallenge{.expiredAt = UtcTime::Tomorrow(), .bossId = kSample})
                          : std::any_cast<const PopupBossApproachParam&>(Parameter).BossInfo;
    if (!boss_) return CloseDialog();
    BossAvatar->SetPicture(SpriteResource::GetSpriteAvatar(boss_->bossId));
    txtBossName->SetText(BossPage::NameOf(boss_->bossId));
    Txt_Expired->Init({}, boss_->expiredAt, {}, "UI_EXPIRE_IN");
}

void PopupFriendExploreBossApproach::OnClickedChallenge() {
    const PopupFriendExploreBossInfoParam param{boss_};
    CloseDialog();
    UIManager::Instance().ShowDialog(UIDialogName::PopupFriendExploreBossInfo, param, useMockupData);
}

}  // namespace talvenor

#include "social/bosses/UIFriendExploreBossComp.h"

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/values/OrEmpty.h"
#include "model/social/FriendExplore.h"
#include "social/bosses/PopupFriendExploreBossInfo.h"
#include "social/friends/PFFriendManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(UIFriendExploreBossComp, MEMBERS(BossAvatar, txtBossName, Txt_Host_Name, Txt_Duration),
         Member<&Self::BtnChallenge, &Self::OnBtnChallengeClicked>(), MEMBERS(Txt_BtnChallenge));

/// Shows who found the boss. He may not be a friend any more.
void UIFriendExploreBossComp::ShowHost() {
    const auto show = [this](const Text& name) {
        Txt_Host_Name->SetText(Translate("UI_HOST") + " " + EscapeMarkup(name));
    };
    const Text& host = bossInfo_->playerId;
    if (Me().PlayerId == host) return show(PublicPlayer::Of(Me()).ShownName());
    if (const FriendInfo* info = PFFriendManager::GetFriendInfo(host))
        return show(PublicPlayer::Of(*info).ShownName());
    show("");
    PFFriendManager::SearchFriend(
        host, [=, self = Ref(this), boss = bossInfo_](const FriendInfo* found, const auto&) {
            if (self && self->bossInfo_ == boss && found) show(PublicPlayer::Of(*found).ShownName());
        });
}

void UIFriendExploreBossComp::LoadUI(std::shared_ptr<BossChallenge> boss) {
    bossInfo_ = std::move(boss);
    BossAvatar->SetPicture(SpriteResource::GetSpriteAvatar(bossInfo_->bossId));
    txtBossName->SetText(BossPage::NameOf(bossInfo_->bossId));
    ShowHost();
    Txt_Duration->Init(
        {}, bossInfo_->expiredAt, [this] { Owner().SetActive(false); }, "UI_EXPIRE_IN");
    const bool isOver = bossInfo_->isChallenged;
    BossAvatar->SetMaterial(isOver ? SpriteResource::UIGrayScale : nullptr);
    ButtonExtension::SetImageMaterial(*BtnChallenge, !isOver);
    Txt_BtnChallenge->SetText(Translate(isOver ? "UI_ADVENTURE_BOSS_CHALLENGE_ENDED" : "UI_CHALLENGE"));
}

void UIFriendExploreBossComp::OnBtnChallengeClicked() {
    if (!bossInfo_ || bossInfo_->isChallenged) return ShowFloatingText("UI_ALREADY_CHALLENGED");
    if (OrEmpty(Me().Data.KeyFriend.friendExplore).dailyChallengeChances <= 0)
        return ShowFloatingText("UI_CHALLENGE_LIMIT_REACHED");
    OpenDialog<PopupFriendExploreBossInfo>(bossInfo_);
}

}  // namespace talvenor

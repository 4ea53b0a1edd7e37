#include "social/clan/UIClanMemberComp.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "items/UITooltipComponent.h"
#include "model/social/ClanPlayer.h"
#include "social/friends/FriendlyBattle.h"
#include "social/profile/PopupProfile.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(UIClanMemberComp, Extends<PlayerRow>(), MEMBERS(txtAP, pnlRole, tooltipRole, btnFriendlyBattle),
         Operation<&Self::OnClickedGetPlayerInfo>(), Operation<&Self::OnClickedFriendlyClanBattle>());

void UIClanMemberComp::LoadUI(std::shared_ptr<ClanMember> member) {
    memberInfo = std::move(member);
    Show(PublicPlayer::Of(*memberInfo));
    txtAP->SetText(std::to_string(memberInfo->activityPoint));
    const auto picture = SpriteResource::GetClanRoleSprite(memberInfo->role);
    pnlRole->Owner().SetActive(picture != nullptr);
    if (picture) {
        pnlRole->SetPicture(picture);
        const std::string title = "UI_TOOLTIP_" + std::string(ToString(memberInfo->role));
        tooltipRole->isStatic = true;
        tooltipRole->key_title = title;
        tooltipRole->key_content = title + "_DESC";
    }
    if (btnFriendlyBattle) btnFriendlyBattle->Owner().SetActive(!Shown().IsMe());
}

void UIClanMemberComp::OnClickedGetPlayerInfo() {
    if (memberInfo) PopupProfile::ShowOf(Shown(), Visit());
}

void UIClanMemberComp::OnClickedFriendlyClanBattle() {
    if (memberInfo) FriendlyBattle::Open(Shown(), Visit());
}

}  // namespace talvenor

#include "social/friends/UIFriendComp.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "social/friends/FriendGifts.h"
#include "social/friends/FriendlyBattle.h"
#include "social/friends/PFFriendManager.h"
#include "social/profile/PopupProfile.h"
#include "ui/widgets/AvatarSlotComp.h"

namespace talvenor {

DESCRIBE(UIFriendComp, Extends<PlayerRow>(), Member<&Self::BtnFight, &Self::OnFightClick>(),
         Member<&Self::BtnSendGift, &Self::OnSendGiftClick>(),
         Member<&Self::BtnReceiveGift, &Self::OnReceiveGiftClick>(), MEMBERS(ImgSendGift, ImgReceiveGift));

/// Opens the profile wherever a player's picture is tapped.
static const bool isShowing =
    (AvatarSlotComp::OnShowFriendProfile().Add<&UIFriendComp::ShowFriendProfile>(), true);

void UIFriendComp::ShowFriendProfile(const Text& friendId, int server, const Ref<Object>& visit) {
    PopupProfile::ShowOf({.id = friendId, .server = server}, visit, {PopupProfile::Tab::Info});
}

void UIFriendComp::Render(const FriendInfo& info) {
    Show(PublicPlayer::Of(info));
    ShowGifts();
}

void UIFriendComp::ShowGifts() {
    const FriendGifts gifts = FriendGifts::Now();
    const auto show = [](const Ref<Button>& button, const List<Ref<Image>>& images, bool isShown,
                         bool isGrey) {
        if (!button) return;
        button->Owner().SetActive(isShown);
        for (const Ref<Image>& image : images)
            image->SetMaterial(isGrey ? SpriteResource::UIGrayScale : nullptr);
    };
    const Text& id = Shown().id;
    const bool isOver = gifts.IsFull() || gifts.IsCollected(id);
    show(BtnSendGift, ImgSendGift, true, !gifts.CanSend(id));
    show(BtnReceiveGift, ImgReceiveGift, isOver || gifts.IsWaiting(id), isOver);
}

void UIFriendComp::OnFightClick() { FriendlyBattle::Open(Shown(), Visit()); }

void UIFriendComp::OnSendGiftClick() {
    if (!FriendGifts::Now().IsSent(Shown().id))
        PFFriendManager::RequestSendAndReceiveGift(ask_, {Shown().id}, nullptr);
}
/// Asks even if the day's limit seems to be reached, because the server decides that.
void UIFriendComp::OnReceiveGiftClick() {
    if (!FriendGifts::Now().IsCollected(Shown().id))
        PFFriendManager::RequestSendAndReceiveGift(ask_, nullptr, {Shown().id});
}

}  // namespace talvenor

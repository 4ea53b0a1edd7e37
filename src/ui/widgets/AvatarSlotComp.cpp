#include "ui/widgets/AvatarSlotComp.h"

#include "assets/SpriteResource.h"
#include "assets/ZKGameObjectUtils.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(AvatarSlotComp,
         MEMBERS(ImageAvatar, ImageFrame, ImageDivision, TextLevel, TextDisplayName, clickToShowProfile),
         Operation<&Self::OnClicked>());

void AvatarSlotComp::Render(std::string_view playerId, int server, int avatar, int frame, int level,
                            std::string_view displayName) {
    friendId_ = playerId;
    server_ = server;
    RenderUserAvatar(avatar);
    RenderUserFrame(frame);
    RenderLevel(level);
    if (TextDisplayName)
        TextDisplayName->SetText(EscapeMarkup(PublicPlayer{.name = displayName}.ShownName()));
}

void AvatarSlotComp::Render(const ClientDataPlayer& player) { Render(PublicPlayer::Of(player)); }
void AvatarSlotComp::Render(const PublicPlayer& player) {
    Render(player.id, player.server, player.avatar, player.frame, player.level, player.name);
}

void AvatarSlotComp::RenderUserAvatar(int avatar) {
    if (ImageAvatar) ZKGameObjectUtils::SetHeroAvatarSprite(*ImageAvatar, avatar);
}

void AvatarSlotComp::RenderUserFrame(int frameId) {
    if (ImageFrame) ZKGameObjectUtils::SetupUserFrame(*ImageFrame, frameId);
    if (ImageDivision) ZKGameObjectUtils::SetUserFrameDivison(*ImageDivision, frameId);
}

void AvatarSlotComp::RenderLevel(int level) {
    if (TextLevel) TextLevel->SetText(std::to_string(level));
}

Event<void(const Text&, int, const Ref<Object>&)>& AvatarSlotComp::OnShowFriendProfile() {
    static Event<void(const Text&, int, const Ref<Object>&)> event;
    return event;
}

void AvatarSlotComp::OnClicked() {
    if (OnClick) return OnClick();
    if (clickToShowProfile) OnShowFriendProfile()(friendId_, server_, Visit());
}

}  // namespace talvenor

#pragma once

#include <functional>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/values/Text.h"

namespace talvenor {

class ClientDataPlayer;
class Image;
class Label;
struct PublicPlayer;

/// A player: the picture in its frame, level and name. A tap can open the player's profile.
class AvatarSlotComp : public Component {
public:
    Ref<Image> ImageAvatar, ImageFrame, ImageDivision;
    Ref<Label> TextLevel, TextDisplayName;
    bool clickToShowProfile = false;
    std::function<void()> OnClick;  // called instead of opening the profile

    /// Shows a player. For the ids of pictures, see SpriteResource::GetSpriteAvatar.
    void Render(std::string_view playerId, int server, int avatar, int frame, int level,
                std::string_view displayName);
    void Render(const ClientDataPlayer& player);
    void Render(const PublicPlayer& player);
    void RenderUserAvatar(int avatar);
    void RenderUserFrame(int frameId);
    void RenderLevel(int level);

    /// Raised when a tap asks for a player's profile.
    static Event<void(const Text& playerId, int server, const Ref<Object>& visit)>& OnShowFriendProfile();
    void OnClicked();

private:
    Text friendId_;
    int server_ = 0;
};

}  // namespace talvenor

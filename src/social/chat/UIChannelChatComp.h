#pragma once

#include "social/chat/UIChatTab.h"

namespace talvenor {

class AvatarSlotComp;
class Image;

/// A channel of the chat, with its last line. A tap leads there.
class UIChannelChatComp : public Component {
public:
    // Only one of these is shown: a sign, the clan's badge, or the other player.
    Ref<SceneObject> img_logo;
    Ref<Image> imgClanBadge;
    Ref<AvatarSlotComp> pnlAvatar;
    Ref<Label> txt_channel_name, txt_current_chat, txt_sent_time;
    Ref<SceneObject> noti, mark;

    void SetChannel(const UIChatTab::ChannelName& channel);
    /// Shows the last line of the channel, or nothing if `line` is null.
    void LoadMessage(const UIChatTab::Line& line);
    void SetHasNewMessage(bool hasNewMessage);
    void SetOn(bool isOn);

    void OnClick();

    /// Returns a name of up to `most` letters as it is, and cuts longer names, which then end in dots.
    static std::string FormatLongText(std::string_view text, int most);

    void OnEnabled() override;

private:
    void ShowChannel();
    void OnNewMessage(const UIChatTab::Line& line);

    UIChatTab::ChannelName channel_;
};

}  // namespace talvenor

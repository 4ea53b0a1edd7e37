#include "social/chat/UIChannelChatComp.h"

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/values/Utf16.h"
#include "model/social/ChatMessage.h"
#include "model/social/ClanChat.h"
#include "social/SocialSignals.h"
#include "social/chat/ClientWhisperManager.h"
#include "social/chat/UIChatComp.h"
#include "social/chat/UIChatTab.h"
#include "social/clan/ClanBadge.h"
#include "ui/widgets/AvatarSlotComp.h"

namespace talvenor {

DESCRIBE(UIChannelChatComp,
         MEMBERS(img_logo, imgClanBadge, pnlAvatar, txt_channel_name, txt_current_chat, txt_sent_time, noti,
                 mark), Operation<&Self::OnClick>());

std::string UIChannelChatComp::FormatLongText(std::string_view text, int most) {
    if (Utf16Length(text) <= most) return std::string(text);
    return std::string(Utf16Prefix(text, most - 1)) + "...";
}

void UIChannelChatComp::SetChannel(const UIChatTab::ChannelName& channel) {
    channel_ = channel;
    if (channel.channel == ChatChanel::WHISPER)
        ClientWhisperManager::Instance().AskForName(channel.roomName, channel.server);
    ShowChannel();
}

void UIChannelChatComp::ShowChannel() {
    using enum ChatChanel;
    constexpr int kLongestClanName = 15;
    const auto guest = channel_.channel == WHISPER
                           ? ClientWhisperManager::Instance().GetWhisperData(channel_.roomName)
                           : nullptr;
    const bool isClan = channel_.channel == CLAN;
    txt_channel_name->SetText(isClan ? EscapeMarkup(FormatLongText(channel_.roomName, kLongestClanName))
                                     : channel_.Title());
    img_logo->SetActive(!isClan && !guest);
    imgClanBadge->Owner().SetActive(isClan);
    pnlAvatar->Owner().SetActive(guest != nullptr);
    if (guest) {
        pnlAvatar->RenderUserAvatar(guest->guestAvatar);
        pnlAvatar->RenderUserFrame(guest->guestFrame);
    }
    if (isClan) ClanBadge::Show(*imgClanBadge, channel_.clanBadge);
}

void UIChannelChatComp::LoadMessage(const UIChatTab::Line& line) {
    txt_current_chat->SetText(line ? UIChatComp::TextOf(*line) : "");
    txt_sent_time->SetText(line ? UIChatComp::GetStringTimeSpan(line->createAt) : "");
}

void UIChannelChatComp::SetHasNewMessage(bool hasNewMessage) { noti->SetActive(hasNewMessage); }
void UIChannelChatComp::SetOn(bool isOn) { mark->SetActive(isOn); }

void UIChannelChatComp::OnClick() { Messages::Send(MessageType::OnChangeChannelChat, channel_); }

void UIChannelChatComp::OnNewMessage(const UIChatTab::Line& line) {
    if (channel_ == UIChatTab::ChannelName{line->chanel, line->roomName}) LoadMessage(line);
}

void UIChannelChatComp::OnEnabled() {
    Messages::ListenWhileShown<&UIChannelChatComp::OnNewMessage>(MessageType::OnReceiveNewMessage, this);
    Messages::ListenWhileShown<&UIChannelChatComp::ShowChannel>(MessageType::OnReceiverFlagGuestChangeInfo,
                                                                this);
}
}  // namespace talvenor

#include "social/chat/UIChatComp.h"

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "model/social/ChatMessage.h"
#include "model/social/ClanChat.h"
#include "social/clan/ClanNews.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/AvatarSlotComp.h"

namespace talvenor {

DESCRIBE(UIChatComp, Extends<PlayerRow>(),
         MEMBERS(txt_content, txt_time, img_emote, img_bg_content, img_bg_emote));

std::string UIChatComp::TextOf(const ChatMessage& line) {
    if (const auto news = ClanNews::Of(line)) return news->Sentence();
    const std::string term = "ComputerPlayerTalk/" + line.textMessage, text = Translate(term);
    return EscapeMarkup(text == term ? std::string(line.textMessage) : text);
}

std::string UIChatComp::GetStringTimeSpan(int64_t time) {
    return GameUtils::GetStringTimeByTotalSecondsForChat(UtcTime::CurrentSeconds() - time);
}

void UIChatComp::LoadContent(const ChatMessage& line, int itemIndex) {
    itemIndex_ = itemIndex;
    if (Avatar) {
        Show(PublicPlayer::Of(line));
        Avatar->clickToShowProfile = line.playerId != Me().PlayerId;
    }
    txt_time->SetText(GetStringTimeSpan(line.createAt));
    const bool isEmote = line.emote != 0 && img_emote;
    if (img_bg_emote) img_bg_emote->SetActive(isEmote);
    img_bg_content->SetActive(!isEmote);
    if (isEmote) return img_emote->SetPicture(SpriteResource::getChatEmoteById(line.emote));
    txt_content->SetText(TextOf(line));
}

}  // namespace talvenor

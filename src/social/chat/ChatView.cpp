#include "social/chat/ChatView.h"

#include <string>
#include <utility>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Picture.h"
#include "engine/text/Strings.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "engine/values/Utf16.h"
#include "model/config/ConfigBadWord.h"
#include "model/social/ChatMessage.h"
#include "model/social/ClanChat.h"
#include "net/chat/ServerChatNetwork.h"
#include "social/chat/ChatUtils.h"
#include "social/chat/UIChatComp.h"
#include "social/chat/UIEmoteComp.h"
#include "social/clan/ClanNews.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(ChatView,
         MEMBERS(loopListView, inputField, btn_chat, toggle_emote, pnlChat, txtNoLines, btnTryAgain,
                 emoteScrollView), Member<&Self::emoteScrollContent>().Rows<UIEmoteComp>(),
         MEMBERS(emoteDelayTime), Operation<&Self::OnClickedTryAgain>(), Operation<&Self::OnSubmitMessage>(),
         Operation<&Self::OnEditInput>(), Operation<&Self::OnEmoteToggleChange>(),
         Operation<&Self::onBackgroundClick>());

void ChatView::OnCreated() {
    size_t emotes = 0;
    while (Pictures::Named("chat_emote_" + std::to_string(emotes + 1))) ++emotes;
    Rows(emoteScrollContent, emotes, [&](int i, UIEmoteComp& button) {
        button.InitEmote(i + 1, SpriteResource::getChatEmoteById(i + 1),
                         [this](int emote) { OnEmoteClick(emote); });
    });
    inputField->SetLimit(ChatMessage::kLongestLine);
    loopListView->Init(0, [this](RecyclingList& list, int index) { return ItemOf(list, index); });
}

void ChatView::OnEnabled() {
    CloseEmotes();
    OnEditInput(inputField->GetText());
}

// --- The lines

void ChatView::Show(Lines lines) {
    lines_ = std::move(lines);
    txtNoLines->SetActive(lines_.empty() && !btnTryAgain->IsActive());
    loopListView->SetItemCount(lines_.Count());
    loopListView->RefreshShown();
}

/// Returns the row for a line. Returns null for news of a kind that this version doesn't know, so that they
/// take no room.
Ref<SceneObject> ChatView::ItemOf(RecyclingList& list, int index) {
    const ChatMessage* line = index < lines_.Count() ? lines_[index].get() : nullptr;
    if (!line) return nullptr;
    const bool isNews = line->chanel == ChatChanel::CLAN && !line->isPlayerSendChat;
    if (isNews && !ClanNews::Of(*line)) return nullptr;
    const bool isMine = line->playerId == Me().PlayerId;
    const Ref<SceneObject> item = list.NewItem(isNews ? "item_center" : isMine ? "item_right" : "item_left");
    item->Get<UIChatComp>()->LoadContent(*line, index);
    return item;
}

void ChatView::OnFrame() {
    if (flagMovetoBottom_) loopListView->View().SetVerticalPosition(0);
    const bool isLost = needsChatServer && ServerChatNetwork::Instance().IsLost();
    if (isLost == btnTryAgain->IsActive()) return;
    btnTryAgain->SetActive(isLost);
    txtNoLines->SetActive(lines_.empty() && !isLost);
}
void ChatView::OnClickedTryAgain() { ServerChatNetwork::Instance().TryAgain(); }
void ChatView::PinToBottom(float seconds) {
    flagMovetoBottom_ = true;
    unpinning_.Cancel();
    unpinning_ = AfterUnscaled(seconds, this, [this] { flagMovetoBottom_ = false; });
}
void ChatView::ScrollDownWhenNearBottom() {
    if (loopListView->View().VerticalPosition() < 0.1f) PinToBottom();
}

// --- Sending

/// Returns whether the player may send now. If so, he has to wait for `pause` seconds until the next time.
static bool PassesRateLimit(double& again, float pause) {
    if (Clock::UnscaledTime() < again) {
        ShowFloatingText("UI_EMOTE_WAITING_FOR_NEXT_CHAT");
        return false;
    }
    again = Clock::UnscaledTime() + pause;
    return true;
}

void ChatView::OnSubmitMessage() {
    constexpr float kLongestAnswer = 10;
    if (!PassesRateLimit(nextTextAt_, 0.5f)) return;
    const std::string typed = inputField->GetText();
    const std::string_view text = Utf16Prefix(typed, ChatMessage::kLongestLine);
    if (Trim(text).empty()) return;
    const double again = std::exchange(nextTextAt_, Clock::UnscaledTime() + kLongestAnswer);
    sent_ = typed;
    onSend(ChatUtils::FilterWord(ConfigBadWord::listBadWords(), text, "*"), 0,
           [self = Ref(this), typed, again](bool isSent) {
               if (!self) return;
               self->nextTextAt_ = again;
               if (isSent && self->sent_ == typed)  // keeps a text that he has typed since
                   self->inputField->SetText(self->inputField->GetText().substr(typed.size()));
           });
}
void ChatView::OnEmoteClick(int emote) {
    if (PassesRateLimit(nextEmoteAt_, emoteDelayTime)) onSend("", emote, [](bool) {});
}

void ChatView::EmptyInput() { inputField->SetText(""); }
void ChatView::OnEditInput(const Text& text) {
    btn_chat->Owner().SetActive(!Trim(text).empty());
    if (!text.starts_with(sent_)) sent_ = "";
}

void ChatView::CloseEmotes() { toggle_emote->SetOn(false); }
void ChatView::OnEmoteToggleChange() {
    emoteScrollView->SetActive(toggle_emote->IsOn());
    if (!toggle_emote->IsOn()) return ScrollDownWhenNearBottom();
    emoteScrollView->GetInChildren<ScrollView>(true)->SetVerticalPosition(1);
    PinToBottom();
}

}  // namespace talvenor

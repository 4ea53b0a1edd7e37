#include "ui/UIMessageBox.h"

#include <array>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/Routine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Selection.h"
#include "engine/ui/Theme.h"
#include "engine/ui/TouchHandlers.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {
namespace {

using Result = MessageBox::DialogResult;

constexpr size_t kMaxMessages = 3;

struct Answer {
    const char* term = nullptr;  // null: no such button
    Result result = Result::None;
};
using Answers = std::array<Answer, 3>;

Answers AnswersOf(MessageBox::Buttons buttons) {
    switch (buttons) {
        case MessageBox::OK:
            return {{{"UI_OK", Result::Ok}}};
        case MessageBox::OKCancel:
            return {{{"UI_OK", Result::Ok}, {"UI_CANCEL", Result::Cancel}}};
        case MessageBox::AbortRetryIgnore:
            return {
                {{"UI_ABORT", Result::Abort}, {"UI_RETRY", Result::Retry}, {"UI_IGNORE", Result::Ignore}}};
        case MessageBox::YesNoCancel:
            return {{{"UI_YES", Result::Yes}, {"UI_NO", Result::No}, {"UI_CANCEL", Result::Cancel}}};
        case MessageBox::YesNo:
            return {{{"UI_YES", Result::Yes}, {"UI_NO", Result::No}}};
        case MessageBox::RetryCancel:
            return {{{"UI_RETRY", Result::Retry}, {"UI_CANCEL", Result::Cancel}}};
        case MessageBox::BuyOk:
            return {{{"UI_SHOP_BUY", Result::Yes}, {"UI_OK", Result::No}}};
        case MessageBox::EditFighterOK:
            return {{{"UI_EDIT_FIGHTER", Result::Yes}, {"UI_OK", Result::No}}};
        case MessageBox::BuyMoreGem:
            return {{{"UI_VISIT_SHOP", Result::Yes}}};
        case MessageBox::StaySkip:
            return {{{"UI_STAY", Result::No}, {"UI_SKIP", Result::Yes}}};
        case MessageBox::RestartRetry:
            return {{{"UI_RESTART", Result::No}, {"UI_RETRY", Result::Yes}}};
        case MessageBox::Restart:
            return {{{"UI_RESTART", Result::Yes}}};
        case MessageBox::CancelConfirm:
            return {{{"UI_CANCEL", Result::No}, {"UI_CONFIRM", Result::Yes}}};
    }
    return {};
}

/// Returns the place of the most cautious answer, or -1 if there is none.
int FindCautious(const Answers& answers) {
    for (Result wanted : {Result::Cancel, Result::No, Result::Ok}) {
        const auto found = std::ranges::find(answers, wanted, &Answer::result);
        if (found != answers.end()) return static_cast<int>(found - answers.begin());
    }
    return -1;
}

/// Returns true for an answer that leaves everything as it is.
bool IsHarmless(std::string_view term) {
    return term == "UI_NO" || term == "UI_CANCEL" || term == "UI_RETRY" || term == "UI_STAY";
}

}  // namespace

DESCRIBE(UIMessageBox, MEMBERS(guiControlLocation, closeBtn, captionText, contentMessage),
         Member<&Self::txtMessageCurrency>().Rows<Label>(),
         MEMBERS(iconContent, currencyTransform, txtSourceOwned, Btn01, Btn02, Btn03),
         Operation<&Self::OnBtnClick>(), Operation<&Self::OnCloseMessageBoxClick>());

void UIMessageBox::OnCreated() { guiControlLocation->SetActive(false); }

void UIMessageBox::Show(MessageBox::MessageItem message) {
    if (items_.size() == kMaxMessages) items_.erase(items_.begin());
    items_.push_back(std::make_shared<MessageBox::MessageItem>(std::move(message)));
    Display();
    IgnoreStrayTouches(guiControlLocation);
}

void UIMessageBox::Display() {
    IgnoreSecondTap();  // a second tap was meant for the last message, which had the same buttons
    const MessageBox::MessageItem& item = *items_.back();
    isShown_ = true;
    guiControlLocation->SetActive(true);
    closeBtn->SetActive(item.enableCloseBtn);
    captionText->SetText(item.caption);
    const Ref<SceneObject> heading = captionText->Owner().Parent();  // also has room for the closing button
    heading->SetActive(!item.caption.empty() || item.enableCloseBtn);
    contentMessage->SetText(item.message);
    contentMessage->Owner().SetActive(!item.price);
    iconContent->SetPicture(item.iconSupport);
    iconContent->Owner().SetActive(item.iconSupport && !item.price);
    txtMessageCurrency->SetActive(item.price.has_value());
    currencyTransform->SetActive(item.price.has_value());
    if (item.price) ShowPrice(item);
    const Answers answers = AnswersOf(item.buttons);
    const Ref<SceneObject> buttons[] = {Btn01, Btn02, Btn03};
    const int cautious = FindCautious(answers);
    const size_t main = cautious == 0 && answers[1].term ? 1 : 0;  // goes ahead
    const bool isQuestion = answers[1].term || item.enableCloseBtn;
    for (size_t i = 0; i < answers.size(); ++i) {
        buttons[i]->MoveToBack();
        buttons[i]->SetActive(answers[i].term);
        if (!answers[i].term) continue;
        buttons[i]->GetInChildren<Label>()->SetText(Translate(answers[i].term));
        const bool isDecision = isQuestion && !IsHarmless(answers[i].term);
        buttons[i]->Get<Button>()->cost = isDecision ? "what the message asks about" : "";
        buttons[i]->Get<Image>()->SetColors(Theme::ColorOf(i == main ? "goldTop" : "blueTop"),
                                            Theme::ColorOf(i == main ? "goldLow" : "blue"));
    }
    // As on all cards, the button that goes ahead is on the right.
    if (cautious >= 0) buttons[cautious]->MoveToFront();
    Selection::Set(Btn01);
    OnShowPopup(this);
}

/// Shows a message with a price. Each word is a label of its own, because the price among them has an icon.
void UIMessageBox::ShowPrice(const MessageBox::MessageItem& item) {
    const auto [required, owned] = *item.price;
    const std::string price = GameUtils::MinimizeValue(required, false);
    const auto words = Split(item.message, ' ');
    Rows(txtMessageCurrency, words.size(), [&](int i, Label& word) {
        word.SetIcon(words[i].find("{0}") == std::string_view::npos ? nullptr : item.iconSupport);
        word.SetText(Format(words[i], price));
    });
    txtSourceOwned->SetIcon(item.iconSupport);
    txtSourceOwned->SetText(GameUtils::MinimizeValue(owned, false));
    txtSourceOwned->SetColor(Theme::ColorOf(owned < required ? "missing" : "text"));
}

void UIMessageBox::OnBtnClick(int index) {
    if (items_.empty()) return;
    const auto item = items_.back();  // the answer may lead to the next message, which lies over this one
    if (item->callback && !item->callback(AnswersOf(item->buttons).at(index).result)) return;
    Close(item);
}

void UIMessageBox::Close(std::shared_ptr<MessageBox::MessageItem> item) {
    std::erase(items_, item);
    if (items_.empty()) return Hide();
    Display();
}

void UIMessageBox::OnEscapePressed() {
    if (items_.empty()) return;
    const MessageBox::MessageItem& item = *items_.back();
    if (item.enableCloseBtn) return OnCloseMessageBoxClick();
    if (item.buttons == MessageBox::RestartRetry || item.buttons == MessageBox::Restart) return;
    if (const int cautious = FindCautious(AnswersOf(item.buttons)); cautious >= 0)
        return OnBtnClick(cautious);
    OnCloseMessageBoxClick();
}

void UIMessageBox::OnCloseMessageBoxClick() {
    if (!items_.empty()) Close(items_.back());
}

void UIMessageBox::HideAllActiveMessageBox() {
    items_.clear();
    Hide();
}

void UIMessageBox::Hide() {
    guiControlLocation->SetActive(false);
    Run([this]() -> Routine {
        co_await EndOfFrame();
        isShown_ = guiControlLocation->IsActive();
    });
}

}  // namespace talvenor

#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "engine/ui/Theme.h"
#include "engine/ui/TouchHandlers.h"
#include "model/shop/CurrencyType.h"
#include "support/EngineTest.h"
#include "ui/Confirm.h"
#include "ui/Overlays.h"
#include "ui/UIMessageBox.h"

namespace talvenor {

class OverlaysTest : public EngineTest {
protected:
    OverlaysTest() { Overlays::Open(); }
    static UIMessageBox& Box() { return *static_cast<Overlays&>(UIManager::Instance()).messageBox; }
    static std::string Caption(const Ref<SceneObject>& button) {
        auto* caption = button->GetInChildren<Label>();
        return caption ? std::string(caption->GetText()) : "";
    }
};

TEST_F(OverlaysTest, TheNewestQuestionComesFirstAndTheOldestIsDropped) {
    std::string answers;
    for (const char* question : {"a", "b", "c", "d"})
        UIManager::Instance().ShowConfirmMessage(
            question, "",
            [&answers, question](MessageBox::DialogResult result) {
                answers += question + std::to_string(static_cast<int>(result)) + " ";
            },
            MessageBox::RestartRetry);
    EXPECT_EQ(Caption(Box().Btn02), "Try Again");
    EXPECT_FALSE(Box().Btn03->IsActive());
    while (Box().guiControlLocation->IsActive()) Box().OnBtnClick(answers.empty() ? 1 : 0);
    EXPECT_EQ(answers, "d6 c7 b7 ");
    EXPECT_FALSE(Box().guiControlLocation->IsActive());
}

TEST_F(OverlaysTest, AnAnswerMayLeadToTheNextQuestion) {
    UIManager::Instance().ShowMessage(
        "first", [](MessageBox::DialogResult) { UIManager::Instance().ShowMessage("second"); });
    Box().OnBtnClick(0);
    EXPECT_EQ(Box().contentMessage->GetText(), "second");
}

TEST_F(OverlaysTest, TheBackKeyIsTheCautiousAnswer) {
    using Result = MessageBox::DialogResult;
    const struct {
        MessageBox::Buttons buttons;
        Result answer;
        const char* captions;
    } cases[] = {{MessageBox::OK, Result::Ok, "UI_OK "},
                 {MessageBox::OKCancel, Result::Cancel, "UI_OK UI_CANCEL "},
                 {MessageBox::YesNo, Result::No, "UI_YES UI_NO "},
                 {MessageBox::YesNoCancel, Result::Cancel, "UI_YES UI_NO UI_CANCEL "},
                 {MessageBox::CancelConfirm, Result::No, "UI_CANCEL UI_CONFIRM "},
                 {MessageBox::StaySkip, Result::No, "UI_STAY UI_SKIP "},
                 {MessageBox::Restart, Result::None, "UI_RESTART "}};
    for (const auto& [buttons, expected, captions] : cases) {
        Result answer = Result::None;
        const bool hasTitle = buttons != MessageBox::OK;
        UIManager::Instance().ShowConfirmMessage(
            "Sure?", hasTitle ? "Title" : "", [&](Result given) { answer = given; }, buttons);
        EXPECT_EQ(Box().captionText->Owner().IsShown(), hasTitle);
        std::string shown, wanted = captions;
        for (const auto& button : {Box().Btn01, Box().Btn02, Box().Btn03})
            if (button->IsActive()) shown += Caption(button) + " ";
        for (size_t at; (at = wanted.find("UI_")) != std::string::npos;) {
            const size_t end = wanted.find(' ', at);
            wanted.replace(at, end - at, Translate(wanted.substr(at, end - at)));
        }
        EXPECT_EQ(shown, wanted);
        Box().OnEscapePressed();
        EXPECT_EQ(answer, expected) << captions;
        UIManager::Instance().HideAllActiveMessageBox();
    }
}

TEST_F(OverlaysTest, TheSecondOfTwoQuickTapsDoesNotAnswerTheNextMessage) {
    int answers = 0;
    const auto ask = [&](std::string_view question) {
        UIManager::Instance().ShowMessage(question, [&](MessageBox::DialogResult) { ++answers; });
    };
    ask("below"), ask("above");
    Loop::Run(0.3);
    const auto tap = [] {
        const auto corners = Box().Btn01->Get<talvenor::Box>()->WorldCorners();
        const Vector2 middle((corners[0] + corners[2]) * 0.5f);
        for (const auto phase : {Touch::Phase::Began, Touch::Phase::Ended}) {
            Input::FeedTouch(0, phase, middle);
            Loop::Frame(0.02);
        }
    };
    tap(), tap();
    EXPECT_EQ(answers, 1);
    Loop::Run(0.7);
    tap();
    EXPECT_EQ(answers, 2);
    MarkTouchAnswered();  // as the server's answer to the tap does
    ask("because of the answer"), tap();
    EXPECT_EQ(answers, 2);
    Loop::Run(0.7);
    tap();
    EXPECT_EQ(answers, 3);
}

TEST_F(OverlaysTest, AQuestionWithAPriceTellsWhetherThePlayerCanPayIt) {
    for (const int owned : {49, 50}) {
        UIManager::Instance().ShowNoticeCurrency("Buy it for {0} now?", CurrencyType::GEM, 50, owned, {});
        std::string question;
        for (const auto& word : Box().txtMessageCurrency->GetAllInChildren<Label>())
            question += std::string(word->GetText()) + " ";
        EXPECT_EQ(question, "Buy it for 50 now? ");
        EXPECT_FALSE(Box().contentMessage->Owner().IsActive());
        EXPECT_EQ(Box().txtSourceOwned->GetText(), std::to_string(owned));
        EXPECT_EQ(Box().txtSourceOwned->GetColor(), Theme::ColorOf(owned < 50 ? "missing" : "text")) << owned;
        Box().OnBtnClick(1);
    }
    UIManager::Instance().ShowMessage("Hello");
    EXPECT_TRUE(Box().contentMessage->Owner().IsActive());
    EXPECT_FALSE(Box().txtMessageCurrency->IsActive() || Box().currencyTransform->IsActive());
    EXPECT_FALSE(Box().closeBtn->IsActive()) << "it needs an answer";
}

TEST_F(OverlaysTest, OnlyAYesToSomebodyWhoIsStillThereCounts) {
    int count = 0;
    for (const bool isGone : {false, true})
        for (const int button : {0, 1}) {
            const Ref<SceneObject> asking = SceneObject::Create("asking");
            Confirm("UI_SELL_ALL", asking, [&] { ++count; });
            if (isGone) DestroyNow(asking);
            Box().OnBtnClick(button);
        }
    EXPECT_EQ(count, 1);
}

TEST_F(OverlaysTest, AQuestionWithOneButtonCanBeDeclinedByItsCross) {
    int count = 0;
    const Ref<SceneObject> asking = SceneObject::Create("asking");
    for (const bool isAgreed : {false, true}) {
        Confirm(
            "UI_CONFIRM_NEXT_FLOOR", asking, [&] { ++count; }, "", MessageBox::OK);
        EXPECT_TRUE(Box().closeBtn->IsActive());
        isAgreed ? Box().OnBtnClick(0) : Box().OnCloseMessageBoxClick();
        EXPECT_EQ(count, isAgreed);
    }
}

TEST_F(OverlaysTest, LoadingGivesUpAfterAMinute) {
    UIManager::Instance().ShowLoading();
    Loop::Run(59);
    EXPECT_TRUE(UIManager::Instance().IsShowingLoading());
    Loop::Run(2);
    EXPECT_FALSE(UIManager::Instance().IsShowingLoading());
}

}  // namespace talvenor

#include "engine/core/Log.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "support/EngineTest.h"
#include "ui/Overlays.h"
#include "ui/UIFloatingText.h"
#include "ui/banners/UINotification.h"

namespace talvenor {

class NoticesTest : public EngineTest {
protected:
    NoticesTest() { Overlays::Open(); }
    static Overlays& Screens() { return static_cast<Overlays&>(UIManager::Instance()); }
};

TEST_F(NoticesTest, TheTextThatHasRisenFarthestMakesRoom) {
    const Ref<SceneObject> layer = &Screens().uiFloatingText->Owner();
    const auto shown = [&] {
        std::string texts;
        for (int i = 0; i < layer->ChildCount(); ++i)
            if (layer->Child(i)->IsActive()) texts += layer->Child(i)->Get<Label>()->GetText();
        return texts;
    };
    for (const char* text : {"a", "b", "c", "d", "e"}) {
        Screens().AddFloatingText(text);
        Loop::Run(0.1);
    }
    EXPECT_EQ(shown(), "abcde");
    Screens().AddFloatingText("f", FloatingType::OK, {0, 0}, 4);
    EXPECT_EQ(shown(), "bcdef");
    Loop::Run(3.1);
    EXPECT_EQ(shown(), "f") << "its time is not that of the text before it";
    Loop::Run(1);
    EXPECT_EQ(shown(), "");
    for (const char* text : {"locked", "other", "locked"}) {
        Screens().AddFloatingText(text);
        Loop::Run(1.5);
    }
    EXPECT_EQ(shown(), "otherlocked") << "the same again isn't written over itself";
    Loop::Run(1.1);
    EXPECT_EQ(shown(), "locked") << "it has started anew";
}

TEST_F(NoticesTest, ALongTextStaysUntilItCanBeRead) {
    const Ref<SceneObject> layer = &Screens().uiFloatingText->Owner();
    Screens().AddFloatingText(std::string(80, 'n'));
    Screens().AddFloatingText("short");
    Loop::Run(2.9);
    const auto height = [&] { return layer->Child(0)->Get<Box>()->AnchoredPosition().y; };
    const float before = height();
    Loop::Run(0.2);
    EXPECT_FALSE(layer->Child(1)->IsActive());
    EXPECT_TRUE(layer->Child(0)->IsActive());
    EXPECT_GE(height(), before) << "it doesn't fall into the gap";
    Loop::Run(4);
    EXPECT_FALSE(layer->Child(0)->IsActive());
}

TEST_F(NoticesTest, TextsInQuickSuccessionDoNotCoverEachOther) {
    const Ref<SceneObject> layer = &Screens().uiFloatingText->Owner();
    const std::string word(40, 'n');
    for (const std::string& text : {std::string("first"), word + " " + word, std::string("last")}) {
        Screens().AddFloatingText(text);
        Loop::Run(0.2);
    }
    for (int moment = 0; moment < 10; ++moment) {
        for (const int i : {0, 1}) {
            const float bottom = layer->Child(i)->Get<Box>()->WorldCorners()[0].y;
            EXPECT_GE(bottom, layer->Child(i + 1)->Get<Box>()->WorldCorners()[2].y - 0.01f) << moment;
        }
        Loop::Run(0.2);
    }
}

TEST_F(NoticesTest, AlertsComeOneAfterTheOtherAndATapLeadsOn) {
    UINotification& notices = *Screens().uiNotificationManager;
    const Box& panel = *notices.verticalRectPanel->Get<Box>();
    int tapped = 0;
    notices.AddMessage("one", NotificationType::Alerts, [&] { ++tapped; });
    notices.AddMessage("two", NotificationType::Alerts);
    Loop::Run(0.6);
    EXPECT_EQ(panel.AnchoredPosition().y, -notices.alertHeight);
    EXPECT_EQ(notices.lblMessageVertical->GetText(), "one");
    notices.OnAlertClick();
    Loop::Run(notices.alertTimeShow);
    EXPECT_EQ(notices.lblMessageVertical->GetText(), "two");
    notices.OnAlertClick();
    EXPECT_EQ(tapped, 1);
    EXPECT_EQ(panel.AnchoredPosition().y, -notices.alertHeight) << "it doesn't move in between";
    Loop::Run(notices.alertTimeShow + 1.2);
    EXPECT_EQ(panel.AnchoredPosition().y, 0);
}

TEST_F(NoticesTest, SystemMessagesScrollThroughTheStrip) {
    UINotification& notices = *Screens().uiNotificationManager;
    Screens().AddNotifyMessage("first", NotificationType::System);
    Screens().AddNotifyMessage("second", NotificationType::System);
    Loop::Run(1);
    EXPECT_TRUE(notices.horizontalRectPanel->IsActive());
    EXPECT_EQ(notices.lblMessageHorizontal->GetText(), "first");
    const float way = notices.horizontalRectPanel->Get<Box>()->Width() + 200;  // the texts are shorter
    Loop::Run(way / notices.systemMoveSpeed);
    EXPECT_EQ(notices.lblMessageHorizontal->GetText(), "second");
    Loop::Run(way / notices.systemMoveSpeed);
    EXPECT_FALSE(notices.horizontalRectPanel->IsActive());
}

TEST_F(NoticesTest, TheFadingScreenClearsWhateverFailsBehindIt) {
    std::string steps;
    const LogWatcher watcher([](LogLevel, std::string_view) {});
    Screens().ShowFadeUI("Chapter 2", [&] {
        steps += "load ";
        throw std::runtime_error("as the test wants");
    });
    EXPECT_TRUE(Screens().IsShowingTopUI());
    Loop::Run(0.9);
    EXPECT_EQ(steps, "");
    Loop::Run(0.2);
    EXPECT_EQ(steps, "load ");
    Loop::Run(1.5);
    EXPECT_FALSE(Screens().IsShowingTopUI());
}

}  // namespace talvenor

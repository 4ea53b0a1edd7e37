#include <algorithm>
#include <set>
#include <string>

#include "app/DialogPreview.h"
#include "engine/core/Log.h"
#include "engine/describe/Description.h"
#include "engine/draw/Screen.h"
#include "engine/io/Content.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Toggle.h"
#include "support/EngineTest.h"
#include "ui/UIDialog.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

/// Errors that the log may contain.
constexpr std::string_view kExpected[] = {
    "There is no account service",
    " not found!",  // a dialog that is still to be built
};

/// Returns the dialogs with a class of their own, and those that only have a design for a shared class.
std::vector<UIDialogName> AllDialogs() {
    constexpr int kBehindLast = 300;
    std::vector<UIDialogName> names;
    for (int i = 0; i < kBehindLast; ++i) {
        const auto name = static_cast<UIDialogName>(i);
        const Description* type = Description::Of(ToString(name));
        const bool isDialog = type && type->IsA(*Description::Of("UIDialog")) && !type->IsAbstract();
        if (isDialog || (!type && !ToString(name).empty() &&
                         !Content::FileOf("Dialogs/" + std::string(ToString(name)), {".json"}).empty()))
            names.push_back(name);
    }
    return names;
}

/// Returns true if the middle of a widget can't be seen. Players scroll to what is further down in a list.
bool IsOffScreen(const SceneObject& widget) {
    if (widget.GetInParents<ScrollView>()) return false;
    const Box& box = *widget.Get<Box>();
    const Vector2 middle = box.ToScreen() * box.Area().Center(), screen = Screen::Size();
    return middle.x < 0 || middle.y < 0 || middle.x > screen.x || middle.y > screen.y;
}

/// Returns true if a text is clearly too long for its place, even in the smallest letters.
bool IsTooLong(const Label& label) {
    constexpr float kPadding = 1.25f;
    const float shrinks = std::min(1.0f, 22 / label.FontSize());
    const Vector2 room = label.Owner().Get<Box>()->Size() * kPadding;
    const SizeHint width = label.SizeHintAlong(0), height = label.SizeHintAlong(1);
    const bool hasOneLine = height.least < 2 * label.FontSize();
    return (hasOneLine && width.least > room.x) || height.least * shrinks * shrinks > room.y;
}

/// Returns the rules that a dialog breaks: at most four sizes of text, none too small to read or too long;
/// nothing too small for a finger, or off the screen; one golden button; and a tap does something where a
/// text asks for it.
std::string Slips(const SceneObject& dialog) {
    constexpr float kSmallestText = 28, kFinger = 88;
    constexpr size_t kMaxSizes = 4, kMaxGolden = 1;
    const Field& blank = *Description::Of("Image")->FindJson("blank");
    std::string slips;
    std::set<float> sizes;
    for (const Ref<Label>& label : dialog.GetAllInChildren<Label>()) {
        if (!label->IsEnabledAndShown() || label->GetText().empty()) continue;
        sizes.insert(label->FontSize());
        if (label->FontSize() < kSmallestText) slips += label->Owner().name + " is hard to read\n";
        if (IsTooLong(*label))
            slips += fmt::format("\"{}\" is too long for {}\n", std::string(label->GetText()),
                                 label->Owner().name);
        if (label->GetText() == Translate("UI_TAP_TO_CONTINUE") && !label->Owner().GetInParents<Button>())
            slips += label->Owner().name + " asks for a tap that does nothing there\n";
    }
    if (sizes.size() > kMaxSizes) slips += "texts have " + std::to_string(sizes.size()) + " sizes\n";
    size_t golden = 0;
    for (const Ref<Selectable>& widget : dialog.GetAllInChildren<Selectable>()) {
        if (!widget->IsEnabledAndShown() || !widget->IsInteractable()) continue;
        const SceneObject& object = widget->Owner();
        if (object.name != "card" && IsOffScreen(object))  // cards of a summons fly in later
            slips += object.name + " is off the screen\n";
        const Vector2 size = object.Get<Box>()->Size();
        if (std::min(size.x, size.y) < kFinger)
            slips += fmt::format("{}/{} is hard to tap: {} x {}\n", object.Parent()->name, object.name,
                                 size.x, size.y);
        const Image* image = object.Get<Image>();
        if (image && *static_cast<const Color*>(blank.In(image)) == Theme::ColorOf("goldTop")) ++golden;
    }
    if (golden > kMaxGolden) slips += std::to_string(golden) + " buttons are golden\n";
    return slips;
}

class EveryDialogTest : public EngineTest, public testing::WithParamInterface<UIDialogName> {};

TEST_P(EveryDialogTest, OpensCanBeUsedAndCloses) {
    std::string errors;
    const LogWatcher watcher([&](LogLevel level, std::string_view line) {
        const bool isExpected = std::ranges::any_of(
            kExpected, [&](std::string_view part) { return line.find(part) != line.npos; });
        if (level == LogLevel::Error && !isExpected) errors += std::string(line) + "\n";
    });
    ASSERT_TRUE(DialogPreview::Open(ToString(GetParam())));
    Loop::Run(0.5);
    const Ref<UIDialog> dialog = UIManager::Instance().GetTopDialogShowing();
    ASSERT_TRUE(dialog);
    EXPECT_EQ(dialog->dialogName, GetParam());

    EXPECT_EQ(Slips(dialog->Owner()), "")
        << "in content/handmade/Dialogs/" << ToString(GetParam()) << ".json";

    // Within a frame, as taps are: some end the game.
    for (const Ref<Button>& button : dialog->Owner().GetAllInChildren<Button>())
        After(0, [button] {
            if (!Loop::IsQuitting() && button && button->IsEnabledAndShown() && button->IsInteractable())
                button->Click();
        });
    Loop::Run(0.1);
    EXPECT_EQ(errors, "");
    if (Loop::IsQuitting()) return;
    if (dialog)
        for (const Ref<Toggle>& toggle : dialog->Owner().GetAllInChildren<Toggle>())
            if (toggle && toggle->IsEnabledAndShown() && toggle->IsInteractable()) toggle->OnSubmit();
    Loop::Run(0.1);

    UIManager::Instance().HideDialog(GetParam());
    Loop::Run(0.5);
    UIManager::Instance().DestroyDialog(GetParam());
    EXPECT_EQ(errors, "");
}

INSTANTIATE_TEST_SUITE_P(, EveryDialogTest, testing::ValuesIn(AllDialogs()),
                         [](const auto& info) { return std::string(ToString(info.param)); });

}  // namespace
}  // namespace talvenor

#pragma once

#include <functional>

#include "AtTheScreen.h"

namespace talvenor::backend {

/// Somebody at the menu who does something with what he owns. Buttons are tapped twice: whoever is in a hurry
/// pays once.
struct OwnItemsTest : AtTheScreenTest {
    void SetUp() override {
        ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    }

    ItemRef Item(std::string_view id) { return Me().Inventory.FirstOfItemId(id); }
    void Change(const std::function<void(StoredPlayer&)>& change) {
        StoredPlayer& player = *backend->Game().Players().Find(Me().PlayerId);
        backend->Game().Change(player, [&] { change(player); });
        Wait([n = 0]() mutable { return ++n > 20; });
    }
    /// 0 when the server does it.
    template <class Question>
    int ErrorOf(Question question) {
        int error = -1;
        ServerAPINetwork::Instance().SendRequest(
            question, {.finally = [&](typename Question::Answer& answer, ClientDataPlayer&) {
                error = answer.Header.Error;
            }});
        EXPECT_TRUE(Wait([&] { return error >= 0; }));
        return error;
    }
    static void TapTwice(const Ref<Button>& button) {
        ASSERT_TRUE(button && button->IsActing() && button->IsInteractable());
        button->Click();
        button->Click();
    }
    static void TapTwice(const Ref<SceneObject>& screen, std::string_view button) {
        const Ref<SceneObject> found = screen->FindChild(button);
        ASSERT_TRUE(found) << button;
        TapTwice(found->Get<Button>());
    }
    bool HasClosed(UIDialog& dialog) {
        return Wait([&] { return dialog.state == DialogState::Hidden; });
    }
};

}  // namespace talvenor::backend

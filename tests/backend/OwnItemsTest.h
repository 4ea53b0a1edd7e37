#pragma once

#include <algorithm>
#include <functional>

#include "AtTheScreen.h"
#include "data/Me.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/GearMessages.h"
#include "ui/UIFloatingText.h"

namespace talvenor::backend {

/// A player who uses his items. TapTwice taps like a hurried player, who must pay only once.
struct OwnItemsTest : AtTheScreenTest {
    void SetUp() override {
        ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    }

    ItemRef Item(std::string_view id) { return Me().Inventory.FirstOfItemId(id); }
    void Change(const std::function<void(StoredPlayer&)>& change) {
        StoredPlayer& player = *backend->Game().Players().Find(Me().PlayerId);
        backend->Game().Change(player, [&] { change(player); });
        ErrorOf(EnhanceGearStoneRequest{});  // waits until all pushes are there: the answer comes last
    }
    /// Sends a request, and returns the server's error; 0 if it accepts the request.
    template <class Question>
    int ErrorOf(Question question) {
        int error = -1;
        ServerAPINetwork::Instance().SendRequest(
            question, {.finally = [&](typename Question::Answer& answer,
                                      ClientDataPlayer&) { error = answer.Header.Error; },
                       .showError = false});
        EXPECT_TRUE(Wait([&] { return error >= 0; }));
        return error;
    }
    static void TapTwice(const Ref<Button>& button) {
        ASSERT_TRUE(button && button->IsEnabledAndShown() && button->IsInteractable());
        button->Click();
        button->Click();
    }
    /// Taps twice on the button of that name, anywhere on a part of the screen.
    static void TapTwice(const Ref<SceneObject>& part, std::string_view name) {
        for (const Ref<Button>& button : part->GetAllInChildren<Button>())
            if (button->Owner().name == name) return TapTwice(button);
        ADD_FAILURE() << "no button " << name;
    }
    /// Waits for the dialog that shows what the player has got, closes it, and returns what it has shown.
    GiftPack TakeReward() {
        const auto dialog = [] { return ShownDialog<PopupReward>(); };
        EXPECT_TRUE(Wait([&] { return dialog(); }));
        if (!dialog()) return {};
        const GiftPack reward = *dialog()->itemGrid->giftPack();
        dialog()->CloseDialog();
        Loop::Run(0.5);
        return reward;
    }
    bool HasClosed(UIDialog& dialog) {
        return Wait([shown = Ref(&dialog)] { return !shown || shown->state == DialogState::Hidden; });
    }
    /// Returns the text without its markup.
    static std::string Plain(const Ref<Label>& label) {
        std::string text(label->GetText());
        for (size_t at; (at = text.find('<')) != text.npos;) text.erase(at, text.find('>', at) + 1 - at);
        return text;
    }
    /// Returns true if one of the short texts that rise over the screen says this.
    static bool IsTold(std::string_view key) {
        const auto& texts = static_cast<Overlays&>(UIManager::Instance()).uiFloatingText->Owner();
        return std::ranges::any_of(texts.GetAllInChildren<Label>(),
                                   [&](const auto& text) { return text->GetText() == Translate(key); });
    }
};

}  // namespace talvenor::backend

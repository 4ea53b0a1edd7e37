#pragma once

#include <any>
#include <string>
#include <vector>

#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

/// Screens that remember what they were to show, and answer as the test says.
struct TestScreens : UIManager, UIDialogManager {
    std::vector<std::string> boxes, floating;
    std::vector<UIDialogName> dialogs;
    std::any parameter;  // of the newest dialog
    MessageBox::Buttons buttons{};
    MessageBox::Callback answer;

    TestScreens() { UIManager::instance = this, UIDialogManager::instance = this; }
    ~TestScreens() override { UIManager::instance = nullptr, UIDialogManager::instance = nullptr; }
    void Show(MessageBox::MessageItem item) override {
        boxes.push_back(item.message);
        buttons = item.buttons;
        answer = item.callback;
    }
    void AddFloatingText(std::string_view text, FloatingType, Vector2, float, float) override {
        floating.emplace_back(text);
    }
    void ShowDialog(UIDialogName name, std::any shown, bool) override {
        dialogs.push_back(name);
        parameter = std::move(shown);
    }
};

}  // namespace talvenor

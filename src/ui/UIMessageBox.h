#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/Label.h"
#include "ui/UIManager.h"

namespace talvenor {

/// The box that tells or asks something over everything else. A new message covers the one before, which
/// comes back once the new one is answered.
class UIMessageBox : public Component {
public:
    struct MessageItem {
        std::string message, caption;
        MessageBox::Buttons buttons = MessageBox::OK;
        MessageBox::Callback callback = {};
    };

    Ref<SceneObject> guiControlLocation;  // all that shows of it
    Ref<Label> captionText, contentMessage;
    Ref<SceneObject> Btn01, Btn02, Btn03;

    void Show(MessageItem message);
    void OnBtnClick(int index);
    /// Forgets all messages; nobody hears of an answer.
    void HideAllActiveMessageBox();
    bool IsShown() const { return !items_.empty(); }

    void OnCreated() override;

private:
    void Display();

    std::vector<MessageItem> items_;  // the last one shows
};

}  // namespace talvenor

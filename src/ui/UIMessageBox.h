#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/MessageBox.h"

namespace talvenor {

/// The box that tells or asks the player something. A new message covers the one before, which comes back
/// once the new one is closed. At most three messages are kept: a further one drops the oldest.
class UIMessageBox : public Component {
public:
    Ref<SceneObject> guiControlLocation;  // holds everything that is visible
    Ref<SceneObject> closeBtn;
    Ref<Label> captionText, contentMessage;
    Ref<SceneObject> txtMessageCurrency;  // the words of a message with a price
    Ref<Image> iconContent;
    Ref<SceneObject> currencyTransform;  // how much the player has of the price's currency
    Ref<Label> txtSourceOwned;
    Ref<SceneObject> Btn01, Btn02, Btn03;

    /// Raised for each message that appears.
    Event<void(Ref<UIMessageBox>)> OnShowPopup;

    void Show(MessageBox::MessageItem message);
    void OnBtnClick(int index);
    /// Handles the back key: closes the message, or answers Cancel, No or OK. A message with a restart button
    /// stays.
    void OnEscapePressed();
    /// Closes the message without an answer, and shows the one before.
    void OnCloseMessageBoxClick();
    /// Drops all messages without calling back.
    void HideAllActiveMessageBox();
    /// Returns whether the box is open. Stays true until the end of the frame in which it has closed.
    bool isShown() const { return isShown_; }

    void OnCreated() override;

private:
    void Display();
    void Close(std::shared_ptr<MessageBox::MessageItem> item);
    void ShowPrice(const MessageBox::MessageItem& item);
    void Hide();

    std::vector<std::shared_ptr<MessageBox::MessageItem>> items_;  // the last one is shown
    bool isShown_ = false;
};

}  // namespace talvenor

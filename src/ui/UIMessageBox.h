#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/MessageBox.h"

namespace talvenor {

/// The box that tells or asks something over everything else. A new message covers the one before, which
/// comes back once the new one is answered.
class UIMessageBox : public Component {
public:
    Ref<SceneObject> guiControlLocation;  // all that shows of it
    Ref<GroupAlpha> card;
    Ref<SceneObject> closeBtn;
    Ref<Label> captionText, contentMessage;
    Ref<SceneObject> txtMessageCurrency;  // the words of a message with a price
    Ref<Image> iconContent;
    Ref<SceneObject> currencyTransform;  // what the player has of a price
    Ref<Label> txtSourceOwned;
    Ref<SceneObject> Btn01, Btn02, Btn03;

    /// After each message that appears.
    Event<void(Ref<UIMessageBox>)> OnShowPopup;

    void Show(MessageBox::MessageItem message);
    void OnBtnClick(int index);
    /// The back key says no, or takes note. Where the player has to choose it does nothing.
    void OnEscapePressed();
    /// Closes it without an answer, and shows the one before.
    void OnCloseMessageBoxClick();
    /// Forgets all messages; nobody hears of an answer.
    void HideAllActiveMessageBox();
    /// Also for the rest of the frame in which it has closed.
    bool isShown() const { return isShown_; }

    void OnCreated() override;

private:
    void Display();
    void Close(std::shared_ptr<MessageBox::MessageItem> item);
    void ShowPrice(const MessageBox::MessageItem& item);
    void Hide();

    std::vector<std::shared_ptr<MessageBox::MessageItem>> items_;  // the last one shows
    bool isShown_ = false;
};

}  // namespace talvenor

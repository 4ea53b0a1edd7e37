#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Component.h"
#include "social/mail/PopupMailContent.h"

namespace talvenor {

class Image;
class ItemGrid;
class Label;

/// A line of the mailbox; a tap opens the mail.
class MailComp : public Component {
public:
    Ref<Image> imgSign;
    Ref<Label> txt_title, received_date, txt_expire;
    Ref<ItemGrid> itemGrid;
    Ref<SceneObject> imgNotify, imgCheck;  // shown before and after the mail is read or claimed
    Ref<SceneObject> pnlDone;              // a shade on a mail that was read or claimed
    Ref<SceneObject> pnlDue;               // around a mail whose gift waits

    using Changed = std::function<void()>;  // called when the mail was read or claimed
    void LoadUI(const std::shared_ptr<GiftPack>& gift, const Changed& changed);
    void LoadUI(const std::shared_ptr<PlayerNews>& news, const Changed& changed);
    void LoadUI(const std::shared_ptr<PrivateMail>& inbox, const Changed& changed);

    void OnClick();

private:
    template <class Letter>
    void ShowLetter(const Letter& letter, const std::string& title);
    void Show(PopupMailContent::Param content, bool isDone, const Changed& changed);

    PopupMailContent::Param content_;
};

}  // namespace talvenor

#pragma once

#include <functional>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class RequestSender;
class Claim;
class TabGiftBoxInPopupMail;

/// The mailbox: gifts, news and private mails in one list.
class PopupMail : public UIDialog {
public:
    Ref<TabGiftBoxInPopupMail> TabGiftBox;

    void OnGiftBoxClick();
    void OnCloseClick() { CloseDialog(); }

    void Shown() override;

    // Requests about mails from the game, by their ids. `done` runs only after a success, when the player's
    // data are up to date.

    using Done = std::function<void()>;
    /// Claims the gifts, and shows what was in them.
    static void RequestClaimMailReward(Claim& claim, const Text& idOfMail, const List<Text>& idOfMails,
                                       Done done);
    static void RequestDeleteMailReward(RequestSender& ask, const Text& idOfMail, const List<Text>& idOfMails,
                                        Done done);
    /// Marks a mail without a gift as read. The player may open the next mail before the answer has come.
    static void RequestReadMessage(const Text& idOfMail, Done done);
};

}  // namespace talvenor

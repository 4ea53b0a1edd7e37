#pragma once

#include <functional>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Asking;
class Claim;
class TabGiftBoxInPopupMail;

/// The mailbox: gifts, news and private mails in one list.
class PopupMail : public UIDialog {
public:
    Ref<TabGiftBoxInPopupMail> TabGiftBox;

    void OnGiftBoxClick();
    void OnCloseClick() { CloseDialog(); }

    void Shown() override;

    // What screens ask of the server about gifts: one by its id, or several. `done` runs only when it has
    // agreed, and the player's data are new by then.

    using Done = std::function<void()>;
    /// Shows what was in them, too.
    static void RequestClaimMailReward(Claim& claim, const Text& idOfMail, const List<Text>& idOfMails,
                                       Done done);
    static void RequestDeleteMailReward(Asking& ask, const Text& idOfMail, const List<Text>& idOfMails,
                                        Done done);
    /// Of a mail that holds nothing.
    static void RequestReadMessage(Asking& ask, const Text& idOfMail, Done done);
};

}  // namespace talvenor

#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "net/api/SingleRequest.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Label;

/// The player's heroes that friends have borrowed, or would like to.
class PopupMercenaryLoan : public UIDialog {
public:
    Ref<Label> TextFriendPoint, TextCapFriendPoint;
    Ref<SceneObject> pnlApply, ApplyContents;
    Ref<SceneObject> pnlRentOut, RentOutContents;
    Ref<SceneObject> nothingHere;

    /// Each hero to the first who has asked.
    void OnClickAutoLendButton();
    void OnClickRejectAllButton();

    void Init() override;
    void Shown() override;

private:
    void Refresh();
    void DecideAll(bool isLending);
    void Decide(const List<Text>& applicants, const List<Text>& heroItemIds, const List<bool>& isApprove);

    SingleRequest request_;
};

}  // namespace talvenor

#pragma once

#include <functional>
#include <memory>

#include "engine/values/List.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class AvatarSlotComp;
class HeroTierComp;
class Label;
class Toggle;
struct HeroesOnLoanSlot;
struct LoanApplicant;

/// A friend who would like to borrow a hero.
class LoanApplicantSlotView : public Component {
public:
    Ref<HeroTierComp> Hero;
    Ref<Label> TextPower, TextRenterName;
    Ref<AvatarSlotComp> RenterAvatar;
    std::function<void(const LoanApplicant&, bool isApprove)> OnAnswer;

    void Show(std::shared_ptr<LoanApplicant> slot);
    void OnApproveClick() {
        if (slot_) OnAnswer(*slot_, true);
    }
    void OnRejectClick() {
        if (slot_) OnAnswer(*slot_, false);
    }

private:
    std::shared_ptr<LoanApplicant> slot_;
};

/// A hero that a friend has borrowed.
class RentOutSlotView : public Component {
public:
    Ref<HeroTierComp> Hero;
    Ref<Label> TextPower, TextDisplayName, TextDesc;

    void Show(const HeroesOnLoanSlot& slot);
};

/// The player's heroes that friends have borrowed, or would like to.
class PopupMercenaryLoan : public UIDialog {
public:
    enum class SubTab { RENT_OUT, APPLY };

    Ref<Toggle> TabRentOut, TabApply;
    Ref<SceneObject> NotifyApply;
    Ref<Label> TextFriendPoint, TextCapFriendPoint;
    Ref<SceneObject> RentOutContents, ApplyContents, pnlAnswers;

    void OnChangedTab();
    /// Accepts the first request for each hero, and refuses the others.
    void OnClickAutoLendButton();
    void OnClickRejectAllButton();

    void Shown() override;

private:
    void Refresh();
    void OnMercenaryChanged() { Refresh(); }
    void AnswerAll(bool isLending);
    void RequestApprove(const List<Text>& applicants, const List<Text>& heroItemIds,
                        const List<bool>& isApprove);

    RequestSender ask_{this};
    SubTab currentSubTab_ = SubTab::RENT_OUT;
};

}  // namespace talvenor

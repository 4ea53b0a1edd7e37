#pragma once

#include <memory>

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class AvatarSlotComp;
class Button;
class CountTimerComp;
class Image;
class Label;
class Toggle;
struct ClanGift;

/// Gems from a member's purchase, for the first members who take them.
class UIClanGiftComp : public Component {
public:
    Ref<AvatarSlotComp> Avatar;
    Ref<Image> imgGift;
    Ref<Label> txtGemReward, txtGiftRemain, txtPlayerPurchase, txtProductPurchase;
    Ref<SceneObject> imgTick, pnlDue;
    Ref<Button> btnReceive;
    Ref<CountTimerComp> txtExpired;

    void LoadUI(std::shared_ptr<ClanGift> gift, bool isReceived, bool isMine);
    void OnClickedReceive();

private:
    void ShowGiftsLeft();

    std::shared_ptr<ClanGift> gift_;
    Claim claim_{this};
};

/// The clan's gifts: those of others, and the player's own.
class PopupClanGiftReward : public UIDialog {
public:
    Ref<Toggle> toggleOthers, toggleMine;
    Ref<Label> txtGiftReceived;
    Ref<SceneObject> pnlGifts;

    void OnChangeToggle();

    void Shown() override;

private:
    void Setup();
};

}  // namespace talvenor

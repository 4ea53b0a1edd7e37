#pragma once

#include <functional>
#include <memory>

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class ItemGrid;
class Label;
struct PlayerNews;
struct PrivateMail;

struct PopupMailContentParam {
    // One of these is set.
    std::shared_ptr<GiftPack> gift;
    std::shared_ptr<PlayerNews> news;
    std::shared_ptr<PrivateMail> inbox;
    // OnClaimRewardSuccess also runs when a mail was only read.
    std::function<void()> OnClaimRewardSuccess, OnDeleteSuccess;

    bool IsComplete() const { return gift || news || inbox; }
};

/// One mail: a gift, news, or a private mail.
class PopupMailContent : public DialogWith<PopupMailContentParam> {
public:
    Ref<Label> title, content, expire;
    Ref<SceneObject> LabelReward, ContentReward;
    Ref<ItemGrid> itemGrid;
    Ref<Button> btn_confirm, btn_delete, btn_vipInfo;

    void OnConfirmClick();
    void OnDeleteClick();
    void OnCloseClick() { CloseDialog(); }

    void SetActiveRewards(bool value);

    void Shown() override;

private:
    void Show(const GiftPack& gift);
    template <class Letter>
    void Show(const Letter& letter);
    void ShowRewards(bool isShown);
    void SetConfirmText(std::string_view term);
    void ShowButtons(bool confirm, bool remove, bool vipInfo = false);
    template <class Letter>
    void Delete(const Letter& letter);
    /// Returns a callback that closes the mail if it is still open, and calls `tell`.
    std::function<void()> Ending(std::function<void()> tell);

    Claim claim_{this};
    RequestSender ask_{this};
    bool isSaving_ = false;
};

}  // namespace talvenor

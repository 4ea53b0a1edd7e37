#include "spare/dialogs/PopupContinue.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "model/shop/CurrencyType.h"

namespace talvenor {

DESCRIBE(PopupContinue, Extends<UIDialog>(), MEMBERS(txtTitle, txtDes, txtRequireGems),
         Member<&Self::btnCancel, &Self::OnCancelClick>(),
         Member<&Self::btnConfirm, &Self::OnConfirmClick>().Caption("UI_CONTINUE"));

void PopupContinue::Shown() {
    if (useMockupData) param_ = Param{.title = "title", .des = "des", .requireGems = 10, .btnType = CONFIRM};
    txtTitle->SetText(param_.title);
    txtDes->SetText(param_.des);
    btnCancel->Owner().SetActive(param_.btnType & CANCEL);
    btnCancel->Owner().Get<Label>()->SetText(param_.btnCancelText);
    btnConfirm->Owner().SetActive(param_.btnType & CONFIRM);
    const bool isFree = param_.requireGems < 1;
    txtRequireGems->SetText(isFree ? Translate("UI_FREE") : std::to_string(param_.requireGems));
    txtRequireGems->SetIcon(isFree ? nullptr : SpriteResource::GetIconCurrency(CurrencyType::GEM, true));
}

/// Closes the dialog before it calls back, because the callback may open it again.
void PopupContinue::Leave(ButtonType by) {
    if (state != DialogState::Shown) return;
    const auto callback = std::exchange(param_.callback, {});
    CloseDialog();
    if (callback) callback(by);
}

}  // namespace talvenor

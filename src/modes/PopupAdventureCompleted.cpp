#include "modes/PopupAdventureCompleted.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "model/shop/ShopOffers.h"
#include "modes/matrix/PopupMatrixGame.h"
#include "modes/quests/UICompletedQuest.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupAdventureCompleted, Extends<UIDialog>(), MEMBERS(questContent, uiCompletedQuest),
         Operation<&Self::OnClickedContinue>().Button());

void PopupAdventureCompleted::Shown() {
    questContent->SetActive(false);
    if (param_.gameMode != GameMode::DUNGEON) return;
    const KeyActivity& quests = Me().Data.KeyActivity;
    uiCompletedQuest->LoadData(quests.daily, quests.weekly, quests.progress, param_.gameMode);
    questContent->SetActive(uiCompletedQuest->questItems->IsActive());
}

/// Closes this dialog and the screen of the run.
void PopupAdventureCompleted::CloseDialog() {
    if (state != DialogState::Shown) return;
    UIDialog::CloseDialog();
    if (param_.gameMode == GameMode::MATRIX) {
        if (const auto matrix = ShownDialog<PopupMatrixGame>()) matrix->OnEscapePress();
    } else if (param_.gameMode == GameMode::DUNGEON) {
        const auto offers = Me().Data.KeyShop.shopDungeonPersonalCustom;
        if (offers && offers->HasAnyActive()) OpenDialog(UIDialogName::PopupDungeonCustomOffer);
        UIManager::Instance().HideDialog(UIDialogName::PopupDungeon);
    }
}

}  // namespace talvenor

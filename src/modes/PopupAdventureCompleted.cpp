#include "modes/PopupAdventureCompleted.h"

#include "data/ClientDataPlayer.h"
#include "engine/describe/Describe.h"
#include "modes/quests/UICompletedQuest.h"
#include "shop/ShopOffers.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupAdventureCompleted, Extends<UIDialog>(), MEMBERS(questContent, uiCompletedQuest),
         Operation<&Self::OnClickedContinue>().Button());

void PopupAdventureCompleted::Shown() {
    mode_ = useMockupData ? GameMode::DUNGEON : std::any_cast<const Param&>(Parameter).gameMode;
    questContent->SetActive(false);
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (mode_ != GameMode::DUNGEON || !me) return;
    const KeyActivity& quests = me->Data.KeyActivity;
    uiCompletedQuest->LoadData(quests.daily, quests.weekly, quests.progress, mode_);
    questContent->SetActive(uiCompletedQuest->questItems->IsActive());
}

/// The run's own screen goes with it.
void PopupAdventureCompleted::CloseDialog() {
    if (state != DialogState::Shown) return;
    UIDialog::CloseDialog();
    if (mode_ == GameMode::MATRIX) {
        const auto matrix =
            UIDialogManager::Instance().GetDialogShownByDialogName(UIDialogName::PopupMatrixGame);
        if (matrix) matrix->OnEscapePress();
    } else if (mode_ == GameMode::DUNGEON) {
        const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
        const auto offers = me ? me->Data.KeyShop.shopDungeonPersonalCustom : nullptr;
        if (offers && offers->HasAnyActive())
            UIManager::Instance().ShowDialog(UIDialogName::PopupDungeonCustomOffer);
        UIManager::Instance().HideDialog(UIDialogName::PopupDungeon);
    }
}

}  // namespace talvenor

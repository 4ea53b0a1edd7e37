#include "heroes/collection/UICommanderTab.h"

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "heroes/HeroSignals.h"
#include "ui/UIManager.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

DESCRIBE(UICommanderTab, MEMBERS(listNoti), Operation<&Self::OnResetHeroClick>(),
         Operation<&Self::OnResonateClicked>(), Operation<&Self::OnElderTreeClicked>());

void UICommanderTab::OnCreated() {
    Messages::Listen<&UICommanderTab::CheckNotice>(MessageType::BuySlotByBlessingSuccess, this);
}

void UICommanderTab::CheckNotice() {
    const bool canOpenSlot = UINotificationManager::CheckOpenSlotBlessing();
    for (const Ref<SceneObject>& dot : listNoti) dot->SetActive(canOpenSlot);
}

void UICommanderTab::OnResetHeroClick() { OpenDialog(UIDialogName::PopupResetLvlHero); }
void UICommanderTab::OnResonateClicked() { OpenDialog(UIDialogName::PopupResonate); }
void UICommanderTab::OnElderTreeClicked() { OpenDialog(UIDialogName::PopupElderTree); }

}  // namespace talvenor

#include "shop/pass/PopupMerchantBattlePassTab.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Toggle.h"
#include "model/data/PlayerSignals.h"
#include "shop/pass/BattlePassView.h"
#include "ui/UIDialog.h"

namespace talvenor {

DESCRIBE(PopupMerchantBattlePassTab, Member<&Self::tabHeroic, &Self::OnChangedBattleSubTab>(),
         Member<&Self::tabCrusade, &Self::OnChangedBattleSubTab>(),
         Member<&Self::tabGlorius, &Self::OnChangedBattleSubTab>(),
         MEMBERS(notiHeroicPass, notiCrusadePass, notiGloriousPass, battlePassView));

std::vector<PopupMerchantBattlePassTab::Tab> PopupMerchantBattlePassTab::Tabs() const {
    const MyPFData& data = Me().Data;
    const bool all = battlePassView->isPreview;
    return {
        {tabHeroic, notiHeroicPass, all || data.HasHeroicPass(), data.HasClaimableHeroicPassReward()},
        {tabCrusade, notiCrusadePass, all || data.HasCrusadePass(), data.HasClaimableCrusadePassReward()},
        {tabGlorius, notiGloriousPass, all || data.HasGloriusPass(), data.HasClaimableGloriusPassReward()}};
}

void PopupMerchantBattlePassTab::OnEnabled() {
    const auto* dialog = Owner().GetInParents<UIDialog>();
    battlePassView->isPreview = dialog && dialog->useMockupData;
    Messages::ListenWhileShown<&PopupMerchantBattlePassTab::Refresh>(MessageType::OnShopDataChange, this);
    ShowTabs();
    if (curTab_ >= 0) battlePassView->Show(static_cast<BattlePassType>(curTab_));
}
void PopupMerchantBattlePassTab::Refresh() {
    const int before = curTab_;
    ShowTabs();
    if (curTab_ < 0) return;
    if (curTab_ == before)
        battlePassView->Refresh();
    else
        battlePassView->Show(static_cast<BattlePassType>(curTab_));
}

/// Shows the tabs of the passes that run. The player stays on a tab as long as its pass runs.
void PopupMerchantBattlePassTab::ShowTabs() {
    const std::vector<Tab> tabs = Tabs();
    const auto runs = [&](int tab) { return tab >= 0 && tab < std::ssize(tabs) && tabs[tab].isRunning; };
    if (!runs(curTab_)) curTab_ = -1;
    for (int i = 0; i < std::ssize(tabs); ++i) {
        tabs[i].toggle->Owner().SetActive(tabs[i].isRunning);
        tabs[i].notice->SetActive(tabs[i].hasReward);
        if (curTab_ < 0 && runs(i)) curTab_ = i;
    }
    if (curTab_ >= 0) tabs[curTab_].toggle->ShowOn(true);
    battlePassView->Owner().SetActive(curTab_ >= 0);
}

void PopupMerchantBattlePassTab::OnChangedBattleSubTab() {
    const std::vector<Tab> tabs = Tabs();
    for (int i = 0; i < std::ssize(tabs); ++i)
        if (tabs[i].toggle->IsOn()) curTab_ = i;
    battlePassView->Show(static_cast<BattlePassType>(curTab_));
}

}  // namespace talvenor

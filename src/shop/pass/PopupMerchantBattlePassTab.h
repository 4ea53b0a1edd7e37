#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "model/shop/PassKind.h"

namespace talvenor {

class BattlePassView;
class Toggle;

/// Shows the passes that run now, one at a time. A screen only needs to give it a place:
///
///     {"name": "Passes", "look": "PopupMerchantBattlePassTab"}
class PopupMerchantBattlePassTab : public Component {
public:
    Ref<Toggle> tabHeroic, tabCrusade, tabGlorius;
    Ref<SceneObject> notiHeroicPass, notiCrusadePass, notiGloriousPass;
    Ref<BattlePassView> battlePassView;

    void OnChangedBattleSubTab();
    /// Updates the tabs and the pass that is shown.
    void Refresh();

    void OnEnabled() override;

private:
    struct Tab {
        Ref<Toggle> toggle;
        Ref<SceneObject> notice;
        bool isRunning, hasReward;
    };
    std::vector<Tab> Tabs() const;  // in the order of their types
    void ShowTabs();

    int curTab_ = -1;  // a BattlePassType; -1: none is shown
};

}  // namespace talvenor

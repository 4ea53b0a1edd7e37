#pragma once

#include <vector>

#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ClientDataPlayer;
enum class UIDirection : int;
class Toggle;
class VipBar;

/// The older form of the merchant. It shares most sections with PopupMerchantNew, but shows one at a time
/// behind two rows of tabs.
class PopupMerchant : public DialogWith<UIDirection> {
public:
    Ref<Toggle> ToggleLimitOffer, ToggleSpecialOffer, ToggleBattlePass, ToggleMonthlyCard,
        ToggleHeroGrowthPack;
    Ref<SceneObject> pnlLimitOffer, pnlSpecialOffer, pnlBattlePass, pnlMonthlyCard, pnlHeroGrowthPack;
    Ref<VipBar> VipBlock;

    void OnChangedTab();

    void Shown() override;
    void Hidden() override;

private:
    struct Page {
        Ref<Toggle> toggle;
        Ref<SceneObject> panel;
    };
    std::vector<Page> Pages() const;
    void Choose(const Ref<Toggle>& toggle, std::string_view section = {});
    void Refresh();
    bool HasNotice(const Page& page, const ClientDataPlayer& me) const;

    Text lastPlayerId_;
};

}  // namespace talvenor

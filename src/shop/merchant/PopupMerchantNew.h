#pragma once

#include <vector>

#include "ui/UIDialog.h"

namespace talvenor {

enum class UIDirection : int;
class Toggle;
class VipBar;

/// The merchant, who sells packs for real money and hands out gifts. There is a page for each toggle. Its
/// sections decide by themselves whether they have anything to offer: see OfferSection.
class PopupMerchantNew : public DialogWith<UIDirection> {
public:
    Ref<Toggle> ToggleSpecialDeals, ToggleHeroGrowthPack, ToggleGiftOfSaintOffer, ToggleMiracleGift,
        ToggleFortuneGift, ToggleSkinOffer;
    Ref<SceneObject> pnlSpecialOffer, pnlheroGrowth, pnlGiftOfSant, pnlMiracleGift, pnlFortuneGift,
        pnlSkinOffer;
    Ref<SceneObject> notiSpecialOffer, notiHeroGrowth, notiGiftOfSant, notiMiracleGift, notiFortuneGift,
        notiSkinOffer;

    Ref<VipBar> VipBlock;

    void OnChangedTab();

    void Shown() override;
    void Hidden() override;

private:
    struct Page {
        Ref<Toggle> toggle;
        Ref<SceneObject> panel, notice;
    };
    std::vector<Page> Pages() const;
    void ScrollToWanted();
    void Refresh();
};

}  // namespace talvenor

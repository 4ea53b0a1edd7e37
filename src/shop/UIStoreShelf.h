#pragma once

#include "engine/scene/SceneObject.h"
#include "model/shop/StoreOffer.h"

namespace talvenor {

class Button;
class CountTimerComp;
class OwnedCurrency;

/// The goods of a store. They change after some time, or at once for gems.
class UIStoreShelf : public Component {
public:
    Ref<OwnedCurrency> coins, gems;
    Ref<CountTimerComp> txt_refresh;
    Ref<SceneObject> content;
    Ref<Button> btnRefresh;

    void Show(StoreType store);
    void OnClickedRefresh();

    void OnEnabled() override;

private:
    void Refresh();
    void RefreshSoon();

    StoreType store_ = StoreType::DAILY_DEAL;
};

}  // namespace talvenor

#pragma once

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class CountTimerComp;

/// The store for lords of castles. Its items cost fame, which lords earn as long as they hold a castle, or
/// gems.
class PopupCastleStore : public UIDialog {
public:
    Ref<SceneObject> pnlContent;
    Ref<CountTimerComp> txtRefresh;
    Ref<Button> btnReset;

    void OnClickedResetStore();

    void Shown() override;

private:
    void Setup();
    void GetStoreList(bool isInit);

    Claim claim_{this};
};

}  // namespace talvenor

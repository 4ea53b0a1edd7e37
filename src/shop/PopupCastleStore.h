#pragma once

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class CountTimerComp;

/// The store of the castles' lords: it takes the fame that conquests bring, and gems for most things.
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

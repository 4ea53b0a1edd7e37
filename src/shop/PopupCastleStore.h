#pragma once

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class CountTimerComp;

/// The castle store, which sells items for fame or gems.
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

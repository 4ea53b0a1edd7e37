#include "spare/dialogs/PopupAdsFreePack.h"

#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Label.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

DESCRIBE(PopupAdsFreePack, Extends<UIDialog>(),
         MEMBERS(txtFreePackAvailable, txtAdsPackAvailable, txtCooldownAds),
         Operation<&Self::OnClickedClaimFreePack>().Button().Caption("UI_FREE"),
         Operation<&Self::OnClickedClaimAdsPack>().Button().Caption("UI_WATCH_VIDEO"));

void PopupAdsFreePack::InvokeCooldown() {
    if (--timeRemainCooldown > 0)
        return txtCooldownAds->SetText(GameUtils::GetStringTimeByTotalSeconds(timeRemainCooldown));
    txtCooldownAds->SetText(Translate("UI_FREE"));
    CancelStepsOf(this);
}

}  // namespace talvenor

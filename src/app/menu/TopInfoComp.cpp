#include "engine/describe/Describe.h"
#include "engine/scene/Component.h"
#include "model/config/UIDirection.h"
#include "platform/GameAnalytic.h"
#include "platform/UICachedDataManager.h"
#include "ui/UIManager.h"

namespace talvenor {

/// The bar at the top of the menu. The player's picture opens the profile, and the gems open the dialog that
/// sells them.
class TopInfoComp : public Component {
public:
    void OnProfileClick() { OpenDialog(UIDialogName::PopupProfile); }
    void OnBuyGemClick() {
        OpenDialog(UICachedDataManager::MerchantUsing(), UIDirection::MERCHANT_GEM_DEAL);
        GameAnalytic::OpenShop("iconGem");
    }
};

DESCRIBE(TopInfoComp, Operation<&Self::OnProfileClick>(), Operation<&Self::OnBuyGemClick>());

}  // namespace talvenor

#include "engine/describe/Describe.h"
#include "shop/pass/PopupMerchantBattlePassTab.h"
#include "ui/UIDialog.h"
#include "ui/reddot/NoticeType.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

/// The battle passes, on a page of their own.
class PopupBattlePass : public UIDialog {
public:
    Ref<PopupMerchantBattlePassTab> passes;

    void Hidden() override { UINotificationManager::CheckShowNotice(NoticeType::BATTLE_PASS); }
};

DESCRIBE(PopupBattlePass, Extends<UIDialog>(), MEMBERS(passes));

}  // namespace talvenor

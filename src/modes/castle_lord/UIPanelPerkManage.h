#pragma once

#include "engine/core/Messages.h"
#include "items/Claim.h"
#include "modes/castle_lord/CastlePanel.h"

namespace talvenor {

struct CastleLordMessage {
    static constexpr Signal<> OnCompleteManagePerks{"OnCompleteManagePerks"};
};

/// Lets the lord add perks to a castle and take them back. Each of these perks lasts for some battles.
class UIPanelPerkManage : public CastlePanel {
public:
    Ref<SceneObject> pnlInstalledPerks, pnlAvailablePerks;

    void LoadComponents(int castleId);

private:
    void RequestSetupPerk(int perkId, bool isUnequip);

    int castleId_ = 0;
    Claim claim_{this};
};

}  // namespace talvenor

#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Button;
class ItemGrid;
class Label;
struct BattlePass;
struct ConfigBattlePassRecord;

/// A level of a pass, with the free reward on one side, and the reward for owners of the pass on the other.
class BattlePassComp : public Component {
public:
    Ref<Label> txt_level;
    Ref<SceneObject> levelBackground;  // shown once the level is reached
    Ref<SceneObject> Great;            // shown around a great prize until it is claimed
    Ref<ItemGrid> gridFree, gridPaid;
    Ref<Button> pnl_claim_free, pnl_claim_hero;

    std::function<void(int level, bool isPaid)> onClaim;

    void LoadData(const ConfigBattlePassRecord& record, const BattlePass& pass);
    void OnClaimFreeGiftClicked() { onClaim(level_, false); }
    void OnClaimPaidGiftClicked() { onClaim(level_, true); }

private:
    int level_ = 0;
};

}  // namespace talvenor

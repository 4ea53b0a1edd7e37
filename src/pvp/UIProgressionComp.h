#pragma once

#include "engine/scene/SceneObject.h"
#include "items/Claim.h"
#include "model/items/GiftPack.h"
#include "model/pvp/HallOfFameRewardType.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

class AvatarSlotComp;
class Button;
class ItemGrid;
class Label;

enum class ProgressStatus { CANT_CLAIM, CAN_CLAIM, CLAIMED };

/// A milestone of the hall of fame.
struct HallOfFameProgress {
    int idx = 0;
    HallOfFameRewardType rewardType{};
    std::string desc;
    ProgressStatus status{};
    GiftPack giftPack;
    PublicPlayer user;  // who reached it first; no id: not known
};

/// Shows a milestone with its reward, and who was the first to reach it.
class UIProgressionComp : public Component {
public:
    Ref<AvatarSlotComp> avatar;
    Ref<SceneObject> pnl_unknown, fxReward;
    Ref<Label> txt_name, txt_desc;
    Ref<ItemGrid> itemGrid;
    Ref<Button> btn_collect;

    void LoadData(const HallOfFameProgress& progress);
    void OnCollectClicked();

private:
    void SetupStatus(ProgressStatus status);

    HallOfFameProgress data_;
    Claim claim_{this};
};

}  // namespace talvenor

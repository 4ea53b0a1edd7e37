#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "items/Claim.h"

namespace talvenor {

class ItemGrid;
class Label;
struct ConfigQuestRecord;
struct Quest;

/// The next account level with a reward, and that reward. A player who has reached the level gets it together
/// with the idle rewards.
class UIIdleRewardAccountLevel : public Component {
public:
    Ref<Label> TextAccountLevel, TextMaxRewardLevel;
    Ref<SceneObject> ItemsLevel;
    Ref<ItemGrid> itemGrid;

    void UpdateInfo();
    void CheckClaimQuestReward();

private:
    const ConfigQuestRecord* configQuest_ = nullptr;
    std::shared_ptr<Quest> accountLevelQuest_;
    Claim claim_{this};
};

}  // namespace talvenor

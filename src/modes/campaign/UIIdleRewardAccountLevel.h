#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "net/api/Asking.h"

namespace talvenor {

class ItemGrid;
class Label;
struct ConfigQuestRecord;
struct Quest;

/// Which account level brings the next reward, and what that is. Who has reached it gets it with what the
/// heroes have earned.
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
    Asking ask_{this};
};

}  // namespace talvenor

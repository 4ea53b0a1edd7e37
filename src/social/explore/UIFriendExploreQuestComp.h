#pragma once

#include <functional>
#include <memory>

#include "items/Claim.h"

namespace talvenor {

class Button;
class Image;
class ItemGrid;
class Label;
class Slider;
class UIChestRewardInfo;
struct ConfigFriendExploreQuestRecord;
struct FriendExploreQuest;

/// A quest for friends: what it brings, and how far they have come.
class UIFriendExploreQuestComp : public Component {
public:
    Ref<Label> Text_Name, Text_TimeInfo, Text_Stage_Required;
    Ref<Button> Btn_Collect, Btn_Assign;
    Ref<SceneObject> Btn_Progress;  // shown while the friends are on their way
    Ref<SceneObject> fxReward;      // shown once they are back
    Ref<Image> imgLand;
    Ref<ItemGrid> itemGrid;
    Ref<UIChestRewardInfo> ChestReward;
    Ref<Slider> ProgressBar;

    std::function<void(const ConfigFriendExploreQuestRecord&)> OnAssign;

    void LoadUI(std::shared_ptr<FriendExploreQuest> quest);
    /// Shows how long the quest still takes. Call this once a second.
    void ShowTime();

    void OnClickedCollect();
    void OnClickedAssign();

private:
    void LoadReward();

    const ConfigFriendExploreQuestRecord* conf_ = nullptr;
    std::shared_ptr<FriendExploreQuest> quest_;
    Claim claim_{this};
};

}  // namespace talvenor

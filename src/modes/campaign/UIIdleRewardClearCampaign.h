#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Image;
class Label;
class UITooltipComponent;

/// The next stage of the campaign that brings something new: a feature, or better gear.
class UIIdleRewardClearCampaign : public Component {
public:
    Ref<SceneObject> PanelUnlock, PanelEmpty;
    Ref<Image> ImageNextItemOrFeature;
    Ref<UITooltipComponent> ItemClaimTooltip;  // explains ImageNextItemOrFeature
    Ref<Label> TextNextCampaignToClear, TextDescNextReward, TextUnlockFeature;

    void UpdateInfo();

private:
    void ShowGear(int rarity, std::string_view description);
    void ShowFeature(std::string_view feature);
};

}  // namespace talvenor

#pragma once

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Label;
struct ConfigRiseOfEmpireRecord;

/// Rewards for getting heroes that are at least epic. Each player has a separate time limit.
class PopupEventRiseOfEmpire : public UIDialog {
public:
    Ref<Label> txtExpireIn;
    Ref<SceneObject> pnlContent;

    void OnClickedGetMore();
    void ClaimReward(const ConfigRiseOfEmpireRecord& tier);

    void Shown() override;

private:
    void Setup();
    void UpdateTimeRemaining();
    void RegisterSeenTheEvent();

    Claim claim_{this};
};

}  // namespace talvenor

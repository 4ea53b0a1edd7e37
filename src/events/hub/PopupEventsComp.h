#pragma once

#include <memory>

#include "ui/reddot/BaseNotificationComponent.h"

namespace talvenor {

class Button;
class CountTimerComp;
class Image;
class Label;
struct HubEntry;
struct TrialHeroInfo;

/// A row of the hub, for an event or for a hero who can be borrowed. The row of an event decides by itself
/// whether it is shown.
class PopupEventsComp : public BaseNotificationComponent {
public:
    Ref<SceneObject> ImageNotify;  // the red dot
    Ref<Image> imgBackground, imgEvent;
    Ref<Label> TxtEventName;
    Ref<CountTimerComp> ExpiredTime, ChallangeEnd;
    std::shared_ptr<TrialHeroInfo> trialHeroInfo;

    void ShowEntry(const HubEntry& entry);
    /// Shows a hero who can be borrowed.
    void CheckEvent(std::shared_ptr<TrialHeroInfo> hero);
    void HideMe();
    void SetInteractComponent(bool isActive);

    /// Updates the row. Returns true if it has a red dot.
    bool CheckShowNotice() override;
    bool IsNoticeable() const override { return true; }
    void OnClick();

    void OnEnabled() override;

private:
    void OnDialogClosed();
    bool CheckTrialHero();
    void MarkAsSeen();

    const HubEntry* entry_ = nullptr;
};

}  // namespace talvenor

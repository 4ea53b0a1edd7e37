#pragma once

#include <vector>

#include "model/data/ItemInstance.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ArtifactComp;
class Button;
class HeroTierComp;
class Image;
class Label;
struct ArtifactModel;

struct PopupArtifactEnhanceParam {
    ItemRef ArtifactInstance;
};

/// Raises an artifact to its next star, and shows the heroes who share it.
class PopupArtifactEnhance : public DialogWith<PopupArtifactEnhanceParam> {
public:
    /// The hero that the player has tapped to take the artifact off.
    struct SlotInfo {
        int slot = 0;
        Text heroInstanceId;
    };

    Ref<talvenor::ArtifactComp> ArtifactComp;
    Ref<SceneObject> SlotHeroEquipContent;
    Ref<SceneObject> StatLevelLine, stars, nextStar;
    Ref<SceneObject> StatAttributeTs, MaxStatTs;
    Ref<SceneObject> NextEffect;  // what a later star unlocks
    Ref<Label> TxtUnlockAtLevel, TxtNextEffect;
    Ref<SceneObject> RequiredMatTs;
    Ref<Label> TxtGoldRequired, TxtFragmentRequired;
    Ref<Image> IconFragmentRequired;
    Ref<Button> EnahanceButton;
    Ref<SceneObject> IconNoti;
    Ref<SceneObject> PopupConfirmRemove;
    Ref<HeroTierComp> SlotHeroConfirm;

    void OnButtonEnhanceClicked();
    void OnShowArtifactFragmentDetails();
    // The first three are called when a place is tapped.
    void OnClickedLockSlotArtifact(int slot);
    void OnClickedEquipeCharacterToSlot(int slot);
    void OnRemoveCharacterFromSlot(int slot);
    void OnConfirmRemoveHero();

    void Shown() override;

private:
    void SetUp();
    void ShowPlaces(const ArtifactModel& artifact);
    void ShowCost(const ArtifactModel& artifact);
    void ShowNextEffect(const ArtifactModel& artifact);
    void Reload();

    std::vector<ItemRef> holders_;  // by their places on the screen
    SlotInfo slotInfo_;
    RequestSender ask_{this};
};

struct PopupArtifactEnhanceUpParam {
    ItemRef oldArtifact, newArtifact;
};

/// Celebrates an artifact's new star.
class PopupArtifactEnhanceUp : public DialogWith<PopupArtifactEnhanceUpParam> {
public:
    Ref<ArtifactComp> OldArtifactComp, NewArtifactComp;
    Ref<SceneObject> StatAttributeTs;

    void SetUpArtifactAttribute();

    void Shown() override;
};

}  // namespace talvenor

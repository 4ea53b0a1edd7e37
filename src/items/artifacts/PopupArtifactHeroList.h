#pragma once

#include "model/data/ItemInstance.h"
#include "model/rules/BaseAttribute.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ArtifactComp;
class HeroTierComp;

struct PopupArtifactHeroListParam {
    ItemRef ArtifactInstance;
    int Slot = 0;
};

/// Lets the player give an artifact to a hero, then shows how the hero's stats have changed.
class PopupArtifactHeroList : public DialogWith<PopupArtifactHeroListParam> {
public:
    Ref<SceneObject> HeroListParentTs, TsContent;
    // Asks whether to exchange the artifact that the hero wears.
    Ref<SceneObject> PopupConfirmChange;
    Ref<ArtifactComp> OldAtifactComp, NewArtifactComp;
    Ref<HeroTierComp> HeroTierCompChange;
    // Shows how the hero's stats have changed.
    Ref<SceneObject> PopupStatChange;
    Ref<HeroTierComp> HeroShowStat;
    Ref<SceneObject> TsHeroStatContent;

    void OnEquipArtifact();
    void OnConfirmChangeArtifact();

    void Shown() override;

private:
    void Load();
    void ShowChange(const BaseAttribute& before, const BaseAttribute& after);

    Items heroes_;  // heroes without the artifact, the best first
    Text heroInstanceId_;
    RequestSender ask_{this};
};

}  // namespace talvenor

#pragma once

#include "model/data/ItemInstance.h"
#include "model/rules/BaseAttribute.h"
#include "net/api/Asking.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ArtifactComp;
class HeroTierComp;

struct PopupArtifactHeroListParam {
    ItemRef ArtifactInstance;
    int Slot = 0;
};

/// To choose the hero who shares an artifact from now on. Afterwards it tells what that changes.
class PopupArtifactHeroList : public DialogWith<PopupArtifactHeroListParam> {
public:
    Ref<SceneObject> HeroListParentTs, TsContent, txtNobody;
    // The hero wears another one.
    Ref<SceneObject> PopupConfirmChange;
    Ref<ArtifactComp> OldAtifactComp, NewArtifactComp;
    Ref<HeroTierComp> HeroTierCompChange;
    // What has changed.
    Ref<SceneObject> PopupStatChange;
    Ref<HeroTierComp> HeroShowStat;
    Ref<SceneObject> TsHeroStatContent, txtNoGain;

    void OnEquipArtifact();
    void OnConfirmChangeArtifact();
    void OnCancelChange();

    void Shown() override;
    void OnEscapePress() override;

private:
    void Load();
    void ShowChange(const BaseAttribute& before, const BaseAttribute& after);

    Items heroes_;  // those without it, the best first
    Text heroInstanceId_;
    Asking ask_{this};
};

}  // namespace talvenor

#include "items/artifacts/ArtifactRecordComp.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "items/artifacts/ArtifactComp.h"
#include "items/artifacts/PopupArtifactChange.h"
#include "model/config/ConfigArtifact.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(ArtifactRecordComp,
         MEMBERS(ArtifactComp, TxtEffect, TxtTotalEquiped, TxtEquipped, BtnEquip, BtnChange),
         Operation<&Self::OnEquipArtifact>(), Operation<&Self::OnChangeBtnClick>());

void ArtifactRecordComp::ShowButtons(bool isWorn, bool canEquip, bool canChange) {
    TxtEquipped->SetActive(isWorn);
    BtnEquip->SetActive(canEquip);
    BtnChange->SetActive(canChange);
}

void ArtifactRecordComp::ShowBaseDataByInstance(const ItemRef& artifactInstance) {
    ArtifactComp->SetUpDataWithItemInstance(artifactInstance);
    const ArtifactModel& artifact = *ArtifactComp->Model();
    TxtEffect->SetText(Translate(artifact.artifactDesc().effect1));
    TxtTotalEquiped->SetText(Translate("UI_NAMED", Translate("UI_EQUIPED_ARTIFACT"),
                                       Format("{0}/{1}", artifact.Holders().size(), artifact.Places())));
    ShowButtons(false, false, false);
}

void ArtifactRecordComp::ShowDataAvailable(const ItemRef& artifactInstance, const ItemRef& heroInstance) {
    artifactInstance_ = artifactInstance, heroInstance_ = heroInstance;
    ShowBaseDataByInstance(artifactInstance);
    const ArtifactModel& artifact = *ArtifactComp->Model();
    const auto holders = artifact.Holders();
    const bool isWorn = std::ranges::find(holders, heroInstance->ItemInstanceId) != holders.end();
    const bool hasPlace = artifact.HasFreePlace();
    ShowButtons(isWorn, !isWorn && hasPlace, !isWorn && !hasPlace);
}

void ArtifactRecordComp::ShowDataUnavailable(const ConfigArtifactRecord* config) {
    artifactInstance_ = heroInstance_ = nullptr;
    ArtifactComp->SetUpDataWithConfig(config);
    TxtEffect->SetText(Translate(config->artifactDesc.effect1));
    TxtTotalEquiped->SetText("");
    ShowButtons(false, false, false);
}

void ArtifactRecordComp::OnChangeBtnClick() {
    if (!artifactInstance_ || !heroInstance_) return;
    OpenDialog<PopupArtifactChange>({artifactInstance_, heroInstance_});
}

}  // namespace talvenor

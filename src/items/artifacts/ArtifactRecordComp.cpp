#include "items/artifacts/ArtifactRecordComp.h"

#include <algorithm>

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "foundation/MessageType.h"
#include "items/artifacts/ArtifactComp.h"
#include "items/artifacts/PopupArtifactChange.h"
#include "items/gear/GearType.h"
#include "net/messages/GearMessages.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(ArtifactRecordComp, MEMBERS(ArtifactComp, TxtTotalEquiped, TxtEquipped, BtnEquip, BtnChange),
         Operation<&Self::OnEquipArtifact>(), Operation<&Self::OnChangeBtnClick>());

void ArtifactRecordComp::ShowButtons(bool isWorn, bool canEquip, bool canChange) {
    TxtEquipped->SetActive(isWorn);
    BtnEquip->SetActive(canEquip);
    BtnChange->SetActive(canChange);
}

void ArtifactRecordComp::ShowBaseDataByInstance(const ItemRef& artifactInstance) {
    ArtifactComp->SetUpDataWithItemInstance(artifactInstance);
    const ArtifactModel& artifact = *ArtifactComp->Model();
    totalEquippedSlot_ = static_cast<int>(artifact.Holders().size());
    canEquippedSlot_ = artifact.Places();
    TxtTotalEquiped->SetText(Translate("UI_EQUIPED_ARTIFACT") + ": " + std::to_string(totalEquippedSlot_) +
                             "/" + std::to_string(canEquippedSlot_));
    ShowButtons(false, false, false);
}

void ArtifactRecordComp::ShowDataAvailable(const ItemRef& artifactInstance, const ItemRef& heroInstance,
                                           const SingleRequest& request) {
    artifactInstance_ = artifactInstance, heroInstance_ = heroInstance, request_ = request;
    ShowBaseDataByInstance(artifactInstance);
    const auto holders = ArtifactComp->Model()->Holders();
    const bool isWorn = std::ranges::find(holders, heroInstance->ItemInstanceId) != holders.end();
    const bool hasPlace = totalEquippedSlot_ < canEquippedSlot_;
    ShowButtons(isWorn, !isWorn && hasPlace, !isWorn && !hasPlace);
}

void ArtifactRecordComp::ShowDataUnavailable(const ConfigArtifactRecord* config) {
    artifactInstance_ = heroInstance_ = nullptr;
    ArtifactComp->SetUpDataWithConfig(config);
    TxtTotalEquiped->SetText("");
    ShowButtons(false, false, false);
}

void ArtifactRecordComp::OnEquipArtifact() {
    if (!artifactInstance_ || !heroInstance_) return;
    request_.Send(
        HeroChangeArtifactRequest{.heroInstanceId = heroInstance_->ItemInstanceId,
                                  .artifactInstanceId = artifactInstance_->ItemInstanceId,
                                  .slot = totalEquippedSlot_ < canEquippedSlot_ ? totalEquippedSlot_ : 0},
        [](ClientDataPlayer&) {
            UIManager::Instance().HideDialog(UIDialogName::PopupArtifactEquip);
            Messages::Send(MessageType::OnEquippedGearChange, GearType::Artifact, nullptr, 0.2f);
        });
}

void ArtifactRecordComp::OnChangeBtnClick() {
    if (!artifactInstance_ || !heroInstance_) return;
    OpenDialog<PopupArtifactChange>({artifactInstance_, heroInstance_});
}

}  // namespace talvenor

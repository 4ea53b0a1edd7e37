#include "items/artifacts/PopupArtifactChange.h"

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Rows.h"
#include "items/ItemSignals.h"
#include "items/artifacts/ArtifactModel.h"
#include "items/artifacts/ArtifactRecordComp.h"
#include "items/artifacts/ArtifactSlotHeroComp.h"
#include "items/gear/GearChange.h"
#include "model/items/GearType.h"
#include "model/net/messages/GearMessages.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

/// A hero that wears the artifact.
struct ArtifactHolderComp : Component {
    Ref<HeroTierComp> HeroTier;
    Ref<Button> ButtonChange;
};
DESCRIBE(ArtifactHolderComp, MEMBERS(HeroTier, ButtonChange));
DESCRIBE(PopupArtifactChange, Extends<UIDialog>(), MEMBERS(ArtifactRecord),
         Member<&Self::HeroListContent>().Rows<ArtifactHolderComp>());

void PopupArtifactChange::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    if (useMockupData)
        param_ = {Me().Inventory.FirstOfItemId("ZEUS_AEGIS"), Me().Inventory.GetHeroHighestLevel()};
    if (!param_.ArtifactInstance || !param_.HeroInstance) return CloseDialog();
    ArtifactRecord->ShowBaseDataByInstance(param_.ArtifactInstance);

    const std::vector<Text> all = ArtifactModel(param_.ArtifactInstance).Holders();
    std::vector<int> places;  // of heroes whom the player still has
    for (size_t i = 0; i < all.size(); ++i)
        if (Me().Inventory.FindFromInstanceId(all[i])) places.push_back(static_cast<int>(i));
    Rows(HeroListContent, places.size(), [&](int i, ArtifactHolderComp& row) {
        ArtifactSlotHeroComp::Show(*row.HeroTier, Me().Inventory.FindFromInstanceId(all[places[i]]));
        OnTap(*row.ButtonChange, [this, place = places[i]] { OnChangeBtnClicked(place); });
    });
}

void PopupArtifactChange::OnChangeBtnClicked(int slot) {
    ask_.Send(HeroChangeArtifactRequest{.heroInstanceId = param_.HeroInstance->ItemInstanceId,
                                        .artifactInstanceId = param_.ArtifactInstance->ItemInstanceId,
                                        .slot = slot},
              [this, visit = Visit(), tell = GearChange::MakeStatsChangeSender(param_.HeroInstance)] {
                  UIManager::Instance().HideDialog(UIDialogName::PopupArtifactEquip);
                  Messages::Send(MessageType::OnEquippedGearChange, GearType::Artifact);
                  if (visit) CloseDialog();
                  tell();
              });
}

}  // namespace talvenor

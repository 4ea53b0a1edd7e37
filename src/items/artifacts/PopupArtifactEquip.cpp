#include "items/artifacts/PopupArtifactEquip.h"

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Rows.h"
#include "items/ItemSignals.h"
#include "items/artifacts/ArtifactModel.h"
#include "items/artifacts/ArtifactRecordComp.h"
#include "items/gear/GearChange.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/items/GearType.h"
#include "model/net/messages/GearMessages.h"

namespace talvenor {

DESCRIBE(PopupArtifactEquip, Extends<UIDialog>(), MEMBERS(availableSection),
         Member<&Self::availableArtifactContent>().In("availableSection").Rows<ArtifactRecordComp>(),
         MEMBERS(lockSection),
         Member<&Self::lockArtifactContent>().In("lockSection").Rows<ArtifactRecordComp>());

/// Returns the player's artifacts: first the one that the hero wears, then those with a free place.
static Items FindArtifacts(const ItemInstance& hero) {
    Items artifacts = Me().Inventory.FindFromItemClass("Artifact");
    std::erase_if(artifacts, [](const ItemRef& item) { return !PFArtifact::IsUnlocked(*item); });
    std::ranges::stable_sort(artifacts, {}, [&](const ItemRef& item) {
        const ArtifactModel artifact(item);
        const auto holders = artifact.Holders();
        if (std::ranges::find(holders, hero.ItemInstanceId) != holders.end()) return 0;
        return artifact.HasFreePlace() ? 1 : 2;
    });
    return artifacts;
}

void PopupArtifactEquip::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    if (useMockupData) param_ = {Me().Inventory.GetHeroHighestLevel()};
    if (!param_.curHero) return CloseDialog();

    const Items artifacts = FindArtifacts(*param_.curHero);
    availableSection->SetActive(!artifacts.empty());
    Rows(availableArtifactContent, artifacts.size(), [&](int i, ArtifactRecordComp& row) {
        row.ShowDataAvailable(artifacts[i], param_.curHero);
        row.OnEquip = [this, artifact = artifacts[i]] { Equip(artifact); };
    });

    std::vector<const ConfigArtifactRecord*> missing;
    for (const ConfigArtifactRecord* row : GameConfigManager::ConfigArtifact->GetAllArtifactRecords()) {
        const ItemRef owned = Me().Inventory.FirstOfItemId(row->stackCatalogId);
        if (!owned || !PFArtifact::IsUnlocked(*owned)) missing.push_back(row);
    }
    lockSection->SetActive(!missing.empty());
    Rows(lockArtifactContent, missing.size(),
         [&](int i, ArtifactRecordComp& row) { row.ShowDataUnavailable(missing[i]); });
}

void PopupArtifactEquip::Equip(const ItemRef& artifact) {
    ask_.Send(HeroChangeArtifactRequest{.heroInstanceId = param_.curHero->ItemInstanceId,
                                        .artifactInstanceId = artifact->ItemInstanceId,
                                        .slot = static_cast<int>(ArtifactModel(artifact).Holders().size())},
              [this, visit = Visit(), tell = GearChange::MakeStatsChangeSender(param_.curHero)] {
                  if (visit) CloseDialog();
                  tell();
                  After(0.2f, [] { Messages::Send(MessageType::OnEquippedGearChange, GearType::Artifact); });
              });
}

}  // namespace talvenor

#include "items/artifacts/PopupArtifactEquip.h"

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "config/ConfigArtifact.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFHero.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Rows.h"
#include "foundation/MessageType.h"
#include "items/artifacts/ArtifactModel.h"
#include "items/artifacts/ArtifactRecordComp.h"

namespace talvenor {

DESCRIBE(PopupArtifactEquip, Extends<UIDialog>(), MEMBERS(availableSection),
         Member<&Self::availableArtifactContent>().In("availableSection").Rows<ArtifactRecordComp>(),
         MEMBERS(lockSection),
         Member<&Self::lockArtifactContent>().In("lockSection").Rows<ArtifactRecordComp>());

/// What the hero wears comes first, then what has a place for it.
static Items FindArtifacts(const ClientDataPlayer& me, const ItemInstance& hero) {
    Items artifacts = me.Inventory.FindFromItemClass("Artifact");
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
    Messages::Send(MessageType::OnShowHideHeroModel, false);
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    const ItemRef hero =
        useMockupData ? me->Inventory.GetHeroHighestLevel() : std::any_cast<const Param&>(Parameter).curHero;
    if (!me || !hero) return CloseDialog();

    const Items artifacts = FindArtifacts(*me, *hero);
    const SingleRequest request;
    availableSection->SetActive(!artifacts.empty());
    Rows(availableArtifactContent, artifacts.size(),
         [&](int i, ArtifactRecordComp& row) { row.ShowDataAvailable(artifacts[i], hero, request); });

    std::vector<const ConfigArtifactRecord*> missing;
    for (const ConfigArtifactRecord* row : GameConfigManager::ConfigArtifact->GetAllArtifactRecords()) {
        const ItemRef owned = me->Inventory.FirstOfItemId(row->stackCatalogId);
        if (!owned || !PFArtifact::IsUnlocked(*owned)) missing.push_back(row);
    }
    lockSection->SetActive(!missing.empty());
    Rows(lockArtifactContent, missing.size(),
         [&](int i, ArtifactRecordComp& row) { row.ShowDataUnavailable(missing[i]); });
}

void PopupArtifactEquip::Hidden() {
    Messages::Send(MessageType::OnShowHideHeroModel, true, nullptr, 2 * hideTime);
}

}  // namespace talvenor

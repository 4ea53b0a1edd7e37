#include "items/artifacts/ArtifactSlotHeroComp.h"

#include "engine/describe/Describe.h"
#include "engine/ui/Button.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(ArtifactSlotHeroComp, MEMBERS(HerotTier, AddTs, LockTs));

void ArtifactSlotHeroComp::SetUpAvailableSlot(bool isAvailable) {
    LockTs->Owner().SetActive(!isAvailable);
    ButtonExtension::SetImageMaterial(*LockTs, isAvailable);
    AddTs->Owner().SetActive(isAvailable);
    HerotTier->Owner().SetActive(false);
}

void ArtifactSlotHeroComp::SetUpData(const ItemRef& heroInstance) {
    HerotTier->Owner().SetActive(heroInstance != nullptr);
    if (!heroInstance) return;
    Show(*HerotTier, heroInstance);
    HerotTier->OnClick = [this](HeroTierComp&) {
        if (onTakenClicked) onTakenClicked();
    };
    LockTs->Owner().SetActive(false);
    AddTs->Owner().SetActive(false);
}

void ArtifactSlotHeroComp::Show(HeroTierComp& tile, const ItemRef& hero) {
    tile.source = HeroTierComp::Source::Others;
    tile.OnClick = [](HeroTierComp&) {};
    tile.LoadUI(hero);
}

}  // namespace talvenor

#include "items/artifacts/ArtifactModel.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/text/Translate.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"

namespace talvenor {

ArtifactModel::ArtifactModel(ItemRef instance) : itemInstance(std::move(instance)) {
    if (!itemInstance) return;
    itemId = itemInstance->ItemId;
    config = GameConfigManager::ConfigArtifact->GetArtifactByCatalogId(itemId);
}

std::string ArtifactModel::artifactName() const {
    return config ? Translate("UI_" + config->stackCatalogId) : std::string(itemId);
}
std::string ArtifactModel::artifactLocation() const {
    return config ? Translate("UI_" + config->stackCatalogId + "_LOCATION") : "";
}

PictureRef ArtifactModel::artifactIcon() const {
    return config ? SpriteResource::GetSprite(config->artifactDesc.icon) : nullptr;
}
PictureRef ArtifactModel::fragmentIcon() const {
    return config ? SpriteResource::GetSprite(config->artifactDesc.fragmentIcon) : nullptr;
}
const ArtifactDesc& ArtifactModel::artifactDesc() const {
    static const ArtifactDesc none;
    return config ? config->artifactDesc : none;
}

int ArtifactModel::Star() const { return itemInstance ? PFArtifact::GetStar(*itemInstance) : 0; }
int ArtifactModel::NextStar() const { return std::min(Star() + 1, kMaxStars); }

ArtifactAttribute ArtifactModel::artifactAttributeByStar(int star) const {
    return config ? config->AttributeAt(star) : ArtifactAttribute();
}

int ArtifactModel::Fragments() const {
    return itemInstance ? std::max(itemInstance->FindRemainQuantity() - 1, 0) : 0;
}

bool ArtifactModel::CanEnhance() const {
    const auto* cost = GameConfigManager::ConfigArtifactEnhance->GetRecordByIndex(NextStar());
    if (!cost || !itemInstance || !itemInstance->RemainingUses || Star() >= kMaxStars) return false;
    return Fragments() >= cost->fragmentRequired && Me().Currency.Of("GO") >= cost->goldRequired;
}

std::vector<Text> ArtifactModel::Holders() const {
    return Me().Data.KeyEquippedGear.GetAllEquipHeroByArtifactItemId(itemId);
}

}  // namespace talvenor

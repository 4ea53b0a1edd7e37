#include "items/artifacts/HeroInfoArtifactComp.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rows.h"
#include "items/artifacts/ArtifactModel.h"
#include "items/artifacts/PopupArtifactEquip.h"
#include "items/artifacts/PopupArtifactInfo.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/GameConfigManager.h"
#include "model/config/GameFeature.h"
#include "model/data/PFHero.h"
#include "ui/UIManager.h"
#include "ui/UnlockText.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/PopupHeroInfoParam.h"

namespace talvenor {

DESCRIBE(HeroInfoArtifactComp, MEMBERS(imgArtifact, groupStars, imgAdd, imgLock, imgNotify, imgBetter),
         Operation<&Self::OnShowPopupArtifactEquip>());

static int StageBeforeArtifacts() {
    const auto* feature = GameConfigManager::configFeatureUnlock->GetConfigByFeature("Artifact");
    return feature ? feature->stage : 0;
}
/// Returns false for everybody if the table names no stage.
static bool HasUnlockedArtifacts() {
    return StageBeforeArtifacts() > 0 && Me().IsUnlocked(GameFeature::Artifact);
}

void HeroInfoArtifactComp::ShowData(const ItemRef& artifact, const ItemRef& heroOwner,
                                    const PopupHeroInfoParam& param, bool isMine) {
    using Source = HeroTierComp::Source;
    artifact_ = artifact, heroOwner_ = heroOwner;
    isEditable_ = param.comp && param.type == PopupHeroInfoParam::Type::Info &&
                  (param.comp->source == Source::HeroesTab || param.comp->source == Source::SetupTeam);
    const bool isOpen = HasUnlockedArtifacts();
    imgLock->SetActive(!artifact && !isOpen);
    imgAdd->SetActive(!artifact && isOpen && isEditable_);
    imgArtifact->Owner().SetActive(artifact != nullptr);
    Rows(groupStars, artifact ? static_cast<size_t>(PFArtifact::GetStar(*artifact)) : 0,
         [](int, SceneObject&) {});
    const ArtifactModel model(artifact);
    if (artifact) imgArtifact->SetPicture(model.artifactIcon());
    imgNotify->SetActive(isMine && model.CanEnhance());
    imgBetter->SetActive(
        !artifact && isOpen && isEditable_ &&
        std::ranges::any_of(Me().Inventory.FindFromItemClass("Artifact"), [](const ItemRef& item) {
            return PFArtifact::IsUnlocked(*item) && ArtifactModel(item).HasFreePlace();
        }));
}

void HeroInfoArtifactComp::OnShowPopupArtifactEquip() {
    if (!HasUnlockedArtifacts())
        UIManager::Instance().AddFloatingText(UnlockTextAfter(StageBeforeArtifacts()));
    else if (artifact_)
        OpenDialog<PopupArtifactInfo>({heroOwner_, artifact_, isEditable_});
    else if (isEditable_)
        OpenDialog<PopupArtifactEquip>({heroOwner_});
}

}  // namespace talvenor

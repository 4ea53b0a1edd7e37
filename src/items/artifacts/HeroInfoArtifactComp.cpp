#include "items/artifacts/HeroInfoArtifactComp.h"

#include <algorithm>

#include "config/ConfigFeatureUnlock.h"
#include "config/GameConfigManager.h"
#include "config/GameFeature.h"
#include "data/ClientDataPlayer.h"
#include "data/PFHero.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rows.h"
#include "heroes/collection/HeroTierComp.h"
#include "heroes/collection/PopupHeroInfoParam.h"
#include "items/ItemDialogParams.h"
#include "items/artifacts/ArtifactModel.h"
#include "items/artifacts/PopupArtifactEquip.h"
#include "rules/GameUtils.h"
#include "rules/OpensAt.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(HeroInfoArtifactComp, MEMBERS(imgArtifact, groupStars, imgAdd, imgLock, imgNotify),
         Operation<&Self::OnShowPopupArtifactEquip>());

namespace {

bool IsOpen(const ClientDataPlayer& me) {
    return ConfigFeatureUnlock::IsUnlocked(GameFeature::Artifact, me.Statistic.Stage);
}

}  // namespace

void HeroInfoArtifactComp::ShowData(const ItemRef& artifact, const ItemRef& heroOwner,
                                    const PopupHeroInfoParam& param, bool isMine) {
    using Source = HeroTierComp::Source;
    artifact_ = artifact, heroOwner_ = heroOwner;
    isOfOwnLists_ =
        param.comp && (param.comp->source == Source::HeroesTab || param.comp->source == Source::SetupTeam);
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    const bool isOpen = me && IsOpen(*me);
    imgLock->SetActive(!artifact && !isOpen);
    imgAdd->SetActive(!artifact && isOpen && isOfOwnLists_);
    imgArtifact->Owner().SetActive(artifact != nullptr);
    Rows(groupStars, artifact ? static_cast<size_t>(PFArtifact::GetStar(*artifact)) : 0,
         [](int, SceneObject&) {});
    if (artifact) {
        const ArtifactModel model(artifact);
        imgArtifact->SetPicture(model.artifactIcon());
        imgNotify->SetActive(isMine && model.CanEnhance());
        return;
    }
    imgNotify->SetActive(
        isOpen && isOfOwnLists_ &&
        std::ranges::any_of(me->Inventory.FindFromItemClass("Artifact"), [](const ItemRef& item) {
            return PFArtifact::IsUnlocked(*item) && ArtifactModel(item).HasFreePlace();
        }));
}

void HeroInfoArtifactComp::OnShowPopupArtifactEquip() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    UIManager& screens = UIManager::Instance();
    if (!me) return;
    if (artifact_) {
        screens.ShowDialog(
            UIDialogName::PopupArtifactInfo,
            PopupArtifactInfoParam{
                .HeroIntance = heroOwner_, .ArtifactIntance = artifact_, .isShowFooter = isOfOwnLists_});
    } else if (!IsOpen(*me)) {
        const auto* feature = GameConfigManager::configFeatureUnlock->GetConfigByFeature("Artifact");
        screens.AddFloatingText(OpensBehind(feature ? feature->stage : 0));
    } else if (isOfOwnLists_) {
        OpenDialog<PopupArtifactEquip>({heroOwner_});
    }
}

}  // namespace talvenor

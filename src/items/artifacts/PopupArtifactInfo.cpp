#include "items/artifacts/PopupArtifactInfo.h"

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "items/ItemSignals.h"
#include "items/artifacts/ArtifactComp.h"
#include "items/artifacts/PopupArtifactEnhance.h"
#include "items/artifacts/PopupArtifactEquip.h"
#include "items/gear/GearChange.h"
#include "model/net/messages/GearMessages.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupArtifactInfo, Extends<UIDialog>(), MEMBERS(ArtifactComp, TxtArtifactName),
         Member<&Self::TsArtifactAttribute>().Rows<Label>(),
         Member<&Self::ArtifactDetail>().Rows<ArtifactEffectDetailComp>(), MEMBERS(FooterTs),
         Operation<&Self::OnRemoveArtifact>().Button().In("FooterTs").Caption("UI_TAKE_OFF"),
         Operation<&Self::OnChangeArtifact>().Button().In("FooterTs").Caption("UI_CHANGE_GEAR"),
         Operation<&Self::OnShowPopupArtifactEnhance>().Button().In("FooterTs").Caption("UI_ENHANCE"),
         Member<&Self::IconNoti>().In("OnShowPopupArtifactEnhance"));

/// Updates the dialog after another one changed the artifact, or closes it if the hero no longer wears it.
void PopupArtifactInfo::OnChanged() {
    if (!param_.ArtifactIntance) return;
    param_.ArtifactIntance = Me().Inventory.FindFromInstanceId(param_.ArtifactIntance->ItemInstanceId);
    if (!param_.ArtifactIntance) return CloseDialog();
    const auto holders = ArtifactModel(param_.ArtifactIntance).Holders();
    if (param_.isShowFooter && param_.HeroIntance &&
        !std::ranges::count(holders, param_.HeroIntance->ItemInstanceId))
        return CloseDialog();
    Show();
}

void PopupArtifactInfo::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    if (useMockupData)
        param_ = Param{.HeroIntance = Me().Inventory.GetHeroHighestLevel(),
                       .ArtifactIntance = Me().Inventory.FirstOfItemId("ZEUS_AEGIS"),
                       .isShowFooter = true};
    if (!param_.ArtifactIntance && !param_.ConfigArtifact) return CloseDialog();
    Messages::ListenWhileShown<&PopupArtifactInfo::OnChanged>(MessageType::OnEquippedGearChange,
                                                              MessageType::OnGearStrengthenSuccess, this);
    Show();
}

void PopupArtifactInfo::Show() {
    if (param_.ArtifactIntance)
        ArtifactComp->SetUpDataWithItemInstance(param_.ArtifactIntance);
    else
        ArtifactComp->SetUpDataWithConfig(param_.ConfigArtifact);
    const ArtifactModel& artifact = *ArtifactComp->Model();
    TxtArtifactName->SetText(artifact.artifactName());
    ArtifactItemToolTip::ShowStats(TsArtifactAttribute, artifact.artifactAttribute());
    ArtifactItemToolTip::ShowEffects(ArtifactDetail, artifact);
    FooterTs->SetActive(param_.isShowFooter && param_.HeroIntance && param_.ArtifactIntance);
    IconNoti->SetActive(artifact.CanEnhance());
}

void PopupArtifactInfo::OnShowPopupArtifactEnhance() {
    OpenDialog<PopupArtifactEnhance>({param_.ArtifactIntance});
}

void PopupArtifactInfo::OnChangeArtifact() { OpenDialog<PopupArtifactEquip>({param_.HeroIntance}); }

void PopupArtifactInfo::OnRemoveArtifact() {
    const auto close = [this, visit = Visit()] {
        if (visit) CloseDialog();
    };
    ask_.Send(
        HeroRemoveArtifactRequest{.heroInstanceId = param_.HeroIntance->ItemInstanceId,
                                  .artifactInstanceId = param_.ArtifactIntance->ItemInstanceId},
        [close, tell = GearChange::MakeStatsChangeSender(param_.HeroIntance)] {
            Messages::Send(MessageType::OnEquippedGearChange, std::nullopt);
            close();
            tell();
        },
        close);
}

}  // namespace talvenor

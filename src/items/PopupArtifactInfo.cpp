#include "items/PopupArtifactInfo.h"

#include "assets/audio/SfxManager.h"
#include "data/ClientDataPlayer.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "foundation/MessageType.h"
#include "items/ArtifactComp.h"
#include "items/PopupArtifactEnhance.h"
#include "items/PopupArtifactEquip.h"
#include "net/messages/GearMessages.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupArtifactInfo, Extends<UIDialog>(), Member<&Self::ArtifactComp>(), Member<&Self::TxtArtifactName>(),
         Member<&Self::TsArtifactAttribute>().Rows<Label>(),
         Member<&Self::ArtifactDetail>().Rows<ArtifactEffectDetailComp>(), Member<&Self::FooterTs>(),
         Operation<&Self::OnRemoveArtifact>().Button().In("FooterTs").Caption("UI_TAKE_OFF"),
         Operation<&Self::OnChangeArtifact>().Button().In("FooterTs").Caption("UI_CHANGE_GEAR"),
         Operation<&Self::OnShowPopupArtifactEnhance>().Button().In("FooterTs").Caption("UI_ENHANCE"),
         Member<&Self::IconNoti>().In("OnShowPopupArtifactEnhance"));

void PopupArtifactInfo::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    Messages::Send(MessageType::OnShowHideHeroModel, false);
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    param_ = useMockupData ? Param{.HeroIntance = me->Inventory.GetHeroHighestLevel(),
                                   .ArtifactIntance = me->Inventory.FirstOfItemId("ZEUS_AEGIS"),
                                   .isShowFooter = true}
                           : std::any_cast<const Param&>(Parameter);
    if (!param_.ArtifactIntance && !param_.ConfigArtifact) return CloseDialog();
    request_ = {};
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

void PopupArtifactInfo::Hidden() { Messages::Send(MessageType::OnShowHideHeroModel, true); }

void PopupArtifactInfo::OnShowPopupArtifactEnhance() {
    CloseDialog();
    UIManager::Instance().ShowDialog(UIDialogName::PopupArtifactEnhance,
                                     PopupArtifactEnhance::Param{param_.ArtifactIntance});
}

void PopupArtifactInfo::OnChangeArtifact() {
    CloseDialog();
    UIManager::Instance().ShowDialog(UIDialogName::PopupArtifactEquip,
                                     PopupArtifactEquip::Param{param_.HeroIntance});
}

void PopupArtifactInfo::OnRemoveArtifact() {
    const auto close = [self = Ref(this)] {
        if (self) self->CloseDialog();
    };
    request_.Send(
        HeroRemoveArtifactRequest{.heroInstanceId = param_.HeroIntance->ItemInstanceId,
                                  .artifactInstanceId = param_.ArtifactIntance->ItemInstanceId},
        [close](ClientDataPlayer&) {
            Messages::Send(MessageType::OnEquippedGearChange);
            close();
        },
        [close](int) { close(); });
}

}  // namespace talvenor

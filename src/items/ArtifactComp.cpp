#include "items/ArtifactComp.h"

#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Theme.h"
#include "ui/UIManager.h"
#include "ui/widgets/UITooltipPopup.h"

namespace talvenor {

DESCRIBE(ArtifactComp, Member<&Self::IconArtifact>(), Member<&Self::TxtArtifactName>(),
         Member<&Self::TxtArtifactLocation>(), Member<&Self::StarIconParent>(),
         Operation<&Self::OnClickedShowToolTip>());
DESCRIBE(ArtifactEffectDetailComp, Member<&Self::ActiveTs>(), Member<&Self::TxtEffect>());
DESCRIBE(ArtifactItemToolTip, Member<&Self::ArtifactComp>(),
         Member<&Self::ArtifactStastTrans>().Rows<Label>(),
         Member<&Self::ArtifacEffect>().Rows<ArtifactEffectDetailComp>());

void ArtifactComp::SetUpDataWithItemInstance(const ItemRef& itemInstance) {
    if (!itemInstance) return;
    artifactModel_.emplace(itemInstance);
    Owner().SetActive(true);
    Show();
}

void ArtifactComp::SetUpDataWithConfig(const ConfigArtifactRecord* config) {
    artifactModel_.emplace(config);
    if (TxtArtifactLocation) TxtArtifactLocation->SetText(artifactModel_->artifactLocation());
    Show();
}

void ArtifactComp::Show() {
    if (IconArtifact) IconArtifact->SetPicture(artifactModel_->artifactIcon());
    if (TxtArtifactName) TxtArtifactName->SetText(artifactModel_->artifactName());
    for (int i = 0; StarIconParent && i < StarIconParent->ChildCount(); ++i)
        StarIconParent->Child(i)->SetActive(i < artifactModel_->Star());
}

void ArtifactComp::OnClickedShowToolTip() {
    const Ref<UITooltipPopup> bubble = UIManager::Instance().tooltipPopup;
    if (bubble && artifactModel_)
        bubble->ShowArtifactToolTip(artifactModel_->itemInstance, artifactModel_->config);
}

void ArtifactEffectDetailComp::SetUpData(std::string_view textEffect, bool isActive) {
    TxtEffect->SetText(textEffect);
    TxtEffect->SetColor(Theme::ColorOf(isActive ? "text" : "faint"));
    ActiveTs->SetActive(isActive);
}

void ArtifactItemToolTip::SetUpData(const ItemRef& artifactInstance,
                                    const ConfigArtifactRecord* configArtifact) {
    if (artifactInstance)
        ArtifactComp->SetUpDataWithItemInstance(artifactInstance);
    else
        ArtifactComp->SetUpDataWithConfig(configArtifact);
    const ArtifactModel& artifact = *ArtifactComp->Model();
    ShowStats(ArtifactStastTrans, artifact.artifactAttribute());
    ShowEffects(ArtifacEffect, artifact);
}

void ArtifactItemToolTip::ShowStats(const Ref<SceneObject>& holder, const ArtifactAttribute& stats) {
    std::vector<std::string> lines;
    for (const Field& field : DescriptionOf<ArtifactAttribute>().Fields()) {
        if (field.name == "canEquiped") continue;  // no stat
        const void* value = field.In(&stats);
        const std::string number = field.type->kind == Kind::Float
                                       ? FormatNumber(*static_cast<const float*>(value))
                                       : std::to_string(*static_cast<const int*>(value));
        if (number == "0") continue;
        const bool isShare = field.name.find("PERCENT") != field.name.npos;
        lines.push_back(Translate(field.name) + ": " + number + (isShare ? "%" : ""));
    }
    Rows(holder, lines.size(), [&](int i, Label& line) { line.SetText(lines[i]); });
}

void ArtifactItemToolTip::ShowEffects(const Ref<SceneObject>& holder, const ArtifactModel& artifact) {
    const ArtifactDesc& about = artifact.artifactDesc();
    const Text* const effects[] = {&about.effect1, &about.effect2, &about.effect3};
    const size_t count = std::min(about.unlockLevel.size(), std::size(effects));
    Rows(holder, count, [&](int i, ArtifactEffectDetailComp& line) {
        const int star = about.unlockLevel[i];
        const bool isActive = artifact.Star() >= star;
        std::string text = Translate(*effects[i]);
        if (!isActive) text += " (" + Translate("UI_ARTIFACT_STAR_REQUIRED", star) + ")";
        line.SetUpData(text, isActive);
    });
}

}  // namespace talvenor

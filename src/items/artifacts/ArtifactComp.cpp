#include "items/artifacts/ArtifactComp.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Theme.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroStatsUpComp.h"
#include "ui/widgets/UITooltipPopup.h"

namespace talvenor {

DESCRIBE(ArtifactComp, MEMBERS(IconArtifact, TxtArtifactName, TxtArtifactLocation, StarIconParent),
         Operation<&Self::OnClickedShowToolTip>());
DESCRIBE(ArtifactEffectDetailComp, MEMBERS(ActiveTs, TxtEffect));
DESCRIBE(ArtifactItemToolTip, MEMBERS(ArtifactComp), Member<&Self::ArtifactStastTrans>().Rows<Label>(),
         Member<&Self::ArtifacEffect>().Rows<ArtifactEffectDetailComp>());

void ArtifactComp::SetUpDataWithItemInstance(const ItemRef& itemInstance) {
    if (!itemInstance) return;
    artifactModel_.emplace(itemInstance);
    Owner().SetActive(true);
    if (TxtArtifactLocation) TxtArtifactLocation->SetText("");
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
        bubble->ShowCard()->Get<ArtifactItemToolTip>()->SetUpData(artifactModel_->itemInstance,
                                                                  artifactModel_->config);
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

/// Returns text such as "3.33%", or "0" for a stat that the artifact doesn't raise.
static std::string NumberOf(const Field& stat, const ArtifactAttribute& stats) {
    if (stat.name == "UI_ATTACK_SPEED" && stats.UI_ATTACK_SPEED > 0)  // a fraction in the table
        return WithUnit(FormatNumber(stats.UI_ATTACK_SPEED * 100, "0.##"), "%");
    const void* value = stat.In(&stats);
    const std::string number = stat.type->kind == Kind::Float
                                   ? FormatNumber(*static_cast<const float*>(value))
                                   : std::to_string(*static_cast<const int*>(value));
    const bool isShare = stat.name.find("PERCENT") != stat.name.npos || stat.name == "UI_LIFE_LEECH";
    return WithUnit(number, isShare && number != "0" ? "%" : "");
}

static std::vector<const Field*> StatsIn(const ArtifactAttribute& stats) {
    std::vector<const Field*> found;
    for (const Field& field : DescriptionOf<ArtifactAttribute>().Fields())
        if (field.name != "canEquiped" && NumberOf(field, stats) != "0") found.push_back(&field);
    return found;
}

void ArtifactItemToolTip::ShowStats(const Ref<SceneObject>& holder, const ArtifactAttribute& stats) {
    const auto shown = StatsIn(stats);
    Rows(holder, shown.size(), [&](int i, Label& line) {
        line.SetIcon(SpriteResource::GetStatSprite(shown[i]->name));
        line.SetText(Translate("UI_NAMED", Translate(shown[i]->name), NumberOf(*shown[i], stats)));
    });
}

void ArtifactItemToolTip::ShowGrowth(const Ref<SceneObject>& holder, const ArtifactAttribute& now,
                                     const ArtifactAttribute& next, bool withPlaces) {
    const auto shown = StatsIn(now);
    Rows(holder, shown.size() + withPlaces, [&](int i, HeroStatsUpComp& line) {
        if (withPlaces && i == 0) return line.LoadStat("UI_SLOT_ARTIFACT", next.canEquiped, now.canEquiped);
        const Field& stat = *shown[i - withPlaces];
        const std::string grown = NumberOf(stat, next);
        line.LoadStat(stat.name, grown == "0" ? "" : grown, NumberOf(stat, now));
    });
}

void ArtifactItemToolTip::ShowEffects(const Ref<SceneObject>& holder, const ArtifactModel& artifact) {
    const ArtifactDesc& about = artifact.artifactDesc();
    const Text* const effects[] = {&about.effect1, &about.effect2, &about.effect3};
    const size_t count = std::min(about.unlockLevel.size(), std::size(effects));
    Rows(holder, count, [&](int i, ArtifactEffectDetailComp& line) {
        const int star = about.unlockLevel[i];
        const bool isActive = artifact.Star() >= star;
        std::string text = Translate(*effects[i]);
        if (!isActive) text = Translate("UI_WITH_NOTE", text, Translate("UI_ARTIFACT_STAR_REQUIRED", star));
        line.SetUpData(text, isActive);
    });
}

}  // namespace talvenor

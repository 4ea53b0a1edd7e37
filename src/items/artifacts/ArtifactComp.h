#pragma once

#include <optional>

#include "engine/scene/SceneObject.h"
#include "items/artifacts/ArtifactModel.h"

namespace talvenor {

class Image;
class Label;

/// The picture of an artifact, with its name and its stars.
class ArtifactComp : public Component {
public:
    Ref<SceneObject> StarIconParent;
    Ref<Image> IconArtifact;
    Ref<Label> TxtArtifactName, TxtArtifactLocation;

    /// Shows an artifact with its stars. Null changes nothing.
    void SetUpDataWithItemInstance(const ItemRef& itemInstance);
    /// Shows a kind of artifact, without stars.
    void SetUpDataWithConfig(const ConfigArtifactRecord* config);
    /// Returns the artifact that is shown, or nothing before the first one.
    const std::optional<ArtifactModel>& Model() const { return artifactModel_; }

    /// Shows what the artifact does, on a card in a bubble.
    void OnClickedShowToolTip();

private:
    void Show();

    std::optional<ArtifactModel> artifactModel_;
};

/// A line about one of an artifact's effects, which may need more stars.
class ArtifactEffectDetailComp : public Component {
public:
    Ref<Label> TxtEffect;
    Ref<SceneObject> ActiveTs;  // shown if the effect works

    void SetUpData(std::string_view textEffect, bool isActive);
};

/// The card that explains an artifact.
class ArtifactItemToolTip : public Component {
public:
    Ref<talvenor::ArtifactComp> ArtifactComp;
    Ref<SceneObject> ArtifacEffect;       // rows of ArtifactEffectDetailComp
    Ref<SceneObject> ArtifactStastTrans;  // rows of texts

    /// Shows an artifact, or its record if there is no instance.
    void SetUpData(const ItemRef& artifactInstance, const ConfigArtifactRecord* configArtifact);

    // Lists for screens about artifacts.

    static void ShowStats(const Ref<SceneObject>& holder, const ArtifactAttribute& stats);
    /// Shows the same stats with their next values, in rows of HeroStatsUpComp.
    static void ShowGrowth(const Ref<SceneObject>& holder, const ArtifactAttribute& now,
                           const ArtifactAttribute& next, bool withPlaces = false);
    static void ShowEffects(const Ref<SceneObject>& holder, const ArtifactModel& artifact);
};

}  // namespace talvenor

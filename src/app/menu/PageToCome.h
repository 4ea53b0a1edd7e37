#pragma once

#include "config/GameFeature.h"
#include "engine/scene/Component.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

/// A page of the menu that is still being built: tells what it will bring, and leads back to the campaign.
class PageToCome : public Component {
public:
    struct Feature {
        Text name;     // a term
        Text picture;  // its sign
        GameFeature feature{};
    };
    List<Feature> features = kEmpty;
    Ref<SceneObject> pnlFeatures;

    void OnClickedCampaign();
    void OnEnabled() override;
};

}  // namespace talvenor

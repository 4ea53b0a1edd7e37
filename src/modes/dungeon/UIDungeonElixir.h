#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Label;

/// Heals and revives the whole party with an elixir, of which there are few.
class UIDungeonElixir : public Component {
public:
    Ref<SceneObject> heroContent;
    Ref<SceneObject> pnl_not_enough;  // takes the panel's place
    Ref<Label> txtElixirOwned;

    void OnClickedConfirm();
    void OnClickedFindMore();
    void Hide();

    void OnEnabled() override;
};

}  // namespace talvenor

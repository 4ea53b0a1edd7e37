#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Label;

/// Lets the player heal and revive the whole party with an elixir.
class UIDungeonElixir : public Component {
public:
    Ref<SceneObject> heroContent;
    Ref<SceneObject> pnl_not_enough;  // says that no elixir is left
    Ref<Label> txtElixirOwned;

    void OnClickedConfirm();
    void OnClickedFindMore();
    void Hide();

    void OnEnabled() override;
};

}  // namespace talvenor

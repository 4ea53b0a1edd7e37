#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Says why a list is empty, and what to do about it, as long as none of its rows is shown. It lies beside the
/// list's content.
class EmptyNote : public Component {
public:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    Ref<SceneObject> rows_;
};

}  // namespace talvenor

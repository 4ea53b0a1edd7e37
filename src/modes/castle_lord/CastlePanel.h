#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Box.h"

namespace talvenor {

/// A panel over a castle screen. It is created when it opens. It is destroyed when its screen closes, or by
/// the back key or a tap beside it.
class CastlePanel : public Component {
public:
    template <class Panel>
    static Panel& Open(SceneObject& screen, const std::string& name) {
        const auto panel = SceneObject::Copy(Resources::Load<SceneObject>("Widgets/" + name), &screen);
        panel->GetOrAdd<Box>().Stretch();
        return *panel->template Get<Panel>();
    }

    void Close() { Destroy(&Owner()); }
    void OnDisabled() override { Close(); }
};

}  // namespace talvenor

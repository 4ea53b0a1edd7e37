#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Box.h"

namespace talvenor {

/// A panel about castles. It is created when it opens, and destroyed when it or its screen closes. For the
/// back key and taps beside it, its design needs an ActionBackUI and a Button that calls Close.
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

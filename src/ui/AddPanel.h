#pragma once

#include <string>

#include "engine/describe/Describe.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Box.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

/// Fills `holder` with the panel of this class, which has its look in content/Widgets. Returns false if there
/// is no such class, so that the caller can hide the button that would lead to it.
inline bool AddPanel(const Ref<SceneObject>& holder, const std::string& panel) {
    if (!Description::Of(panel)) return false;
    const auto added = SceneObject::Copy(Resources::Load<SceneObject>("Widgets/" + panel), holder);
    added->GetOrAdd<Box>().Stretch();
    UINotificationManager::AddChildsNotiComponent(added);
    return true;
}

}  // namespace talvenor

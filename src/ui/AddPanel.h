#pragma once

#include <string>

#include "engine/describe/Describe.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Box.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

/// Fills a place on a screen with a panel that is a class of its own, with its look in content/Widgets. False
/// while there is no such class: nothing should lead there then.
inline bool AddPanel(const Ref<SceneObject>& holder, const std::string& panel) {
    if (!Description::Of(panel)) return false;
    const auto added = SceneObject::Copy(Resources::Load<SceneObject>("Widgets/" + panel), holder);
    added->GetOrAdd<Box>().Stretch();
    UINotificationManager::AddChildsNotiComponent(added);
    return true;
}

}  // namespace talvenor

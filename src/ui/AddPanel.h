#pragma once

#include <string>

#include "engine/describe/Describe.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Box.h"
#include "ui/UIDialog.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

/// Fills `holder` with the panel of this class, which has its look in content/handmade/Widgets. Returns false
/// if there is no such class, so that the caller can hide the button that would lead to it.
inline bool AddPanel(const Ref<SceneObject>& holder, const std::string& panel) {
    if (!Description::Of(panel)) return false;
    const auto added = SceneObject::Copy(Resources::Load<SceneObject>("Widgets/" + panel), holder);
    added->GetOrAdd<Box>().Stretch();
    UINotificationManager::AddChildsNotiComponent(added);
    return true;
}

/// Adds the panel of this class to the dialog that `part` belongs to, so that the panel can cover the whole
/// dialog. Returns it hidden.
///
///     challenger_ = AddPanel<UISigilChallenger>(*this);
template <class Panel>
Ref<Panel> AddPanel(Component& part) {
    const auto* dialog = part.Owner().GetInParents<UIDialog>();
    const Ref<SceneObject> screen = dialog ? &dialog->Owner() : &part.Owner();
    AddPanel(screen, std::string(DescriptionOf<Panel>().Name()));
    const Ref<Panel> panel = screen->GetInChildren<Panel>(true);
    panel->Owner().SetActive(false);
    return panel;
}

}  // namespace talvenor

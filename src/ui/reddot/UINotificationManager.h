#pragma once

#include "engine/core/Ref.h"
#include "ui/reddot/NoticeType.h"

namespace talvenor {

class BaseNotificationComponent;
class SceneObject;

/// Knows all red dots by the area they watch. They register once and are checked again whenever something of
/// their area changes. Those that are gone drop out by themselves.
class UINotificationManager {
public:
    /// Those without an area are passed over.
    static void AddNotificationComponent(const Ref<BaseNotificationComponent>& comp);
    /// All on and below an object, hidden ones too.
    static void AddChildsNotiComponent(const Ref<SceneObject>& parent);
    /// For a tile that has been filled: gives it its dot below the holder, or takes it away, and checks it.
    static void CheckAddNotiComponent(const Ref<BaseNotificationComponent>& comp,
                                      const Ref<SceneObject>& notiHolder);
    static void RemoveNotificationObject(const Ref<BaseNotificationComponent>& comp);
    /// Checks all of an area, in the order they came.
    static void CheckShowNotice(NoticeType type);

    // What deserves a dot.

    /// The player has the blessing essence for another slot of the resonance.
    static bool CheckOpenSlotBlessing();
};

}  // namespace talvenor

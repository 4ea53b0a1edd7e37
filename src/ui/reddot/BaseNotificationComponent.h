#pragma once

#include "engine/scene/Component.h"
#include "ui/reddot/NoticeType.h"

namespace talvenor {

class ClientDataPlayer;
class SceneObject;

/// Decides whether something deserves the player's attention, and shows or hides its red dot.
class AbstractNoticeComponent : public Component {
public:
    NoticeType typeNoti{};
    Ref<SceneObject> ImageNoti;  // the dot of a tile

    /// Shows or hides the dot, and returns whether it shows.
    virtual bool CheckShowNotice() = 0;
    /// Returns true for a tile that can have a dot.
    virtual bool IsNoticeable() const = 0;

protected:
    /// Returns the player who is logged in; null before the login.
    static ClientDataPlayer* player();
};

/// The dot itself, anywhere on a screen: it shows as long as something of its area waits for the player.
/// Tiles of lists derive from this, and say when they want a dot. A tile whose look has none gets it from
/// UINotificationManager::CheckAddNotiComponent.
class BaseNotificationComponent : public AbstractNoticeComponent {
public:
    bool CheckShowNotice() override;
    bool IsNoticeable() const override { return false; }
    void OnFirstFrame() override;
};

}  // namespace talvenor

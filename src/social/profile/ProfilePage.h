#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace talvenor {

class ClientDataPlayer;

/// A further page of somebody's profile, such as his teams of a mode. PopupProfile makes it by the name of
/// its class, with its look in content/handmade/Widgets, and shows who he is above it.
class ProfilePage : public Component {
public:
    /// Shows the page of a player; null stands for the player himself.
    virtual void Setup(const std::shared_ptr<ClientDataPlayer>& player, bool isGrandTournament) = 0;
};

}  // namespace talvenor

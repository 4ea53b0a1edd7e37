#pragma once

#include "ui/reddot/NoticeType.h"

namespace talvenor {

class ClientDataPlayer;

/// Whether something of an area waits for the player. What leads to a screen that is still to come doesn't.
bool IsNoticeable(NoticeType area, const ClientDataPlayer& me);

}  // namespace talvenor

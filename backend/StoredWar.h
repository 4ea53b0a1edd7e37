#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "model/social/ClanChat.h"
#include "model/social/ClanWar.h"

namespace talvenor::backend {

/// What a clan keeps of the war besides the `ClanWar` that its members see.
struct StoredWar {
    DateTime upTo;                                          // the war is worked out up to this time
    bool isOn = false;                                      // takes part in the war; decided each Tuesday
    int season = 0;                                         // the season of `seasonPoint`
    int satOut = 0;                                         // the last fight without an enemy
    List<std::shared_ptr<ClanWarLog>> logs = kEmpty;        // of the last battle day; the last one first
    List<std::shared_ptr<ClanWarResult>> results = kEmpty;  // of this season; the last one first
    Map<int, int> seasons = kEmpty;                         // points of past seasons
    ClanChatHistory chat;                                   // cleared each Tuesday
};

}  // namespace talvenor::backend

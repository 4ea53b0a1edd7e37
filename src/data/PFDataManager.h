#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "foundation/Singleton.h"

namespace talvenor {

struct GiftPack;

/// What the account service keeps beside the player's own data.
class PFDataManager : public Singleton<PFDataManager> {
public:
    /// The player's private mails.
    List<std::shared_ptr<GiftPack>> inboxes = kEmpty;
    void ParseInbox(const Text& json);

    /// Title data of the server that the player enters: its hall of fame, the regions of the tournament.
    Event<void(const Map<Text, Text>& titleData, int server)> OnServerTitleData;
};

}  // namespace talvenor

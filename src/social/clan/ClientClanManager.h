#pragma once

#include <memory>

namespace talvenor {

struct MasterClan;

struct ClientClanManager {
    /// Null for a player without one, and for everybody until clans write it with what the server answers.
    static inline std::shared_ptr<MasterClan> myClan;

    /// Another member has bought a gift for all since the player last looked.
    static bool HasClanGiftNoticeAvailable();
    /// The clan's war has gone on since then.
    static bool HasChangedClanWarPhaseNoti();
};

}  // namespace talvenor

#pragma once

#include <memory>

namespace talvenor {

struct MasterClan;

struct ClientClanManager {
    /// Null for a player without one, and for everybody until clans write it with what the server answers.
    static inline std::shared_ptr<MasterClan> myClan;
};

}  // namespace talvenor

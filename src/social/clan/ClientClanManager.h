#pragma once

#include <memory>

namespace talvenor {

struct MasterClan;

struct ClientClanManager {
    static inline std::shared_ptr<MasterClan> myClan;  // null for a player without one
};

}  // namespace talvenor

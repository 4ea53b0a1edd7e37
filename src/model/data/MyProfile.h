#pragma once

#include "engine/core/Event.h"
#include "model/data/PFProfile.h"

namespace talvenor {

struct PlayerProfileModel;
struct UserAccountInfo;

/// The player's own profile.
class MyProfile : public PFProfile {
public:
    Event<void(const Text&)> OnDisplayNameChange;

    void SetDisplayName(const Text& name);
    /// Takes over what the account service sent at login. Either may be missing.
    void ImportFromPlayFab(const PlayerProfileModel* profile, const UserAccountInfo* account);
    /// Takes over what the game server sends of it.
    void Sync(const PFProfile& changed);
};

}  // namespace talvenor

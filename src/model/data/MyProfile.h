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
    /// Imports what the account service sent at login. Either parameter may be null.
    void ImportFromPlayFab(const PlayerProfileModel* profile, const UserAccountInfo* account);
    /// Takes over everything but the members that are only known at login.
    void Sync(const PFProfile& changed);
};

}  // namespace talvenor

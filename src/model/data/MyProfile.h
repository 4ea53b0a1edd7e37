#pragma once

#include "engine/core/Event.h"
#include "model/data/PFProfile.h"

namespace talvenor {

struct PlayerProfileModel;
struct UserAccountInfo;

/// A player's profile, with an event for a new name.
class MyProfile : public PFProfile {
public:
    Event<void(const Text&)> OnDisplayNameChange;

    void SetDisplayName(const Text& name);
    /// Imports what the account service sent at login. Does nothing without a profile; `account` may be null.
    void ImportFromPlayFab(const PlayerProfileModel* profile, const UserAccountInfo* account);
    /// Takes over everything but the members that are only known at login.
    void Sync(const PFProfile& changed);
};

}  // namespace talvenor

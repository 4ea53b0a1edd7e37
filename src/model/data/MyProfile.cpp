#include "model/data/MyProfile.h"

#include "model/net/Debugger.h"
#include "model/net/accounts/PlayFabRecords.h"

namespace talvenor {

void MyProfile::SetDisplayName(const Text& name) {
    PFProfile::SetDisplayName(name);
    OnDisplayNameChange(DisplayName());
}

void MyProfile::Sync(const PFProfile& changed) {
    const DateTime created = TimeCreated;  // these two only come at login
    const uint32_t purchased = TotalPurchased;
    const bool isRenamed = DisplayName() != changed.DisplayName();
    static_cast<PFProfile&>(*this) = changed;
    TimeCreated = created;
    TotalPurchased = purchased;
    if (isRenamed) SetDisplayName(changed.DisplayName());
}

void MyProfile::ImportFromPlayFab(const PlayerProfileModel* profile, const UserAccountInfo* account) {
    if (!profile) return Debugger::Write("Create new PlayFab player, PlayerProfileModel is null");
    SetDisplayName(profile->DisplayName);
    TimeCreated = profile->Created;
    TotalPurchased = profile->TotalValueToDateInUSD;
    using Platform = LoginIdentityProvider;
    IsLinkedGameCenter = profile->LinkedAccounts.Contains(Platform::GameCenter);
    IsLinkedGoogle = profile->LinkedAccounts.Contains(Platform::GooglePlay);
    IsLinkedFacebook = profile->LinkedAccounts.Contains(Platform::Facebook);
    IsLinkedOpenId = profile->LinkedAccounts.Contains(Platform::OpenIdConnect);
    IsLinkedEmail = false;
    if (!account) return;
    IsLinkedFacebook |= !account->FacebookId.empty();
    IsLinkedGoogle |= !account->GoogleId.empty();
    IsLinkedOpenId |= account->HasOpenId;
    IsLinkedEmail = !account->Username.empty();
    playfabId = account->PlayFabId;
}

}  // namespace talvenor

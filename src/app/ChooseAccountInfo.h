#pragma once

#include <memory>

#include "model/net/accounts/PlayFabRecords.h"
#include "platform/SignInService.h"

namespace talvenor {

/// An account that was found by signing in at another company, and that the player may choose.
struct ChooseAccountInfo {
    Text playFabId, displayName;
    int level = 1, rank = 0;
    GameAuthType authType{};
    std::shared_ptr<LoginResult> login;  // the login that has found this account
};

}  // namespace talvenor

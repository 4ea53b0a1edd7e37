#pragma once

#include <memory>

#include "model/net/accounts/PlayFabRecords.h"
#include "platform/SignInService.h"

namespace talvenor {

/// An account that signing in at another company has found, for the player to choose.
struct ChooseAccountInfo {
    Text playFabId, displayName;
    int level = 1, rank = 0;
    GameAuthType authType{};
    std::shared_ptr<LoginResult> login;  // the only way in while nobody has chosen it
};

}  // namespace talvenor

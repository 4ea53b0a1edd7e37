#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/describe/Enum.h"

namespace talvenor {

/// The companies whose accounts the player can sign in with.
ENUM(GameAuthType, int, GOOGLE_PLAY, GAME_CENTER, FACEBOOK, OPEN_ID)

/// Signs the player in at another company. This stand-in takes its answers from settings such as
/// "signIn.FACEBOOK"; code for a platform derives from it and replaces Of(...).
class SignInService {
public:
    explicit SignInService(GameAuthType company) : company_(company) {}
    virtual ~SignInService() = default;

    /// Returns whether this installation can sign in there at all.
    virtual bool IsAvailable() const;
    /// Asks the player to sign in. `done` gets a credential for the account service, such as a token, or an
    /// empty text if the player didn't sign in. A token may be valid only once, so sign in again for each
    /// use.
    virtual void SignIn(std::function<void(std::string credential)> done);
    virtual void SignOut() { isSignedIn_ = false; }
    virtual bool IsSignedIn() const { return isSignedIn_; }

    static std::shared_ptr<SignInService>& Of(GameAuthType company);

protected:
    GameAuthType company_;
    bool isSignedIn_ = false;
};

}  // namespace talvenor

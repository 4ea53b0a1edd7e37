#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/describe/Enum.h"

namespace talvenor {

/// The companies whose accounts the player can sign in with.
ENUM(GameAuthType, int, GOOGLE_PLAY, GAME_CENTER, FACEBOOK, OPEN_ID)

/// Signing in at another company. What this stand-in answers comes from the setting "signIn.FACEBOOK" and its
/// kin; a platform derives from it and puts its own in the place of Of(...).
class SignInService {
public:
    explicit SignInService(GameAuthType company) : company_(company) {}
    virtual ~SignInService() = default;

    /// Whether this installation can sign in there at all.
    virtual bool IsAvailable() const;
    /// Asks the player. Gives what the account service knows him by, such as a token, or an empty text when
    /// he isn't signed in after all. One that was used may be void: ask again for each use.
    virtual void SignIn(std::function<void(std::string credential)> done);
    virtual void SignOut() { isSignedIn_ = false; }
    virtual bool IsSignedIn() const { return isSignedIn_; }

    static std::shared_ptr<SignInService>& Of(GameAuthType company);

protected:
    GameAuthType company_;
    bool isSignedIn_ = false;
};

}  // namespace talvenor

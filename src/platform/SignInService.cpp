#include "platform/SignInService.h"

#include <array>

#include "engine/io/Settings.h"

namespace talvenor {

static std::string CredentialOf(GameAuthType company) {
    return Settings::Get("signIn." + std::string(ToString(company)));
}

bool SignInService::IsAvailable() const { return !CredentialOf(company_).empty(); }

void SignInService::SignIn(std::function<void(std::string)> done) {
    std::string credential = CredentialOf(company_);
    isSignedIn_ = !credential.empty();
    done(std::move(credential));
}

std::shared_ptr<SignInService>& SignInService::Of(GameAuthType company) {
    static auto& services = *new std::array<std::shared_ptr<SignInService>, 4>;
    auto& service = services.at(static_cast<size_t>(company));
    if (!service) service = std::make_shared<SignInService>(company);
    return service;
}

}  // namespace talvenor

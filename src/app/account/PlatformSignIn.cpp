#include "app/account/PlatformSignIn.h"

#include <algorithm>

#include "app/account/AccountSwitch.h"
#include "app/account/PopupSelectAccount.h"
#include "data/Me.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "foundation/QEVGameConst.h"
#include "foundation/Utils.h"
#include "model/net/accounts/PlayFabJson.h"
#include "model/net/messages/AccountMessages.h"
#include "net/accounts/PFAuthManager.h"
#include "net/accounts/PlayFabClient.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/Device.h"
#include "platform/GameAnalytic.h"
#include "platform/SignInService.h"
#include "social/friends/Referral.h"
#include "ui/UIManager.h"

namespace talvenor {

namespace {

/// The messages to the player for each company. Null means that there is no message.
constexpr struct LinkInfo {
    GameAuthType company;
    const char *linkedElsewhere, *linkedAlready, *linkFailed, *samePlayer, *notLinked;
    const char* method;  // for the analytics
    bool PFProfile::*isLinked;
} kLinkInfo[] = {{GameAuthType::FACEBOOK, "UI_FB_ALREADY_USE", "UI_PLAYER_ALREADY_LINK_FB", nullptr,
                  "UI_FB_SWITCH_SAME_PLAYER", "UI_FB_NOT_LINK", "Facebook", &PFProfile::IsLinkedFacebook},
                 {GameAuthType::GOOGLE_PLAY, "UI_GG_ALREADY_USE", "UI_PLAYER_ALREADY_LINK_GG", nullptr,
                  "UI_GG_SWITCH_SAME_PLAYER", "UI_GG_NOT_LINK", "GooglePlay", &PFProfile::IsLinkedGoogle},
                 {GameAuthType::OPEN_ID, "UI_OPENID_ALREADY_LINK_PLAYER", "UI_PLAYER_ALREADY_LINK_OPENID",
                  "UI_LINK_OPENID_ERROR", "UI_OPENID_SWITCH_SAME_PLAYER", "UI_OPENID_NOT_LINK", nullptr,
                  &PFProfile::IsLinkedOpenId},
                 {GameAuthType::GAME_CENTER, "The GameCenter account is already linked to another player",
                  "This player is already linked to a GameCenter account", nullptr,
                  "This GameCenter account is linked to current player, please enter a different account",
                  "This GameCenter account is not linked, please enter a different account", nullptr,
                  &PFProfile::IsLinkedGameCenter}};

const LinkInfo& LinkInfoOf(GameAuthType company) {
    return *std::ranges::find(kLinkInfo, company, &LinkInfo::company);
}

void ShowMessage(const char* term) {
    if (term) UIManager::Instance().ShowMessage(Translate(term));
}

/// Signs in at the company, and passes the credential to `done`. The credential is empty if the player gives
/// up, or if the company never answers.
void SignIn(GameAuthType company, std::function<void(const std::string&)> done) {
    constexpr float kLongest = 120;  // seconds; the player may have to type a password
    const auto isOver = std::make_shared<bool>(false);
    const auto once = [=](const std::string& credential) {
        if (!std::exchange(*isOver, true)) done(credential);
    };
    SignInService::Of(company)->SignIn(once);
    if (!*isOver) AfterUnscaled(kLongest, [once] { once(""); });
}

/// Signs out first, so that the player can choose another account there.
void SignInAnew(GameAuthType company, std::function<void(const std::string&)> done) {
    SignInService& service = *SignInService::Of(company);
    if (!service.IsSignedIn()) return SignIn(company, std::move(done));
    service.SignOut();
    constexpr float kUntilItIsSo = 1;  // seconds
    AfterUnscaled(company == GameAuthType::GOOGLE_PLAY ? kUntilItIsSo : 0,
                  [=] { SignIn(company, std::move(done)); });
}

void Link(GameAuthType company, const Text& player, const std::string& credential,
          const PlatformSignIn::Done& done, const PFAuthManager::Failed& failed, bool isForced = false) {
    PFAuthManager::Link(
        company, credential,
        [=] {
            if (const char* method = LinkInfoOf(company).method) GameAnalytic::LinkAccount(method, player);
            PlatformSignIn::MarkLinked(LinkInfoOf(company).isLinked);
            done(true);
        },
        failed, isForced);
}

/// Returns the account's name. An account without a name gets a random one now.
Text NameOf(const LoginResult& found) {
    constexpr int kLetters = 11;
    const auto& profile = found.InfoResultPayload->PlayerProfile;
    if (profile && !profile->DisplayName.empty()) return profile->DisplayName;
    const Text name = std::string(QEVGameConst::PREFIX_DEFAULT_NICK_NAME) + Utils::RandomString(kLetters);
    PlayFabClient::AskAs(found, "UpdateUserTitleDisplayName", {{"DisplayName", name}});
    return name;
}

void OfferFound(GameAuthType company, const std::shared_ptr<LoginResult>& found) {
    const auto& numbers = found->InfoResultPayload->PlayerStatistics;
    OpenDialog<PopupSelectAccount>({.playFabId = found->PlayFabId,
                                    .displayName = NameOf(*found),
                                    .level = numbers.Get("level", 1),
                                    .rank = numbers.Get("rank"),
                                    .authType = company,
                                    .login = found});
}

}  // namespace

void PlatformSignIn::LinkAccount(GameAuthType company, const Text& currentPlayFabId, Done done) {
    const auto signIn = company == GameAuthType::GOOGLE_PLAY ? &SignInAnew : &SignIn;
    signIn(company, [=](const std::string& credential) {
        if (credential.empty()) return done(false);
        Link(company, currentPlayFabId, credential, done, [=](const PlayFabError& error) {
            const LinkInfo& info = LinkInfoOf(company);
            const bool isElsewhere = error.Error == PlayFabError::LinkedAccountAlreadyClaimed ||
                                     error.Error == PlayFabError::LinkedIdentifierAlreadyClaimed;
            ShowMessage(isElsewhere                                         ? info.linkedElsewhere
                        : error.Error == PlayFabError::AccountAlreadyLinked ? info.linkedAlready
                                                                            : info.linkFailed);
            done(false);
        });
    });
}

void PlatformSignIn::SwitchAccount(GameAuthType company, const Text& currentPlayFabId, Done done) {
    SignInAnew(company, [=](const std::string& credential) {
        if (credential.empty()) return done(false);
        const LinkInfo& info = LinkInfoOf(company);
        PFAuthManager::LoginWith(
            company, credential,
            [=](const std::shared_ptr<LoginResult>& found) {
                if (!found->PlayFabId.empty() && found->PlayFabId != currentPlayFabId)
                    return AccountSwitch::To(found, done);
                ShowMessage(found->PlayFabId.empty() ? info.notLinked : info.samePlayer);
                done(false);
            },
            [=](const PlayFabError& error) {
                if (error.Error == PlayFabError::AccountNotFound) ShowMessage(info.notLinked);
                done(false);
            });
    });
}

void PlatformSignIn::Connect(GameAuthType company, Done done) {
    const Text player = Me().PlayerId;
    const auto fail = [=](const PlayFabError&) { done(false); };
    const auto replaceLink = [=](const std::string& credential) {
        credential.empty() ? done(false) : Link(company, player, credential, done, fail, true);
    };
    const auto find = [=](const std::string& credential) {
        if (credential.empty()) return done(false);
        PFAuthManager::LoginWith(
            company, credential,
            [=](const std::shared_ptr<LoginResult>& found) {
                if (found->PlayFabId != player) OfferFound(company, found);
                done(found->PlayFabId == player);
            },
            [=](const PlayFabError& error) {
                // No player has this account, so the current player had linked another one.
                error.Error == PlayFabError::AccountNotFound ? SignIn(company, replaceLink) : done(false);
            });
    };
    SignIn(company, [=](const std::string& credential) {
        if (credential.empty()) return done(false);
        if (company == GameAuthType::FACEBOOK) GameAnalytic::ConnectFB(0);
        Link(company, player, credential, done, [=](const PlayFabError& error) {
            // Signs in again for each step, because a credential may only be valid once.
            const bool isKnown = error.Error == PlayFabError::AccountAlreadyLinked ||
                                 error.Error == PlayFabError::LinkedAccountAlreadyClaimed;
            isKnown ? SignIn(company, find) : done(false);
        });
    });
}

void PlatformSignIn::MarkLinked(bool PFProfile::*isLinked) {
    if (ClientDataPlayer* me = PlayerMe()) {
        me->Profile.*isLinked = true;
        Referral::UpdateInviterData(*me);
    }
    ServerAPINetwork::Instance().SendMessage(UpdateLinkProfileMessage{});
}

bool PlatformSignIn::IsOffered(GameAuthType company) {
    const bool isHere = company == GameAuthType::GOOGLE_PLAY ? Device::IsAndroid()
                        : company == GameAuthType::FACEBOOK  ? true
                                                             : Device::IsIos();
    return isHere && SignInService::Of(company)->IsAvailable();
}

}  // namespace talvenor

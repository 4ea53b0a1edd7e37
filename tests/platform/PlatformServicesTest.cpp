#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/io/Preferences.h"
#include "engine/io/Settings.h"
#include "platform/UICachedDataManager.h"
#include "platform/ZKFirebaseAPI.h"
#include "spare/ZKFacebookAPI.h"

namespace talvenor {
namespace {

TEST(RemoteConfigTest, ASettingComesBeforeWhatIsRegistered) {
    EXPECT_EQ(UICachedDataManager::MaxDailyFreeGem(), 5);
    EXPECT_EQ(UICachedDataManager::LoginSmallOffer(), "LOGIN_OFFER_SMALL_REWARD_1");
    EXPECT_TRUE(UICachedDataManager::HasRewardedVideos());
    EXPECT_EQ(UICachedDataManager::MerchantUsing(), UIDialogName::PopupMerchantNew);
    Settings::Set("remote.default_merchant_style", "0");
    EXPECT_EQ(UICachedDataManager::MerchantUsing(), UIDialogName::PopupMerchant);
    Settings::Set("remote.default_merchant_style", "1");
}

TEST(ReferralLinkTest, OnlyAnInvitationIsKept) {
    Preferences::SetText("invitedby", "");
    const auto after = [](const char* link) {
        ZKFirebaseAPI::OnLinkReceived()(link);
        return Preferences::GetText("invitedby");
    };
    EXPECT_EQ(after("https://play.test/?utm_source=news"), "");
    EXPECT_EQ(after("https://play.test/?invitedby=AB12CD"), "AB12CD");
    EXPECT_EQ(after("https://play.test/?invitedby="), "AB12CD");
    EXPECT_EQ(after("https://play.test/?invitedby=../etc"), "AB12CD");
    Preferences::Remove("invitedby");
}

TEST(FacebookTest, PicturesAreAskedForByTheirSize) {
    EXPECT_EQ(ZKFacebookAPI::GetPictureQuery("42"), "/42/picture");
    EXPECT_EQ(ZKFacebookAPI::GetPictureQuery("42", 100, {}, {}, true),
              "/42/picture?g&width=100&redirect=false");
    EXPECT_EQ(ZKFacebookAPI::DeserializePictureURL({{"picture", {{"data", {{"url", "x"}}}}}}), "x");
    EXPECT_FALSE(ZKFacebookAPI::DeserializePictureURL({{"name", "Ann"}}));
}

}  // namespace
}  // namespace talvenor

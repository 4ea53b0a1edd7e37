#include "HousePlayers.h"
#include "TestClient.h"
#include "data/SyncEntityName.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/FriendMessages.h"
#include "social/friends/FriendRecords.h"

namespace talvenor::backend {
namespace {

struct ReferralTest : BackendTest {};

TEST_F(ReferralTest, EachNumberOfInvitedFriendsIsRewardedOnce) {
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    HousePlayers others(backend->Game());
    do others.Update();
    while (others.IsBusy());
    const auto befriend = [&](int number) {
        const Text id = HousePlayers::Find(backend->Game().Players(), 1, number)->id;
        EXPECT_EQ(client.ErrorOf(FriendAddRequest{.friendId = id}), 0);
        return id;
    };
    const auto errorOf = [&](int reward) {
        return client.ErrorOf(ClaimRewardRequest{.rewardIndex = reward});
    };

    EXPECT_EQ(errorOf(0), NetAPIErrorCode::REFERRAL_INVALID_REWARD) << "nobody has come yet";
    const Text first = befriend(1);
    const int gems = client.known.Currency.Get("GE");
    EXPECT_EQ(errorOf(0), 0);
    EXPECT_EQ(client.known.Currency.Get("GE"), gems + 100);
    EXPECT_EQ(errorOf(0), NetAPIErrorCode::REFERRAL_ALREADY_CLAIMED);

    befriend(2);
    EXPECT_EQ(client.ErrorOf(FriendRemoveRequest{.friendId = first}), 0);
    befriend(1);
    EXPECT_EQ(errorOf(1), NetAPIErrorCode::REFERRAL_INVALID_REWARD)
        << "the same friend again is no third one";
    befriend(3);
    EXPECT_EQ(errorOf(1), 0);
    EXPECT_NE(errorOf(7), 0);
}

}  // namespace
}  // namespace talvenor::backend

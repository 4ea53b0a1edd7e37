#include "ComputerPlayers.h"
#include "TestClient.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/FriendMessages.h"
#include "model/social/FriendRecords.h"
#include "model/social/GiftMails.h"

namespace talvenor::backend {
namespace {

struct ReferralTest : BackendTest {};

TEST_F(ReferralTest, EachNumberOfInvitedFriendsIsRewardedOnce) {
    TestClient client(*this);
    ASSERT_EQ(client.Connect(), 0);
    ComputerPlayers others(backend->Game());
    do others.Update();
    while (others.IsBusy());
    PlayerStore& players = backend->Game().Players();
    const auto& known = players.Find(client.id)->friends;
    const auto befriend = [&](const Text& id) {
        EXPECT_EQ(client.ErrorOf(FriendAddRequest{.friendId = id}), 0);
    };
    auto stranger = [&, number = 0]() mutable {  // skips those who have asked the player first
        for (;;)
            if (const Text id = ComputerPlayers::Find(players, 1, ++number)->id; !known.Contains(id))
                return id;
    };
    const auto errorOf = [&](int reward) {
        return client.ErrorOf(ClaimRewardRequest{.rewardIndex = reward});
    };

    EXPECT_EQ(errorOf(0), Error::REFERRAL_INVALID_REWARD) << "nobody has come yet";
    const Text first = stranger();
    befriend(first);
    const int gems = client.known.Currency.Get("GE");
    EXPECT_EQ(errorOf(0), 0);
    EXPECT_EQ(client.known.Currency.Get("GE"), gems + 100);
    EXPECT_EQ(errorOf(0), Error::REFERRAL_ALREADY_CLAIMED);

    befriend(stranger());
    EXPECT_EQ(client.ErrorOf(FriendRemoveRequest{.friendId = first}), 0);
    befriend(first);
    EXPECT_EQ(errorOf(1), Error::REFERRAL_INVALID_REWARD) << "the same friend again is no third one";
    befriend(stranger());
    EXPECT_EQ(errorOf(1), 0);
    EXPECT_NE(errorOf(7), 0);
}

TEST_F(ReferralTest, AnInvitedPlayerAndTheInviterAreRewardedOnce) {
    TestClient ann(*this, "ann"), bob(*this, "bob");
    ASSERT_EQ(ann.Connect(), 0);
    ASSERT_EQ(bob.Connect(), 0);
    const Text annsId = ann.id;
    auto& players = backend->Game().Players();
    StoredPlayer& kept = *players.Find(bob.id);
    const auto referral = [&](const Text& id) { return players.Find(id)->Section<FriendReferral>(); };
    const SendRewardsToBothPartiesRequest reward{};
    EXPECT_EQ(bob.ErrorOf(reward), Error::NOT_QUALIFIED_PLAYER) << "nobody has invited him";
    EXPECT_EQ(bob.ErrorOf(UpdateInviterRequest{.inviterId = kept.id}), Error::PLAYER_NOT_EXIST);
    for (int i = 0; i < 2; ++i) EXPECT_EQ(bob.ErrorOf(UpdateInviterRequest{.inviterId = annsId}), 0);
    EXPECT_EQ(referral(annsId).numInvited, 1) << "he came once";
    EXPECT_EQ(bob.ErrorOf(FriendAddRequest{.friendId = annsId}), 0);
    EXPECT_EQ(ann.ErrorOf(FriendApproveRequest{.friendIds = {kept.id}, .isApprove = {true}}), 0);
    EXPECT_EQ(referral(kept.id).numInvited, 1) << "she has accepted his request";
    EXPECT_EQ(referral(annsId).numInvited, 1);
    EXPECT_EQ(bob.ErrorOf(reward), Error::NOT_QUALIFIED_PLAYER) << "he has hardly begun";

    backend->Game().Change(kept, [&] { kept.statistics["stage"] = 201; });
    const auto mails = [&](const Text& id) {
        return players.Find(id)->Section<UndefinedMails>().Mails.Count();
    };
    const int before = mails(annsId);
    for (int i = 0; i < 2; ++i) EXPECT_EQ(bob.ErrorOf(reward), 0);
    EXPECT_TRUE(referral(kept.id).sendRemind);
    EXPECT_EQ(mails(annsId), before + 1);
}

}  // namespace
}  // namespace talvenor::backend

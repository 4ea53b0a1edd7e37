#include "AtTheScreen.h"
#include "Relations.h"
#include "TestClient.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "model/heroes/SavedTeams.h"
#include "model/net/messages/FriendMessages.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "social/clan/ClanRolePanel.h"
#include "social/clan/ClientClanManager.h"
#include "social/friends/PFFriendManager.h"
#include "social/friends/ProfileFriendActions.h"
#include "social/profile/AvatarItemComp.h"
#include "social/profile/FrameItemComp.h"
#include "social/profile/PopupChangeAvatar.h"
#include "social/profile/PopupProfile.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {
namespace {

using Status = FriendStatus;

/// Looks at the profile of somebody called Bob.
struct ProfileTest : AtTheScreenTest {
    TestClient bob{*this, "bob"};
    Text bobsId;

    void SetUp() override {
        ASSERT_EQ(bob.Connect(), 0);
        bobsId = bob.id;
        ASSERT_TRUE(Wait([&] { return IsWelcome() && PFFriendManager::FriendInfos.IsLoad; }));
    }
    std::shared_ptr<ClientDataPlayer> Bob() {
        std::shared_ptr<ClientDataPlayer> found;
        PFDataManager::Instance().GetPlayerProfile(bobsId, 1, [&](const auto& player) { found = player; });
        EXPECT_TRUE(Wait([&] { return found; }));
        return found;
    }
    ProfileFriendActions& Visit() {
        return *Open<PopupProfile>(UIDialogName::PopupProfile, PopupProfile::Param{.Player = Bob()})
                    .GroupFriendButton;
    }
    StoredPlayer& Kept(const Text& id) { return *backend->Game().Players().Find(id); }
    Status Between() { return Relations::Of(Kept(Me().PlayerId), bobsId); }
    static bool IsShown(const Ref<Button>& button) { return button->Owner().IsActive(); }
};

TEST_F(ProfileTest, AnotherPlayerIsAskedForFriendshipRemovedAndBlocked) {
    ProfileFriendActions& he = Visit();
    EXPECT_FALSE(IsShown(he.ButtonFriendDelete) || IsShown(he.ButtonFriendUnblock));
    Tap(&he.ButtonFriendAddFriend->Owner());
    Tap(&he.ButtonFriendAddFriend->Owner());
    ASSERT_TRUE(Wait([&] { return he.ButtonFriendSentRequest->IsActive(); }));
    EXPECT_EQ(Between(), Status::REQUESTED);
    EXPECT_FALSE(IsShown(he.ButtonFriendAddFriend));

    EXPECT_EQ(bob.ErrorOf(FriendApproveRequest{.friendIds = {Me().PlayerId}, .isApprove = {true}}), 0);
    ASSERT_TRUE(Wait([&] { return IsShown(he.ButtonFriendDelete); })) << "while the profile is open";
    Tap(&he.ButtonFriendDelete->Owner());
    Answer("UI_YES");
    ASSERT_TRUE(Wait([&] { return IsShown(he.ButtonFriendAddFriend); }));
    EXPECT_EQ(Between(), Status::NOT_EXIST);

    Tap(&he.ButtonFriendBlock->Owner());
    EXPECT_EQ(Between(), Status::NOT_EXIST) << "he asks first";
    Answer("UI_YES");
    ASSERT_TRUE(Wait([&] { return IsShown(he.ButtonFriendUnblock); }));
    EXPECT_EQ(Between(), Status::BLOCKED);
    EXPECT_FALSE(IsShown(he.ButtonFriendChat));
    Tap(&he.ButtonFriendUnblock->Owner());
    ASSERT_TRUE(Wait([&] { return IsShown(he.ButtonFriendBlock); }));
    EXPECT_EQ(Between(), Status::NOT_EXIST);

    EXPECT_FALSE(IsShown(he.ButtonFriendAcceptRequest));
    EXPECT_EQ(bob.ErrorOf(FriendAddRequest{.friendId = Me().PlayerId}), 0);
    ASSERT_TRUE(Wait([&] { return IsShown(he.ButtonFriendAcceptRequest); }));
    EXPECT_FALSE(he.ButtonFriendSentRequest->IsActive());
    Tap(&he.ButtonFriendAcceptRequest->Owner());
    ASSERT_TRUE(Wait([&] { return IsShown(he.ButtonFriendDelete); }));
    EXPECT_EQ(Between(), Status::FRIEND);
}

TEST_F(ProfileTest, CachedProfilesExpireAfterAMinute) {
    const auto before = Bob();
    StoredPlayer& bobs = Kept(bobsId);
    backend->Game().Change(bobs, [&] { bobs.statistics["level"] = 20; });
    EXPECT_EQ(Bob(), before) << "within a minute nobody is asked again";
    before->FirstLoadPlayFabDataAt -= 60;
    EXPECT_EQ(Bob()->Statistic.Level, 20);
}

TEST_F(ProfileTest, AProfileTellsHowFarItsOwnerHasCome) {
    for (const auto& [id, stage] : {std::pair(bobsId, 112), {Me().PlayerId, 105}}) {
        const bool isMe = id == Me().PlayerId;
        StoredPlayer& kept = Kept(id);
        backend->Game().Change(kept, [&] {
            if (!isMe) kept.displayName = "Bob";
            for (const auto& [what, value] :
                 {std::pair("level", 2), {"exp", 130}, {"vipLevel", 1}, {"vipExp", 60}})
                kept.statistics[StatisticName::Of(what)] = value;
            int less = 0;
            for (const char* what : {"stage", "towerLevel", "peakArenaRank", "powerCampaign"})
                kept.statistics[StatisticName::Of(what)] = stage - less++;
        });
        ASSERT_TRUE(Wait([&] { return !isMe || Me().Statistic.Stage == stage; }));
        isMe ? void(Open<PopupProfile>(UIDialogName::PopupProfile)) : void(Visit());
        const PopupProfile& profile = *ShownDialog<PopupProfile>();
        EXPECT_EQ(profile.TextPlayerName->GetText(), isMe ? Translate("UI_NEW_PLAYER") : "Bob");
        EXPECT_EQ(profile.TextPlayerId->GetText(), Translate("UI_PROFILE_ID", id));
        EXPECT_EQ(profile.TextServerId->GetText(), Translate("UI_PROFILE_SERVER", 1));
        EXPECT_EQ(profile.TextClanName->GetText(), Translate("UI_PROFILE_CLAN", "-"));
        EXPECT_EQ(profile.VipNotify->Owner().IsShown(), isMe) << "the reward of VIP level 1";
        EXPECT_EQ(profile.txtCurrentChapter->GetText(), isMe ? "1-5" : "1-12");
        EXPECT_EQ(profile.txtCurrentTower->GetText(), std::to_string(stage - 1));
        EXPECT_EQ(profile.txtArenaHightestRank->GetText(), std::to_string(stage - 2));
        EXPECT_EQ(profile.txtTotalPowerRating->GetText(), std::to_string(stage - 3));
        EXPECT_EQ(profile.btnChangeName->Owner().IsActive(), isMe);
        EXPECT_EQ(profile.GroupLevelVipInfo->IsActive(), isMe) << "for nobody else's eyes";
        if (isMe) {  // 130 - 60 of 140, and 60 - 50 of 200
            EXPECT_EQ(profile.TextPlayerLevel->GetText(), Translate("UI_LEVEL") + ": 2");
            EXPECT_EQ(profile.TextPlayerLevelProgress->GetText(), "70/140");
            EXPECT_FLOAT_EQ(profile.SliderLevel->Value(), 0.5f);
            EXPECT_EQ(profile.vipLevel->GetText(), Translate("UI_VIP") + ": 1");
            EXPECT_EQ(profile.TextVipLevelProgress->GetText(), "10/200");
            EXPECT_FLOAT_EQ(profile.SliderVip->Value(), 0.05f);
        }
        if (isMe) {
            Me().Profile.SetDisplayName("Ann");
            EXPECT_EQ(profile.TextPlayerName->GetText(), "Ann");
        }
        int heroes = 0;
        for (const auto& tile : profile.primeHeroes->GetAllInChildren<HeroTierComp>())
            heroes += tile->config != nullptr;
        EXPECT_EQ(heroes, Kept(id).Section<CampaignFormation>().l.Count());
        UIManager::Instance().HideDialog(UIDialogName::PopupProfile);
        Loop::Run(0.3);
    }
}

TEST_F(ProfileTest, OfficersRankThoseBelowThem) {
    using Role = ClanRoleType;
    const struct {
        Role mine, his;
        const char* offers;
    } cases[] = {{Role::MASTER, Role::MEMBER, "master deputy elder "},
                 {Role::MASTER, Role::DEPUTY, "master none "},
                 {Role::DEPUTY, Role::MEMBER, "elder "},
                 {Role::DEPUTY, Role::ELDER, "none "},
                 {Role::DEPUTY, Role::DEPUTY, "-"},
                 {Role::ELDER, Role::MEMBER, "-"}};
    for (const auto& [mine, his, offers] : cases) {
        const auto member = [](const Text& id, Role role) {
            auto made = std::make_shared<ClanMember>();
            made->playFabId = id;
            made->role = role;
            return made;
        };
        ClientClanManager::myClan = std::make_shared<MasterClan>();
        ClientClanManager::myClan->members = {member(Me().PlayerId, mine), member(bobsId, his)};
        Visit();
        auto& profile = dynamic_cast<PopupProfile&>(*UIDialogManager::Instance().GetTopDialogShowing());
        const ClanRolePanel& panel = *profile.pnlClanManager;
        std::string offered;
        for (const auto& [name, button] :
             {std::pair("master ", panel.btnPromoteMaster), std::pair("deputy ", panel.btnPromoteDeputy),
              std::pair("elder ", panel.btnPromoteElder), std::pair("none ", panel.btnRemoveRole)})
            if (button->Owner().IsActive()) offered += name;
        EXPECT_EQ(IsShown(profile.btnClanManager) ? offered : "-", offers);
        UIManager::Instance().HideDialog(UIDialogName::PopupProfile);
        Loop::Run(0.3);
    }
    ClientClanManager::myClan = nullptr;
}

TEST_F(ProfileTest, PictureAndFrameChangeTogether) {
    StoredPlayer& kept = Kept(Me().PlayerId);
    backend->Game().Change(kept, [&] { kept.statistics["level"] = 20; });
    backend->Game().Change(kept, [&] { kept.statistics["tournamentPoint"] = 315; });  // Silver 9
    const auto has = [&](const char* frame) { return !Me().Inventory.FindFromItemId(frame).empty(); };
    ASSERT_TRUE(Wait([&] { return has("FRAME_LEVEL_20") && has("FRAME_SILVER_1"); }));
    EXPECT_TRUE(has("FRAME_BRONZE_4"));
    EXPECT_FALSE(has("FRAME_SILVER_2")) << "is for Silver 13";

    auto& dialog = Open<PopupChangeAvatar>(UIDialogName::PopupChangeAvatar);
    const auto avatars = dialog.gridOfAvatars->GetAllInChildren<AvatarItemComp>(true);
    const auto other = std::ranges::find_if(
        avatars, [&](const auto& item) { return item->AvatarId() != Me().Statistic.Avatar; });
    ASSERT_NE(other, avatars.end());
    const int avatar = (*other)->AvatarId();
    const std::string before(dialog.txtAvatarName->GetText());
    const auto isOnlyMarked = [&](int wanted) {
        return std::ranges::all_of(avatars, [&](const auto& item) {
            return item->imgCheck->Owner().IsActive() == (item->AvatarId() == wanted);
        });
    };
    EXPECT_TRUE(isOnlyMarked(Me().Statistic.Avatar));
    Tap(&(*other)->Owner());
    EXPECT_TRUE(isOnlyMarked(avatar));
    EXPECT_NE(dialog.txtAvatarName->GetText(), before);
    dialog.ToggleFrame->SetOn(true);
    Loop::Run(0.1);
    const auto frames = dialog.gridOfFrames->GetAllInChildren<FrameItemComp>();
    EXPECT_FALSE(frames[1]->imgLock->Owner().IsActive());
    EXPECT_TRUE(frames[2]->imgLock->Owner().IsActive());
    Tap(&frames[1]->Owner());
    Tap(&frames[2]->Owner());  // locked until level 50
    dialog.OnButtonChangClick();
    ASSERT_TRUE(Wait([&] { return Me().Statistic.Avatar == avatar && Me().Statistic.Frame == 1; }));
    EXPECT_FALSE(UIDialogManager::Instance().IsDialogActivating(UIDialogName::PopupChangeAvatar));
}

}  // namespace
}  // namespace talvenor::backend

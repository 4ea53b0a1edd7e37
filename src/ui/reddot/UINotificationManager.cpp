#include "ui/reddot/UINotificationManager.h"

#include <algorithm>
#include <map>
#include <vector>

#include "assets/ZKGameObjectUtils.h"
#include "engine/core/Guard.h"
#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"
#include "foundation/MessageType.h"
#include "ui/reddot/BaseNotificationComponent.h"

namespace talvenor {

static void FollowChanges();

using Dots = std::vector<Ref<BaseNotificationComponent>>;

static std::map<NoticeType, Dots>& Notices() {
    static auto& notices = *new std::map<NoticeType, Dots>;
    return notices;
}

void UINotificationManager::AddNotificationComponent(const Ref<BaseNotificationComponent>& comp) {
    if (comp->typeNoti == NoticeType::NONE) return;
    [[maybe_unused]] static const bool follows = (FollowChanges(), true);
    Dots& dots = Notices()[comp->typeNoti];
    std::erase_if(dots, [](const auto& dot) { return !dot; });
    if (std::ranges::find(dots, comp) == dots.end()) dots.push_back(comp);
}

void UINotificationManager::AddChildsNotiComponent(const Ref<SceneObject>& parent) {
    for (const auto& comp : parent->GetAllInChildren<BaseNotificationComponent>(true)) {
        if (comp->typeNoti == NoticeType::NONE) continue;
        AddNotificationComponent(comp);
        comp->CheckShowNotice();
    }
}

void UINotificationManager::CheckAddNotiComponent(const Ref<BaseNotificationComponent>& comp,
                                                  const Ref<SceneObject>& notiHolder) {
    if (!comp->IsNoticeable()) return RemoveNotificationObject(comp);
    AddNotificationComponent(comp);
    if (!comp->ImageNoti && notiHolder) {
        const Ref<SceneObject> dot = notiHolder->Child(0);
        comp->ImageNoti = dot ? dot : ZKGameObjectUtils::LoadGameObject(notiHolder, "Widgets/RedDot", true);
    }
    comp->CheckShowNotice();
}

void UINotificationManager::RemoveNotificationObject(const Ref<BaseNotificationComponent>& comp) {
    if (auto dots = Notices().find(comp->typeNoti); dots != Notices().end()) std::erase(dots->second, comp);
    if (comp->ImageNoti) Destroy(std::exchange(comp->ImageNoti, nullptr));
}

void UINotificationManager::CheckShowNotice(NoticeType type) {
    const auto known = Notices().find(type);
    if (known == Notices().end()) return;
    const Dots dots = known->second;
    for (const auto& dot : dots)
        if (dot && (!dot->ImageNoti || dot->Owner().IsShown()))
            Guarded("a red dot", [&] { dot->CheckShowNotice(); });  // the others are checked all the same
}

void UINotificationManager::CheckNoticeFriendReferral() {
    for (NoticeType type : {NoticeType::SOCIAL, NoticeType::FRIEND, NoticeType::FRIEND_REFERRAL})
        CheckShowNotice(type);
}

void UINotificationManager::CheckNoticeClan() {
    for (NoticeType type : {NoticeType::CLAN, NoticeType::SOCIAL}) CheckShowNotice(type);
}

// --- What changes an area

namespace {

struct Change {
    std::string_view message;
    std::vector<NoticeType> areas;
};

const std::vector<Change>& Changes() {
    using enum NoticeType;
    using M = MessageType;
    static const auto& changes =
        *new std::vector<Change>{{M::OnClaimedGiftPack, {BAG, HEROES, STORE, MAIL, HEROES_TAB}},
                                 {M::OnUsedItemConsumable, {BAG, HEROES, HEROES_TAB}},
                                 {M::OnBackAfterSummoned, {BAG, HEROES, STORE, HEROES_TAB}},
                                 {M::OnAscendedHero, {HEROES, QUEST, HEROES_TAB}},
                                 {M::OnQuestChange, {QUEST}},
                                 {M::OnQuestBootCampChange, {EVENT}},
                                 {M::OnClaimRewardInEventTab, {EVENT}},
                                 {M::OnClaimNewComerLoginSuccess, {EVENT}},
                                 {M::OnReadEventX2AFK, {EVENT}},
                                 {M::OnReadEventX2Bounty, {EVENT}},
                                 {M::OnReadEventDailyDungeon, {EVENT}},
                                 {M::OnUpdateWorldBossReward, {EVENT}},
                                 {M::OnReadEventLunar, {EVENT, LUNAR}},
                                 {M::OnChallengeLunarBoss, {EVENT, LUNAR_BOSS}},
                                 {M::OnChallengeNagaBoss, {EVENT, NAGA_BOSS}},
                                 {M::OnClaimFastReward, {FAST_REWARD}},
                                 {M::OnClaimStoryRewardSuccess, {HEROES, HEROES_TAB}},
                                 {M::OnDepartQuestSuccess, {FORTRESS}},
                                 {M::OnCollectBountySuccess, {FORTRESS}},
                                 {M::OnClaimedGladiatorCoinSuccess, {FORTRESS}},
                                 {M::OnCompletedNodeDungeon, {FORTRESS}},
                                 {M::OnReadArenaBattleLog, {FORTRESS}},
                                 {M::OnUpdateBountyNoti, {FORTRESS}},
                                 {M::OnShopDataChange, {MERCHANT, VIP}},
                                 {M::OnVipDataChange, {MERCHANT, VIP}},
                                 {M::OnClaimFirstPurchaseChanged, {FIRST_PURCHASE}},
                                 {M::OnGiftOfSaintChange, {MERCHANT}},
                                 {M::OnEventOfferChanged, {MERCHANT}},
                                 {M::OnGetNewsTitle, {MAIL}},
                                 {M::OnReadMail, {MAIL}},
                                 {M::OnGetNewMail, {MAIL}},
                                 {M::OnHallOfFameUpdate, {HALL_OF_FAME}},
                                 {M::OnClaimedHallOfFameReward, {HALL_OF_FAME}},
                                 {M::OnDownloadFriendCompleted, {FRIEND, SOCIAL}},
                                 {M::OnKeyFriendChanged, {FRIEND, SOCIAL}},
                                 {M::OnMercenaryChanged, {FRIEND, SOCIAL}},
                                 {M::BuySlotByBlessingSuccess, {COMMANDER}},
                                 {M::OnClanCheckedInSuccess, {CLAN, SOCIAL}},
                                 {M::OnClanPlayerCreated, {CLAN, SOCIAL}},
                                 {M::OnClanPlayerMeJoinedClan, {CLAN, SOCIAL}},
                                 {M::OnClanPlayerMeLeft, {CLAN, SOCIAL}},
                                 {M::OnClanPlayerMeBeKicked, {CLAN, SOCIAL}},
                                 {M::OnClanReceiveNewGift, {CLAN, SOCIAL}},
                                 {M::OnClanReceiveNewApplicant, {CLAN}},
                                 {M::OnClanAcceptApplicant, {CLAN}},
                                 {M::OnClanRemoveApplicant, {CLAN}},
                                 {M::OnClaimReferralReward, {SOCIAL, FRIEND, FRIEND_REFERRAL}},
                                 {M::OnReceiveFFUpdateMessage, {SOCIAL, FRIEND, FRIEND_REFERRAL}},
                                 {M::OnChangedAccumulatedExp, {HEROES_TAB, COMMANDER, ELDER_TREE_EXP}},
                                 {"OnMarkAsReadMatrixStage", {FORTRESS, MATRIX}},
                                 {M::OnUpdateGrandTournamentTitle, {FORTRESS, GRAND_TOURNAMENT}},
                                 {M::OnBetGrandTournamentSuccess, {FORTRESS, GRAND_TOURNAMENT}},
                                 {M::OnSeenSkinOffer, {MERCHANT}}};
    return changes;
}

void CheckAll(const Message&) {
    for (const auto& [area, dots] : Notices()) UINotificationManager::CheckShowNotice(area);
}

}  // namespace

/// Dots outlive scenes and logins, so this does, too.
static void FollowChanges() {
    for (const Change& change : Changes())
        Messages::Of(change.message).Add([&change](const Message&) {
            for (NoticeType area : change.areas) UINotificationManager::CheckShowNotice(area);
        });
    // A cut, the next stage, which may have opened something, or news of the server: a new day, too.
    for (std::string_view message :
         {MessageType::OnReLoginSuccessful, MessageType::OnResetGame, MessageType::OnReceiveSyncDataMessage})
        Messages::Of(message).Add<&CheckAll>();
}

}  // namespace talvenor

#include "ui/reddot/UINotificationManager.h"

#include <algorithm>
#include <map>
#include <vector>

#include "assets/ZKGameObjectUtils.h"
#include "battle/BattleSignals.h"
#include "data/DataSignals.h"
#include "engine/core/Guard.h"
#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"
#include "events/EventSignals.h"
#include "heroes/HeroSignals.h"
#include "items/ItemSignals.h"
#include "model/data/PlayerSignals.h"
#include "modes/ModeSignals.h"
#include "modes/matrix/GameMatrixMessageType.h"
#include "net/NetSignals.h"
#include "pvp/PvpSignals.h"
#include "shop/ShopSignals.h"
#include "social/SocialSignals.h"
#include "ui/reddot/BaseNotificationComponent.h"

namespace talvenor {

static void SubscribeToChanges();

using Dots = std::vector<Ref<BaseNotificationComponent>>;

static std::map<NoticeType, Dots>& Notices() {
    static auto& notices = *new std::map<NoticeType, Dots>;
    return notices;
}

void UINotificationManager::AddNotificationComponent(const Ref<BaseNotificationComponent>& comp) {
    if (comp->typeNoti == NoticeType::NONE) return;
    [[maybe_unused]] static const bool follows = (SubscribeToChanges(), true);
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

void UINotificationManager::CheckNoticeClan() {
    for (NoticeType type : {NoticeType::CLAN, NoticeType::SOCIAL}) CheckShowNotice(type);
}

// --- Which messages change an area

namespace {

template <class... Data>
void Follow(Signal<Data...> change, const std::vector<NoticeType>& areas) {
    Messages::Of(change).Add([areas](const Data&...) {
        for (NoticeType area : areas) UINotificationManager::CheckShowNotice(area);
    });
}

}  // namespace

/// Subscribes for good, because dots outlive scenes and logins.
static void SubscribeToChanges() {
    using enum NoticeType;
    namespace M = MessageType;
    Follow(M::OnClaimedGiftPack, {BAG, HEROES, STORE, MAIL, HEROES_TAB});
    Follow(M::OnUsedItemConsumable, {BAG, HEROES, HEROES_TAB});
    Follow(M::OnBackAfterSummoned, {BAG, HEROES, STORE, HEROES_TAB});
    Follow(M::OnAscendedHero, {HEROES, QUEST, HEROES_TAB});
    Follow(M::OnQuestChange, {QUEST});
    Follow(M::OnQuestBootCampChange, {EVENT});
    Follow(M::OnClaimRewardInEventTab, {EVENT});
    Follow(M::OnClaimNewComerLoginSuccess, {EVENT});
    Follow(M::OnReadEventX2AFK, {EVENT});
    Follow(M::OnReadEventX2Bounty, {EVENT});
    Follow(M::OnReadEventDailyDungeon, {EVENT});
    Follow(M::OnUpdateWorldBossReward, {EVENT});
    Follow(M::OnReadEventLunar, {EVENT, LUNAR});
    Follow(M::OnChallengeLunarBoss, {EVENT, LUNAR_BOSS});
    Follow(M::OnChallengeNagaBoss, {EVENT, NAGA_BOSS});
    Follow(M::OnClaimFastReward, {FAST_REWARD});
    Follow(M::OnClaimStoryRewardSuccess, {HEROES, HEROES_TAB});
    Follow(M::OnDepartQuestSuccess, {FORTRESS});
    Follow(M::OnCollectBountySuccess, {FORTRESS});
    Follow(M::OnClaimedGladiatorCoinSuccess, {FORTRESS});
    Follow(M::OnCompletedNodeDungeon, {FORTRESS});
    Follow(M::OnReadArenaBattleLog, {FORTRESS});
    Follow(M::OnUpdateBountyNoti, {FORTRESS});
    Follow(M::OnShopDataChange, {MERCHANT, VIP});
    Follow(M::OnVipDataChange, {MERCHANT, VIP});
    Follow(M::OnClaimFirstPurchaseChanged, {FIRST_PURCHASE});
    Follow(M::OnGiftOfSaintChange, {MERCHANT});
    Follow(M::OnEventOfferChanged, {MERCHANT});
    Follow(M::OnGetNewsTitle, {MAIL});
    Follow(M::OnReadMail, {MAIL});
    Follow(M::OnGetNewMail, {MAIL});
    Follow(M::OnHallOfFameUpdate, {HALL_OF_FAME});
    Follow(M::OnClaimedHallOfFameReward, {HALL_OF_FAME});
    Follow(M::OnDownloadFriendCompleted, {FRIEND, SOCIAL});
    Follow(M::OnKeyFriendChanged, {FRIEND, SOCIAL});
    Follow(M::OnMercenaryChanged, {FRIEND, SOCIAL});
    Follow(M::BuySlotByBlessingSuccess, {COMMANDER});
    Follow(M::OnClanCheckedInSuccess, {CLAN, SOCIAL});
    Follow(M::OnClanPlayerCreated, {CLAN, SOCIAL});
    Follow(M::OnClanPlayerMeJoinedClan, {CLAN, SOCIAL});
    Follow(M::OnClanPlayerMeLeft, {CLAN, SOCIAL});
    Follow(M::OnClanPlayerMeBeKicked, {CLAN, SOCIAL});
    Follow(M::OnClanReceiveNewGift, {CLAN, SOCIAL});
    Follow(M::OnClanReceiveNewApplicant, {CLAN});
    Follow(M::OnClanAcceptApplicant, {CLAN});
    Follow(M::OnClanRemoveApplicant, {CLAN});
    Follow(M::OnClaimReferralReward, {SOCIAL, FRIEND, FRIEND_REFERRAL});
    Follow(M::OnReceiveWhisperFromServer, {WHISPER});
    Follow(M::UpdateChannelChatMessage, {WHISPER});
    Follow(M::OnReceiveFFUpdateMessage, {SOCIAL, FRIEND, FRIEND_REFERRAL});
    Follow(M::OnChangedAccumulatedExp, {HEROES_TAB, COMMANDER, ELDER_TREE_EXP});
    Follow(GameMatrixMessageType::OnMarkAsReadMatrixStage, {FORTRESS, MATRIX});
    Follow(M::OnUpdateGrandTournamentTitle, {FORTRESS, GRAND_TOURNAMENT});
    Follow(M::OnBetGrandTournamentSuccess, {FORTRESS, GRAND_TOURNAMENT});
    Follow(M::OnSeenSkinOffer, {MERCHANT});
    Follow(M::OnReadHeroCustomPack, {MERCHANT});
    // Checks everything after a reconnection, after a new stage, which may have opened a feature, and after
    // news from the server, such as a new day.
    const auto checkAll = [](const auto&...) {
        for (const auto& [area, dots] : Notices()) UINotificationManager::CheckShowNotice(area);
    };
    Messages::Of(M::OnReLoginSuccessful).Add(checkAll);
    Messages::Of(M::OnResetGame).Add(checkAll);
    Messages::Of(M::OnReceiveSyncDataMessage).Add(checkAll);
}

}  // namespace talvenor

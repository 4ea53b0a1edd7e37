#include "app/menu/NoticeRules.h"

#include <algorithm>

#include "data/PFDataManager.h"
#include "events/bosses/WorldBossBoard.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigTheCollector.h"
#include "model/config/GameConfigManager.h"
#include "model/config/GameFeature.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/KeyEvent.h"
#include "model/data/PFHero.h"
#include "model/data/SyncEntityName.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/events/LoginRewards.h"
#include "model/events/RiseOfEmpire.h"
#include "model/heroes/BetterGears.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/Consumables.h"
#include "model/items/GiftPack.h"
#include "model/modes/DungeonMode.h"
#include "model/modes/MatrixMode.h"
#include "model/modes/QuestLines.h"
#include "model/pvp/HallOfFame.h"
#include "model/rules/GameFormula.h"
#include "model/rules/GameUtils.h"
#include "model/shop/HeroGrowth.h"
#include "model/shop/InvestmentKind.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/ShopOffers.h"
#include "model/social/ClanActivity.h"
#include "model/social/GiftMails.h"
#include "model/social/MasterClan.h"
#include "model/social/PrivateMail.h"
#include "platform/UICachedDataManager.h"
#include "shop/merchant/BeginnerPackTab.h"
#include "shop/merchant/SkinOfferTab.h"
#include "social/chat/ClientWhisperManager.h"
#include "social/clan/ClientClanManager.h"
#include "social/friends/PFFriendManager.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {
namespace {

using Manager = UINotificationManager;
using Player = const ClientDataPlayer&;

// --- What the player owns

bool CheckNotiBag(Player me) {
    const auto has = [&](std::string_view id, int enough) {
        const ItemRef item = me.Inventory.FirstOfItemId(id);
        return item && item->RemainingUses.value_or(0) >= enough;
    };
    for (std::string_view stone : {"RARE_SOULSTONE", "EPIC_SOULSTONE", "LEGENDARY_SOULSTONE"})
        if (has(stone, kSoulstonesOfAHero)) return true;
    for (std::string_view card : {"HERO_EPIC_CARD", "HERO_LEGENDARY_CARD", "HERO_CHOICE_EPIC_CARD",
                                  "HERO_CHOICE_LEGENDARY_CARD", "CHEST_FORTUNE"})
        if (has(card, 1)) return true;
    return !me.Inventory.FindFromItemClass("ItemChoiceChest").empty();
}

bool CheckNotiStore(Player me) {
    const MyInventory& bag = me.Inventory;
    return (me.IsUnlocked(GameFeature::Store) && (bag.NumCommonScroll() > 0 || bag.NumSpecialScroll() > 0)) ||
           bag.NumGrandScroll() > 0;
}

/// Returns true if a hero can ascend with its shards, or has a story with a reward to claim.
bool CheckNotiHeroes(Player me) {
    const ConfigHero& heroes = *GameConfigManager::configHero;
    for (const ItemRef& shard : me.Inventory.FindFromItemClass("HeroShard")) {
        const ConfigHeroRecord* row = heroes.FindByShardId(shard->ItemId);
        const ItemRef hero = row ? me.Inventory.FirstOfItemId(row->catalogId) : nullptr;
        if (!hero || !shard->RemainingUses || GameUtils::IsMaxAscend(hero.get())) continue;
        if (*shard->RemainingUses >=
            GameFormula::GetRequireShardAscendByTier(HeroHelper::TierOf(*hero), PFHero::GetDivision(*hero)))
            return true;
    }
    return std::ranges::any_of(me.Inventory.FindFromItemClass("Hero"), [&](const ItemRef& hero) {
        return heroes.GetHeroRarityByCatalogId(hero->ItemId) >= ItemRarity::Rare &&
               !PFHero::IsGotStoryReward(*hero);
    });
}

bool CheckNotiCommander(Player me) {
    return Manager::CheckOpenSlotBlessing() ||
           (me.IsUnlocked(GameFeature::ElderTree) && me.HasElderTreeExp());
}

/// Returns true if the player has experience for the elder tree. Unlike the check above, this one counts
/// already at the stage whose victory unlocks the tree.
bool CheckElderTreeExp(Player me) {
    const auto* tree = GameConfigManager::configFeatureUnlock->GetConfigByFeature("ElderTree");
    return tree && me.Statistic.Stage >= tree->stage && me.HasElderTreeExp();
}

bool CheckNotiHeroesTab(Player me) {
    return CheckNotiHeroes(me) || CheckNotiCommander(me) || CheckElderTreeExp(me);
}

// --- Mails and quests

bool HasGiftMail(Player me) {
    const auto& gifts = me.Data.KeyUndefinedMailBox.UndefinedMails;
    return !me.Inventory.FindFromItemClass("GiftBox").empty() ||
           (gifts && std::ranges::any_of(gifts->Mails, [](const auto& mail) {
                return mail && (!mail->PrimitiveInts.empty() || !mail->Items.empty());
            }));
}

bool CheckNotiMail(Player me) {
    const PFDataManager& known = PFDataManager::Instance();
    const auto isUnread = [](const auto& mail) {
        return mail && mail->status == MailStatus::UNREAD && !IsExpired(*mail);
    };
    return HasGiftMail(me) || std::ranges::any_of(known.newsRead, isUnread) ||
           std::ranges::any_of(known.inboxes, isUnread);
}

bool CheckNotiQuest(Player me) {
    return std::ranges::any_of(QuestLinePlace::All(), [&](const QuestLinePlace& place) {
        const auto& line = me.Data.KeyActivity.*place.line;
        return place.bootCampDay == 0 && line && HasClaimable(*line, place.name, me.Statistic.Stage);
    });
}

// --- The fortress

bool CheckNotiMatrix(Player me) {
    const auto& matrix = me.Data.KeyMatrix.matrix;
    return matrix && matrix->IsNewestStageUnlocked(me.Statistic.Stage) && !matrix->IsNewestStageTouched();
}

bool CheckNotiFortress(Player me) {
    const auto& dungeon = me.Data.KeyGameMode.DungeonMode;
    return (me.IsUnlocked(GameFeature::Fortress) && dungeon && dungeon->nextNode &&
            dungeon->nextNode->node == 1) ||
           Manager::CheckBounty() || Manager::CheckArenaBattleLog() || Manager::CheckClaimGladiatorCoin() ||
           CheckNotiMatrix(me) || Manager::CheckGrandTournamentBet();
}

bool CheckHallOfFame(Player me) {
    return std::ranges::any_of(HallOfFameBoard::All(), [&](const HallOfFameBoard& board) {
        return board.HasClaimable(me, PFDataManager::Instance().BestOf(board).get());
    });
}

// --- Friends and the clan

bool HasFriendToAnswer(Player me) {
    const auto friends = PFFriendManager::GetFriendList();
    List<Text> ids = kEmpty;
    for (const FriendInfo& one : friends) ids.push_back(one.FriendPlayFabId);
    return me.Data.CanSendOrCanReceiveFriendGift(ids) || (!PFFriendManager::GetFriendResponseList().empty() &&
                                                          friends.size() < PFFriendManager::kMaxFriends);
}

bool CanCheckInToClan(Player me) {
    const auto& activity = me.Data.KeyClan.activity;
    return me.IsJoinedClan() && activity && activity->checkIn == 0;
}

bool HasMercenaryNotice(Player me) { return me.Data.HasNotifyInMercenaryTab(); }
bool CheckReferralReward(Player me) { return me.Data.HasClaimableReferralReward(); }

bool CheckNotiSocial(Player me) {
    return HasFriendToAnswer(me) || CanCheckInToClan(me) || HasMercenaryNotice(me) ||
           CheckReferralReward(me) || ClientClanManager::HasClanGiftNoticeAvailable() ||
           ClientClanManager::HasChangedClanWarPhaseNoti();
}

bool CheckFriend(Player me) {
    return HasFriendToAnswer(me) || HasMercenaryNotice(me) || CheckReferralReward(me) ||
           Manager::CheckFriendExplore();
}

bool CheckNotiClan(Player me) {
    const bool mayAnswer = ClientClanManager::CanManageClanSetting();
    return CanCheckInToClan(me) || (mayAnswer && !ClientClanManager::myClan->applications.empty()) ||
           Manager::CheckClanBossHunting() || ClientClanManager::HasClanGiftNoticeAvailable() ||
           ClientClanManager::HasChangedClanWarPhaseNoti();
}

// --- Events

bool CheckNotiLunar(Player me) {
    const auto& event = me.Data.KeyEvent->lunar;
    return event && !event->flagSeenDaily;
}
bool CheckNotiLunarBoss(Player me) {
    const auto& event = me.Data.KeyEvent->lunar;
    return event && !event->flagSeenBossDaily;
}
bool CheckNotiNagaBoss(Player me) {
    const auto& event = me.Data.KeyEvent->fortuneWheel;
    return event && !event->seenBossDaily;
}

bool HasWeeklyNotice(Player me) {
    return std::ranges::any_of(AutoWeeklyEvent::listEventID, [&](const auto& turn) {
        return me.IsWeekOf(turn.event) && (Manager::CheckAutoWeeklyEvent(turn.event) ||
                                           Manager::CheckGameEvent(GameEventType::Lost_Sigil));
    });
}

bool CheckNotiEvents(Player me) {
    const MyPFData& data = me.Data;
    const KeyEvent& events = *data.KeyEvent;
    const int stage = me.Statistic.Stage;
    const auto runs = [&](GameEventType type) { return ConfigEvent::IsEventPlayerActive(type, stage); };
    // The boss of an event disappears before the event ends.
    const auto hasBoss = [](const EventModel& event) { return event.IsActivatingAndNotConcluded(); };
    const auto& lunar = events.lunar;
    const auto& wheel = events.fortuneWheel;
    const auto& hunter = events.treasureHunter;
    return data.HasClaimableNewComerLoginReward() || data.HasClaimableQuestBootCamp(stage) ||
           HasWeeklyNotice(me) ||
           (me.IsEventRiseOfEmpireActive() &&
            data.HasClaimableROEReward(data.KeyActivity.riseOfEmpire->numEpicOrAboveAcquired) != -1) ||
           (lunar && runs(GameEventType::Lunar) &&
            (!lunar->flagSeenDaily || (hasBoss(*lunar) && lunar->countDailyActive <= 0))) ||
           (wheel && runs(GameEventType::FortuneWheel) &&
            (!wheel->seenEvent || (hasBoss(*wheel) && !wheel->seenBossDaily))) ||
           (hunter &&
            ConfigTheCollector::HasChestCanClaimable(hunter->itemAccumulate, hunter->listChestClaimed) &&
            runs(GameEventType::Treasure_Hunter)) ||
           ((data.CanClaimIndividualReward(me) || data.CanClaimServerReward(WorldBossBoard::CrownsOfAll())) &&
            runs(GameEventType::WorldBoss));
}

// --- The merchant

bool HasPassReward(Player me) {
    return me.Data.HasClaimableHeroicPassReward() || me.Data.HasClaimableCrusadePassReward() ||
           me.Data.HasClaimableGloriusPassReward();
}

bool HasInvestmentReward(Player me) {
    return std::ranges::any_of(InvestmentKind::All(),
                               [&](const InvestmentKind& pack) { return pack.HasClaimable(me); });
}

bool HasGrowthPack(Player me) {
    const auto& chosen = me.Data.KeyEventOffer.HeroGrowthCustom;
    return HeroGrowth::IsUnlocked(me) &&
           (me.Data.HasClaimableHeroGrowthPack(me) ||
            (chosen && chosen->IsActive() && PFDataManager::Instance().HasUnseenHeroCustom()));
}

bool HasFreeDeals(Player me) {
    return BeginnerPackTab::HasSpecialOffers(me) && me.Data.HasFreeSpecialDeals();
}

bool HasNoticeAtNewMerchant(Player me) {
    const MyPFData& data = me.Data;
    return me.Statistic.HasClaimableVipReward() || HasFreeDeals(me) || data.HasClaimableGiftOfSaint() ||
           data.HasNotSeeGiftOfSaint() || data.HasClaimableMiracleGift() || data.HasNotSeeMiracleGift() ||
           data.HasClaimableFortuneGift() || data.HasNotSeeFortuneGift() || SkinOfferTab::HasNewSkins(me) ||
           HasInvestmentReward(me) || HasGrowthPack(me);
}

/// Checks the old merchant, who sells no skins.
bool HasNoticeAtOldMerchant(Player me) {
    const MyPFData& data = me.Data;
    const auto isClaimed = [](const auto& gift) { return gift && gift->IsClaimed(); };
    const KeyBigOffer& gifts = data.KeyBigOffer;
    const auto& event = data.KeyEvent->EventOffer;
    return HasFreeDeals(me) || me.Statistic.HasClaimableVipReward() || HasInvestmentReward(me) ||
           data.HasClaimableGiftOfSaint() || (data.HasNotSeeGiftOfSaint() && !isClaimed(gifts.giftOfSaint)) ||
           data.HasClaimableMiracleGift() || (data.HasNotSeeMiracleGift() && !isClaimed(gifts.miracleGift)) ||
           HasPassReward(me) || (event && event->IsActive() && !event->seem) || HasGrowthPack(me);
}

}  // namespace

bool IsNoticeable(NoticeType area, Player me) {
    switch (area) {
        case NoticeType::NONE:
        case NoticeType::CAMPAIGN:
            return false;
        case NoticeType::QUEST:
            return CheckNotiQuest(me);
        case NoticeType::BAG:
            return CheckNotiBag(me);
        case NoticeType::MAIL:
            return CheckNotiMail(me);
        case NoticeType::MERCHANT:
            return UICachedDataManager::DefaultMerchantStyle() < 1 ? HasNoticeAtOldMerchant(me)
                                                                   : HasNoticeAtNewMerchant(me);
        case NoticeType::EVENT:
            return CheckNotiEvents(me);
        case NoticeType::FAST_REWARD:
            return me.IsUnlocked(GameFeature::FastReward) && me.Data.HasFreeFastReward();
        case NoticeType::STORE:
            return CheckNotiStore(me);
        case NoticeType::FORTRESS:
            return CheckNotiFortress(me);
        case NoticeType::HEROES:
            return CheckNotiHeroes(me);
        case NoticeType::SOCIAL:
            return CheckNotiSocial(me);
        case NoticeType::VIP:
            return me.Statistic.HasClaimableVipReward();
        case NoticeType::FIRST_PURCHASE:
            return me.Data.HasClaimableFirstReward();
        case NoticeType::HALL_OF_FAME:
            return me.IsUnlocked(GameFeature::HallOfFame) && CheckHallOfFame(me);
        case NoticeType::FRIEND:
            return CheckFriend(me);
        case NoticeType::COMMANDER:
            return CheckNotiCommander(me);
        case NoticeType::CLAN:
            return CheckNotiClan(me);
        case NoticeType::FRIEND_REFERRAL:
            return CheckReferralReward(me);
        case NoticeType::ELDER_TREE_EXP:
            return CheckElderTreeExp(me);
        case NoticeType::HEROES_TAB:
            return CheckNotiHeroesTab(me);
        case NoticeType::LUNAR:
            return CheckNotiLunar(me);
        case NoticeType::LUNAR_BOSS:
            return CheckNotiLunarBoss(me);
        case NoticeType::MATRIX:
            return CheckNotiMatrix(me);
        case NoticeType::GRAND_TOURNAMENT:
            return Manager::CheckGrandTournamentBet();
        case NoticeType::NAGA_BOSS:
            return CheckNotiNagaBoss(me);
        case NoticeType::BATTLE_PASS:
            return HasPassReward(me);
        case NoticeType::WHISPER:
            return ClientWhisperManager::Instance().HasUnreadMessages();
        case NoticeType::GIFT_MAIL:
            return HasGiftMail(me);
        case NoticeType::SCROLLS:  // new players get their first scrolls by mail
            return HasGiftMail(me) || CheckNotiStore(me);
        case NoticeType::GEAR_FOR_KHA: {
            const ItemRef kha = me.Inventory.FirstOfItemId("hero_Kha");
            return kha && !FindBetterGears(me, *kha).empty();
        }
        case NoticeType::BOOT_CAMP:
            return me.Data.HasClaimableQuestBootCamp(me.Statistic.Stage);
        case NoticeType::NEW_COMER_LOGIN:
            return me.Data.HasClaimableNewComerLoginReward();
    }
    return false;
}

}  // namespace talvenor

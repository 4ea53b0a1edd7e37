#pragma once

#include <memory>
#include <type_traits>
#include <utility>

#include "model/data/KeyEvent.h"
#include "model/data/PFData.h"
#include "model/data/SyncEntityName.h"

namespace talvenor {

/// Returns a section, which the data may hold by value or by pointer.
template <class Section>
auto& SectionIn(Section& section) {
    if constexpr (requires { *section; })
        return *section;
    else
        return section;
}

/// Says where a record from the server belongs in a player's data. The record is held by std::shared_ptr.
template <int kEntityName, auto kSectionMember, auto kRecordMember>
struct At {
    static constexpr int kEntity = kEntityName;
    static constexpr auto kSection = kSectionMember;
    static constexpr auto kRecord = kRecordMember;
    using Section = std::remove_cvref_t<decltype(SectionIn(std::declval<PFData&>().*kSection))>;
    using Record = typename std::remove_cvref_t<decltype(std::declval<Section&>().*kRecord)>::element_type;
};

template <class... Places>
struct RecordPlaces {
    /// Returns the entity of a class of records, or -1 if there are several, or none.
    template <class Record>
    static consteval int EntityOf() {
        int found = -1;
        for (const int entity :
             {(std::is_same_v<Record, typename Places::Record> ? Places::kEntity : -1)...}) {
            if (entity >= 0 && found >= 0) return -1;
            if (entity >= 0) found = entity;
        }
        return found;
    }

    /// Calls `use` with the place of each record in a section that is a `Record` or derives from it.
    template <class Section, class Record, class Use>
    static void ForEach(const Use& use) {
        const auto call = [&]<class Place>(Place place) {
            if constexpr (std::is_same_v<typename Place::Section, Section>)
                if constexpr (std::is_base_of_v<Record, typename Place::Record>) use(place);
        };
        (call(Places()), ...);
    }
};

#define TALVENOR_PART(event, item, from, offers, Part, Kept, member, json, entity, ...) \
    At<SyncEntityName::entity, &PFData::KeyEvent, &KeyEvent::member>,

using PlayerRecords = RecordPlaces<
    At<SyncEntityName::FAST_REWARD, &PFData::KeyReward, &KeyReward::FastReward>,
    At<SyncEntityName::IDLE_TIME, &PFData::KeyReward, &KeyReward::IdleTime>,
    At<SyncEntityName::NEWCOMER_LOGIN_REWARD, &PFData::KeyReward, &KeyReward::NewComerLoginReward>,
    At<SyncEntityName::DAILY_LOGIN_REWARD, &PFData::KeyReward, &KeyReward::DailyLoginReward>,
    At<SyncEntityName::ARENA_REWARD, &PFData::KeyReward, &KeyReward::ArenaReward>,
    At<SyncEntityName::TOURNAMENT_REWARD, &PFData::KeyReward, &KeyReward::TournamentReward>,
    At<SyncEntityName::MONTHLY_CARDS, &PFData::KeyReward, &KeyReward::MonthlyCardRewards>,
    At<SyncEntityName::ADS_REWARD, &PFData::KeyReward, &KeyReward::AdsReward>,
    At<SyncEntityName::HALL_OF_FAME_REWARD, &PFData::KeyReward, &KeyReward::HallOfFameReward>,
    At<SyncEntityName::FREE_GEM, &PFData::KeyReward, &KeyReward::FreeGem>,
    At<SyncEntityName::NEW_YEAR, &PFData::KeyReward, &KeyReward::LoginNewYear>,
    At<SyncEntityName::LUNAR_NEW_YEAR, &PFData::KeyReward, &KeyReward::LoginLunarNewYear>,
    At<SyncEntityName::VALENTINE, &PFData::KeyReward, &KeyReward::LoginValentine>,
    At<SyncEntityName::WOMEN_DAY, &PFData::KeyReward, &KeyReward::LoginWomenDay>,
    At<SyncEntityName::APRIL_FOOL_DAY, &PFData::KeyReward, &KeyReward::LoginAprilFool>,
    At<SyncEntityName::INTERNATIONAL_WORKERS, &PFData::KeyReward, &KeyReward::LoginInternationalWorker>,
    At<SyncEntityName::MOTHER_DAY, &PFData::KeyReward, &KeyReward::LoginMotherDay>,
    At<SyncEntityName::CHILDREN_DAY, &PFData::KeyReward, &KeyReward::LoginChildrenDay>,
    At<SyncEntityName::FATHER_DAY, &PFData::KeyReward, &KeyReward::LoginFatherDay>,
    At<SyncEntityName::GAME_LAUNCH_ANNIVERSARY, &PFData::KeyReward, &KeyReward::LoginGameLaunch>,
    At<SyncEntityName::INTERNALTIONAL_YOUTH, &PFData::KeyReward, &KeyReward::LoginInternationalYouth>,
    At<SyncEntityName::BACK2SCHOOL, &PFData::KeyReward, &KeyReward::LoginBack2School>,
    At<SyncEntityName::HALLOWEEN, &PFData::KeyReward, &KeyReward::LoginHalloween>,
    At<SyncEntityName::CHRISTMAS, &PFData::KeyReward, &KeyReward::LoginChristmas>,
    At<SyncEntityName::COMEBACK_LOGIN_REWARD, &PFData::KeyReward, &KeyReward::ComebackLoginReward>,

    At<SyncEntityName::SHOP_DAILY_DEAL, &PFData::KeyShop, &KeyShop::dailyDeal>,
    At<SyncEntityName::SHOP_CHALLENGER, &PFData::KeyShop, &KeyShop::challenger>,
    At<SyncEntityName::SHOP_CLAN, &PFData::KeyShop, &KeyShop::clan>,
    At<SyncEntityName::SHOP_BARRACK, &PFData::KeyShop, &KeyShop::barrack>,
    At<SyncEntityName::SHOP_GEM_SHOP, &PFData::KeyShop, &KeyShop::gemShop>,
    At<SyncEntityName::SHOP_SWITCH_RACE, &PFData::KeyShop, &KeyShop::switchRace>,
    At<SyncEntityName::SHOP_TOURNAMENT, &PFData::KeyShop, &KeyShop::tournament>,
    At<SyncEntityName::SHOP_BEGINNER_PACK, &PFData::KeyShop, &KeyShop::beginnerPack>,
    At<SyncEntityName::SHOP_ADVANCE_PACK, &PFData::KeyShop, &KeyShop::advancePack>,
    At<SyncEntityName::SHOP_BOUGHT_LIMIT_OFFER_DESTINY, &PFData::KeyShop, &KeyShop::boughtLimitOfferDestiny>,
    At<SyncEntityName::SHOP_INVESTMENT_PACK, &PFData::KeyShop, &KeyShop::shopInvestment>,
    At<SyncEntityName::SHOP_RESONATE, &PFData::KeyShop, &KeyShop::shopResonate>,
    At<SyncEntityName::SHOP_DAILY_OFFER, &PFData::KeyShop, &KeyShop::dailyOffer>,
    At<SyncEntityName::SHOP_WEEKLY_OFFER, &PFData::KeyShop, &KeyShop::weeklyOffer>,
    At<SyncEntityName::SHOP_MONTHLY_OFFER, &PFData::KeyShop, &KeyShop::monthlyOffer>,
    At<SyncEntityName::SHOP_SUMMON_WISHLIST, &PFData::KeyShop, &KeyShop::summonWishlist>,
    At<SyncEntityName::SHOP_GRAND_SUMMON, &PFData::KeyShop, &KeyShop::grandSummon>,
    At<SyncEntityName::SHOP_EVENT_OFFER, &PFData::KeyShop, &KeyShop::eventOffer>,
    At<SyncEntityName::SHOP_PERSONAL_OFFER, &PFData::KeyShop, &KeyShop::personalOffers>,
    At<SyncEntityName::SHOP_INVESTMENT_PACK_2, &PFData::KeyShop, &KeyShop::investmentPack2>,
    At<SyncEntityName::SHOP_INVESTMENT_PACK_3, &PFData::KeyShop, &KeyShop::investmentPack3>,
    At<SyncEntityName::SHOP_SUBSCRIPTION, &PFData::KeyShop, &KeyShop::subscriptionPack>,
    At<SyncEntityName::SHOP_DESIRE_SUMMON, &PFData::KeyShop, &KeyShop::shopDesireSummon>,
    At<SyncEntityName::SHOP_HERO_GROWTH_PACK, &PFData::KeyShop, &KeyShop::shopHeroGrowthPack>,
    At<SyncEntityName::SHOP_CUSTOM_OFFER, &PFData::KeyShop, &KeyShop::shopCustomOffer>,
    At<SyncEntityName::SHOP_HERO_GROWTH_CUSTOM, &PFData::KeyShop, &KeyShop::shopHeroGrowthCustom>,
    At<SyncEntityName::SHOP_CUSTOM_OFFER_DUNGEON, &PFData::KeyShop, &KeyShop::shopDungeonPersonalCustom>,
    At<SyncEntityName::SHOP_LOGIN_OFFER, &PFData::KeyShop, &KeyShop::shopLoginOffer>,
    At<SyncEntityName::SHOP_SKIN_OFFER, &PFData::KeyShop, &KeyShop::shopSkinOffer>,

    At<SyncEntityName::FORMATION, &PFData::KeyFormation, &KeyFormation::camp>,
    At<SyncEntityName::TOWER_FORMATION, &PFData::KeyFormation, &KeyFormation::tower>,
    At<SyncEntityName::ARENA_FORMATION, &PFData::KeyFormation, &KeyFormation::arena>,
    At<SyncEntityName::TOURNAMENT_FORMATION, &PFData::KeyFormation, &KeyFormation::tournament>,
    At<SyncEntityName::TOWER_BEAST_FORMATION, &PFData::KeyFormation, &KeyFormation::towerBeast>,
    At<SyncEntityName::TOWER_ELF_FORMATION, &PFData::KeyFormation, &KeyFormation::towerElf>,
    At<SyncEntityName::TOWER_GOBLIN_FORMATION, &PFData::KeyFormation, &KeyFormation::towerGoblin>,
    At<SyncEntityName::TOWER_HUMAN_FORMATION, &PFData::KeyFormation, &KeyFormation::towerHuman>,
    At<SyncEntityName::TOWER_UNDEAD_FORMATION, &PFData::KeyFormation, &KeyFormation::towerUndead>,
    At<SyncEntityName::SUB_FORMATION_1, &PFData::KeyFormation, &KeyFormation::sub1>,
    At<SyncEntityName::SUB_FORMATION_2, &PFData::KeyFormation, &KeyFormation::sub2>,
    At<SyncEntityName::SUB_FORMATION_3, &PFData::KeyFormation, &KeyFormation::sub3>,
    At<SyncEntityName::SUB_FORMATION_4, &PFData::KeyFormation, &KeyFormation::sub4>,
    At<SyncEntityName::SUB_FORMATION_5, &PFData::KeyFormation, &KeyFormation::sub5>,
    At<SyncEntityName::SUB_FORMATION_6, &PFData::KeyFormation, &KeyFormation::sub6>,
    At<SyncEntityName::SUB_FORMATION_7, &PFData::KeyFormation, &KeyFormation::sub7>,
    At<SyncEntityName::SUB_FORMATION_8, &PFData::KeyFormation, &KeyFormation::sub8>,
    At<SyncEntityName::SUB_FORMATION_9, &PFData::KeyFormation, &KeyFormation::sub9>,
    At<SyncEntityName::SUB_FORMATION_10, &PFData::KeyFormation, &KeyFormation::sub10>,
    At<SyncEntityName::CLAN_BOSS_FORMATION_KOL, &PFData::KeyFormation, &KeyFormation::kolFormation>,
    At<SyncEntityName::CLAN_BOSS_FORMATION_QOD, &PFData::KeyFormation, &KeyFormation::qodFormation>,
    At<SyncEntityName::EVENT_FORMATION, &PFData::KeyFormation, &KeyFormation::evtLostSigilFormation>,
    At<SyncEntityName::GRAND_TOURNAMENT_FORMATION, &PFData::KeyFormation, &KeyFormation::grandTournament>,
    At<SyncEntityName::FRIEND_BOSS_FORMATION, &PFData::KeyFormation, &KeyFormation::friendExploreFormation>,
    At<SyncEntityName::WORLD_BOSS_FORMATION, &PFData::KeyFormation, &KeyFormation::worldBossFormation>,

    At<SyncEntityName::DAILY_QUEST, &PFData::KeyActivity, &KeyActivity::daily>,
    At<SyncEntityName::WEEKLY_QUEST, &PFData::KeyActivity, &KeyActivity::weekly>,
    At<SyncEntityName::PROGRESS_QUEST, &PFData::KeyActivity, &KeyActivity::progress>,
    At<SyncEntityName::BOUNTY_QUEST, &PFData::KeyActivity, &KeyActivity::bounty>,
    At<SyncEntityName::BOOT_CAMP_1, &PFData::KeyActivity, &KeyActivity::bootcamp1>,
    At<SyncEntityName::BOOT_CAMP_2, &PFData::KeyActivity, &KeyActivity::bootcamp2>,
    At<SyncEntityName::BOOT_CAMP_3, &PFData::KeyActivity, &KeyActivity::bootcamp3>,
    At<SyncEntityName::BOOT_CAMP_4, &PFData::KeyActivity, &KeyActivity::bootcamp4>,
    At<SyncEntityName::BOOT_CAMP_5, &PFData::KeyActivity, &KeyActivity::bootcamp5>,
    At<SyncEntityName::BOOT_CAMP_INFO, &PFData::KeyActivity, &KeyActivity::bootCampInfo>,
    At<SyncEntityName::RISE_OF_EMPIRE, &PFData::KeyActivity, &KeyActivity::riseOfEmpire>,
    At<SyncEntityName::RATE_HERO, &PFData::KeyActivity, &KeyActivity::rateHero>,
    At<SyncEntityName::TRIAL_HERO_ACTIVE, &PFData::KeyActivity, &KeyActivity::trialHeroesOwned>,

    At<SyncEntityName::UNDEFINED_MAILS, &PFData::KeyUndefinedMailBox, &KeyUndefinedMailBox::UndefinedMails>,
    At<SyncEntityName::CLAIMED_MAILS, &PFData::KeyUndefinedMailBox, &KeyUndefinedMailBox::ClaimedMails>,

    At<SyncEntityName::CAMPAIGN_LOG, &PFData::KeyBattleLog, &KeyBattleLog::camp>,
    At<SyncEntityName::TOWER_LOG, &PFData::KeyBattleLog, &KeyBattleLog::tower>,
    At<SyncEntityName::ARENA_LOG, &PFData::KeyBattleLog, &KeyBattleLog::arena>,
    At<SyncEntityName::TOURNAMENT_LOG, &PFData::KeyBattleLog, &KeyBattleLog::tournament>,
    At<SyncEntityName::CASTLE_LOG, &PFData::KeyBattleLog, &KeyBattleLog::castleLord>,

    At<SyncEntityName::DUNGEON_MODE, &PFData::KeyGameMode, &KeyGameMode::DungeonMode>,
    At<SyncEntityName::TOWER_BEAST_MODE, &PFData::KeyGameMode, &KeyGameMode::TowerBeast>,
    At<SyncEntityName::TOWER_ELF_MODE, &PFData::KeyGameMode, &KeyGameMode::TowerElf>,
    At<SyncEntityName::TOWER_GOBLIN_MODE, &PFData::KeyGameMode, &KeyGameMode::TowerGoblin>,
    At<SyncEntityName::TOWER_HUMAN_MODE, &PFData::KeyGameMode, &KeyGameMode::TowerHuman>,
    At<SyncEntityName::TOWER_UNDEAD_MODE, &PFData::KeyGameMode, &KeyGameMode::TowerUndead>,
    At<SyncEntityName::GRAND_TOURNAMENT_BET, &PFData::KeyGameMode, &KeyGameMode::GrandTournamentBet>,

    At<SyncEntityName::FRIEND_REWARD, &PFData::KeyFriend, &KeyFriend::friendReward>,
    At<SyncEntityName::FRIEND_RENT_MERCENARIES, &PFData::KeyFriend, &KeyFriend::rentMercenaries>,
    At<SyncEntityName::FRIEND_MERCENARY_APPLICATIONS, &PFData::KeyFriend, &KeyFriend::mercenaryApplications>,
    At<SyncEntityName::FRIEND_HERO_ON_LOAN, &PFData::KeyFriend, &KeyFriend::heroesOnLoan>,
    At<SyncEntityName::FRIEND_LOAN_APPLICANTS, &PFData::KeyFriend, &KeyFriend::loanApplicants>,
    At<SyncEntityName::FRIEND_REFERRAL, &PFData::KeyFriend, &KeyFriend::friendReferral>,
    At<SyncEntityName::FRIEND_EXPLORE, &PFData::KeyFriend, &KeyFriend::friendExplore>,

    At<SyncEntityName::BIG_OFFER_FIRST_PURCHASE, &PFData::KeyBigOffer, &KeyBigOffer::firstPurchase>,
    At<SyncEntityName::BIG_OFFER_GIFT_OF_SAINT, &PFData::KeyBigOffer, &KeyBigOffer::giftOfSaint>,
    At<SyncEntityName::BIG_OFFER_MIRACLE_GIFT, &PFData::KeyBigOffer, &KeyBigOffer::miracleGift>,
    At<SyncEntityName::BIG_OFFER_FORTUNE_GIFT, &PFData::KeyBigOffer, &KeyBigOffer::fortuneGift>,

    At<SyncEntityName::BATTLE_PASS_HEROIC, &PFData::KeyBattlePass, &KeyBattlePass::heroic>,
    At<SyncEntityName::BATTLE_PASS_CRUSADE, &PFData::KeyBattlePass, &KeyBattlePass::crusade>,
    At<SyncEntityName::BATTLE_PASS_GLORIUS, &PFData::KeyBattlePass, &KeyBattlePass::glorius>,
    At<SyncEntityName::GLORIUS_LIMIT_MATCHES, &PFData::KeyBattlePass, &KeyBattlePass::gloriusDailyLimit>,

    At<SyncEntityName::CLAN_INFO, &PFData::KeyClan, &KeyClan::info>,
    At<SyncEntityName::CLAN_ACTIVITY, &PFData::KeyClan, &KeyClan::activity>,
    At<SyncEntityName::CLAN_APPLICATION, &PFData::KeyClan, &KeyClan::application>,
    At<SyncEntityName::CLAN_WAR, &PFData::KeyClan, &KeyClan::clanWar>,

    At<SyncEntityName::EVENT_LOST_SIGIL, &PFData::KeyEvent, &KeyEvent::lostSigil>,
    At<SyncEntityName::EVENT_OFFER, &PFData::KeyEvent, &KeyEvent::EventOffer>,
    TALVENOR_EXCHANGE_EVENTS(TALVENOR_PART)
        At<SyncEntityName::EVENT_COLLECT_KEY, &PFData::KeyEvent, &KeyEvent::collectKey>,
    At<SyncEntityName::EVENT_CUSTOM_BUNDLE, &PFData::KeyEvent, &KeyEvent::customBundle>,
    At<SyncEntityName::EVENT_LOST_TREASURE, &PFData::KeyEvent, &KeyEvent::lostTreasure>,
    At<SyncEntityName::EVENT_WORLD_BOSS, &PFData::KeyEvent, &KeyEvent::eventWorldBoss>,
    At<SyncEntityName::EVENT_FORTUNE_WHEEL, &PFData::KeyEvent, &KeyEvent::fortuneWheel>,
    At<SyncEntityName::EVENT_BLACK_FRIDAY, &PFData::KeyEventOffer, &KeyEventOffer::EventBlackFriday>,
    At<SyncEntityName::AUTO_WEEKLY_EVENT, &PFData::KeyEventOffer, &KeyEventOffer::weeklyEvent>,
    At<SyncEntityName::HERO_GROWTH_EVENT, &PFData::KeyEventOffer, &KeyEventOffer::HeroGrowthEvent>,
    At<SyncEntityName::HERO_GROWTH_CUSTOM, &PFData::KeyEventOffer, &KeyEventOffer::HeroGrowthCustom>,
    At<SyncEntityName::EVENT_SKIN_OFFER, &PFData::KeyEventOffer, &KeyEventOffer::EventSkinOffer>,
    At<SyncEntityName::EVENT_TRIAL_HERO, &PFData::KeyEventTrial, &KeyEventTrial::TrialHero>,

    At<SyncEntityName::MATRIX_GAME_MODE, &PFData::KeyMatrix, &KeyMatrix::matrix>,
    At<SyncEntityName::ELDER_TREE_INFO, &PFData::KeyElderTree, &KeyElderTree::elderTreeInfo>,
    At<SyncEntityName::TRAIL_ASCENSION, &PFData::KeyTrailAscension, &KeyTrailAscension::info>,
    At<SyncEntityName::CASTLE_LORD, &PFData::KeyCastleLord, &KeyCastleLord::castleLordInfo>,

    At<SyncEntityName::ADS_ARENA, &PFData::KeyAds, &KeyAds::arenaLuckyWheel>,
    At<SyncEntityName::ADS_DUNGEON, &PFData::KeyAds, &KeyAds::dungeonLuckyWheel>,
    At<SyncEntityName::ADS_MATRIX, &PFData::KeyAds, &KeyAds::matrixLuckyWheel>,
    At<SyncEntityName::ADS_TOURNAMENT, &PFData::KeyAds, &KeyAds::tournamentLuckyWheel>>;
#undef TALVENOR_PART

}  // namespace talvenor

#include "data/PFData.h"

#include <algorithm>
#include <iterator>
#include <stdexcept>

#include "data/PFPlayerDataKey.h"
#include "data/SyncEntityName.h"
#include "data/SyncPlayerDataReceipt.h"
#include "engine/core/Log.h"
#include "engine/describe/Description.h"
#include "engine/describe/Json.h"
#include "net/Debugger.h"
#include "shop/ShopPacks.h"

namespace talvenor {
namespace {

using Entity = SyncEntityName;

/// Where the server's records belong. They are all held by std::shared_ptr.
struct Place {
    int entity;
    const Description& (*section)();
    void* (*inSection)(PFData&);
    void* (*in)(PFData&);
};
template <auto Section, auto Member>
constexpr Place At(int entity) {
    using Held = std::remove_cvref_t<decltype(std::declval<PFData&>().*Section)>;
    return {entity, &DescriptionOf<Held>, [](PFData& data) -> void* { return &(data.*Section); },
            [](PFData& data) -> void* { return &(data.*Section.*Member); }};
}

constexpr Place kPlaces[] = {
    At<&PFData::KeyReward, &KeyReward::FastReward>(Entity::FAST_REWARD),
    At<&PFData::KeyReward, &KeyReward::IdleTime>(Entity::IDLE_TIME),
    At<&PFData::KeyReward, &KeyReward::NewComerLoginReward>(Entity::NEWCOMER_LOGIN_REWARD),
    At<&PFData::KeyReward, &KeyReward::DailyLoginReward>(Entity::DAILY_LOGIN_REWARD),
    At<&PFData::KeyReward, &KeyReward::ArenaReward>(Entity::ARENA_REWARD),
    At<&PFData::KeyReward, &KeyReward::TournamentReward>(Entity::TOURNAMENT_REWARD),
    At<&PFData::KeyReward, &KeyReward::MonthlyCardRewards>(Entity::MONTHLY_CARDS),
    At<&PFData::KeyReward, &KeyReward::AdsReward>(Entity::ADS_REWARD),
    At<&PFData::KeyReward, &KeyReward::HallOfFameReward>(Entity::HALL_OF_FAME_REWARD),
    At<&PFData::KeyReward, &KeyReward::FreeGem>(Entity::FREE_GEM),
    At<&PFData::KeyReward, &KeyReward::LoginNewYear>(Entity::NEW_YEAR),
    At<&PFData::KeyReward, &KeyReward::LoginLunarNewYear>(Entity::LUNAR_NEW_YEAR),
    At<&PFData::KeyReward, &KeyReward::LoginValentine>(Entity::VALENTINE),
    At<&PFData::KeyReward, &KeyReward::LoginWomenDay>(Entity::WOMEN_DAY),
    At<&PFData::KeyReward, &KeyReward::LoginAprilFool>(Entity::APRIL_FOOL_DAY),
    At<&PFData::KeyReward, &KeyReward::LoginInternationalWorker>(Entity::INTERNATIONAL_WORKERS),
    At<&PFData::KeyReward, &KeyReward::LoginMotherDay>(Entity::MOTHER_DAY),
    At<&PFData::KeyReward, &KeyReward::LoginChildrenDay>(Entity::CHILDREN_DAY),
    At<&PFData::KeyReward, &KeyReward::LoginFatherDay>(Entity::FATHER_DAY),
    At<&PFData::KeyReward, &KeyReward::LoginGameLaunch>(Entity::GAME_LAUNCH_ANNIVERSARY),
    At<&PFData::KeyReward, &KeyReward::LoginInternationalYouth>(Entity::INTERNALTIONAL_YOUTH),
    At<&PFData::KeyReward, &KeyReward::LoginBack2School>(Entity::BACK2SCHOOL),
    At<&PFData::KeyReward, &KeyReward::LoginHalloween>(Entity::HALLOWEEN),
    At<&PFData::KeyReward, &KeyReward::LoginChristmas>(Entity::CHRISTMAS),
    At<&PFData::KeyReward, &KeyReward::ComebackLoginReward>(Entity::COMEBACK_LOGIN_REWARD),

    At<&PFData::KeyShop, &KeyShop::dailyDeal>(Entity::SHOP_DAILY_DEAL),
    At<&PFData::KeyShop, &KeyShop::challenger>(Entity::SHOP_CHALLENGER),
    At<&PFData::KeyShop, &KeyShop::clan>(Entity::SHOP_CLAN),
    At<&PFData::KeyShop, &KeyShop::barrack>(Entity::SHOP_BARRACK),
    At<&PFData::KeyShop, &KeyShop::gemShop>(Entity::SHOP_GEM_SHOP),
    At<&PFData::KeyShop, &KeyShop::switchRace>(Entity::SHOP_SWITCH_RACE),
    At<&PFData::KeyShop, &KeyShop::tournament>(Entity::SHOP_TOURNAMENT),
    At<&PFData::KeyShop, &KeyShop::beginnerPack>(Entity::SHOP_BEGINNER_PACK),
    At<&PFData::KeyShop, &KeyShop::advancePack>(Entity::SHOP_ADVANCE_PACK),
    At<&PFData::KeyShop, &KeyShop::boughtLimitOfferDestiny>(Entity::SHOP_BOUGHT_LIMIT_OFFER_DESTINY),
    At<&PFData::KeyShop, &KeyShop::shopInvestment>(Entity::SHOP_INVESTMENT_PACK),
    At<&PFData::KeyShop, &KeyShop::shopResonate>(Entity::SHOP_RESONATE),
    At<&PFData::KeyShop, &KeyShop::dailyOffer>(Entity::SHOP_DAILY_OFFER),
    At<&PFData::KeyShop, &KeyShop::weeklyOffer>(Entity::SHOP_WEEKLY_OFFER),
    At<&PFData::KeyShop, &KeyShop::monthlyOffer>(Entity::SHOP_MONTHLY_OFFER),
    At<&PFData::KeyShop, &KeyShop::summonWishlist>(Entity::SHOP_SUMMON_WISHLIST),
    At<&PFData::KeyShop, &KeyShop::grandSummon>(Entity::SHOP_GRAND_SUMMON),
    At<&PFData::KeyShop, &KeyShop::eventOffer>(Entity::SHOP_EVENT_OFFER),
    At<&PFData::KeyShop, &KeyShop::personalOffers>(Entity::SHOP_PERSONAL_OFFER),
    At<&PFData::KeyShop, &KeyShop::investmentPack2>(Entity::SHOP_INVESTMENT_PACK_2),
    At<&PFData::KeyShop, &KeyShop::investmentPack3>(Entity::SHOP_INVESTMENT_PACK_3),
    At<&PFData::KeyShop, &KeyShop::subscriptionPack>(Entity::SHOP_SUBSCRIPTION),
    At<&PFData::KeyShop, &KeyShop::shopDesireSummon>(Entity::SHOP_DESIRE_SUMMON),
    At<&PFData::KeyShop, &KeyShop::shopHeroGrowthPack>(Entity::SHOP_HERO_GROWTH_PACK),
    At<&PFData::KeyShop, &KeyShop::shopCustomOffer>(Entity::SHOP_CUSTOM_OFFER),
    At<&PFData::KeyShop, &KeyShop::shopHeroGrowthCustom>(Entity::SHOP_HERO_GROWTH_CUSTOM),
    At<&PFData::KeyShop, &KeyShop::shopDungeonPersonalCustom>(Entity::SHOP_CUSTOM_OFFER_DUNGEON),
    At<&PFData::KeyShop, &KeyShop::shopLoginOffer>(Entity::SHOP_LOGIN_OFFER),
    At<&PFData::KeyShop, &KeyShop::shopSkinOffer>(Entity::SHOP_SKIN_OFFER),

    At<&PFData::KeyFormation, &KeyFormation::camp>(Entity::FORMATION),
    At<&PFData::KeyFormation, &KeyFormation::tower>(Entity::TOWER_FORMATION),
    At<&PFData::KeyFormation, &KeyFormation::arena>(Entity::ARENA_FORMATION),
    At<&PFData::KeyFormation, &KeyFormation::tournament>(Entity::TOURNAMENT_FORMATION),
    At<&PFData::KeyFormation, &KeyFormation::towerBeast>(Entity::TOWER_BEAST_FORMATION),
    At<&PFData::KeyFormation, &KeyFormation::towerElf>(Entity::TOWER_ELF_FORMATION),
    At<&PFData::KeyFormation, &KeyFormation::towerGoblin>(Entity::TOWER_GOBLIN_FORMATION),
    At<&PFData::KeyFormation, &KeyFormation::towerHuman>(Entity::TOWER_HUMAN_FORMATION),
    At<&PFData::KeyFormation, &KeyFormation::towerUndead>(Entity::TOWER_UNDEAD_FORMATION),
    At<&PFData::KeyFormation, &KeyFormation::sub1>(Entity::SUB_FORMATION_1),
    At<&PFData::KeyFormation, &KeyFormation::sub2>(Entity::SUB_FORMATION_2),
    At<&PFData::KeyFormation, &KeyFormation::sub3>(Entity::SUB_FORMATION_3),
    At<&PFData::KeyFormation, &KeyFormation::sub4>(Entity::SUB_FORMATION_4),
    At<&PFData::KeyFormation, &KeyFormation::sub5>(Entity::SUB_FORMATION_5),
    At<&PFData::KeyFormation, &KeyFormation::sub6>(Entity::SUB_FORMATION_6),
    At<&PFData::KeyFormation, &KeyFormation::sub7>(Entity::SUB_FORMATION_7),
    At<&PFData::KeyFormation, &KeyFormation::sub8>(Entity::SUB_FORMATION_8),
    At<&PFData::KeyFormation, &KeyFormation::sub9>(Entity::SUB_FORMATION_9),
    At<&PFData::KeyFormation, &KeyFormation::sub10>(Entity::SUB_FORMATION_10),
    At<&PFData::KeyFormation, &KeyFormation::kolFormation>(Entity::CLAN_BOSS_FORMATION_KOL),
    At<&PFData::KeyFormation, &KeyFormation::qodFormation>(Entity::CLAN_BOSS_FORMATION_QOD),
    At<&PFData::KeyFormation, &KeyFormation::evtLostSigilFormation>(Entity::EVENT_FORMATION),
    At<&PFData::KeyFormation, &KeyFormation::grandTournament>(Entity::GRAND_TOURNAMENT_FORMATION),
    At<&PFData::KeyFormation, &KeyFormation::friendExploreFormation>(Entity::FRIEND_BOSS_FORMATION),
    At<&PFData::KeyFormation, &KeyFormation::worldBossFormation>(Entity::WORLD_BOSS_FORMATION),

    At<&PFData::KeyActivity, &KeyActivity::daily>(Entity::DAILY_QUEST),
    At<&PFData::KeyActivity, &KeyActivity::weekly>(Entity::WEEKLY_QUEST),
    At<&PFData::KeyActivity, &KeyActivity::progress>(Entity::PROGRESS_QUEST),
    At<&PFData::KeyActivity, &KeyActivity::bounty>(Entity::BOUNTY_QUEST),
    At<&PFData::KeyActivity, &KeyActivity::bootcamp1>(Entity::BOOT_CAMP_1),
    At<&PFData::KeyActivity, &KeyActivity::bootcamp2>(Entity::BOOT_CAMP_2),
    At<&PFData::KeyActivity, &KeyActivity::bootcamp3>(Entity::BOOT_CAMP_3),
    At<&PFData::KeyActivity, &KeyActivity::bootcamp4>(Entity::BOOT_CAMP_4),
    At<&PFData::KeyActivity, &KeyActivity::bootcamp5>(Entity::BOOT_CAMP_5),
    At<&PFData::KeyActivity, &KeyActivity::bootCampInfo>(Entity::BOOT_CAMP_INFO),
    At<&PFData::KeyActivity, &KeyActivity::riseOfEmpire>(Entity::RISE_OF_EMPIRE),
    At<&PFData::KeyActivity, &KeyActivity::rateHero>(Entity::RATE_HERO),
    At<&PFData::KeyActivity, &KeyActivity::trialHeroesOwned>(Entity::TRIAL_HERO_ACTIVE),

    At<&PFData::KeyUndefinedMailBox, &KeyUndefinedMailBox::UndefinedMails>(Entity::UNDEFINED_MAILS),
    At<&PFData::KeyUndefinedMailBox, &KeyUndefinedMailBox::ClaimedMails>(Entity::CLAIMED_MAILS),

    At<&PFData::KeyBattleLog, &KeyBattleLog::camp>(Entity::CAMPAIGN_LOG),
    At<&PFData::KeyBattleLog, &KeyBattleLog::tower>(Entity::TOWER_LOG),
    At<&PFData::KeyBattleLog, &KeyBattleLog::arena>(Entity::ARENA_LOG),
    At<&PFData::KeyBattleLog, &KeyBattleLog::tournament>(Entity::TOURNAMENT_LOG),
    At<&PFData::KeyBattleLog, &KeyBattleLog::castleLord>(Entity::CASTLE_LOG),

    At<&PFData::KeyGameMode, &KeyGameMode::DungeonMode>(Entity::DUNGEON_MODE),
    At<&PFData::KeyGameMode, &KeyGameMode::TowerBeast>(Entity::TOWER_BEAST_MODE),
    At<&PFData::KeyGameMode, &KeyGameMode::TowerElf>(Entity::TOWER_ELF_MODE),
    At<&PFData::KeyGameMode, &KeyGameMode::TowerGoblin>(Entity::TOWER_GOBLIN_MODE),
    At<&PFData::KeyGameMode, &KeyGameMode::TowerHuman>(Entity::TOWER_HUMAN_MODE),
    At<&PFData::KeyGameMode, &KeyGameMode::TowerUndead>(Entity::TOWER_UNDEAD_MODE),
    At<&PFData::KeyGameMode, &KeyGameMode::GrandTournamentBet>(Entity::GRAND_TOURNAMENT_BET),

    At<&PFData::KeyFriend, &KeyFriend::friendReward>(Entity::FRIEND_REWARD),
    At<&PFData::KeyFriend, &KeyFriend::rentMercenaries>(Entity::FRIEND_RENT_MERCENARIES),
    At<&PFData::KeyFriend, &KeyFriend::mercenaryApplications>(Entity::FRIEND_MERCENARY_APPLICATIONS),
    At<&PFData::KeyFriend, &KeyFriend::heroesOnLoan>(Entity::FRIEND_HERO_ON_LOAN),
    At<&PFData::KeyFriend, &KeyFriend::loanApplicants>(Entity::FRIEND_LOAN_APPLICANTS),
    At<&PFData::KeyFriend, &KeyFriend::friendReferral>(Entity::FRIEND_REFERRAL),
    At<&PFData::KeyFriend, &KeyFriend::friendExplore>(Entity::FRIEND_EXPLORE),

    At<&PFData::KeyBigOffer, &KeyBigOffer::firstPurchase>(Entity::BIG_OFFER_FIRST_PURCHASE),
    At<&PFData::KeyBigOffer, &KeyBigOffer::giftOfSaint>(Entity::BIG_OFFER_GIFT_OF_SAINT),
    At<&PFData::KeyBigOffer, &KeyBigOffer::miracleGift>(Entity::BIG_OFFER_MIRACLE_GIFT),
    At<&PFData::KeyBigOffer, &KeyBigOffer::fortuneGift>(Entity::BIG_OFFER_FORTUNE_GIFT),

    At<&PFData::KeyBattlePass, &KeyBattlePass::heroic>(Entity::BATTLE_PASS_HEROIC),
    At<&PFData::KeyBattlePass, &KeyBattlePass::crusade>(Entity::BATTLE_PASS_CRUSADE),
    At<&PFData::KeyBattlePass, &KeyBattlePass::glorius>(Entity::BATTLE_PASS_GLORIUS),
    At<&PFData::KeyBattlePass, &KeyBattlePass::gloriusDailyLimit>(Entity::GLORIUS_LIMIT_MATCHES),

    At<&PFData::KeyClan, &KeyClan::info>(Entity::CLAN_INFO),
    At<&PFData::KeyClan, &KeyClan::activity>(Entity::CLAN_ACTIVITY),
    At<&PFData::KeyClan, &KeyClan::application>(Entity::CLAN_APPLICATION),
    At<&PFData::KeyClan, &KeyClan::clanWar>(Entity::CLAN_WAR),

    At<&PFData::KeyEvent, &KeyEvent::lostSigil>(Entity::EVENT_LOST_SIGIL),
    At<&PFData::KeyEvent, &KeyEvent::EventOffer>(Entity::EVENT_OFFER),
    At<&PFData::KeyEvent, &KeyEvent::treasureHunter>(Entity::EVENT_TREASURE_HUNTER),
    At<&PFData::KeyEvent, &KeyEvent::halloween>(Entity::EVENT_HALLOWEEN),
    At<&PFData::KeyEvent, &KeyEvent::collectKey>(Entity::EVENT_COLLECT_KEY),
    At<&PFData::KeyEvent, &KeyEvent::lunar>(Entity::EVENT_LUNAR),
    At<&PFData::KeyEvent, &KeyEvent::customBundle>(Entity::EVENT_CUSTOM_BUNDLE),
    At<&PFData::KeyEvent, &KeyEvent::lostTreasure>(Entity::EVENT_LOST_TREASURE),
    At<&PFData::KeyEvent, &KeyEvent::eventWorldBoss>(Entity::EVENT_WORLD_BOSS),
    At<&PFData::KeyEvent, &KeyEvent::fortuneWheel>(Entity::EVENT_FORTUNE_WHEEL),
    At<&PFData::KeyEventOffer, &KeyEventOffer::EventBlackFriday>(Entity::EVENT_BLACK_FRIDAY),
    At<&PFData::KeyEventOffer, &KeyEventOffer::weeklyEvent>(Entity::AUTO_WEEKLY_EVENT),
    At<&PFData::KeyEventOffer, &KeyEventOffer::HeroGrowthEvent>(Entity::HERO_GROWTH_EVENT),
    At<&PFData::KeyEventOffer, &KeyEventOffer::HeroGrowthCustom>(Entity::HERO_GROWTH_CUSTOM),
    At<&PFData::KeyEventOffer, &KeyEventOffer::EventSkinOffer>(Entity::EVENT_SKIN_OFFER),
    At<&PFData::KeyEventTrial, &KeyEventTrial::TrialHero>(Entity::EVENT_TRIAL_HERO),

    At<&PFData::KeyMatrix, &KeyMatrix::matrix>(Entity::MATRIX_GAME_MODE),
    At<&PFData::KeyElderTree, &KeyElderTree::elderTreeInfo>(Entity::ELDER_TREE_INFO),
    At<&PFData::KeyTrailAscension, &KeyTrailAscension::info>(Entity::TRAIL_ASCENSION),
    At<&PFData::KeyCastleLord, &KeyCastleLord::castleLordInfo>(Entity::CASTLE_LORD),

    At<&PFData::KeyAds, &KeyAds::arenaLuckyWheel>(Entity::ADS_ARENA),
    At<&PFData::KeyAds, &KeyAds::dungeonLuckyWheel>(Entity::ADS_DUNGEON),
    At<&PFData::KeyAds, &KeyAds::matrixLuckyWheel>(Entity::ADS_MATRIX),
    At<&PFData::KeyAds, &KeyAds::tournamentLuckyWheel>(Entity::ADS_TOURNAMENT),
};

/// The section's description knows of which class the record is.
const Type& TypeAt(const Place& place, PFData& data) {
    for (const Field& field : place.section().Fields())
        if (field.In(place.inSection(data)) == place.in(data)) return *field.type;
    throw std::logic_error("a section holds a member that it does not describe");
}

/// What can't be read leaves the old record.
std::string Replace(const Type& type, void* record, const Text& json) {
    if (json.IsNull()) return "nothing came";
    std::shared_ptr<void> before = type.container->take(record);
    std::string error = json.empty() ? "" : ReadJson(type, record, json);  // empty: there is none from now on
    if (!error.empty()) type.container->put(record, std::move(before));
    return error;
}

/// A record that is there from the beginning, whatever the server has to say about it.
template <class Record>
std::string ReplaceOrRenew(std::shared_ptr<Record>& record, const Text& json, Record renewed) {
    if (!json.empty()) return Replace(TypeOf<std::shared_ptr<Record>>::value, &record, json);
    record = std::make_shared<Record>(std::move(renewed));
    return "";
}

/// A whole section, which is held by value.
template <class Section>
std::string ReadSection(std::string_view json, Section& section) {
    auto read = FromJson<Section>(json);
    if (!read) return read.Error();
    section = std::move(*read);
    return "";
}

std::string Read(PFData& data, int entity, const Text& json) {
    switch (entity) {
        case Entity::EQUIPPED_GEAR:
            if (json.IsNull()) return "nothing came";
            return ReadSection(json.empty() ? "{}" : std::string_view(json), data.KeyEquippedGear);
        case Entity::SHOP_INVESTMENT_PACK_2:
            return ReplaceOrRenew(data.KeyShop.investmentPack2, json, {.isUnlimited = true});
        case Entity::SHOP_INVESTMENT_PACK_3:
            return ReplaceOrRenew(data.KeyShop.investmentPack3, json, {.isUnlimited = true});
        case Entity::SHOP_SUBSCRIPTION:
            return ReplaceOrRenew(data.KeyShop.subscriptionPack, json, {});
        default:
            const auto place = std::ranges::find(kPlaces, entity, &Place::entity);
            if (place == std::end(kPlaces))
                return "Unknown entity name: " + std::to_string(entity) + ", value=" + json;
            return Replace(TypeAt(*place, data), place->in(data), json);
    }
}

/// The sections that the account service keeps as documents, in the order they are read.
struct Document {
    std::string_view key;
    std::string (*read)(PFData&, std::string_view json);
    std::string (*write)(const PFData&);
};
template <auto Section>
constexpr Document Keeps(std::string_view key) {
    return {key, [](PFData& data, std::string_view json) { return ReadSection(json, data.*Section); },
            [](const PFData& data) { return ToJson(data.*Section); }};
}

using Key = PFPlayerDataKey;
constexpr Document kDocuments[] = {Keeps<&PFData::KeyFormation>(Key::FORMATION),
                                   Keeps<&PFData::KeyReward>(Key::REWARD),
                                   Keeps<&PFData::KeyEquippedGear>(Key::EQUIPPED_GEAR),
                                   Keeps<&PFData::KeyShop>(Key::SHOP),
                                   Keeps<&PFData::KeyActivity>(Key::ACTIVITY),
                                   Keeps<&PFData::KeyUndefinedMailBox>(Key::UNDEFINED_MAILBOX),
                                   Keeps<&PFData::KeyBattleLog>(Key::BATTLE_LOG),
                                   Keeps<&PFData::KeyGameMode>(Key::GAME_MODE),
                                   Keeps<&PFData::KeyBigOffer>(Key::BIG_OFFER),
                                   Keeps<&PFData::KeyFriend>(Key::FRIEND),
                                   Keeps<&PFData::KeyBattlePass>(Key::BATTLE_PASS),
                                   Keeps<&PFData::KeyClan>(Key::CLAN),
                                   Keeps<&PFData::KeyEvent>(Key::EVENT),
                                   Keeps<&PFData::KeyMatrix>(Key::MATRIX_GAME_MODE),
                                   Keeps<&PFData::KeyElderTree>(Key::ELDER_TREE),
                                   Keeps<&PFData::KeyTrailAscension>(Key::TRAIL_ASCENSION),
                                   Keeps<&PFData::KeyAds>(Key::ADS)};

}  // namespace

std::vector<int> PFData::Sync(const SyncPlayerDataReceipt& receipt) {
    std::vector<int> replaced;
    for (const auto& [entity, json] : receipt.JsonEntities) {
        if (entity == Entity::PROFILE) continue;  // the player's, and none of the sections
        const std::string error = Read(*this, entity, json);
        if (error.empty())
            replaced.push_back(entity);
        else
            Debugger::WriteError("Player data {0}: {1}", Entity::Names().NameOf(entity), error);
    }
    return replaced;
}

void PFData::ReadDocument(std::string_view key, std::string_view json) {
    const auto document = std::ranges::find(kDocuments, key, &Document::key);
    if (document == std::end(kDocuments) || json.empty()) return;
    const auto offer = KeyEvent.EventOffer;
    if (const std::string error = document->read(*this, json); !error.empty())
        Debugger::WriteError("Player data {0}: {1}", key, error);
    KeyEvent.EventOffer = offer;
}

Map<Text, Text> PFData::WriteDocuments() const {
    Map<Text, Text> documents = kEmpty;
    for (const Document& document : kDocuments) documents[document.key] = document.write(*this);
    return documents;
}

}  // namespace talvenor

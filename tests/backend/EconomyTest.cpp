#include <fmt/core.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <sstream>

#include "Receipts.h"
#include "Traveller.h"
#include "battle/flow/FinishedBattle.h"
#include "engine/io/Files.h"
#include "engine/io/Settings.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigBeginnerAndAdvancePack.h"
#include "model/config/ConfigCollectKeyReward.h"
#include "model/config/ConfigGemShop.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigMonthlyCard.h"
#include "model/config/ConfigRune.h"
#include "model/config/ConfigSubscription.h"
#include "model/config/GameConfigManager.h"
#include "model/events/EvtCollectKeyRequestAction.h"
#include "model/events/GameEventType.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GiftPack.h"
#include "model/items/ItemConsumableType.h"
#include "model/items/ItemRewardType.h"
#include "model/items/PFItemRune.h"
#include "model/modes/DungeonMode.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/net/messages/BossMessages.h"
#include "model/net/messages/ClanMessages.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/net/messages/EventMessages.h"
#include "model/net/messages/FriendExploreMessages.h"
#include "model/net/messages/FriendMessages.h"
#include "model/net/messages/HeroMessages.h"
#include "model/net/messages/ItemMessages.h"
#include "model/net/messages/LeaderboardMessages.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "model/net/messages/MailMessages.h"
#include "model/net/messages/OfferMessages.h"
#include "model/net/messages/StoreMessages.h"
#include "model/net/messages/SummonMessages.h"
#include "model/net/messages/TrailAscensionMessages.h"
#include "model/shop/BattlePass.h"
#include "model/shop/MerchantShopType.h"
#include "model/shop/PassKind.h"
#include "model/social/FriendExplore.h"
#include "model/social/GiftMails.h"
#include "platform/PlatformUtils.h"

// Compares what players earn and pay in each part of the game with recorded numbers.

namespace talvenor::journey {
namespace {

using Tables = GameConfigManager;

/// Takes part in everything, wins nearly all fights, and has plenty of everything. So what he earns in one
/// part of the game doesn't change what he does in others.
class Regular : public Traveller {
public:
    explicit Regular(World& world) : Traveller(world, kHabit, 1) {
        StoredPlayer& player = client_->record;
        world.Change(player, [&] {
            for (const auto* hero : Tables::configHero->Records()) player.AddItem(hero->catalogId);
            for (const char* item : {"HERO_SCROLL_COMMON", "HERO_SCROLL_SPECIAL", "GRAND_SCROLL",
                                     "ARENA_TICKET", "TOURNAMENT_TICKET", "ELIXIR"})
                player.AddItem(item, 10'000);
        });
        Note("");
    }

private:
    static const Habit kHabit;

    void Play() override {
        Prepare();
        day.minutes = 100'000;
        ClaimMails();
        Collect();
        PlayClan();
        PlayArena();
        PlayTrail();
        PlayTowers();
        PlayDungeon();
        for (const auto& rune : Section<DungeonMode>().listRunes)
            ++day.ledger["DUNGEON"][fmt::format("rune of rarity {}",
                                                Tables::configRune->GetConfigByID(rune->id)->rarity)]
                  .earned;
        PlayTournament();
        PlayWithFriends();
        PlayWar();
        PlayEvents();
        Claim();
        Shop();
        ImproveHeroes();
        if (visits_ == 1) SpendMoney();
        for (const auto play : {&Regular::PlayMatrix, &Regular::PlayCampaign}) {
            day.minutes = 2;  // or else they would take most of the time
            (this->*play)();
        }
    }
    /// Fills his purse, and moves him some chapters further. On the first day he is a beginner.
    void Prepare() {
        StoredPlayer& player = client_->record;
        client_->world.Change(player, [&] {
            for (auto& [code, amount] : player.currencies) amount = 500'000'000;
            int& stage = player.statistics["stage"];
            if (visits_ > 0) stage = std::max(stage, 701 + 300 * visits_);
            ++visits_;
        });
        Look();
        Note("");
        day.ledger.erase("");  // he hasn't earned that
    }
    void Spend() override {}
    Battle Fight(GameMode mode, const Heroes&, const std::function<void()>&) override {
        const auto battle = std::make_shared<FinishedBattle>();
        const bool isLost = mode == GameMode::TOWER && towerFights_++ % 3;  // or he would never stop
        battle->result = isLost ? BattleResult::LOSE : BattleResult::WIN;
        battle->log = std::make_shared<PFBattleLogInfo>();
        battle->boss = FinishedBattle::Boss{.damage = 10'000'000};
        return battle;
    }

    void ClaimMails() {
        for (const auto& mail : Section<UndefinedMails>().Mails) {
            client_->Do(MailBoxClaimRequest{.idOfMail = mail->Id});
            Note("mail " + mail->Name);
        }
    }
    void PlayTournament() {
        const auto opponents = client_->world.Players().Ranking("tournamentPoint");
        Do(TournamentActiveRequest{});
        for (int i = 0; i < 2; ++i)
            if (Do(TournamentBeginRequest{.opponentId = opponents[i]->id}))
                Do(TournamentCompletedRequest{.result = BattleResult::WIN});
        Do(TournamentClaimCoinRequest{});
        Do(TournamentBuyTicketRequest{});
        Do(ArenaBuyTicketRequest{.countTicket = 1});
    }
    void PlayWithFriends() {
        Do(FriendExploreClaimRewardRequest{.collectAll = true});
        auto next = client_->record.friends.begin();
        for (const auto& quest : Section<FriendExplore>().friendExploreQuest) {
            List<Text> sent = kEmpty;
            for (; next != client_->record.friends.end() && sent.Count() < FriendExplore::kMaxFriends; ++next)
                sent.push_back(next->first);
            Do(FriendExploreDispatchRequest{.questId = {quest->questId},
                                            .friendId = {{quest->questId, sent}}});
        }
        Do(FriendExploreOpenBossRequest{});
        for (const auto& boss : Section<FriendExplore>().bossChallengeInfo)
            if (Do(FriendExploreBossStartBattleRequest{.bossId = boss->bossId}))
                Do(FriendExploreBossBattleCompleteRequest{
                    .damage = 10'000'000, .bossId = boss->bossId, .playerId = boss->playerId});
    }
    void PlayWar() {
        const Heroes team = Team();
        SaveTeam(GameMode::CLAN_WAR);
        for (int tower = 0; tower < 8; ++tower)
            for (int base = 0; base < 8; ++base) {
                Do(ClanWarAssignDefenseBaseRequest{.tower = tower, .defenseBase = base, .listHeroes = team});
                if (Do(ClanWarBattleBeginRequest{.tower = tower, .defenseBase = base}))
                    Do(ClanWarBattleCompletedRequest{
                        .tower = tower, .defenseBase = base, .result = BattleResult::WIN});
            }
    }
    void PlayEvents() {
        if (Do(WorldBossStartBattleRequest{})) Do(WorldBossBattleCompleteRequest{.percentDealt = 50});
        if (Do(LunarBossStartBattleRequest{})) {
            Do(LunarBossCompleteBattleRequest{.percentDealt = 50});
            Do(LunarBossConfirmRewardRequest{});
        }
        if (Do(NagaBossStartBattleRequest{})) {
            Do(NagaBossCompleteBattleRequest{.percentDealt = 50});
            Do(NagaBossConfirmRewardRequest{});
        }
        const auto others = client_->world.Players().Ranking("ladderPoint");
        Do(UpdateInviterRequest{.inviterId = others.back()->id});
        Do(SendRewardsToBothPartiesRequest{});
        SearchWithKeys();
        Do(ClaimFortuneWheelRewardRequest{.numSpin = 5});
        for (const GameMode mode : {GameMode::ARENA, GameMode::DUNGEON, GameMode::TOURNAMENT})
            Do(ClaimFortuneWheelRewardAdsRequest{.gameMode = mode});
        for (int i = 0; i < 16; ++i) {
            for (const auto event :
                 {GameEventType::Treasure_Hunter, GameEventType::Halloween, GameEventType::Lunar})
                Do(EventExchangeItemRequest{.eventType = event, .confId = i, .quantity = 1});
            Do(EventCollectorClaimChestRequest{.eventType = GameEventType::Treasure_Hunter, .confId = i});
            Do(ClaimFortuneWheelChestRequest{.chestId = i});
            Do(ClaimRiseOfEmpireRewardRequest{.rewardIndex = i});
            for (const char* kind : {"Individual", "Server"})
                Do(WorldBossClaimRewardRequest{.rewardType = kind, .rewardId = i});
            for (int type = 0; type < 4; ++type)
                Do(EventCollectLostTreasureRequest{.idx = i, .typeReward = type});
        }
    }
    void SearchWithKeys() {
        const auto act = [&](EvtCollectKeyRequestAction action, const std::string& item = "") {
            return Do(EventCollectKeyRequest{
                .eventType = GameEventType::Collect_Key, .act = action, .itemDesireSelected = item});
        };
        for (const auto* reward : Tables::ConfigCollectKeyReward->Records())
            if (act(EvtCollectKeyRequestAction::SELECT_REWARD, reward->itemId)) break;
        act(EvtCollectKeyRequestAction::INIT);
        act(EvtCollectKeyRequestAction::AUTO_SEARCH);
        act(EvtCollectKeyRequestAction::MOVE_NEXT_FLOOR);
    }
    void Claim() {
        for (int level = 1; level < 20; ++level) Do(ClaimVipRewardRequest{.level = level});
        for (int board = 0; board < 7; ++board)
            for (int step = 0; step < 12; ++step)
                Do(HallOfFameRewardRequest{.rewardType = static_cast<HallOfFameRewardType>(board),
                                           .claimIndex = step});
        for (const PassKind& kind : PassKind::All()) {
            const auto pass = Section<BattlePass>(kind.entity);
            Do(ClaimBattlePassRewardRequest{.alias = kind.Alias(),
                                            .freeList = kind.Waiting(pass, &BattlePass::CanClaimFree),
                                            .paidList = kind.Waiting(pass, &BattlePass::CanClaimPaid)});
        }
        Do(ClaimFreeGemRequest{
            .nextClaimAt = client_->world.Now().AddDays(1), .flagReset = true, .gemRequest = 20});
        const auto heroes = me_->Inventory.FindFromItemClass("Hero");
        Do(HeroClaimStoryRewardRequest{.heroInstanceId = heroes[storiesRead_++]->ItemInstanceId});
    }
    /// Buys each thing once.
    void Shop() {
        for (int type = 0; type < 12; ++type)
            Do(SummonHeroRequest{.summonType = static_cast<SummonHeroType>(type)});
        for (int type = 0; type < 4; ++type)
            Do(GrandSummonRequest{.summonType = static_cast<GrandSummonType>(type)});
        for (int type = 1; type < 100; ++type)
            Do(UseItemConsumableRequest{.itemType = static_cast<ItemConsumableType>(type), .quantity = 1});
        for (int place = 0; place < 16; ++place) {
            Do(ExchangeItemRequest{.itemType = ItemRewardType::PRESTIGE, .confId = place, .quantity = 1});
            Do(BuyShopDailyDealRequest{.idx = place});
            Do(BuyShopBarrackRequest{.idx = place});
            Do(BuyShopTournamentRequest{.idx = place});
            Do(BuyShopChallengerRequest{.idx = place});
            Do(BuyShopClanRequest{.idx = place});
        }
        Do(RefreshShopDailyDealRequest{});
        Do(RefreshShopBarrackRequest{});
        Do(RefreshShopTournamentRequest{});
        Do(RefreshShopChallengerRequest{});
        Do(RefreshShopClanRequest{});
    }
    void ImproveHeroes() {
        Ascend();
        Equip();
        Enhance();
        Refine();
        Resonate();
        LevelUp(7);
    }
    /// Buys everything that costs real money, once.
    void SpendMoney() {
        const auto pay = [&](const Text& product) {
            client_->world.Change(client_->record, [&] { backend::AddReceipt(client_->record, product); });
        };
        for (const PassKind& kind : PassKind::All()) {
            pay(kind.Product().product);
            Do(ActiveBattlePassRequest{.productId = kind.Product().product});
        }
        for (const auto* card : Tables::ConfigMonthlyCard->Records()) {
            pay(card->firstReward);
            Do(ClaimMonthlyCardRequest{.productId = card->firstReward});
        }
        for (const auto* months : Tables::configSubscription->Records()) {
            pay(months->productId);
            Do(SubscriptionRequest{.productId = months->productId});
        }
        for (const auto* pack : Tables::ConfigGemShop->Records()) {
            pay(pack->productId);
            Do(ClaimGemShopRequest{.productId = pack->productId});
        }
        for (const auto* pack : Tables::ConfigBeginnerAndAdvancePack->Records()) {
            if (pack->IsFree()) continue;
            pay(pack->productId);
            Do(ClaimPersonalOfferRequest{.productId = pack->productId, .merchantItemId = pack->id});
            for (int shop = 0; shop <= static_cast<int>(MerchantShopType::EVENT_OFFER); ++shop)
                Do(ClaimBeginnerOrAdvancePackRequest{
                    .productId = pack->productId, .merchantType = shop, .merchantItemId = pack->id});
        }
    }

    int visits_ = 0, towerFights_ = 0, storiesRead_ = 0;
};
const Habit Regular::kHabit{"regular", {12}, 0, false, false};

/// Lets him play on two days a week. In four weeks, all events run once.
Ledger Live(int visits) {
    PlatformUtils::isHeadless = true;
    const std::string folder = "/dev/shm/economy-" + std::to_string(getpid());
    Ledger ledger;
    {
        backend::PlayerStore players(folder);
        World world(players, DateTime::Of(2026, 1, 6));  // a Tuesday, when clans prepare for war
        Regular player(world);
        for (int visit = 0; visit < visits; ++visit) {
            if (visit > 0 && visit % 2 == 0) world.GoOn(world.Now().AddDays(5));
            player.Live();
            for (const auto& [part, sums] : player.day.ledger)
                for (const auto& [what, sum] : sums) {
                    ledger[part][what].earned += sum.earned;
                    ledger[part][what].paid += sum.paid;
                }
        }
    }
    std::filesystem::remove_all(folder);
    PlatformUtils::isHeadless = false;  // or else the tests that follow would have no screen
    return ledger;
}

std::string Write(const Ledger& ledger) {
    std::string table = "part\twhat\tearned\tpaid\n";
    for (const auto& [part, sums] : ledger)
        for (const auto& [what, sum] : sums)
            table += fmt::format("{}\t{}\t{}\t{}\n", part, what, sum.earned, sum.paid);
    return table;
}
Ledger Read(const std::string& table) {
    Ledger ledger;
    std::istringstream in(table.substr(table.find('\n') + 1));
    for (std::string part, what; std::getline(in, part, '\t') && std::getline(in, what, '\t');) {
        Sum& sum = ledger[part][what];
        (in >> sum.earned >> sum.paid).ignore();
    }
    return ledger;
}

/// Says how an amount has changed, such as "brings 10 times as much GO".
std::string Change(const char* verb, const std::string& what, int64_t before, int64_t now) {
    const double times = static_cast<double>(now) / static_cast<double>(std::max<int64_t>(before, 1));
    return before == 0    ? fmt::format("now {} {}", verb, what)
           : now == 0     ? fmt::format("no longer {} {}", verb, what)
           : times >= 1.5 ? fmt::format("{} {:.1f} times as much {}", verb, times, what)
                          : fmt::format("{} {:.1f}% {} {}", verb, 100 * std::abs(times - 1),
                                        times > 1 ? "more" : "less", what);
}

/// Tells the greatest changes in words, and what they mean for all that a player earns and pays.
std::string Compare(Ledger before, Ledger now) {
    std::vector<std::pair<double, std::string>> changes;
    std::map<std::string, std::array<Sum, 2>> totals;  // before and now
    for (auto& [part, sums] : now) before[part];
    for (auto& [part, sums] : before) {
        for (const auto& [what, sum] : now[part]) sums[what];
        for (const auto& [what, old] : sums) {
            const Sum sum = now[part][what];
            const auto compare = [&](const char* verb, int64_t Sum::*side) {
                totals[what][0].*side += old.*side, totals[what][1].*side += sum.*side;
                if (old.*side == sum.*side) return;
                const double size = std::log((sum.*side + 1.0) / (old.*side + 1.0));
                changes.emplace_back(std::abs(size), fmt::format("{} {}: {}, before {}\n", part,
                                                                 Change(verb, what, old.*side, sum.*side),
                                                                 sum.*side, old.*side));
            };
            compare("brings", &Sum::earned);
            compare("costs", &Sum::paid);
        }
    }
    std::ranges::stable_sort(changes, std::greater(), [](const auto& change) { return change.first; });
    constexpr size_t kShown = 20;
    std::string text;
    for (size_t i = 0; i < std::min(changes.size(), kShown); ++i) text += changes[i].second;
    if (changes.size() > kShown) text += fmt::format("and {} smaller changes\n", changes.size() - kShown);
    for (const auto& [what, sums] : totals) {
        if (!GameShareUtils::IsItemCurrency(what)) continue;
        const auto& [old, sum] = sums;
        if (old.earned != sum.earned)
            text += "In all, a player " + Change("earns", what, old.earned, sum.earned) + ".\n";
        if (old.paid != sum.paid)
            text += "In all, a player " + Change("pays", what, old.paid, sum.paid) + ".\n";
    }
    return text;
}

}  // namespace

TEST(Economy, GoesAsRecorded) {
    GameConfigManager::LoadAll();
    Settings::Set("api.secret", "economy");
    SeedAll(1);
#ifdef __SANITIZE_ADDRESS__
    Live(2);  // all eight would take minutes, and these are enough to find wrong uses of memory
    return;
#endif
    if (std::getenv("REVERSE_STEPS")) GTEST_SKIP() << "In this order, the servers draw other random numbers.";
    const Ledger now = Live(8);
    const std::string recorded = Files::Read("tests/backend/economy.tsv").value_or("");
    if (Write(now) == recorded) return;
    Files::Write("build/economy.tsv", Write(now));
    ADD_FAILURE() << Compare(Read(recorded), now)
                  << "A new line in a store or a list of drops also changes, by chance, what others bring.\n"
                     "If this is what you want:  cp build/economy.tsv tests/backend/economy.tsv";
}

}  // namespace talvenor::journey

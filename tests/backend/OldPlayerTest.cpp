#include <fmt/core.h>

#include <map>
#include <nlohmann/json.hpp>
#include <set>
#include <sstream>
#include <stdexcept>

#include "Clans.h"
#include "GrandTournamentSeason.h"
#include "OwnServers.h"
#include "PublishedBoards.h"
#include "Relations.h"
#include "TestClient.h"
#include "app/tutorial/TutorialPlayerData.h"
#include "engine/text/Translate.h"
#include "model/config/ConfigAvatar.h"
#include "model/config/ConfigBeginnerAndAdvancePack.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/ConfigInvestmentPack.h"
#include "model/config/ConfigQuest.h"
#include "model/data/KeyEquippedGear.h"
#include "model/data/PFCurrency.h"
#include "model/data/PFHero.h"
#include "model/data/PFPlayerDataKey.h"
#include "model/data/PFStatistic.h"
#include "model/data/SyncEntityName.h"
#include "model/events/LoginRewards.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestLineModel.h"
#include "model/modes/QuestLines.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/net/messages/HeroMessages.h"
#include "model/net/messages/LeaderboardMessages.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "model/net/messages/MailMessages.h"
#include "model/net/messages/OfferMessages.h"
#include "model/net/messages/QuestMessages.h"
#include "model/pvp/HallOfFame.h"
#include "model/pvp/Leaderboards.h"
#include "model/shop/MerchantShopType.h"
#include "model/shop/PassKind.h"
#include "model/social/GiftMails.h"
#include "model/social/PrivateMail.h"
#include "model/social/WhisperData.h"

// Ann is a player whom an earlier version has saved, with her friend Bob and their clan (old-player.json).
// She logs in and claims whatever she can. old-player.tsv lists what she has, can claim and has claimed
// already, by names that stay when ids, amounts, prices or texts change. So changes of balance need no new
// record, and neither does anything new. When a feature saves something that players could lose, add it to
// Ann: backend/README.md shows how to look at records.

namespace talvenor::backend {
namespace {

using Tables = GameConfigManager;
using Amounts = std::map<std::string, int>;

constexpr const char *kHas = "has", *kCanClaim = "can claim", *kHasClaimed = "has claimed";

struct Thing {
    std::string state;
    Amounts worth;  // at the time of the record
};
/// Things by their kind and their name.
using Things = std::map<std::pair<std::string, std::string>, Thing>;

Things ReadThings(const std::string& table) {
    Things things;
    std::istringstream lines(table);
    for (std::string line; std::getline(lines, line);) {
        std::istringstream cells(line);
        std::string state, kind, name, item;
        for (std::string* cell : {&state, &kind, &name}) std::getline(cells, *cell, '\t');
        Thing& thing = things[{kind, name}] = {state, {}};
        while (cells >> item) cells >> thing.worth[item];
    }
    return things;
}

std::string WriteThings(const Things& things) {
    std::string table;
    for (const auto& [name, thing] : things) {
        table += thing.state + "\t" + name.first + "\t" + name.second + "\t";
        for (const auto& [item, amount] : thing.worth) table += fmt::format("{} {} ", item, amount);
        table.back() = '\n';
    }
    return table;
}

std::string NameOfItem(const std::string& item) {
    static const std::map<std::string, std::string> currencies{
        {"GE", "gems"}, {"GO", "gold"}, {"HE", "hero essence"}};
    const auto name = currencies.find(item);
    return name == currencies.end() ? item : name->second;
}

/// Says what players lose, and what they get twice.
std::string FindLosses(const Things& before, const Things& now) {
    struct Change {
        Amounts worth;
        std::string names;
    };
    std::map<std::pair<std::string, std::string>, Change> changes;  // by what happens, and the kind of things
    for (const auto& [name, old] : before) {
        const auto found = now.find(name);
        const std::string state = found == now.end() ? "" : found->second.state;
        const bool isPaidAgain = old.state == kHasClaimed && state == kCanClaim;
        if (!isPaidAgain && (old.state == kHasClaimed || state == old.state)) continue;
        Change& change = changes[{isPaidAgain ? "get again" : "lose", name.first}];
        for (const auto& [item, amount] : isPaidAgain ? found->second.worth : old.worth)
            change.worth[item] += amount;
        change.names += (change.names.empty() ? "" : ", ") + name.second;
    }
    std::string text;
    for (const auto& [what, change] : changes) {
        std::string worth;
        for (const auto& [item, amount] : change.worth)
            worth += fmt::format("{} {} {}", worth.empty() ? "" : ",", amount, NameOfItem(item));
        text += fmt::format("Players {}{}: {} {}\n", what.first, worth, what.second, change.names);
    }
    return text;
}

struct OldPlayerTest : BackendTest {
    std::unique_ptr<TestClient> me;
    StoredPlayer* player = nullptr;
    Things things;

    OldPlayerTest() {
        Clock::SetUtcNow(DateTime::Of(2026, 12, 30, 9));  // when she was saved
        auto saved = nlohmann::ordered_json::parse(Files::Read("tests/backend/old-player.json").value());
        for (auto& record : saved["players"])
            for (const char* texts : {"sections", "documents"})
                if (record.contains(texts))
                    for (auto& text : record[texts]) text = text.dump();
        backend.reset();
        try {
            Database database(folder + "/records.db");
            for (const auto& [table, records] : saved.items())
                for (const auto& [id, record] : records.items())
                    database.Run("INSERT INTO " + table + " (id, value) VALUES (?, ?)",
                                 {id, record.is_string() ? record.get<std::string>() : record.dump()});
        } catch (const std::exception& error) {
            throw std::runtime_error(
                "Players lose everything: earlier versions have other tables or columns. " +
                std::string(error.what()));
        }
        Restart();
        player = backend->Game().Players().Find("ANN");
        if (!player)
            throw std::runtime_error("Players lose everything: records.db isn't read, or not their record.");
        me = std::make_unique<TestClient>(*this, "97d41678-e4ae-4225-88f7-51dec441ea18");
        if (me->id != player->id)
            throw std::runtime_error("Players lose everything: the login of their device isn't found.");
    }

    Amounts Possessions() const {
        Amounts all;
        for (const auto& [code, amount] : player->currencies) all[code] += amount;
        for (const auto& [id, item] : player->items) all[item.ItemId] += item.FindRemainQuantity();
        return all;
    }
    void Has(const std::string& kind, const std::string& name) { things[{kind, name}] = {kHas, {}}; }

    /// Claims something, and notes what it has brought. Returns false if it was refused.
    template <class Question>
    bool Claim(const std::string& kind, const std::string& name, const Question& question) {
        static const std::set<int> claimed{
            NetAPIErrorCode::ALREADY_CLAIMED_REWARD, NetAPIErrorCode::QUEST_CLAIMED,
            NetAPIErrorCode::HALL_OF_FAME_CLAIM_ALREADY, NetAPIErrorCode::HERO_GOT_STORY_REWARD};
        const Amounts before = Possessions();
        const int error = me->ErrorOf(question);
        if (claimed.contains(error)) things[{kind, name}] = {kHasClaimed, {}};
        if (error) return false;
        Thing& thing = things[{kind, name}] = {kCanClaim, {}};
        for (const auto& [item, amount] : Possessions())
            if (const int gained = amount - (before.contains(item) ? before.at(item) : 0); gained > 0)
                thing.worth[item] = gained;
        return true;
    }

    void LookAround() {
        for (const auto& [id, item] : player->items) {
            if (const auto* skin = Tables::configHeroSkin->GetConfigByItemId(item.ItemId))
                Has("skin", skin->name);
            else if (Tables::configHero->GetConfigRecordByCatalogId(item.ItemId))
                Has("hero", fmt::format("{} of level {}, tier {}+{}", item.ItemId, PFHero::GetLevel(item),
                                        PFHero::GetTier(item, ItemRarity{}), PFHero::GetDivision(item)));
            else if (Tables::configGear->GetGearByCatalogId(item.ItemId))
                Has("gear",
                    fmt::format("{} with {} stars, for {}, with stone {}", item.ItemId, PFGear::GetStar(item),
                                ToString(PFGear::GetRaceBonus(item)), PFGear::GetEnhanceStone(item)));
            if (const int level = PFHero::GetSignatureLevel(item); level > 0)
                Has("signature item", fmt::format("of {}, level {}", item.ItemId, level));
        }
        struct Statistics : PFStatistic {
            using PFStatistic::MemberOf;
        };
        for (const auto& [name, value] : player->statistics)
            if (Statistics::MemberOf(name) || name == ToString(CacheDataType::TrailAscension_Leaderboard))
                Has("statistic", name);
        struct Currencies : PFCurrency {
            using PFCurrency::MemberOf;
        };
        for (const auto& [code, amount] : player->currencies)
            if (Currencies::MemberOf(code)) Has("currency", code);
        if (auto tutorial = FromJson<TutorialNetworkData>(player->documents.Get(PFPlayerDataKey::TUTORIAL)))
            Has("tutorial", fmt::format("done up to step {}", tutorial->stepCompleted));
        for (const PrivateMail& letter : player->Document<List<PrivateMail>>(PFPlayerDataKey::INBOX))
            Has("letter", letter.title);
        for (const auto& [id, talk] : player->Document<Whispers>(PFPlayerDataKey::WHISPER))
            Has("whispers", "with " + std::string(talk->guestName));
        for (const auto& [hero, skin] :
             player->Section<KeyEquippedGear>(SyncEntityName::EQUIPPED_GEAR).EquippedSkin)
            if (const auto* row = Tables::configHeroSkin->GetConfigRecordById(skin)) {
                const auto* wearer = Tables::configHero->GetConfigRecordById(row->heroId);
                if (wearer && player->items[hero].ItemId == wearer->catalogId) Has("worn skin", row->name);
            }
        for (const OwnGameServer& server : kGameServers) Has("game server", std::to_string(server.id));
        if (const auto* frame = Tables::configAvatarFrame->GetConfigById(player->Statistic("frame")))
            Has("frame", frame->itemId);
        for (const auto* feature : Tables::configFeatureUnlock->Records())
            if (feature->IsUnlockedByCurrentStage(player->Statistic("stage")))
                Has("feature", feature->feature);
        for (const StoredPlayer* friendly : Relations::FriendsOf(*player, backend->Game().Players()))
            Has("friend", friendly->displayName);
        if (const StoredClan* clan = backend->Game().AllClans().Of(*player))
            for (const auto& member : clan->clan.members)
                Has("clan", fmt::format("{} with {} as {}", clan->Info().name, member->displayName,
                                        ToString(member->role)));
        PlayerStore& players = backend->Game().Players();
        if (GrandTournamentSeason::Now(players).HasPlaced(1, player->id)) Has("victory", "grand tournament");
        const std::string first = "\"lc\":{\"0\":\"BOB\"";
        if (PublishedBoards::HallOfFame(1, players).find(first) != first.npos)
            Has("place in the hall of fame", "Bob");
    }

    /// Logs in as a player who has lost her device. Each of these ways opens her account.
    void LogInElsewhere() {
        const std::pair<const char*, Json> ways[] = {
            {"LoginWithEmailAddress", {{"Email", "ann@home"}, {"Password", "moonlight"}}},
            {"LoginWithAndroidDeviceID", {{"AndroidDeviceId", "ann"}}},
            {"LoginWithIOSDeviceID", {{"DeviceId", "ann"}}},
            {"LoginWithGoogleAccount", {{"ServerAuthCode", "ann"}}},
            {"LoginWithFacebook", {{"AccessToken", "ann"}}},
            {"LoginWithOpenIdConnect", {{"IdToken", "ann"}}},
            {"LoginWithGameCenter", {{"PlayerId", "ann"}}}};
        for (const auto& [operation, secrets] : ways)
            if (Ask(operation, secrets).value("PlayFabId", "") == "ANN") Has("account opened by", operation);
    }

    void ClaimAll() {
        for (const auto& mail : player->Section<UndefinedMails>().Mails) {
            if (Translate(mail->Name) != mail->Name) Has("text of the mail", mail->Name);
            Claim("mail", mail->Name, MailBoxClaimRequest{.idOfMail = mail->Id});
        }
        for (const auto& quest : player->Section<QuestLineModel>(SyncEntityName::PROGRESS_QUEST).quests)
            if (const auto* row = Tables::ConfigQuest->GetConfigById(quest->Id())) {
                Has("goal", row->name);
                if (quest->IsClaimed())
                    Claim("goal", fmt::format("{} {}", row->name, row->need),
                          QuestClaimRewardRequest{.lineName = "progress", .questId = row->id});
            }
        for (const char* hero : {"wukong", "medusa"})
            Claim("story", hero, HeroClaimStoryRewardRequest{.heroInstanceId = hero});
        for (const PassKind& kind : PassKind::All())
            for (int level = 1; level <= player->Section<BattlePass>(kind.entity).TotalLevel(); ++level) {
                const std::string name = fmt::format("level {}", level);
                Claim(kind.Alias() + " pass", name,
                      ClaimBattlePassRewardRequest{.alias = kind.Alias(), .freeList = {level}});
                Claim(kind.Alias() + " pass, paid,", name,
                      ClaimBattlePassRewardRequest{.alias = kind.Alias(), .paidList = {level}});
            }
        for (const auto* row : Tables::ConfigInvestmentPack->Records())
            Claim("investment", fmt::format("for chapter {}", row->requireChapter),
                  ClaimInvestmentPackRewardRequest{.recordId = row->id});
        for (int level = 1; level <= player->Statistic("vipLevel"); ++level)
            Claim("VIP gift", fmt::format("of level {}", level), ClaimVipRewardRequest{.level = level});
        for (const HallOfFameBoard& board : HallOfFameBoard::All())
            for (int step = 0; step < std::ssize(board.Steps()); ++step)
                Claim("hall of fame", fmt::format("{} {}", ToString(board.type), board.Steps()[step].first),
                      HallOfFameRewardRequest{.rewardType = board.rewardType, .claimIndex = step});
        for (int day = 1; day <= 7; ++day)
            Claim("newcomers' calendar", fmt::format("day {}", day), ClaimNewComerLoginRequest{.day = day});
    }

    /// Fetches what she has paid for in the store, but hasn't got yet.
    void FetchPurchases() {
        std::vector<Text> products;
        for (const auto& [id, item] : player->items)
            if (item.ItemId.starts_with("com.")) products.push_back(item.ItemId);
        for (const Text& product : products) {
            if (Claim("purchase", product, ClaimGemShopRequest{.productId = product}) ||
                Claim("purchase", product, ClaimSkinPackRequest{.productId = product}))
                continue;
            for (const auto* pack : Tables::ConfigBeginnerAndAdvancePack->Records())
                if (pack->productId == std::string_view(product))
                    Claim("purchase", product,
                          ClaimBeginnerOrAdvancePackRequest{
                              .productId = product,
                              .merchantType = static_cast<int>(MerchantShopType::WEEKLY_OFFER),
                              .merchantItemId = pack->id});
        }
    }
};

TEST_F(OldPlayerTest, LosesNothing) {
    ASSERT_EQ(me->Connect(), 0);
    LookAround();
    LogInElsewhere();
    ClaimAll();
    FetchPurchases();
    for (const char* day : {"on the last day", "on the day after"}) {
        const int today = player->Section<DailyLoginReward>().CurrentDayIndex;
        Claim("daily login", day, ClaimDailyLoginRequest{.day = today});
        Clock::SetUtcNow(Clock::UtcNow().AddDays(1));
        backend->Update();
    }
    const std::string losses =
        FindLosses(ReadThings(Files::Read("tests/backend/old-player.tsv").value_or("")), things);
    Files::Write("build/old-player.tsv", WriteThings(things));
    if (!losses.empty())
        ADD_FAILURE() << losses << "If this is what you want:  cp build/old-player.tsv tests/backend/";
}

}  // namespace
}  // namespace talvenor::backend

// Simulates players who play for days: tools/journey explains how to use it.

#include <fmt/core.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <optional>
#include <random>
#include <span>
#include <sstream>

#include "PictureSheet.h"
#include "Traveller.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/FinishedBattle.h"
#include "battle/flow/UnitLoader.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "engine/Loop.h"
#include "engine/draw/Painter.h"
#include "engine/io/Files.h"
#include "engine/io/Settings.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/ConfigSkillLevel.h"
#include "model/config/ConfigTower.h"
#include "model/config/GameConfigManager.h"
#include "model/data/SyncEntityName.h"
#include "model/events/LoginRewards.h"
#include "model/items/GiftPack.h"
#include "model/modes/BountyHunter.h"
#include "model/modes/IdleTime.h"
#include "model/modes/QuestLineModel.h"
#include "model/modes/TowerKind.h"
#include "model/modes/TrailAscensionInfo.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "model/net/messages/MailMessages.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/BattlePass.h"
#include "model/social/FriendExplore.h"
#include "model/social/GiftMails.h"
#include "platform/PlatformUtils.h"

using namespace talvenor;
using namespace talvenor::journey;
using Entity = SyncEntityName;

namespace {

/// A folder for the files of a run, which is removed at its end.
struct Folder {
    std::string path = "/dev/shm/journey-" + std::to_string(getpid());
    ~Folder() { std::filesystem::remove_all(path); }
};

const DateTime kBegin = DateTime::Of(2026, 1, 5, 7);  // a Monday

// --- Days of a player

void PrintDay(const Traveller& one, int number) {
    const Traveller::Day& day = one.day;
    const std::string won = day.firstTries ? fmt::format("{}%", 100 * day.firstWins / day.firstTries) : "-";
    fmt::print("{}\t{}\t{}\t{}\t{}\t{}\t{}\t{:.0f}\t{}\t{}\t{}\t{}\t{}\t{}\t{} at {}'\n", one.habit.name,
               number, one.Stage(), one.Power(), PowerOfStage(one.Stage()), day.fights, won,
               day.seconds / static_cast<float>(std::max(day.fights, 1)), one.Has("GO"), one.Has("HX"),
               one.Has("HE"), one.Has("GE"), one.Statistic("towerLevel"), day.lacks, one.first.stage,
               one.first.minute);
    std::fflush(stdout);
}

/// Prints what each command has paid a player on a day, and the price of his team's next level.
void PrintIncome(const Traveller& one, int number) {
    const char* kind = one.habit.name;
    for (const auto& [command, sums] : one.day.ledger) {
        std::string sum;
        for (const auto& [what, booked] : sums)
            if (booked.earned) sum += fmt::format(" {} {}", booked.earned, what);
        if (!sum.empty()) fmt::print(stderr, "{} day {} {}:{}\n", kind, number, command, sum);
    }
    int level = 0, gold = 0, elixir = 0;
    for (const auto& hero : one.Team()) {
        const auto* next = GameConfigManager::ConfigLevelUpHeroRequire->GetRecordByIndex(hero->level + 1);
        if (next) gold += next->Gold, elixir += next->HeroExp;
        level = std::max(level, hero->level);
    }
    fmt::print(stderr, "{} day {} next level after {}: {} GO {} HX\n", kind, number, level, gold, elixir);
}

/// Prints sums over all days: how long the player fought, where he lost, and how far he came in the dungeon.
void PrintSums(const Traveller& one) {
    const char* kind = one.habit.name;
    for (const auto& [chapter, fought] : one.chapters)
        fmt::print(stderr, "{} fights {} s on average in chapter {}\n", kind, fought.second / fought.first,
                   chapter);
    for (const auto& [stage, lost] : one.walls)
        fmt::print(stderr, "{} lost {} times at {}\n", kind, lost, stage);
    for (const auto& [floor, times] : one.dungeonFloors)
        fmt::print(stderr, "{} finished floor {} of the dungeon {} times\n", kind, floor, times);
}

/// Saves the player, so that somebody can play on where he has ended.
void Keep(StoredPlayer player, const std::string& kind) {
    player.documents = {{"Tutorial", R"({"stepCompleted": 99999, "firstLose": 0})"}};
    player.sections.Remove(Entity::CLAN_INFO);  // his clan isn't saved with him
    player.session.Map::Remove("house asked");  // nor are his friends: others will ask him
    Files::Write("build/journey/" + kind + "/talvenor/NewPlayer.json", ToJson(player));
}

int Live(const std::string& kind, int days, int seed) {
    const auto habit = std::ranges::find(Habit::kAll, kind, &Habit::name);
    if (habit == Habit::kAll.end()) return fmt::print(stderr, "nobody is {}\n", kind), 2;
    const Folder folder;
    backend::PlayerStore players(folder.path);
    World world(players, kBegin);
    Traveller one(world, *habit, seed);
    fmt::print(
        "kind\tday\tstage\tpower\tenemies\tfights\tfirst "
        "try\tseconds\tgold\telixir\tessence\tgems\ttower\tlacks\tfirst defeat\n");
    std::map<int, std::pair<int, int>> firstTries;  // won and fought, by week
    int stood = 0, longest = 0;                     // days at one stage, with enemies ahead
    for (int day = 1; day <= days; ++day) {
        const int before = one.Stage();
        one.Live();
        stood = one.Stage() == before && PowerOfStage(before) ? stood + 1 : 0;
        longest = std::max(longest, stood);
        auto& [won, tried] = firstTries[(day + 6) / 7];
        won += one.day.firstWins, tried += one.day.firstTries;
        PrintDay(one, day);
        if (day == 1 || day == 3 || day == 10 || day == 30) PrintIncome(one, day);
    }
    fmt::print(stderr, "{} stood still for {} days at most\n", kind, longest);
    for (const auto& [week, tries] : firstTries)
        fmt::print(stderr, "{} won {} of {} first tries in week {}\n", kind, tries.first, tries.second, week);
    PrintSums(one);
    Keep(one.Record(), kind);
    return 0;
}

// --- Heroes and stages

/// Returns random fighters by slot, as those of a campaign stage stand: three close by, the others behind.
Heroes AnyTeam(std::mt19937& lot, int size, const std::function<BattleHeroInfo()>& grown) {
    constexpr int kFront = 3;
    static const auto known = [] {
        std::array<std::vector<int>, 2> ids;  // who fights close by, and who from afar
        for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records())
            if (!hero->unableSummon) ids[hero->rangeType].push_back(hero->id);
        return ids;
    }();
    auto heroes = known;
    for (auto& ids : heroes) std::ranges::shuffle(ids, lot);
    Heroes team = kEmpty;
    for (int slot = 0; slot < size; ++slot) {
        team.push_back(std::make_shared<BattleHeroInfo>(grown()));
        team.back()->idx = slot;
        team.back()->id = heroes[slot >= kFront][slot];
    }
    return team;
}

/// Switches off the help of the first chapters, with which the player would win nine of ten even fights.
void LeaveBeginnersHelpBehind() {
    static const auto player = std::make_shared<ClientDataPlayer>("veteran");
    player->Statistic.Stage = 3001;
    SetPlayerMe(player);
}

/// Counts how many fights each hero's teams win against others of the same level. With a name, only counts
/// those of this hero.
int TryHeroes(int fights, const std::string& wanted) {
    const auto nameOf = [](const auto& hero) -> const std::string& {
        return GameConfigManager::configHero->GetConfigRecordById(hero->id)->name;
    };
    if (!wanted.empty() && !GameConfigManager::configHero->Find(&ConfigHeroRecord::name, wanted))
        return fmt::print(stderr, "There is no hero {}.\n", wanted), 1;
    LeaveBeginnersHelpBehind();
    std::map<std::string, std::pair<int, int>> shares;  // victories and fights
    int own = 0, all = 0;                               // victories of the player's side, and all fights
    for (int fight = 0; fight < fights; ++fight) {
        std::mt19937 lot(fight);
        const auto grown = [] { return BattleHeroInfo{.level = 160, .tier = 4}; };
        const Heroes teams[] = {AnyTeam(lot, 7, grown), AnyTeam(lot, 7, grown)};
        const auto has = [&](const Heroes& team) { return std::ranges::count(team, wanted, nameOf) > 0; };
        if (!wanted.empty() && !has(teams[0]) && !has(teams[1])) continue;
        const auto battle = Traveller::Fight(teams[0], GameMode::CAMPAIGN, fight,
                                             [&] { UnitLoader::LoadEnemyFromList(teams[1]); });
        own += battle->result == BattleResult::WIN, ++all;
        for (const int side : {0, 1})
            for (const auto& hero : teams[side]) {
                auto& [won, fought] = shares[nameOf(hero)];
                won += (battle->result == BattleResult::WIN) == (side == 0), ++fought;
            }
    }
    for (const auto& [name, share] : shares)
        if (wanted.empty() || name == wanted) fmt::print("{} {}\n", name, 100 * share.first / share.second);
    fmt::print(stderr, "the player's side won {} of {} fights\n", own, all);
    return 0;
}

/// Counts how many fights a team wins because one of its heroes has the next level of a skill. Its enemies
/// are the same heroes without that level. Both sides have it in turn, so a level that changes nothing wins
/// half of the fights. `wanted` is a hero or one of his skills.
int TryLevels(const std::string& wanted, int pairs, int size) {
    const auto heroes = GameConfigManager::configHero->Records();
    const auto hero = std::ranges::find_if(heroes, [&](const ConfigHeroRecord* one) {
        return !one->unableSummon && (one->name == wanted || std::ranges::count(one->abilities(), wanted));
    });
    if (hero == heroes.end()) return fmt::print(stderr, "There is no hero or skill {}.\n", wanted), 1;
    const int id = (*hero)->id;
    LeaveBeginnersHelpBehind();

    // When the fight begins, the level of a unit decides which skills it gets. Its stats are already known
    // then. So the tried hero first has level 160 as all others, and changes to one of these levels at that
    // moment.
    constexpr double kEnough = 51;  // one more fight of 100
    constexpr int kWithout = 1, kWith = 2, kLater = 3;
    const auto* row = GameConfigManager::configSkillLevel->GetConfigRecordByRarity((*hero)->GetHeroRarity());
    auto& required = const_cast<ConfigSkillLevelRecord*>(row)->levels;
    const auto fight = [&](const Heroes& team, int chance, bool isPlayers) {
        const auto battle = Traveller::Fight(team, GameMode::CAMPAIGN, chance, [&] {
            UnitLoader::LoadEnemyFromList(team);
            Messages::Of(MessageType::OnBattlePhase).Add(GameManager::instance, [&] {
                for (const auto& unit : GameManager::instance->heroesManager->listHeroOnBoard)
                    if (unit->Character()->Id() == id)
                        unit->Character()->level = unit->IsPlayer() == isPlayers ? kWith : kWithout;
            });
        });
        return (battle->result == BattleResult::WIN) == isPlayers;
    };
    for (const size_t skill : {0, 1}) {
        const std::string name = (*hero)->abilities()[skill];
        if (wanted != name && wanted != (*hero)->name) continue;
        for (auto& levels : required) std::ranges::fill(levels, kWithout);
        for (size_t level = required[skill].size(); level > 0; --level) {
            required[skill][level - 1] = kWith;
            std::mt19937 lot(1);
            int pair = 0, won = 0, uneven = 0;
            double share = 0,
                   chance = 0;  // of 100 fights: those won, and how many more or less may be chance
            do {
                Heroes team;
                do team = AnyTeam(lot, size, [] { return BattleHeroInfo{.level = 160, .tier = 4}; });
                while (std::ranges::none_of(team, [&](const auto& one) { return one->id == id; }));
                const int both = fight(team, pair, true) + fight(team, pair, false);
                won += both, uneven += both != 1, ++pair;
                share = 50.0 * won / pair, chance = 50 * std::sqrt(uneven) / pair;
            } while (pair < pairs && (pair < 300 || std::abs(share - kEnough) < 3 * chance));
            fmt::print("{} {}: {:.1f} +- {:.1f}{}\n", name, level, share, chance,
                       share < kEnough ? ", too little" : "");
            std::fflush(stdout);
            required[skill][level - 1] = kLater;
        }
    }
    return 0;
}

/// Returns the enemies of the campaign and of the towers, by the names of their fights in enemies.txt.
std::map<std::string, HeroTeam> AllEnemies() {
    std::map<std::string, HeroTeam> all;
    for (const auto* stage : GameConfigManager::configCampaignChapter->Records()) {
        const std::string name = fmt::format("{}-{}", stage->id / 100, stage->id % 100);
        all[name] = stage->listEnemyInfo;
        int team = 0;
        for (const HeroTeam& enemies : stage->listEnemyIdGroupStage)
            all[fmt::format("{} team {}", name, ++team)] = enemies;
    }
    for (const TowerKind& tower : TowerKind::All())
        for (const auto* floor : (*tower.floors)->Records()) {
            const std::string name = fmt::format("tower {}", floor->level);
            const bool isOfRace = tower.race != TowerRace::Normal;
            all[isOfRace ? fmt::format("{} {}", ToString(tower.race), name) : name] = floor->listEnemyInfo;
        }
    return all;
}

/// Counts how many fights teams of any heroes win in stages of the campaign and of towers. The levels and
/// ranks of these heroes are those of enemies at about the same level.
int TryStages(int fights, std::span<const std::string> names) {
    LeaveBeginnersHelpBehind();
    const auto all = AllEnemies();
    for (const std::string& name : names) {
        const auto stage = all.find(name);
        if (stage == all.end() || stage->second.empty())
            return fmt::print(stderr, "There is no stage {}.\n", name), 1;
        const HeroTeam& enemies = stage->second;
        const int level = enemies.At(0).second->level;
        constexpr int kNearby = 3;
        Heroes equals = kEmpty;
        for (const auto& [other, team] : all)
            for (const auto& [slot, hero] : team)
                if (std::abs(hero->level - level) <= kNearby) equals.push_back(hero);
        int won = 0;
        for (int fight = 0; fight < fights; ++fight) {
            std::mt19937 lot(fight);
            const auto team = AnyTeam(lot, enemies.Count(), [&] { return *equals[lot() % equals.size()]; });
            const auto battle = Traveller::Fight(team, GameMode::CAMPAIGN, fight,
                                                 [&] { UnitLoader::LoadEnemyFromList(enemies); });
            won += battle->result == BattleResult::WIN;
        }
        fmt::print("{}\t{}\n", name, 100 * won / fights);
    }
    return 0;
}

// --- Their curves

using Run = std::map<std::string, std::vector<std::vector<double>>>;  // rows by kind

Run Read(const std::string& file) {
    Run run;
    std::ifstream lines(file);
    std::string line;
    for (std::getline(lines, line); std::getline(lines, line);) {
        std::istringstream cells(line);
        std::string kind, cell;
        std::getline(cells, kind, '\t');
        auto& row = run[kind].emplace_back();
        while (std::getline(cells, cell, '\t')) {
            const auto& rows = run[kind];
            const bool isAsBefore = cell == "-" && rows.size() > 1;  // nothing to count on this day
            row.push_back(isAsBefore ? rows[rows.size() - 2][row.size()] : std::atof(cell.c_str()));
        }
    }
    return run;
}

int DrawCurves(const std::string& before, const std::string& now) {
    constexpr std::pair<const char*, int> kMeasures[] = {{"stage", 1},        {"power", 2},
                                                         {"first try, %", 5}, {"seconds of a fight", 6},
                                                         {"gold", 7},         {"elixir", 8}};
    constexpr Color kColors[] = {{0.2f, 0.7f, 1}, {1, 0.6f, 0.1f}, {0.9f, 0.3f, 0.7f}, {0.4f, 0.8f, 0.3f}};
    constexpr float kWide = 600, kHigh = 300, kGap = 60;
    const Run runs[] = {Read(before), Read(now)};
    const auto draw = [&](Painter& painter) {
        painter.Rectangle({0, 0, painter.Size().x, painter.Size().y}, {0.1f, 0.1f, 0.15f});
        float bottom = painter.Size().y;
        for (const auto& [name, column] : kMeasures) {
            bottom -= kHigh + kGap;
            double most = 1, days = 1;
            for (const Run& run : runs)
                for (const auto& [kind, rows] : run)
                    for (const auto& row : rows)
                        most = std::max(most, row[column]), days = std::max(days, row[0]);
            for (int side : {0, 1}) {
                const float left = kGap / 2 + static_cast<float>(side) * (kWide + kGap);
                const char* when = side ? "now" : "before";
                painter.Text(fmt::format("{}, {}: up to {:.0f}", name, when, most),
                             {left, bottom + kHigh, kWide, kGap * 0.8f}, {.size = 28});
                painter.Rectangle({left, bottom, kWide, kHigh}, {0.18f, 0.18f, 0.25f});
                for (size_t i = 0; i < Habit::kAll.size(); ++i) {
                    const auto found = runs[side].find(Habit::kAll[i].name);
                    if (found == runs[side].end()) continue;
                    std::optional<Vector2> from;
                    for (const auto& row : found->second) {
                        const Vector2 to{left + static_cast<float>(row[0] / days) * kWide,
                                         bottom + static_cast<float>(row[column] / most) * kHigh};
                        if (from) painter.Line(*from, to, 4, kColors[i]);
                        from = to;
                    }
                    painter.Text(found->first,
                                 {left, bottom + kHigh - 34 * static_cast<float>(i + 1), 150, 34},
                                 {.size = 26, .color = kColors[i]});
                }
            }
        }
    };
    WritePicture("build/journey/curves.png",
                 *DrawPicture(static_cast<int>(2 * (kWide + kGap)),
                              static_cast<int>(std::size(kMeasures) * (kHigh + kGap)), draw));
    return 0;
}

// --- The calendar

/// A date in a player's record by which the server renews something.
struct Promise {
    const char* what;
    DateTime (*until)(const StoredPlayer& player);
};
template <int entity, auto Member, class Section>
DateTime DateOf(const StoredPlayer& player) {
    return player.Section<Section>(entity).*Member;
}
constexpr Promise kPromises[] = {
    {"daily quests", DateOf<Entity::DAILY_QUEST, &QuestLineModel::expiredAt, QuestLineModel>},
    {"weekly quests", DateOf<Entity::WEEKLY_QUEST, &QuestLineModel::expiredAt, QuestLineModel>},
    {"bounties", DateOf<Entity::BOUNTY_QUEST, &BountyHunter::refreshAt, BountyHunter>},
    {"exploring", DateOf<Entity::FRIEND_EXPLORE, &FriendExplore::refreshAt, FriendExplore>},
    {"heroic pass", DateOf<Entity::BATTLE_PASS_HEROIC, &BattlePass::endAt, BattlePass>},
    {"crusade pass", DateOf<Entity::BATTLE_PASS_CRUSADE, &BattlePass::endAt, BattlePass>},
    {"glorius pass", DateOf<Entity::BATTLE_PASS_GLORIUS, &BattlePass::endAt, BattlePass>},
    {"trail", DateOf<Entity::TRAIL_ASCENSION, &TrailAscensionInfo::nextReset, TrailAscensionInfo>}};

/// A player with a card, a subscription and a place in the arena, who counts what his mails bring.
struct Subscriber : Client {
    using Client::Client;
    std::map<Text, int> mails, gems;  // by what they are for

    void Subscribe() {
        constexpr const char *kCard = "com.orlent.talvenor.smallmonthlycard",
                             *kProduct = "com.orlent.talvenor.subscription1";
        if (!Buy(kCard, ClaimMonthlyCardRequest{.productId = kCard}) ||
            !Buy(kProduct, SubscriptionRequest{.productId = kProduct}) || !Do(ArenaActiveRankRequest{}))
            throw std::runtime_error("the monthly card or the subscription can't be bought");
        world.Change(record, [&] { record.statistics["stage"] = kStage; });
        TakeMails();
    }
    void TakeMails() {
        for (const auto& mail : record.Section<UndefinedMails>(Entity::UNDEFINED_MAILS).Mails) {
            const int before = record.currencies.Get("GE");
            Do(MailBoxClaimRequest{.idOfMail = mail->Id});
            gems[mail->Name] += record.currencies.Get("GE") - before;
            ++mails[mail->Name];
        }
    }
    static constexpr int kStage = 901;
};

/// Two subscribers: one stays connected, the other is away from the third day on. Nothing renews early, late
/// or twice, and in the end both have got what they had paid for.
class Calendar {
public:
    int Keep(int days) {
        for (const auto& one : {here_, gone_}) one->LogIn(), one->Subscribe();
        world_.GoOn(kBegin.AddDays(2), [this] { Look(); });
        gone_->TakeMails();
        gone_->LogOut();
        world_.GoOn(kBegin.AddDays(days), [this] { Look(); });
        gone_->LogIn();
        gone_->TakeMails();
        for (const char* paidFor : {"UI_SUBSCRIPTION", "UI_MONTHLY_CARD_1"})
            if (here_->gems[paidFor] != gone_->gems[paidFor]) Blame(paidFor, "pays less to who was away");
        if (here_->mails["UI_MAIL_ARENA_DAY"] != days) Blame("arena", "doesn't pay once a day");
        for (const auto& [name, count] : here_->mails)
            fmt::print("{}: {} mails, {} gems\n", std::string(name), count, here_->gems[name]);
        return faults_ > 0;
    }

private:
    void Blame(std::string_view what, const char* fault) {
        ++faults_;
        fmt::print("{} {}: {}\n", world_.Now().Format("yyyy-MM-dd HH:mm"), what, fault);
    }
    void Look() {
        const DateTime now = world_.Now();
        for (const Promise& promise : kPromises) {
            const DateTime until = promise.until(here_->record);
            const DateTime before = std::exchange(promised_[promise.what], until);
            if (until <= now) Blame(promise.what, "not renewed");
            if (until != before && now < before) Blame(promise.what, "renewed early");
        }
        for (const auto& [entity, json] : here_->record.sections)
            if (std::exchange(here_->sections[entity], json) != json)
                Blame(Entity::Names().NameOf(entity), "the client does not know of it");
        here_->TakeMails();
        if (const int minute = now.Hour() * 60 + now.Minute(); minute == 12 * 60) {
            const auto logins = here_->record.Section<DailyLoginReward>(Entity::DAILY_LOGIN_REWARD);
            TakeOnce("daily login", ClaimDailyLoginRequest{.day = logins.CurrentDayIndex});
            TakeOnce("fast reward", ClaimFastRewardRequest{});
            here_->Do(UpdateAdsFastRewardStatsRequest{.forwardMinutes = 60, .maxDaily = 1});
            TakeOnce("video's fast reward", ClaimAdsFastRewardRequest{});
            // Asks for one video a day, as the publisher's clients do.
            TakeOnce("video's gems",
                     ClaimFreeGemRequest{.nextClaimAt = now.AddDays(1), .flagReset = true, .gemRequest = 20});
        } else if (minute == 24 * 60 - 1) {
            here_->Do(CampaignStageBeginRequest{.playerStage = Subscriber::kStage});
        } else if (minute == 1 && !here_->Do(CampaignStageCompletedRequest{.result = BattleResult::LOSE})) {
            Blame("campaign", "midnight has ended a fight");
        }
    }
    void TakeOnce(const char* what, const auto& request) {
        if (!here_->Do(request)) Blame(what, "not open again");
        if (here_->Do(request)) Blame(what, "open twice a day");
    }

    const Folder folder_;
    backend::PlayerStore players_{folder_.path};
    World world_{players_, kBegin};
    const std::shared_ptr<Subscriber> here_ = std::make_shared<Subscriber>(world_, "here"),
                                      gone_ = std::make_shared<Subscriber>(world_, "gone");
    std::map<std::string, DateTime> promised_;
    int faults_ = 0;
};

}  // namespace

int main(int count, char** arguments) {
    const std::vector<std::string> words(arguments + 1, arguments + count);
    const auto number = [&](size_t place, int otherwise) {
        return place < words.size() ? std::atoi(words[place].c_str()) : otherwise;
    };
    if (words.empty()) return 2;
    PlatformUtils::isHeadless = true;
    GameConfigManager::LoadAll();
    Settings::Set("api.secret", "journey");
    SeedAll(number(2, 1));
    const std::string hero = words.size() > 1 && number(1, 0) == 0 ? words[1] : "";
    const int code = words[0] == "curves"     ? DrawCurves(words.at(1), words.at(2))
                     : words[0] == "heroes"   ? TryHeroes(hero.empty() ? number(1, 4000) : 4000, hero)
                     : words[0] == "levels"   ? TryLevels(hero, number(2, 2500), number(3, 7))
                     : words[0] == "stages"   ? TryStages(number(1, 10), std::span(words).subspan(2))
                     : words[0] == "calendar" ? Calendar().Keep(number(1, 31))
                                              : Live(words[0], number(1, 30), number(2, 1));
    Loop::Quit();
    return code;
}

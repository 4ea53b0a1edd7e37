// Attacks the game server with requests that are well-formed but make little sense, and looks for what must
// never happen: a crash, a negative balance, endless gems. The attackers are a new, an advanced and a rich
// player.
//
//     hostile-players [--seconds 5] [--seed 1] [--report]
//
// --report prints how often the server accepted each command. The program finds all requests in their
// descriptions, so it also sends new ones.

#include <fmt/core.h>
#include <spdlog/spdlog.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <limits>
#include <map>
#include <nlohmann/json.hpp>
#include <set>

#include "Answers.h"
#include "ClanWars.h"
#include "Clans.h"
#include "ComputerPlayers.h"
#include "PlayerStore.h"
#include "Receipts.h"
#include "Secrets.h"
#include "answers/DungeonFloors.h"
#include "engine/core/Log.h"
#include "engine/describe/Description.h"
#include "engine/describe/Enum.h"
#include "engine/describe/Raw.h"
#include "engine/math/Random.h"
#include "engine/text/Strings.h"
#include "engine/time/Clock.h"
#include "foundation/UtcTime.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/config/ConfigMiscItem.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/DungeonMode.h"
#include "model/modes/MatrixMode.h"
#include "model/modes/TrailAscensionInfo.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/net/messages/DungeonMessages.h"
#include "model/net/messages/FormationMessages.h"
#include "model/net/messages/MatrixMessages.h"
#include "model/net/messages/TrailAscensionMessages.h"

#if defined(__SANITIZE_ADDRESS__)
#include <sanitizer/common_interface_defs.h>
#endif

using namespace talvenor;
using namespace talvenor::backend;
using Json = nlohmann::json;

namespace {

Random chance;
bool OneIn(int times) { return chance.Int(0, times) == 0; }
template <class List>
auto& AnyOf(List& list) {
    return std::begin(list)[chance.Int(0, static_cast<int>(std::size(list)))];
}

std::string lastRequest;  // helps to find out what went wrong

// --- What a client could know

/// Values that the game uses itself, by the name of the column or member that holds them.
class RealValues {
public:
    void Learn(const std::string& name, const std::string& value) {
        if (value.empty() || value.size() > 200) return;
        auto& known = byName_[ToLower(name)];
        if (known.size() < 400)
            known.push_back(value);
        else
            AnyOf(known) = value;
    }
    void Learn(const std::string& name, const Json& json) {
        if (json.is_object()) {
            for (const auto& [key, value] : json.items()) {
                if (!key.empty() && !std::isalpha(static_cast<unsigned char>(key[0]))) Learn("id", key);
                Learn(key, value);
            }
        } else if (json.is_array()) {
            for (const Json& value : json) Learn(name, value);
        } else if (json.is_string()) {
            const auto& text = json.get_ref<const std::string&>();
            if (text.starts_with('{') || text.starts_with('['))
                Learn(name, Json::parse(text, nullptr, false));
            else
                Learn(name, text);
        } else if (json.is_number()) {
            Learn(name, json.dump());
        }
    }
    void LearnTables(const std::string& folder) {
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            if (file.path().extension() != ".tsv") continue;
            std::ifstream lines(file.path());
            std::string line;
            std::getline(lines, line);
            const auto columns = Split(line, '\t');
            const std::vector<std::string> names(columns.begin(), columns.end());
            while (std::getline(lines, line)) {
                const auto cells = Split(line, '\t');
                for (size_t i = 0; i < std::min(names.size(), cells.size()); ++i)
                    Learn(names[i], std::string(cells[i]));
            }
        }
    }
    /// Returns a known value for a member of a request. Most members have the name of what they refer to, or
    /// end with it: heroInstanceId.
    const std::string& For(std::string_view member) {
        static const std::string none;
        const std::string name = ToLower(member);
        auto& [known, fitting] = fitting_[name];
        if (std::exchange(known, byName_.size()) != byName_.size()) {
            fitting.clear();
            for (const auto& [key, values] : byName_)
                if (name.find(key) != name.npos || key.find(name) != key.npos) fitting.push_back(&values);
        }
        return fitting.empty() ? none : AnyOf(*AnyOf(fitting));
    }

private:
    using Values = std::vector<std::string>;
    std::map<std::string, Values> byName_;
    std::map<std::string, std::pair<size_t, std::vector<const Values*>>>
        fitting_;  // with the number of names when it was filled
} real;

/// Ids that make sense for a player, such as those of his heroes and of clans, by a word in the members'
/// names.
using Ids = std::map<std::string, std::vector<std::string>>;

/// Fills a request with values that are real, small, missing, huge or negative.
class Sender {
public:
    Sender(bool isSensible, const Ids& ids) : isSensible_(isSensible), ids_(ids) {}

    void Fill(const Type& type, void* value, std::string_view name, int depth = 0) {
        const Type::Container* container = type.container;
        switch (type.kind) {
            case Kind::Bool:
                return Store(value, chance.Coin());
            case Kind::Float:
                return Store(value, static_cast<float>(Decimal()));
            case Kind::Double:
                return Store(value, Decimal());
            case Kind::Text:
                *static_cast<Text*>(value) = OneIn(12) ? Text() : Text(AnyText(name));
                return;
            case Kind::String:
                *static_cast<std::string*>(value) = AnyText(name);
                return;
            case Kind::DateTime:
                return Store(value, Clock::UtcNow().AddSeconds(Number(name) % 1'000'000'000));
            case Kind::Record:
                return FillMembers(type.description(), value, depth);
            case Kind::Shared:
            case Kind::Optional:
                if (depth > 4 || OneIn(isSensible_ ? 20 : 4)) return container->setNull(value);
                container->resize(value, 1);
                return type.element ? Fill(*type.element, container->at(value, 0), name, depth + 1)
                                    : FillMembers(type.description(), container->at(value, 0), depth + 1);
            case Kind::List:
                if (OneIn(12)) return container->setNull(value);
                container->resize(value, Count());
                for (size_t i = 0; i < container->size(value); ++i)
                    Fill(*type.element, container->at(value, i), name, depth + 1);
                return;
            case Kind::Map:
                container->resize(value, 0);
                for (size_t i = Count(); i > 0; --i) {
                    Text text;
                    int64_t number = 0;
                    void* key = type.key->kind == Kind::Text ? static_cast<void*>(&text) : &number;
                    Fill(*type.key, key, name);
                    Fill(*type.element, container->valueOf(value, key), name, depth + 1);
                }
                return;
            case Kind::Enum:
                if (type.names && (isSensible_ || !OneIn(4)))
                    return WithInteger(type,
                                       [&]<class T>(T) {
                                           Store(value, static_cast<T>(AnyOf(type.names().entries).value));
                                       }),
                           void();
                [[fallthrough]];
            default:
                if (const Type* list = AsList(type)) return Fill(*list, value, name, depth);
                WithInteger(type, [&]<class T>(T) { Store(value, static_cast<T>(Number(name))); });
        }
    }

private:
    void FillMembers(const Description& type, void* object, int depth) {
        for (const Field& field : type.Fields())
            if (field.key >= 0) Fill(*field.type, field.In(object), field.name, depth);
    }
    size_t Count() {
        const int count = !isSensible_ && OneIn(20) ? 2000 : chance.Int(0, 4);
        return std::max(std::min(count, room_ -= count), 0);
    }
    int64_t Number(std::string_view name) {
        constexpr int64_t kEdges[] = {-1,
                                      std::numeric_limits<int32_t>::min(),
                                      std::numeric_limits<int32_t>::max(),
                                      100000000,
                                      std::numeric_limits<int64_t>::min(),
                                      std::numeric_limits<int64_t>::max(),
                                      65536,
                                      -7};
        if (!isSensible_ && OneIn(3)) return AnyOf(kEdges);
        if (OneIn(2)) return chance.Int(0, OneIn(3) ? 40 : 5);
        return std::atoll(Named(name).c_str());
    }
    double Decimal() {
        constexpr double kEdges[] = {-1, 1e30, -1e30, std::numeric_limits<double>::infinity(),
                                     std::numeric_limits<double>::quiet_NaN()};
        return !isSensible_ && OneIn(3) ? AnyOf(kEdges) : chance.Float();
    }
    std::string AnyText(std::string_view name) {
        if (!isSensible_ && OneIn(4)) {
            const std::string kEdges[] = {"",
                                          "-1",
                                          "{}",
                                          "[null]",
                                          "2147483648",
                                          "../../x",
                                          "\xff\xfe",
                                          std::string(chance.Int(0, 5000), 'x'),
                                          "0;0;0;0;0;0",
                                          "\u202E"};
            return AnyOf(kEdges);
        }
        if (OneIn(8))
            return fmt::format("{};{};{};{}", chance.Int(0, 3), chance.Int(0, 9), chance.Int(0, 5), 1);
        return Named(name);
    }
    /// Returns a value for a member by its name, mostly one that belongs to the player.
    const std::string& Named(std::string_view member) const {
        const std::string name = ToLower(member);
        for (const auto& [word, ids] : ids_)
            if (!ids.empty() && name.find(word) != name.npos && !OneIn(5)) return AnyOf(ids);
        return real.For(member);
    }

    bool isSensible_;
    const Ids& ids_;
    int room_ = 4000;  // for elements of all lists together
};

// --- The server

struct Ear : NetPeer {
    bool hasAnswer = false;
    int error = 0;
    void Send(std::span<const uint8_t> frame) override {
        FrameReader reader(frame);
        const AnyHeader header = ReadHeader(reader);
        if (const auto* answer = std::get_if<ResponseHeader>(&header))
            hasAnswer = true, error = answer->Error;
    }
    void Disconnect(std::span<const uint8_t>) override {}
    bool IsConnected() const override { return true; }
    std::string Address() const override { return "here"; }
};

struct Player {
    const char* name;
    std::shared_ptr<Ear> ear = std::make_shared<Ear>();
    std::shared_ptr<Session> session;
    StoredPlayer* record = nullptr;
    Ids ids;
};

/// Returns all that a player could lose or win, by name.
std::map<std::string, int64_t, std::less<>> BelongingsOf(const StoredPlayer& player) {
    std::map<std::string, int64_t, std::less<>> all;
    for (const auto& [name, amount] : player.currencies) all[name] = amount;
    for (const auto& [name, amount] : player.statistics) all["statistic " + name] = amount;
    for (const auto& [id, item] : player.items) all["item " + id] = item.FindRemainQuantity();
    return all;
}

struct Server : GameServer {
    struct Command {
        const Answers::Question* question;
        int asked = 0, done = 0;
        int64_t gems = 0;
    };
    std::vector<Command> commands;
    std::set<std::string> faults;

    Server(PlayerStore& players) : GameServer(players, "hostile") {
        for (const auto& question : Answers::Questions()) commands.push_back({&question});
        std::ranges::sort(commands, {}, [](const Command& one) { return one.question->command; });
    }
    static std::string_view NameOf(const Command& command) {
        return NetAPICommand::Table::Names().NameOf(command.question->command);
    }

    /// Sends a request; returns false if it is refused.
    bool Send(Player& player, int command, const Type& type, const void* message) {
        FrameWriter writer;
        WriteHeader(writer, RequestHeader{{ENetType::REQUEST, command, 1}, player.session->Token});
        writer.PutBody(type, message);
        player.ear->hasAnswer = false;
        FrameReader reader(writer.Bytes());
        router_.ReadAllPackets(reader, *player.session);
        return player.ear->hasAnswer && !player.ear->error;
    }
    template <class Question>
    bool Ask(Player& player, const Question& question) {
        return Send(player, Question::kCommand, TypeOf<Question>::value, &question);
    }
    void LogIn(Player& player) {
        player.session = std::make_shared<Session>(nullptr, player.ear);
        sessions_[player.ear.get()] = player.session;
        if (!player.record) player.record = &Players().Create("custom", player.name);
        const std::string ticket = player.record->id + "-ticket";
        player.record->tickets = {Fingerprint(ticket)};
        const LoginRequest login{
            .playerId = player.record->id, .sessionTicket = ticket, .createMaster = true, .serverId = 1};
        if (!Ask(player, login))
            faults.insert(fmt::format("the {} player can't log in any more", player.name));
    }
    /// Checks that the stored records can still be read, lets most players into a clan, and updates the ids
    /// that they know.
    void LookAround(Player& player) {
        if (!FromJson<StoredPlayer>(ToJson(*player.record)))
            faults.insert(fmt::format("the {} player's record can't be read any more", player.name));
        const auto clans = AllClans().On(1);
        for (const StoredClan* clan : clans)
            if (!FromJson<StoredClan>(ToJson(*clan))) faults.insert("a clan's record can't be read any more");
        if (!clans.empty() && !AllClans().Of(*player.record) && OneIn(2))
            AllClans().Accept(*AnyOf(clans), *player.record);
        player.ids = {};
        for (const auto& [id, item] : player.record->items) {
            player.ids[ToLower(item.ItemClass)].emplace_back(id);
            player.ids["instance"].emplace_back(id);
        }
        for (const auto& [name, value] : player.record->statistics)
            player.ids[ToLower(name)] = {std::to_string(value)};
        for (const StoredClan* clan : clans) player.ids["clan"].emplace_back(clan->Id());
        for (const StoredPlayer* other : Players().Ranking("stage"))
            for (const char* word : {"player", "friend", "guest", "owner", "opponent", "playfabid"})
                player.ids[word].emplace_back(other->id);
    }
    // --- Battles that chance hardly ever begins: each function begins one, and returns the next command

    static Map<int, Text> TeamOf(const StoredPlayer& player) {
        Map<int, Text> team = kEmpty;
        for (const auto& [id, item] : player.items)
            if (item.ItemClass == "Hero" && team.Count() < 5) team[team.Count()] = id;
        return team;
    }
    int MeetLastBoss(Player& player) {
        StoredPlayer& record = *player.record;
        Change(record, [&] {
            auto run = record.Section<DungeonMode>();
            run.floor = DungeonMode::kLastFloor;
            run.giftPackFinishedFloor = nullptr;
            run.nextNode = DungeonFloors(record, run).Step(DungeonFloors::kBossStep);
            record.SetSection(run);
        });
        Ask(player, SetupFormationRequest{.gameMode = GameMode::DUNGEON, .heroes = TeamOf(record)});
        Ask(player, DungeonChooseNodeRequest{});
        Ask(player, DungeonStartBattleRequest{});
        return DungeonCompletedNodeRequest::kCommand;
    }
    int ReachLastBoard(Player& player) {
        StoredPlayer& record = *player.record;
        const auto stages = GameConfigManager::ConfigMatrixGameMode->Records();
        const auto& stage = *AnyOf(stages);
        if (!Ask(player, MatrixInitStageRequest{.stage = stage.stage}))
            return MatrixInitStageRequest::kCommand;
        Change(record, [&] {
            auto run = record.Section<MatrixMode>();
            run.InitMatrixStagexFloor(stage, stage.matrixParsed.back().floor);
            run.GetCurrentMatrixFloor()->OpenGate();
            record.SetSection(run);
            player.ids["tile"] = {};
            const auto& tiles = run.GetCurrentMatrixFloor()->matrix.Cells();
            for (size_t i = 0; i < tiles.size(); ++i)
                if (tiles[i] != EMatrixTile::EMPTY) player.ids["tile"].push_back(std::to_string(i));
        });
        Ask(player, SetupFormationRequest{.gameMode = GameMode::MATRIX, .heroes = TeamOf(record)});
        Ask(player, MatrixStartBattleRequest{});
        return MatrixInteractTileRequest::kCommand;
    }
    int ReachLastFloor(Player& player) {
        constexpr int kLast = 20;
        StoredPlayer& record = *player.record;
        Change(record, [&] {
            auto trail = record.Section<TrailAscensionInfo>();
            trail.currentFloorUnlocked = kLast;
            trail.nextTimeOpenFullFloor = UtcTime::Now();
            record.SetSection(trail);
        });
        player.ids["floor"] = {std::to_string(kLast)};
        player.ids["playerbehelp"] = {""};  // it is his own battle
        Ask(player, TrailAscensionStartBattleRequest{.floor = kLast});
        return TrailAscensionCompletedBattleRequest::kCommand;
    }
    /// Fights in the clan war. On the days before a battle he places a team on a base of his own clan.
    int GoToWar(Player& player) {
        const StoredPlayer& record = *player.record;
        const StoredClan* clan = AllClans().Of(record);
        if (!clan) return ClanWarGetDataRequest::kCommand;
        const DateTime now = UtcTime::Now();
        const bool isBattle = ClanWars::IsBattleDay(now);
        const StoredClan* side = isBattle ? ClanWars(*this).EnemyOf(*clan, now) : clan;
        if (!side) return ClanWarGetDataRequest::kCommand;
        Ask(player, SetupFormationRequest{.gameMode = GameMode::CLAN_WAR, .heroes = TeamOf(record)});
        List<std::shared_ptr<BattleHeroInfo>> heroes = kEmpty;
        for (const auto& [slot, id] : TeamOf(record))
            heroes.push_back(std::make_shared<BattleHeroInfo>(BattleHeroInfo{.idx = slot, .instanceId = id}));
        // Walks through a copy, because each request can replace the list.
        const auto towers = side->clan.clanWar->listTowerDefenseStatus;
        for (const auto& [tower, bases] : towers)
            for (const auto& base : bases) {
                if (!(isBattle
                          ? Ask(player, ClanWarBattleBeginRequest{.tower = tower, .defenseBase = base->id})
                          : Ask(player, ClanWarAssignDefenseBaseRequest{
                                            .tower = tower, .defenseBase = base->id, .listHeroes = heroes})))
                    continue;
                player.ids["tower"] = {std::to_string(tower)};
                player.ids["defensebase"] = {std::to_string(base->id)};
                return isBattle ? ClanWarBattleCompletedRequest::kCommand
                                : ClanWarSwitchAssignBaseRequest::kCommand;
            }
        return ClanWarGetDataRequest::kCommand;
    }
    /// Begins one of these battles, and returns the index of the next command.
    int LeadOn(Player& player) {
        constexpr int (Server::*kWays[])(Player&) = {&Server::MeetLastBoss, &Server::ReachLastBoard,
                                                     &Server::ReachLastFloor, &Server::GoToWar};
        const int next = (this->*AnyOf(kWays))(player);
        return static_cast<int>(
            std::ranges::find(commands, next, [](const Command& one) { return one.question->command; }) -
            commands.begin());
    }

    void Report(const Player& player, const Command& command, std::string_view what) {
        if (faults.insert(fmt::format("{}: {}", NameOf(command), what)).second)
            fmt::print("{} as the {} player: {}\n", what, player.name, lastRequest);
    }

    void Attack(Player& player, Command& command) {
        const Type& type = *command.question->type;
        struct Owner {
            const Description& type;
            void* message;
            ~Owner() { type.Destroy(message); }
        } owner{type.description(), type.description().Create()};
        Sender(!OneIn(4), player.ids).Fill(type, owner.message, "");
        lastRequest = fmt::format("{} {}", NameOf(command), Readable(type, owner.message).substr(0, 2000));
        // No request may give gems without end: if it can be repeated, it has to cost something or stop
        // giving them.
        constexpr int kTimes = 40;
        for (int times = 0; times < kTimes; ++times) {
            const auto before = BelongingsOf(*player.record);
            ++command.asked;
            if (!Send(player, command.question->command, type, owner.message)) return;
            ++command.done;
            bool hasPaid = false;
            int64_t gems = 0;
            for (const auto& [name, amount] : BelongingsOf(*player.record)) {
                const auto old = before.find(name);
                const int64_t had = old == before.end() ? 0 : old->second;
                if (amount < had) hasPaid = true;
                if (amount < 0 && had >= 0 && !name.starts_with("statistic avatar"))
                    Report(player, command, name + " is below zero");
                if (name == "GE") gems = amount - had;
            }
            if (BelongingsOf(*player.record).size() < before.size()) hasPaid = true;  // an item went
            command.gems += std::max<int64_t>(gems, 0);
            if (gems <= 0 || hasPaid) return;
        }
        Report(player, command, "gems without an end");
    }
};

// --- The players

/// Adds only some items of each kind, because each request copies and saves all that a player has.
template <class Records>
void AddSome(StoredPlayer& player, const Records& records, int quantity, auto idOf) {
    const size_t step = records.size() / 25 + 1;
    for (size_t i = 0; i < records.size(); i += step)
        if (const Text& id = records[i]->*idOf; !id.empty()) player.AddItem(id, quantity);
}

void Grow(StoredPlayer& player, int items, int currencies, size_t stage) {
    const auto stages = GameConfigManager::configCampaignChapter->Records();
    player.statistics["stage"] = stages[std::min(stage, stages.size() - 1)]->id;
    player.statistics["level"] = 100;
    player.statistics["vipLevel"] = 10;
    for (const char* code : {"GO", "GE", "HX", "HE"}) player.currencies[code] = currencies;
    for (auto& [name, amount] : player.currencies) amount = currencies;
    using Tables = GameConfigManager;
    AddSome(player, Tables::configHero->Records(), 1, &ConfigHeroRecord::catalogId);
    for (auto& [id, item] : player.items)
        if (item.ItemClass == "Hero") item.CustomData = {{"lv", "200"}, {"t", "5"}, {"d", "2"}};
    AddSome(player, Tables::configGear->Records(), items, &ConfigGearRecord::stackCatalogId);
    AddSome(player, Tables::ConfigArtifact->Records(), items, &ConfigArtifactRecord::unstackCatalogId);
    for (const auto* item : Tables::ConfigMiscItem->Records()) player.AddItem(item->catalogId, items);
}

struct Options {
    int seconds = 5, seed = 1;
    bool isReporting = false;

    Options(int count, char** arguments) {
        for (int i = 1; i < count; ++i) {
            const std::string_view argument = arguments[i];
            if (argument == "--report") isReporting = true;
            if (argument == "--seconds" && i + 1 < count) seconds = std::atoi(arguments[++i]);
            if (argument == "--seed" && i + 1 < count) seed = std::atoi(arguments[++i]);
        }
    }
};

/// Three players who attack the server, and a clock that makes days pass in seconds.
class Attackers {
public:
    Attackers(Server& server, ComputerPlayers& others) : server_(server), others_(others) {
        for (Player& player : players_) server.LogIn(player);
        const auto grow = [&](int who, int items, int currencies, size_t stage) {
            server.Change(*players_[who].record,
                          [&] { Grow(*players_[who].record, items, currencies, stage); });
        };
        grow(1, 50, 100'000, 300);
        grow(2, 1'000'000'000, std::numeric_limits<int>::max(), 1'000'000);
        do others.Update();
        while (others.IsBusy());
    }

    /// Attacks for some seconds, and returns the number of requests.
    int Run(int seconds) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(seconds);
        int requests = 0;
        for (; std::chrono::steady_clock::now() < end; ++requests) {
            if (requests % 100 == 0) LetTimePass(players_[requests / 100 % std::size(players_)]);
            Player& player = players_[requests / 50 % std::size(players_)];
            if (OneIn(10))
                server_.Change(*player.record, [&] { AddReceipt(*player.record, real.For("productId")); });
            server_.Attack(player, server_.commands[NextPlace(player)]);
        }
        return requests;
    }

private:
    void LetTimePass(Player& seen) {
        now_ = now_.AddSeconds(OneIn(4) ? 86400 : chance.Int(1, 7200));
        if (OneIn(40)) now_ = now_.AddDays(chance.Int(-60, 60));  // somebody sets the clock
        Clock::SetUtcNow(now_);
        server_.Update();
        others_.Update();
        server_.LookAround(seen);
        real.Learn("", Json::parse(ToJson(*seen.record), nullptr, false));
        if (OneIn(5)) server_.LogIn(AnyOf(players_));
    }
    /// Mostly picks a command near the last one: related commands have neighbouring numbers, and one step
    /// often needs the one before.
    int NextPlace(Player& player) {
        const int commands = static_cast<int>(server_.commands.size());
        if (OneIn(25))
            place_ = server_.LeadOn(player);
        else if (OneIn(30))
            place_ = chance.Int(0, commands);
        else
            place_ = std::clamp(place_ + chance.Int(-2, 3), 0, commands - 1);
        return place_;
    }

    Server& server_;
    ComputerPlayers& others_;
    Player players_[3] = {{"new"}, {"grown"}, {"rich"}};
    DateTime now_ = Clock::UtcNow();
    int place_ = 0;  // of the last command
};

}  // namespace

int main(int count, char** arguments) {
    const Options options(count, arguments);
#if defined(__SANITIZE_ADDRESS__)
    __sanitizer_set_death_callback([] { fmt::print(stderr, "The last request was {}\n", lastRequest); });
#endif
    spdlog::set_level(spdlog::level::off);
    std::map<std::string, int> errors;  // what the log told
    LogWatcher log([&](LogLevel level, std::string_view line) {
        if (level == LogLevel::Error) ++errors[std::string(line.substr(0, 160))];
    });

    // In memory, because waiting for the disk would take most of the time.
    const std::filesystem::path folder = fmt::format("/dev/shm/talvenor-hostile-{}", getpid());
    setenv("XDG_DATA_HOME", folder.c_str(), 1);
    GameConfigManager::LoadAll();
    real.LearnTables("content/generated/Configs");
    chance.Seed(static_cast<uint64_t>(options.seed));
    Clock::SetUtcNow(DateTime::Of(2026, 1, 6, 8));  // a war begins, and the trail
    std::set<std::string> faults;
    {
        PlayerStore store(folder / "backend");
        Server server(store);
        ComputerPlayers others(server);
        const int requests = Attackers(server, others).Run(options.seconds);
        fmt::print("{} requests, {} commands, {} faults\n", requests, server.commands.size(),
                   server.faults.size());
        if (options.isReporting) {
            for (const auto& command : server.commands)
                fmt::print("{:<50} {:>6} of {:>6}  gems {}\n", Server::NameOf(command), command.done,
                           command.asked, command.gems);
            for (const auto& [line, times] : errors) fmt::print("{} x {}\n", times, line);
        }
        faults = server.faults;
    }
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
    for (const std::string& fault : faults) fmt::print("{}\n", fault);
    return faults.empty() ? 0 : 1;
}

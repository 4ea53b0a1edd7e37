#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "World.h"
#include "engine/math/Random.h"
#include "foundation/ExtensionMethods.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/data/ClientDataPlayer.h"
#include "model/net/codes/NetAPICommand.h"

namespace talvenor {
struct ConfigHeroRecord;
struct FinishedBattle;
}  // namespace talvenor

namespace talvenor::journey {

/// How a kind of player plays.
struct Habit {
    const char* name;
    std::vector<int> hours;  // of his visits
    int minutes;             // that he has for the game each day
    bool isCareful, isPaying, summons = true;

    static const std::vector<Habit> kAll;
};

using Heroes = List<std::shared_ptr<BattleHeroInfo>>;

/// What a player has earned and paid, by the part of the game, then by currency or item.
struct Sum {
    int64_t earned = 0, paid = 0;
};
using Ledger = std::map<std::string, std::map<std::string, Sum>>;

int PowerOf(const Heroes& team);
int PowerOf(const HeroTeam& team);
int PowerOfStage(int stage);  // of its enemies, or of the next ones

/// A simulated player, with the game's own rules, battles and servers. Traveller.cpp has his day and his
/// team, and three more sources have his income, his spending and his fights.
class Traveller {
public:
    Traveller(World& world, const Habit& habit, int seed);
    virtual ~Traveller() = default;

    const Habit& habit;
    /// What a day was like.
    struct Day {
        int fights = 0;                     // in the campaign
        int firstTries = 0, firstWins = 0;  // of stages that a sensible player would enter
        float seconds = 0;                  // of all fights in the campaign
        float minutes = 0;                  // left over
        std::string lacks = "-";            // what was missing for the next level
        Ledger ledger;
    } day;
    struct Defeat {
        int stage = 0, minute = 0;
    } first;                                      // in the campaign
    std::map<int, int> walls;                     // defeats by stage
    std::map<int, std::pair<int, int>> chapters;  // their fights, and how many seconds these took
    std::map<int, int> dungeonFloors;             // how often he has finished each

    void Live();  // until midnight

    const StoredPlayer& Record() const { return client_->record; }
    int Has(const char* currency) const { return client_->record.currencies.Get(currency); }
    int Statistic(StatisticName name) const { return client_->record.Statistic(name); }
    int Stage() const { return Statistic("stage"); }
    int Power() const { return PowerOf(Team()); }
    using MayFight = std::function<bool(const ConfigHeroRecord&)>;
    /// Returns a team of his best heroes.
    Heroes Team(const MayFight& mayFight = {}) const;

    using Battle = std::shared_ptr<FinishedBattle>;
    /// Fights one battle, as the game does.
    static Battle Fight(const Heroes& team, GameMode mode, int chance,
                        const std::function<void()>& loadEnemies);

protected:
    // Estimates of how many seconds a player spends on reading, watching and looking around.
    static constexpr float kRequest = 6;  // for each request that Do sends with success
    static constexpr float kWalk = 6;     // of both teams, before the first blow and after the last
    static constexpr float kDoor = 30;    // to follow a hint to a new place and look around there

    void Take(float seconds) { day.minutes -= seconds / 60, minutesPlayed_ += seconds / 60; }

    template <class Question>
    bool Do(const Question& question) {
        // Each request has its own random numbers, so one more or less doesn't change what the others bring.
        const uint64_t chance =
            Question::kCommand * 1'000'000ull + 1000 * ++asked_[Question::kCommand] + seed_;
        Random::Battle().Seed(chance), GenericExtension::rng().Seed(chance);
        const bool isDone = client_->Do(question);
        if (!isDone) return false;
        Take(kRequest);
        Note(std::string(NetAPICommand::Table::Names().NameOf(Question::kCommand)));
        return true;
    }
    /// Books what he has gained and lost since the last call.
    void Note(const std::string& part);
    template <class T>
    T Section(int entity = backend::kSectionOf<T>) const {
        return client_->record.Section<T>(entity);
    }
    bool IsOpen(const char* feature) const;
    int Count(std::string_view item) const;
    void Look();
    virtual void Play();  // a visit
    Items Best(size_t count, const MayFight& mayFight = {}) const;
    void SaveTeam(GameMode mode, const MayFight& mayFight = {});

    // TravellerIncome.cpp
    void Collect();
    void ClaimQuests();
    void BuyStarters();

    // TravellerSpending.cpp
    virtual void Spend();
    void OpenBag();
    void Summon();
    void Ascend();
    void LevelUp(size_t heroes);
    void Equip();
    void Enhance();
    void Refine();
    void Resonate();

    // TravellerFights.cpp
    /// Fights a battle, and counts the time that the player spends on it, at double speed once that is open.
    virtual Battle Fight(GameMode mode, const Heroes& team, const std::function<void()>& loadEnemies);
    bool FightStage();
    void PlayCampaign();
    void PlayTowers();
    void PlayArena();
    void ReplaceFallen(GameMode mode, const Heroes& run);
    void PlayMatrix();
    void PlayDungeon();
    void PlayTrail();
    void PlayClan();

    std::shared_ptr<Client> client_;
    std::shared_ptr<ClientDataPlayer> me_;       // as his client knows him
    std::map<std::string, int64_t> belongings_;  // when Note was called last
    std::map<int, int> asked_;                   // how often, by command
    int seed_, fights_ = 0, tries_ = 0;          // ever, and at this stage
    float minutesPlayed_ = 0;
};

}  // namespace talvenor::journey

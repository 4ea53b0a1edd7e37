#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "World.h"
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

int PowerOf(const Heroes& team);
int PowerOf(const HeroTeam& team);
int PowerOfStage(int stage);  // of its enemies, or of the next ones

/// A simulated player, with the game's own rules, battles and servers. Traveller.cpp has his day and his
/// team, and three more sources have his income, his spending and his fights.
class Traveller {
public:
    Traveller(World& world, const Habit& habit, int seed);

    const Habit& habit;
    /// What a day was like.
    struct Day {
        int fights = 0;                     // in the campaign
        int firstTries = 0, firstWins = 0;  // of stages that a sensible player would enter
        float seconds = 0;                  // of all fights in the campaign
        float minutes = 0;                  // left over
        std::string lacks = "-";            // what was missing for the next level
        std::map<std::string, std::map<std::string, int64_t>> income;  // by command and currency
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
    int Statistic(const char* name) const { return client_->record.Statistic(name); }
    int Stage() const { return Statistic("stage"); }
    int Power() const { return PowerOf(Team()); }
    using MayFight = std::function<bool(const ConfigHeroRecord&)>;
    /// Returns a team of his best heroes.
    Heroes Team(const MayFight& mayFight = {}) const;

    using Battle = std::shared_ptr<FinishedBattle>;
    /// Fights one battle, as the game does.
    static Battle Fight(const Heroes& team, GameMode mode, int chance,
                        const std::function<void()>& loadEnemies);

private:
    // Estimates of how many seconds a player spends on reading, watching and looking around.
    static constexpr float kRequest = 6;  // for each request that Do sends with success
    static constexpr float kWalk = 6;     // of both teams, before the first blow and after the last
    static constexpr float kDoor = 30;    // to follow a hint to a new place and look around there

    void Take(float seconds) { day.minutes -= seconds / 60, minutesPlayed_ += seconds / 60; }

    template <class Question>
    bool Do(const Question& question) {
        const auto before = client_->record.currencies;
        const bool isDone = client_->Do(question);
        if (isDone) Take(kRequest);
        auto& gained = day.income[std::string(NetAPICommand::Names().NameOf(Question::kCommand))];
        for (const auto& [currency, amount] : client_->record.currencies)
            if (amount > before.Get(currency)) gained[std::string(currency)] += amount - before.Get(currency);
        return isDone;
    }
    template <class T>
    T Section() const {
        return client_->record.Section<T>();
    }
    bool IsOpen(const char* feature) const;
    int Count(std::string_view item) const;
    void Look();
    Items Best(size_t count, const MayFight& mayFight = {}) const;
    void SaveTeam(GameMode mode, const MayFight& mayFight = {});

    // TravellerIncome.cpp
    void Collect();
    void ClaimQuests();
    void BuyStarters();

    // TravellerSpending.cpp
    void Spend();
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
    Battle Fight(GameMode mode, const Heroes& team, const std::function<void()>& loadEnemies);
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
    std::shared_ptr<ClientDataPlayer> me_;  // as his client knows him
    int seed_, fights_ = 0, tries_ = 0;     // ever, and at this stage
    float minutesPlayed_ = 0;
};

}  // namespace talvenor::journey

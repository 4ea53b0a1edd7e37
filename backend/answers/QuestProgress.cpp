#include "QuestProgress.h"

#include <algorithm>
#include <optional>
#include <string>

#include "ChangeHandler.h"
#include "ComputerPlayers.h"
#include "PeriodicUpdate.h"
#include "SendMail.h"
#include "engine/math/Numbers.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigQuest.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/data/SyncEntityName.h"
#include "model/heroes/ShopResonate.h"
#include "model/modes/DungeonMode.h"
#include "model/modes/IdleTime.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestActionID.h"
#include "model/modes/QuestLineModel.h"
#include "model/modes/QuestLines.h"
#include "model/modes/QuestReward.h"
#include "model/modes/QuestState.h"
#include "model/modes/TowerKind.h"

namespace talvenor::backend {
namespace {

using Action = QuestActionID;
using Goal = AchievementID;

// --- What players do is counted

struct CountedAction {
    ActionName name;
    Action action{};
    Goal goal{};
};

constexpr CountedAction kCounted[] = {
    {"LEVEL_UP_HERO", Action::LevelUpHero},
    {"ASCEND_HERO", {}, Goal::AscendHero},
    {"SUMMON_HERO", Action::RecruitHero, Goal::RecruitHero},
    {"SUMMON_EPIC_HERO", {}, Goal::RecruitEpicAboveHero},
    {"ENHANCE_GEAR", Action::EnhanceGear, Goal::EnhanceGear},
    {"COLLECT_AFK", Action::CollectAfkReward},
    {"FAST_REWARD", Action::UseFastReward, Goal::UseFastReward},
    {"SEND_FRIEND_POINT", Action::SendFriendPoint, Goal::SendFriendPoint},
    {"SHARE_HERO", {}, Goal::ShareHeroFb},
    {"DAILY_DEAL", Action::BuyItemInDailyDeal, Goal::PurchaseDailyDeal},
    {"CAMPAIGN_BATTLE", Action::StartCampaign},
    {"TOWER_BATTLE", Action::StartTownMadness},
    {"CLAN_BOSS", Action::StartGuildBoss, Goal::FightGuildBoss},
    {"ARENA_BATTLE", Action::StartArena, Goal::BattleOnArena},
    {"ARENA_WIN", Action::VictoryArena, Goal::WinArena},
    {"BOUNTY_HUNTER", Action::CompleteBountyHunter, Goal::CompleteBountyHunter},
    {"DUNGEON_FLOOR_1", Action::CompleteFirstFloorChallenge, Goal::FirstFloorOfChallenger},
    {"DUNGEON_FLOOR_2", {}, Goal::SecondFloorOfChallenger},
    {"DUNGEON_FLOOR_3", Action::CompleteThirdFloorChallenge, Goal::ThirdFloorOfChallenger},
};

bool AsksFor(const ConfigQuestRecord& quest, const CountedAction& counted) {
    return quest.Action == Action::Achievement ? counted.goal != Goal{} && quest.AchievementID == counted.goal
                                               : counted.action != Action{} && quest.Action == counted.action;
}

/// Updates the quests of a line. `next` gets a quest's table row and what was done so far, and returns what
/// is done by now, or nothing if the quest isn't concerned.
template <class Next>
void Advance(StoredPlayer& player, const QuestLinePlace& line, const Next& next) {
    auto model = player.Section<QuestLineModel>(line.entity);
    bool hasChanged = false;
    for (const auto& quest : model.quests) {
        const auto* record = quest ? GameConfigManager::ConfigQuest->GetConfigById(quest->Id()) : nullptr;
        const std::optional<int> done = record ? next(*record, quest->Done()) : std::nullopt;
        if (!done || *done <= quest->Done()) continue;
        quest->SetDone(*done);
        hasChanged = true;
    }
    if (hasChanged) player.SetSection(line.entity, model);
}

void Count(StoredPlayer& player, ActionName name, int times) {
    const CountedAction* counted = FindBy(kCounted, &CountedAction::name, name);
    if (!counted) return;
    for (const QuestLinePlace& line : QuestLinePlace::All()) {
        if (!IsOpen(player, line)) continue;
        Advance(player, line, [&](const ConfigQuestRecord& quest, int done) -> std::optional<int> {
            if (!AsksFor(quest, *counted)) return {};
            return SaturatedSum(done, times);
        });
    }
}

const ActionCounter actions(Count);

/// Returns the number of floors that a run through the dungeon has finished.
int FloorsDone(const DungeonMode& run) {
    return run.floor + (run.currentNode && run.currentNode->node > 0 && run.currentNode->IsBossNode());
}

const ChangeHandler dungeonFloors([](const StoredPlayer& before, StoredPlayer& player) {
    constexpr int kEntity = SyncEntityName::DUNGEON_MODE;
    if (before.sections.Get(kEntity) == player.sections.Get(kEntity)) return;
    const auto former = before.Section<DungeonMode>(), run = player.Section<DungeonMode>();
    const int floors = FloorsDone(run);
    for (int floor = former.sessionTime == run.sessionTime ? FloorsDone(former) : 0; floor < floors; ++floor)
        Count(player, ActionName::Of("DUNGEON_FLOOR_" + std::to_string(floor + 1)), 1);
});

// --- Goals that are read from the player's record

/// Returns the last battle that the player has won. `stage` is the one that he hasn't won yet.
int LastStageWon(int stage) {
    const auto& stages = *GameConfigManager::configCampaignChapter;
    const auto* last = stages.IsFinishedAllChapter(stage) ? stages.GetLastCampaign()
                                                          : stages.GetPrevStageFromCurrentId(stage);
    while (last && last->IsInterstitialStage()) last = stages.GetPrevStageFromCurrentId(last->id);
    return last ? last->id : 0;
}

/// Returns the last chapter that the player has won. After its last battle he stands at a stage without one,
/// or behind the campaign's end.
int LastChapterWon(int stage) {
    const auto& stages = *GameConfigManager::configCampaignChapter;
    const auto* at = stages.GetConfigById(stage);
    const bool isBehind = stages.IsFinishedAllChapter(stage) || (at && at->IsInterstitialStage());
    return stage / 100 - !isBehind;
}

int HighestHeroLevel(const StoredPlayer& player) {
    const auto resonance = player.Section<ShopResonate>();
    if (resonance.IsOpenedStrengthenBlessing()) return resonance.BlessedLevel();
    int highest = 0;
    for (const auto& [id, item] : player.items)
        if (item.ItemClass == "Hero") highest = std::max(highest, PFHero::GetLevel(item));
    return highest;
}

std::optional<int> Reached(Goal goal, const StoredPlayer& player) {
    switch (goal) {
        case Goal::CompleteStage:
            return LastStageWon(player.Statistic("stage"));
        case Goal::CompleteChapter:
            return LastChapterWon(player.Statistic("stage"));
        case Goal::AccountLevel:
            return player.Statistic("level");
        case Goal::MaxHeroLevel:
            return HighestHeroLevel(player);
        case Goal::PeakArenaPoint:
            return player.Statistic("ladderPoint");
        default:
            const TowerKind* tower = FindBy(TowerKind::All(), &TowerKind::goal, goal);
            return tower ? std::optional(player.Statistic(tower->statistic)) : std::nullopt;
    }
}

const ChangeHandler reached([](const StoredPlayer&, StoredPlayer& player) {
    Advance(player, *QuestLinePlace::Find(QuestLineName::PROGRESS),
            [&](const ConfigQuestRecord& quest, int) { return Reached(quest.AchievementID, player); });
});

// --- New quests

QuestLineModel NewLine(std::string_view name, DateTime end) {
    QuestLineModel line{.expiredAt = end};
    for (const ConfigQuestRecord* quest : GameConfigManager::ConfigQuest->GetStartOfLine(name))
        line.quests.push_back(std::make_shared<Quest>(Quest::Make(quest->id)));
    return line;
}

const PeriodicUpdate daily("daily quests", DayOf, [](StoredPlayer& player) {
    player.SetSection(SyncEntityName::DAILY_QUEST, NewLine(QuestLineName::DAILY, UtcTime::Tomorrow()));
});

const PeriodicUpdate weekly("weekly quests", WeekOf, [](StoredPlayer& player) {
    player.SetSection(SyncEntityName::WEEKLY_QUEST, NewLine(QuestLineName::WEEKLY, UtcTime::NextMonday()));
});

/// Gives the player one quest of each chain of goals. Tables may bring new chains, drop some, or add goals to
/// chains that the player has finished.
const PeriodicUpdate goals("goals", DayOf, [](StoredPlayer& player) {
    const auto& table = *GameConfigManager::ConfigQuest;
    player.Edit<QuestLineModel>(SyncEntityName::PROGRESS_QUEST, [&](auto& line) {
        std::erase_if(line.quests,
                      [&](const auto& quest) { return !quest || !table.GetConfigById(quest->Id()); });
        for (const ConfigQuestRecord* start : table.GetStartOfLine(QuestLineName::PROGRESS)) {
            const ConfigQuestRecord* link = start;
            while (link && !line.GetQuest(link->id)) link = table.GetConfigById(link->next);
            if (!link) line.quests.push_back(std::make_shared<Quest>(Quest::Make(start->id)));
        }
        for (const auto& quest : line.quests)
            if (quest->IsClaimed()) GoOn(line, *quest);
    });
});

/// Starts the boot camp once for each player, when he begins to play. Its days open at midnight, like all
/// others.
const PeriodicUpdate bootCamp("boot camp", DayOf, [](StoredPlayer& player) {
    if (player.sections.Contains(SyncEntityName::BOOT_CAMP_INFO)) return;
    const DateTime end = UtcTime::ToDay().AddDays(BootCampInfo::kDays);
    player.SetSection(BootCampInfo{.bootCampVersion = 1, .expiredBootCampAt = end});
    for (const QuestLinePlace& line : QuestLinePlace::All())
        if (line.bootCampDay > 0) player.SetSection(line.entity, NewLine(line.name, end));
});

/// Mails the rewards of finished quests that the player hasn't claimed.
const PeriodicUpdate afterBootCamp("after the boot camp", DayOf, [](StoredPlayer& player) {
    if (ComputerPlayers::Is(player) || UtcTime::Now() < player.Section<BootCampInfo>().expiredBootCampAt)
        return;
    GiftPack left{.Name = "UI_BOOT_CAMP"};
    for (const QuestLinePlace& line : QuestLinePlace::All()) {
        if (line.bootCampDay == 0) continue;
        auto model = player.Section<QuestLineModel>(line.entity);
        for (const auto& quest : model.quests) {
            const auto* record = quest ? GameConfigManager::ConfigQuest->GetConfigById(quest->Id()) : nullptr;
            if (!record || StateOf(*quest, *record, player.Statistic("stage")) != QuestState::Finished)
                continue;
            left.AddGiftPack(QuestReward(*record));
            quest->SetClaimed(true);
        }
        if (!left.IsEmpty()) player.SetSection(line.entity, model);
    }
    MailUnclaimed(player, std::move(left));
});

}  // namespace

bool CanBeDone(const ConfigQuestRecord& quest) {
    return std::ranges::any_of(kCounted, [&](const CountedAction& each) { return AsksFor(quest, each); }) ||
           Reached(quest.AchievementID, {});
}

void GoOn(const QuestLineModel& line, Quest& goal) {
    const auto& table = *GameConfigManager::ConfigQuest;
    const auto* record = table.GetConfigById(goal.Id());
    if (!record || !table.GetConfigById(record->next) || line.GetQuest(record->next)) return;
    const int done = goal.Done();
    goal = Quest::Make(record->next);
    goal.SetDone(done);
}

bool IsOpen(const StoredPlayer& player, const QuestLinePlace& line) {
    return line.bootCampDay == 0 || player.Section<BootCampInfo>().IsOpen(line.bootCampDay);
}

}  // namespace talvenor::backend

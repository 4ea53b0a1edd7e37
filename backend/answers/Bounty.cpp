#include <algorithm>

#include "Answers.h"
#include "ChangeHandler.h"
#include "Owned.h"
#include "Schedule.h"
#include "WaitLimit.h"
#include "engine/values/FindBy.h"
#include "foundation/ExtensionMethods.h"
#include "model/config/ConfigBounty.h"
#include "model/config/ConfigIdleReward.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"
#include "model/events/LoginRewards.h"
#include "model/items/GiftPack.h"
#include "model/modes/BountyHunter.h"
#include "model/modes/BountyPrices.h"
#include "model/modes/BountyTeam.h"
#include "model/net/messages/QuestMessages.h"

namespace talvenor::backend {
namespace {

using Quests = BountyHunter::Quests;

constexpr int kElite = 1;
constexpr int kDaysOfElites = 3;

int RandomBetween(int low, int high) { return GenericExtension::rng().Int(low, high + 1); }

// --- Quests on the boards

/// Returns one random kind of reward, so that quests differ.
Map<Text, int> RewardOf(const StoredPlayer& player, int level, bool isElite, ItemRarity rarity) {
    const BountyReward reward =
        isElite ? ConfigBounty::GetEliteReward(rarity) : ConfigBounty::GetNormalReward(rarity);
    List<std::pair<Text, int>> kinds = kEmpty;
    if (const auto* idle = GameConfigManager::ConfigIdleReward->GetConfigByStage(player.Statistic("stage")))
        kinds.push_back({"GO", isElite ? ConfigBounty::GetGoldEliteReward(*idle, level, rarity)
                                       : ConfigBounty::GetGoldNormalReward(*idle, level, rarity)});
    kinds.push_back({"GE", reward.gem});
    kinds.push_back({"HE", reward.heroEssence});
    kinds.push_back({"RARE_SOULSTONE", reward.rareSoulStone});
    std::erase_if(kinds, [](const auto& kind) { return kind.second < 1; });
    if (kinds.empty()) return kEmpty;
    const auto& [item, amount] = kinds[RandomBetween(0, kinds.Count() - 1)];
    return {{item, amount}};
}

/// Returns the races that a quest asks for. They are taken from random heroes of the player, so that he can
/// do it. The first ones come from heroes whose tier is high enough. `left` are all his heroes, the lowest
/// tiers first.
List<ERace> RequiredRaces(const BountyQuest& quest, int count, std::vector<BountyCandidate> left) {
    List<ERace> races = kEmpty;
    while (races.Count() < count) {
        constexpr ERace kCommon[] = {ERace::Human, ERace::Elf, ERace::Goblin, ERace::Beast, ERace::Undead};
        if (left.empty()) {
            races.push_back(kCommon[RandomBetween(0, std::ssize(kCommon) - 1)]);
            continue;
        }
        const int rarity = races.Count() < quest.numRarityRequired ? quest.rarity : 0;
        auto first = std::ranges::lower_bound(left, rarity, {}, &BountyCandidate::tier);
        if (first == left.end()) first = left.begin();
        const auto hero = first + RandomBetween(0, static_cast<int>(left.end() - first) - 1);
        races.push_back(hero->race);
        left.erase(hero);
    }
    return races;
}

/// RequiredHeroes returns how many heroes a quest asks for, and RequiredRareHeroes how many of these have to
/// be of its rarity.
int RequiredHeroes(int rarity, bool isElite) { return isElite ? 3 + rarity / 2 : 1; }
int RequiredRareHeroes(int rarity, bool isElite) { return isElite ? 1 + rarity / 2 : 1; }

const SavedKey kLast("last bounty");

std::shared_ptr<BountyQuest> NewQuest(StoredPlayer& player, int level, bool isElite) {
    BountyCandidates heroes({});
    for (const auto& [id, item] : player.items) heroes.Add(item);
    const auto canSend = [&](int rarity) {
        const auto rare = std::ranges::count_if(
            heroes.All(), [=](const BountyCandidate& hero) { return hero.tier >= rarity; });
        return rare >= RequiredRareHeroes(rarity, isElite) &&
               std::ssize(heroes.All()) >= RequiredHeroes(rarity, isElite);
    };
    const BountyRarityRange band = BountyRarityRange::Of(level);
    const int lowest = static_cast<int>(band.lowest);
    int highest = static_cast<int>(band.highest);
    while (highest > lowest && !canSend(highest)) --highest;
    const int rarity = RandomBetween(lowest, highest);
    auto quest = std::make_shared<BountyQuest>();
    quest->id = ++player.session[kLast];
    quest->rarity = rarity;
    quest->numRarityRequired = RequiredRareHeroes(rarity, isElite);
    quest->expiredAt = UtcTime::NextMidnightDays(isElite ? kDaysOfElites : 1);
    quest->raceRequired = RequiredRaces(*quest, RequiredHeroes(rarity, isElite), heroes.All());
    quest->reward = RewardOf(player, level, isElite, static_cast<ItemRarity>(rarity));
    quest->questNameId = GameConfigManager::configBountyQuestName->RandomQuestName();
    return quest;
}

bool IsDoubled(const StoredPlayer& player) { return Schedule::IsWeekOf(CircleEventID::X2_Bounty, player); }
/// When the event begins it doubles the rewards of all quests that are on the boards. They stay doubled, even
/// if they are collected after the event.
const ChangeHandler doubled([](const StoredPlayer& before, StoredPlayer& player) {
    if (IsDoubled(before) || !IsDoubled(player)) return;
    player.Edit<BountyHunter>([](auto& bounty) {
        for (const Quests& board : {bounty.normalQuests, bounty.eliteQuests})
            for (const auto& quest : board)
                if (quest) quest->DoubleReward();
    });
});

void AddQuests(StoredPlayer& player, BountyHunter& bounty, int questType, int count) {
    Quests& board = bounty.Board(questType);
    for (; count > 0; --count) {
        board.push_back(NewQuest(player, bounty.level, questType == kElite));
        if (IsDoubled(player)) board.back()->DoubleReward();
    }
}

/// Returns the number of quests that the player's VIP level allows at once.
int PlacesOf(const StoredPlayer& player, int questType) {
    const auto* vip = GameConfigManager::ConfigVip->GetConfigRecordByLevel(player.Statistic("vipLevel"));
    return !vip ? 0 : questType == kElite ? vip->bountyEliteQuest : vip->bountyNormalQuest;
}

void Fill(StoredPlayer& player, BountyHunter& bounty, int questType) {
    AddQuests(player, bounty, questType, PlacesOf(player, questType) - bounty.Board(questType).Count());
}

/// A higher VIP level brings quests for the new places at once, but doesn't replace those that were done
/// today.
const ChangeHandler morePlaces([](const StoredPlayer& before, StoredPlayer& player) {
    if (player.Statistic("vipLevel") <= before.Statistic("vipLevel")) return;
    player.Edit<BountyHunter>([&](auto& bounty) {
        for (const int questType : {0, kElite})
            AddQuests(player, bounty, questType, PlacesOf(player, questType) - PlacesOf(before, questType));
    });
});

/// Removes the normal quests that nobody has been sent to; returns their number.
int RemoveOpenQuests(BountyHunter& bounty) {
    return static_cast<int>(
        std::erase_if(bounty.normalQuests, [](const auto& quest) { return !quest || quest->dispatch == 0; }));
}

const PeriodicUpdate newBounties("bounties", DayOf, [](StoredPlayer& player, GameServer& server) {
    eventOfTheWeek.RunIfDue(player, server);  // it may double the rewards
    player.Edit<BountyHunter>([&](auto& bounty) {
        bounty.Init();
        std::erase_if(bounty.eliteQuests, [](const auto& quest) {
            return !quest || (quest->dispatch == 0 && quest->expiredAt <= UtcTime::Now());
        });
        RemoveOpenQuests(bounty);
        for (const int questType : {0, kElite}) Fill(player, bounty, questType);
        bounty.refreshAt = UtcTime::Tomorrow();
    });
});

/// Replaces the open quests, but not those that were done today, which would be worth more than the price.
BountyRefreshResponse Refresh(StoredPlayer& player, const BountyRefreshRequest&) {
    auto bounty = player.Section<BountyHunter>();
    if (bounty.GetQuestsAvailable(0).empty()) throw Refusal{Error::BOUNTY_REFRESH_EMPTY};
    Pay(player, "GE", kBountyRefreshPrice);
    AddQuests(player, bounty, 0, RemoveOpenQuests(bounty));
    player.SetSection(bounty);
    return {.quests = bounty.normalQuests};
}

// --- Sending heroes

BountyCandidates FreeHeroes(const StoredPlayer& player, const BountyHunter& bounty, int questType) {
    BountyCandidates free(bounty.GetHeroesDispatched(questType));
    for (const auto& [id, item] : player.items) free.Add(item);
    return free;
}

/// Returns how long a quest takes. On the first level it takes no time, so that beginners see its reward at
/// once.
double SecondsFor(const BountyQuest& quest, int level) {
    return level == 1 ? 0 : ConfigBounty::GetDuration(static_cast<ItemRarity>(quest.rarity)) * 3600.0;
}

void StartQuest(BountyQuest& quest, int level, const List<int>& heroes) {
    quest.dispatch = 1;
    quest.heroDispatched = heroes;
    quest.startDate = UtcTime::Now();
    quest.claimAt = quest.startDate.AddSeconds(SecondsFor(quest, level));
}

BountyDispatchResponse Dispatch(StoredPlayer& player, const BountyDispatchRequest& request) {
    auto bounty = player.Section<BountyHunter>();
    BountyCandidates free = FreeHeroes(player, bounty, request.questType);
    Quests open = bounty.GetQuestsAvailable(request.questType);
    if (open.empty()) throw Refusal{Error::BOUNTY_QUEST_EMPTY};
    BountyDispatchResponse answer{.questsDispatched = kEmpty};
    const auto send = [&](BountyQuest& quest, const List<int>& heroes) {
        StartQuest(quest, bounty.level, heroes);
        free.Remove(heroes);
        answer.questsDispatched.push_back(std::make_shared<BountyQuest>(quest));
    };

    if (request.dispatchAll) {
        std::ranges::stable_sort(open, std::greater(), [](const auto& quest) { return quest->rarity; });
        for (const auto& quest : open)
            if (const auto team = AutoFillQuest(*quest, free)) send(*quest, *team);
        if (answer.questsDispatched.empty()) throw Refusal{Error::BOUNTY_DISPATCH_ALL_EMPTY};
    } else {
        const auto quest = FindBy(open, &BountyQuest::id, request.questId);
        if (!quest) throw Refusal{Error::BOUNTY_QUEST_NOT_FOUND};
        if (request.heroesDispatch.empty()) throw Refusal{Error::BOUNTY_HEROES_DISPATCH_EMPTY};
        if (request.heroesDispatch.size() != quest->raceRequired.size())
            throw Refusal{Error::BOUNTY_DISPATCH_MISMATCH};
        std::vector<BountyCandidate> team;
        for (const int hero : request.heroesDispatch) {
            const BountyCandidate* candidate = free.Find(hero);
            if (!candidate || std::ranges::count(request.heroesDispatch, hero) > 1)
                throw Refusal{Error::BOUNTY_DISPATCH_HERO_FAILED};
            team.push_back(*candidate);
        }
        if (!BountyTeamCheck(*quest, team).CanDepart(*quest)) throw Refusal{Error::BOUNTY_DISPATCH_MISMATCH};
        send(*quest, request.heroesDispatch);
    }
    player.SetSection(bounty);
    return answer;
}

// --- Collecting rewards

/// Counts a finished quest for its own rarity and all lower ones.
void CountTowardsLevel(BountyHunter& bounty, int questType, int rarity) {
    auto& progress = questType == 0 ? bounty.progressNormal : bounty.progressElite;
    for (; rarity >= 0; --rarity) ++progress[static_cast<ItemRarity>(rarity)];
}

bool IsLevelDone(const BountyHunter& bounty) {
    const auto* level = GameConfigManager::configBounty->GetRecordByIndex(bounty.level);
    if (!level || ConfigBounty::IsMaxLevel(bounty.level)) return false;
    const auto isReached = [](const Map<ItemRarity, int>& required, const Map<ItemRarity, int>& progress) {
        return std::ranges::all_of(
            required, [&](const auto& entry) { return progress.Get(entry.first) >= entry.second; });
    };
    return isReached(level->normalLevelRequired, bounty.progressNormal) &&
           isReached(level->eliteLevelRequired, bounty.progressElite);
}

BountyCollectResponse Collect(StoredPlayer& player, const BountyCollectRequest& request) {
    auto bounty = player.Section<BountyHunter>();
    Quests done = bounty.GetQuestsCanClaim(request.questType);
    Quests& board = bounty.Board(request.questType);
    if (request.collectAll) {
        if (done.empty()) throw Refusal{Error::BOUNTY_COLLECT_ALL_EMPTY};
    } else {
        const auto isAsked = [&](const auto& quest) { return quest && quest->id == request.questId; };
        if (std::ranges::none_of(board, isAsked)) throw Refusal{Error::BOUNTY_COLLECT_ID_NOT_FOUND};
        std::erase_if(done, std::not_fn(isAsked));
        if (done.empty()) throw Refusal{Error::BOUNTY_COLLECT_COOL_DOWN};
    }

    BountyCollectResponse answer{.questIdDone = kEmpty};
    GiftPack reward;
    for (const auto& quest : done) {
        reward.AddItems(quest->reward);
        answer.questIdDone.push_back(quest->id);
        CountTowardsLevel(bounty, request.questType, quest->rarity);
    }
    std::erase_if(board, [&](const auto& quest) { return !quest || answer.questIdDone.Contains(quest->id); });
    // Quests that were begun yesterday have kept some of today's quests from the board, so these appear now.
    const auto ofYesterday =
        std::ranges::count_if(done, [](const auto& quest) { return quest->startDate < UtcTime::ToDay(); });
    AddQuests(player, bounty, request.questType, static_cast<int>(ofYesterday));
    answer.giftPack = Give(player, std::move(reward));
    player.CountAction("BOUNTY_HUNTER", done.Count());
    if (IsLevelDone(bounty)) {
        ++bounty.level;
        answer.bountyLevelChanged = 1;
        bounty.progressNormal = bounty.progressElite = nullptr;
        bounty.Init();
        // The next quests take hours, so a player who reaches level 2 gets new ones at once.
        if (bounty.level == 2) {
            RemoveOpenQuests(bounty);
            Fill(player, bounty, 0);
        }
    }
    player.SetSection(bounty);
    return answer;
}

const Answers answers(Refresh, Dispatch, Collect);

const WaitLimit<BountyHunter> away("heroes away", [](auto& bounty, auto cut) {
    for (const Quests& board : {bounty.normalQuests, bounty.eliteQuests})
        for (const auto& quest : board) {
            if (!quest) continue;
            cut(quest->expiredAt, UtcTime::NextMidnightDays(kDaysOfElites));
            cut(quest->startDate, UtcTime::Now());
            cut(quest->claimAt, quest->startDate.AddSeconds(SecondsFor(*quest, bounty.level)));
        }
});

}  // namespace
}  // namespace talvenor::backend

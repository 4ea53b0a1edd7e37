#include <algorithm>
#include <utility>

#include "BattlePasses.h"
#include "BegunBattle.h"
#include "DefendingTeams.h"
#include "DungeonFloors.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "RentedHeroes.h"
#include "Revival.h"
#include "Schedule.h"
#include "SendMail.h"
#include "engine/math/Random.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/data/ClientDataPlayer.h"
#include "model/items/GiftPack.h"
#include "model/items/PFItemRune.h"
#include "model/modes/DungeonMode.h"
#include "model/net/messages/DungeonMessages.h"
#include "model/rules/GameFormula.h"
#include "model/shop/StoreOffer.h"

// A run through the dungeon: what becomes of the player's party, step by step.

namespace talvenor::backend {
namespace {

using Kind = DungeonNodeType;
using Heroes = List<std::shared_ptr<BattleHeroInfo>>;

bool IsFight(Kind kind) {
    return kind == Kind::NORMAL_BATTLE || kind == Kind::ELITE_BATTLE || kind == Kind::BOSS ||
           kind == Kind::MYSTERY_BOSS;
}
Kind& KindOf(PFDungeonNode& node, int way) { return way == 0 ? node.nodeLeft : node.nodeRight; }

// --- Runs begin

int RunOf(DateTime now) { return DayOf(GameFormula::GetNextDateResetDungeonMode(now)); }

const PeriodicUpdate runs("dungeon", RunOf, [](StoredPlayer& player, GameServer& server) {
    eventOfTheWeek.RunIfDue(player, server);  // it may change the floors
    BegunBattle::Forget(player, GameMode::DUNGEON);
    if (const auto chest = player.Section<DungeonMode>().giftPackFinishedFloor) {
        GiftPack left{.Name = "UI_DUNGEON"};
        left.AddGiftPack(*chest);
        MailUnclaimed(player, std::move(left));
    }
    DungeonMode run;
    run.seedStage = Random::Battle().Int(1, INT32_MAX);
    run.sessionTime = GameFormula::GetNextDateResetDungeonMode(UtcTime::Now());
    run.listHeroes = kEmpty, run.listRunes = kEmpty, run.pathChosen = kEmpty;
    run.nextNode = DungeonFloors(player, run).Step(1);
    player.SetSection(run);
});

// --- Effects of the places

struct Visit {
    StoredPlayer& player;
    DungeonMode& run;
    PFDungeonNode& node;
    int way;
    const DungeonCompletedNodeRequest& request;
    DungeonCompletedNodeResponse answer;

    /// Turns the place into one of another kind, and closes the other way.
    void ChangeNode(Kind kind) {
        const int number = node.node;
        node = {.node = number, .nodeChosen = way};
        KindOf(node, way) = kind;
        DungeonFloors(player, run).FillNode(node, kind);
    }
};

/// Takes over the heroes' state after a fight. Dead ones leave their slots for others.
void UpdateHeroStates(Heroes& heroes, const Heroes& after) {
    for (const auto& hero : heroes) {
        const auto left = FindBy(after, &BattleHeroInfo::instanceId, hero->instanceId);
        if (!left) continue;
        hero->hpPercent = std::clamp(left->hpPercent, 0.f, 1.f);
        hero->mana = std::clamp(left->mana, 0, 100);
        hero->status =
            left->status == HeroStatus::DIED || hero->hpPercent <= 0 ? HeroStatus::DIED : HeroStatus::ALIVE;
        if (hero->status == HeroStatus::DIED) hero->idx = -1, hero->hpPercent = 0;
    }
}

/// Takes over the enemies' state after a defeat. The report doesn't say which slot an enemy stands on, so
/// equal enemies take the values in order.
void UpdateEnemyStates(const Heroes& enemies, Heroes told) {
    if (std::ranges::all_of(told, [](const auto& one) { return !one || one->status == HeroStatus::DIED; }))
        return;  // after a defeat, some enemies must be alive
    for (const auto& enemy : enemies) {
        if (!enemy || enemy->status == HeroStatus::DIED) continue;
        const auto left = FindBy(told, &BattleHeroInfo::id, enemy->id);
        if (!left) continue;
        enemy->hpPercent = std::clamp(left->hpPercent, 0.f, 1.f);
        enemy->mana = std::clamp(left->mana, 0, 100);
        enemy->status = left->status;
        told.Remove(left);
    }
}

/// Ends a fight; returns true if the step is done. A lost fight can be tried again, and after a hard one the
/// player gets to choose a rune.
bool Fight(Visit& visit, Kind kind) {
    visit.player.CountAction("DUNGEON_BATTLE");
    CountRentedHeroes(visit.player, GameMode::DUNGEON, visit.run.listHeroes);
    UpdateHeroStates(visit.run.listHeroes, visit.request.heroesStatus);
    if (visit.request.result != BattleResult::WIN) {
        UpdateEnemyStates(visit.node.GetListEnemies(visit.player.Statistic("stage")),
                          visit.request.enemiesStatus);
        return false;
    }
    const auto& prize = kind == Kind::NORMAL_BATTLE  ? visit.node.giftPackNormal
                        : kind == Kind::ELITE_BATTLE ? visit.node.giftPackHard
                                                     : visit.node.giftPackBoss;
    GiftPack reward = kind == Kind::MYSTERY_BOSS ? DungeonFloors(visit.player, visit.run).Treasure()
                      : prize                    ? GiftPack(*prize)
                                                 : GiftPack();
    AddCrusadePoints(reward, visit.player);
    visit.answer.giftPack = Give(visit.player, std::move(reward));
    if (kind != Kind::ELITE_BATTLE) return true;
    visit.ChangeNode(Kind::RUNE);
    for (int rune : visit.node.listRunesToChoose)
        visit.answer.runesToChoose.push_back(std::make_shared<PFItemRune>(PFItemRune{.id = rune}));
    return visit.node.listRunesToChoose.empty();
}

template <class T>
const T& Chosen(const List<T>& offered, int place) {
    if (place < 0 || place >= offered.Count()) throw Refusal{Error::DUNGEON_ITEM_NOT_FOUND};
    return offered[place];
}

bool Recruit(Visit& visit) {
    const auto& chosen = Chosen(visit.node.listRecruits, visit.request.idxItem);
    int number = 0;
    for (const auto& hero : visit.run.listHeroes) number += hero->instanceId.starts_with("sp_");
    auto hero = std::make_shared<BattleHeroInfo>(*chosen);
    hero->idx = -1;
    hero->instanceId = "sp_" + std::to_string(number + 1);
    visit.run.listHeroes.push_back(hero);
    return true;
}

bool TakeRune(Visit& visit) {
    const int rune = Chosen(visit.node.listRunesToChoose, visit.request.idxItem);
    visit.run.listRunes.push_back(std::make_shared<PFItemRune>(PFItemRune{.id = rune}));
    return true;
}

bool Heal(Visit& visit) {
    for (const auto& hero : visit.run.listHeroes)
        if (hero->status == HeroStatus::ALIVE) hero->hpPercent = 1;
    return true;
}

bool Resurrect(Visit& visit) {
    const auto hero = WhoToRevive(visit.player, GameMode::DUNGEON, visit.run.listHeroes);
    if (!hero || hero->hpPercent >= 1) return true;
    visit.answer.heroChosenResurrect = hero->instanceId;
    visit.answer.isResurrect = hero->status == HeroStatus::DIED;
    hero->status = HeroStatus::ALIVE;
    hero->hpPercent = 1;
    return true;
}

bool OpenChest(Visit& visit) {
    visit.answer.giftPack = Give(visit.player, DungeonFloors(visit.player, visit.run).Chest());
    return true;
}

bool RevealMystery(Visit& visit) {
    ++visit.run.countChooseMystery;
    visit.ChangeNode(DungeonFloors(visit.player, visit.run).RandomMysteryKind());
    return false;
}

bool Do(Visit& visit, Kind kind) {
    switch (kind) {
        case Kind::RECRUIT:
            return Recruit(visit);
        case Kind::RUNE:
            return TakeRune(visit);
        case Kind::HEAL:
            return Heal(visit);
        case Kind::RESURRECTION:
            return Resurrect(visit);
        case Kind::CHEST:
            return OpenChest(visit);
        case Kind::MYSTERY:
            return RevealMystery(visit);
        case Kind::STORE:
            return true;
        default:
            if (!IsFight(kind)) throw Refusal{Error::DUNGEON_NODE_EMPTY};
            return Fight(visit, kind);
    }
}

// --- Commands

/// Returns the player's run. Throws a Refusal if it is finished.
DungeonMode Running(const StoredPlayer& player) {
    auto run = player.Section<DungeonMode>();
    if (!run.nextNode) throw Refusal{Error::DUNGEON_NODE_EMPTY};
    if (run.nextNode->node > DungeonFloors::kBossStep && run.nextNode->nodeLeft != Kind::DOOR &&
        !run.giftPackFinishedFloor)
        throw Refusal{Error::DUNGEON_FINISHED_ALREADY};
    return run;
}

void EnterNextFloor(StoredPlayer& player, DungeonMode& run, bool isHard) {
    if (run.nextNode->nodeLeft != Kind::DOOR || run.giftPackFinishedFloor)
        throw Refusal{Error::DUNGEON_END_INVALID};
    if (isHard) {
        if (run.floor != DungeonMode::kLastFloor - 1) throw Refusal{Error::DUNGEON_HARD_MODE_FLOOR_INVALID};
        if (!run.OffersHardMode(player.Statistic("stage")))
            throw Refusal{Error::DUNGEON_HARD_MODE_LEVEL_INVALID};
        run.hardMode = true;
    }
    ++run.floor;
    run.currentNode = nullptr;  // or else the last floor's boss would count for this one
    run.pathChosen.clear();
    run.nextNode = DungeonFloors(player, run).Step(1);
    player.SetSection(run);
}

DungeonChooseNodeResponse ChooseNode(StoredPlayer& player, const DungeonChooseNodeRequest& request) {
    DungeonMode run = Running(player);
    PFDungeonNode& node = *run.nextNode;
    const Kind kind = KindOf(node, request.node);
    if (node.nodeChosen >= 0 || (!IsFight(kind) && kind != Kind::STORE))
        throw Refusal{Error::DUNGEON_NODE_EMPTY};
    node.nodeChosen = request.node;
    player.SetSection(run);
    return {.enemyHeroes = IsFight(kind) ? node.GetListEnemies(player.Statistic("stage")) : Heroes()};
}

DungeonStartBattleResponse BeginBattle(StoredPlayer& player, const DungeonStartBattleRequest&) {
    const DungeonMode run = Running(player);
    PFDungeonNode& node = *run.nextNode;
    if (node.nodeChosen < 0 || !IsFight(KindOf(node, node.nodeChosen)))
        throw Refusal{Error::DUNGEON_NODE_EMPTY};
    if (std::ranges::none_of(run.listHeroes, [](const auto& hero) {
            return hero->idx >= 0 && hero->status == HeroStatus::ALIVE;
        }))
        throw Refusal{Error::DUNGEON_HEROES_EMPTY};
    BegunBattle::Begin(player, GameMode::DUNGEON);
    return {};
}

DungeonCompletedNodeResponse CompleteNode(StoredPlayer& player, const DungeonCompletedNodeRequest& request) {
    DungeonMode run = Running(player);
    PFDungeonNode& node = *run.nextNode;
    const int way = node.nodeChosen >= 0 ? node.nodeChosen : request.pathChosen;
    if (way != 0 && way != 1) throw Refusal{Error::DUNGEON_NODE_EMPTY};
    const Kind kind = KindOf(node, way);
    // A report with heroes is always about a fight. If it is sent twice, the player may have moved on since.
    if (IsFight(kind) || !request.heroesStatus.empty())
        BegunBattle::End(player, GameMode::DUNGEON, Error::DUNGEON_END_INVALID);
    if (kind == Kind::STORE && node.nodeChosen < 0) throw Refusal{Error::DUNGEON_NODE_EMPTY};
    if (node.nodeLeft == Kind::DOOR) {
        EnterNextFloor(player, run, request.pathChosen == 1);
        return {.nextNode = run.nextNode};
    }

    Visit visit{player, run, node, way, request};
    if (Do(visit, kind)) {
        run.pathChosen.push_back(way);
        run.currentNode = std::make_shared<PFDungeonNode>(PFDungeonNode{
            .node = node.node, .nodeChosen = way, .nodeLeft = node.nodeLeft, .nodeRight = node.nodeRight});
        const DungeonFloors floors(player, run);
        if (run.currentNode->IsBossNode()) {
            run.giftPackFinishedFloor = std::make_shared<GiftPack>(floors.EndChest());
            visit.answer.chestEndFloor = true;
        }
        run.nextNode = floors.Step(run.currentNode->node + 1);
    }
    player.SetSection(run);
    visit.answer.nextNode = run.nextNode;
    visit.answer.path = run.pathChosen;
    return visit.answer;
}

/// Revives and heals all heroes.
DungeonUseElixirResponse UseElixir(StoredPlayer& player, const DungeonUseElixirRequest&) {
    DungeonMode run = Running(player);
    if (!run.IsAnybodyHurt(*DefendingTeams::AsClient(player))) throw Refusal{Error::DUNGEON_HEROES_EMPTY};
    Use(player, "ELIXIR", 1, Error::NOT_ENOUGH_ELIXIR);
    for (const auto& hero : run.listHeroes) hero->status = HeroStatus::ALIVE, hero->hpPercent = 1;
    player.SetSection(run);
    return {.nextNode = run.nextNode};
}

DungeonClaimRewardResponse ClaimChest(StoredPlayer& player, const DungeonClaimRewardRequest&) {
    auto run = player.Section<DungeonMode>();
    if (!run.giftPackFinishedFloor) throw Refusal{Error::DUNGEON_END_REWARD_EMPTY};
    const auto reward = Give(player, *std::exchange(run.giftPackFinishedFloor, nullptr));
    ++run.countRewardEndFloor;
    player.SetSection(run);
    const bool isLast = run.floor == DungeonMode::kLastFloor;
    if (isLast) player.CountAction("DUNGEON_COMPLETED");
    return {.giftPack = reward, .finishedDungeon = isLast};
}

DungeonBuyItemResponse BuyItem(StoredPlayer& player, const DungeonBuyItemRequest& request) {
    DungeonMode run = Running(player);
    PFDungeonNode& node = *run.nextNode;
    if (node.nodeChosen < 0 || KindOf(node, node.nodeChosen) != Kind::STORE)
        throw Refusal{Error::DUNGEON_NODE_EMPTY};
    const StoreOffer offer(*Chosen(node.listStoreItems, request.idx), request.idx);
    if (node.maskBought >> request.idx & 1) throw Refusal{Error::DUNGEON_ITEM_BOUGHT};
    Pay(player, offer.currency, offer.price);
    node.maskBought |= 1 << request.idx;
    player.SetSection(run);
    GiftPack bought;
    bought.AddItems({{offer.itemId, offer.quantity}});
    return {.giftPack = Give(player, std::move(bought))};
}

DungeonChooseHardModeResponse ChooseHardMode(StoredPlayer& player, const DungeonChooseHardModeRequest&) {
    DungeonMode run = Running(player);
    EnterNextFloor(player, run, true);
    return {.nextNode = run.nextNode};
}

const Answers answers(ChooseNode, BeginBattle, CompleteNode, UseElixir, ClaimChest, BuyItem, ChooseHardMode);

}  // namespace
}  // namespace talvenor::backend

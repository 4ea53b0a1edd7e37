#include <algorithm>

#include "BegunBattle.h"
#include "DefendingTeams.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "RentedHeroes.h"
#include "Revival.h"
#include "Schedule.h"
#include "engine/math/Random.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "engine/values/FindBy.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/config/ConfigRune.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/SyncEntityName.h"
#include "model/events/GameEventType.h"
#include "model/items/GiftPack.h"
#include "model/items/PFItemRune.h"
#include "model/modes/GameMatrixBoardHelper.h"
#include "model/modes/MatrixMode.h"
#include "model/modes/MatrixRules.h"
#include "model/modes/TileItemCustomData.h"
#include "model/net/messages/MatrixMessages.h"
#include "model/shop/AdsReward.h"

// The matrix board. While the player explores a floor the client changes its own record by the same rules as
// this code, and only reports the state of enemies and heroes.

namespace talvenor::backend {
namespace {

using Helper = GameMatrixBoardHelper;
using Stage = ConfigMatrixGameModeRecord;

const Stage& FindStage(int number) {
    const Stage* stage = GameConfigManager::ConfigMatrixGameMode->GetConfigByStage(number);
    if (!stage) throw Refusal{Error::MATRIX_CONF_STAGE_NOT_FOUND};
    return *stage;
}

/// The player's run while a command works on it.
struct Run : MatrixMode {
    explicit Run(StoredPlayer& player) : MatrixMode(player.Section<MatrixMode>()), player(player) {}

    /// Saves without a push, because the client has made the same change.
    void SaveWithoutPush() {
        Save();
        player.SuppressPush(SyncEntityName::MATRIX_GAME_MODE);
    }
    void Save() { player.SetSection<MatrixMode>(*this); }

    MatrixFloor& Floor() const {
        const auto floor = GetCurrentMatrixFloor();
        if (!floor) throw Refusal{Error::MATRIX_STAGE_NOT_BEGUN};
        return *floor;
    }
    const Stage& StageLayout() const { return FindStage(CurrentStage()); }
    /// Draws three runes for each enemy; the player can take one of them when he has won. A rune with a limit
    /// is only drawn as often as the player can still choose it, so none is offered in vain.
    void HideRunes() const {
        std::vector<int> runes = ConfigRune::runeRareId();
        for (const auto& more : {ConfigRune::runeEpicId(), ConfigRune::runeLegendaryId()})
            runes.insert(runes.end(), more.begin(), more.end());
        std::vector<int> known;  // the runes that the player has or could find on this floor
        for (const auto& held : listRunes)
            if (held) known.push_back(held->id);
        const auto isAtLimit = [&](int id) {
            const int limit = GameConfigManager::configRune->GetConfigByID(id)->isStackable;
            return limit > 1 && std::ranges::count(known, id) >= limit;
        };
        constexpr int kOffered = 3;
        for (const int tile : StageLayout().GetEnemyTiles(CurrentFloorNumber())) {
            const auto info = Floor().tilesInfo.Get(tile);
            if (!info) continue;
            std::erase_if(runes, isAtLimit);
            info->listRunesId = kEmpty;
            for (int i = 0; i < std::min<int>(kOffered, static_cast<int>(runes.size())); ++i) {
                std::swap(runes[i], runes[Random::Battle().Int(i, static_cast<int>(runes.size()))]);
                info->listRunesId.push_back(runes[i]);
                known.push_back(runes[i]);
            }
        }
    }

    StoredPlayer& player;
};

// --- Stages

MatrixInitStageResponse Enter(StoredPlayer& player, const MatrixInitStageRequest& request) {
    const Stage& stage = FindStage(request.stage);
    Run run(player);
    const int reached = player.Statistic("stage");
    const bool isOpen = stage.stage < Stage::kFirstEventStage ? run.IsStageUnlocked(reached, stage.stage)
                                                              : reached >= stage.unlockAt;
    if (!isOpen) throw Refusal{Error::MATRIX_STAGE_REQUIRED_UNLOCK};
    const bool isNew = run.CurrentStage() != stage.stage || !run.GetCurrentMatrixFloor();
    if (isNew) {
        run.InitMatrixStagexFloor(stage, 0);
        run.HideRunes();
        run.Save();
    }
    return {.initFromStart = isNew, .data = run.GetCurrentMatrixFloor()};
}

MatrixFinishStageResponse Finish(StoredPlayer& player, const MatrixFinishStageRequest&) {
    Run run(player);
    if (run.CurrentStage() == 0) throw Refusal{Error::MATRIX_STAGE_NOT_BEGUN};
    run.currentStageFloor = std::make_shared<StageFloor>();
    run.SaveWithoutPush();
    return {};
}

MatrixMarkAsReadResponse MarkAsRead(StoredPlayer& player, const MatrixMarkAsReadRequest& request) {
    Run run(player);
    if (!run.notifiedStages.Contains(request.matrixStage)) run.AddStageToNotifiedList(request.matrixStage);
    run.Save();
    return {};
}

/// Fills an event's chests again when the event comes back. A run that is under way goes on.
template <EventMatrixMode event>
void Refill(StoredPlayer& player) {
    constexpr int kStage = static_cast<int>(event);
    const auto isThere = [](const auto& claimed) { return claimed && claimed->stage == kStage; };
    Run run(player);
    const auto begun = run.stages.Get(kStage);
    if (!begun) return;
    begun->progression = 0;
    std::erase_if(run.listClaimedReward, isThere);
    run.Save();
    player.Edit<AdsLuckyWheelMatrix>([&](auto& wheel) { std::erase_if(wheel.listClaimedReward, isThere); });
}
const PeriodicUpdate event("matrix event", Schedule::WindowOf<GameEventType::Matrix>,
                           Refill<EventMatrixMode::Matrix_Common>);
const PeriodicUpdate keys("matrix of keys", Schedule::WindowOf<GameEventType::Collect_Key>,
                          Refill<EventMatrixMode::Matrix_Collect_Key>);

// --- Fights

MatrixStartBattleResponse Begin(StoredPlayer& player, const MatrixStartBattleRequest&) {
    BegunBattle::Begin(player, GameMode::MATRIX);
    return {};
}
MatrixCompletedBattleResponse Complete(StoredPlayer& player, const MatrixCompletedBattleRequest& request) {
    BegunBattle::End(player, GameMode::MATRIX);
    Run run(player);
    CountRentedHeroes(player, GameMode::MATRIX, run.listHeroes);
    run.listHeroes = request.playerHeroesStatus;
    if (run.GetCurrentMatrixFloor()) {
        if (request.result == BattleResult::WIN)
            MatrixRules::RemoveDefeatedEnemy(run, run.StageLayout(), request.tileIndex);
        else if (const auto tile = run.GetCurrentStageFloorTileInfo(request.tileIndex))
            tile->ApplyFightResult(request.enemyHeroesStatus);
    }
    run.SaveWithoutPush();
    return {.tileIndex = request.tileIndex};
}

// --- Tiles

/// What a tap on a tile leads to.
class TileInteraction {
public:
    TileInteraction(Run& run, const MatrixInteractTileRequest& request)
        : run_(run),
          tile_(request.tileIndex),
          kind_(run.Floor().GetETileByIndex(tile_)),
          customData_(request.customData) {
        answer_.tileIndex = tile_;
        answer_.eTile = kind_;
    }

    MatrixInteractTileResponse Answer() {
        using enum EMatrixTile;
        if (kind_ == UNKNOWN)
            MatrixRules::Open(run_, run_.StageLayout(), tile_);
        else if (run_.IsClaimedRewardAtTile(tile_))
            throw Refusal{Error::MATRIX_CLAIMED_CHEST_ALREADY};
        else if (Helper::IsChestTile(kind_))
            TakeChest();
        else if (kind_ == RUNE)
            TakeRune();
        else if (kind_ == TREE_OF_LIFE)
            UseTree();
        else if (kind_ == SUPPORT_HERO)
            Recruit();
        else if (Helper::IsItemTile(kind_))
            HandleItem();
        else if (kind_ == GATE_OPENED)
            GoOn();
        else
            throw Refusal{Error::MATRIX_NOT_ITEM_TYPE};
        return answer_;
    }

private:
    void TakeChest() {
        const int stage = run_.CurrentStage(), floor = run_.CurrentFloorNumber();
        const auto* laidOut = run_.StageLayout().GetTileInfoByFloorIndex(floor, tile_);
        const auto reward = laidOut ? laidOut->GetGiftPack() : nullptr;
        if (!reward) throw Refusal{Error::MATRIX_CHEST_NULL_REWARD};
        answer_.giftPack = Give(run_.player, *reward);

        const auto claimed = std::ranges::find_if(run_.listClaimedReward, [=](const auto& one) {
            return one && one->stage == stage && one->floor == floor;
        });
        if (claimed == run_.listClaimedReward.end())
            run_.listClaimedReward.push_back(std::make_shared<MatrixClaimedReward>(
                MatrixClaimedReward{.stage = stage, .floor = floor, .listIndexClaimed = {tile_}}));
        else
            (*claimed)->listIndexClaimed.push_back(tile_);
        MatrixRules::SetEmpty(run_, tile_);
        if (run_.StageLayout().GetFloorType(floor) == MatrixFloorType::CHEST &&
            run_.IsClaimedAllChestCurrentFloor(run_.StageLayout()))
            run_.Floor().OpenGate();

        const int all = run_.StageLayout().GetTotalWoodChest() + run_.StageLayout().GetTotalGoldChest();
        const int taken = run_.GetCountChestClaimed(run_.StageLayout(), false) +
                          run_.GetCountChestClaimed(run_.StageLayout(), true);
        float& progression = run_.stages[stage]->progression;
        progression = static_cast<float>(taken) / static_cast<float>(all);
        answer_.stageProgression = {{stage, progression}};
        answer_.listClaimedReward = run_.listClaimedReward;
    }

    void TakeRune() {
        const auto info = run_.GetCurrentStageFloorTileInfo(tile_);
        if (!info || info->listRunesId.empty()) throw Refusal{Error::MATRIX_RUNES_NOT_FOUND};
        const int place = NumberAt(0, info->listRunesId.Count(), Error::MATRIX_RUNES_INDEX_INVALID);
        answer_.newRuneId = info->listRunesId[place];
        run_.listRunes.push_back(std::make_shared<PFItemRune>(PFItemRune{.id = answer_.newRuneId}));
        MatrixRules::SetEmpty(run_, tile_);
    }

    /// Uses the tree of life. The client reports the tree's effects on the heroes, except for fury and
    /// revival.
    void UseTree() {
        const int ability = NumberAt(0, 3, Error::MATRIX_TREE_OF_LIFE_PARAM_INVALID);
        constexpr int kFury = 50, kMaxFury = 100;
        if (ability == 0) {
            if (const auto hero = WhoToRevive(run_.player, GameMode::MATRIX, run_.listHeroes)) {
                answer_.customData = hero->instanceId;
                if (hero->status == HeroStatus::DIED) hero->idx = -1;
                hero->status = HeroStatus::ALIVE;
                hero->hpPercent = 1;
            }
        } else if (ability == 2) {
            run_.manaStatus = std::min(run_.manaStatus + kFury, kMaxFury);
            for (const auto& hero : run_.listHeroes)
                if (hero->status == HeroStatus::ALIVE) hero->mana = std::min(hero->mana + kFury, kMaxFury);
        }
        MatrixRules::SetEmpty(run_, tile_);
    }

    void Recruit() {
        const auto* laidOut = run_.StageLayout().GetTileInfoByFloorIndex(run_.CurrentFloorNumber(), tile_);
        if (!laidOut || laidOut->listHeroSupport.empty()) throw Refusal{Error::MATRIX_HERO_SUPPORT_NOT_FOUND};
        const int place =
            NumberAt(0, laidOut->listHeroSupport.Count(), Error::MATRIX_HERO_SUPPORT_INDEX_INVALID);
        BattleHeroInfo hero = laidOut->listHeroSupport[place].ToBattleHeroInfo();
        hero.idx = -1;
        hero.instanceId = "sp_index_" + std::to_string(tile_) + "_" + std::to_string(hero.id);
        hero.level = NumberAt(1, 501, Error::MATRIX_CUSTOM_DATA_INVALID);
        const auto* record = GameConfigManager::configHero->GetConfigRecordById(hero.id);
        hero.tier = std::max(NumberAt(2, 6, Error::MATRIX_CUSTOM_DATA_INVALID),
                             record ? static_cast<int>(record->GetHeroRarity()) : 0);
        hero.division = NumberAt(3, 6, Error::MATRIX_CUSTOM_DATA_INVALID);
        run_.listHeroes.push_back(std::make_shared<BattleHeroInfo>(std::move(hero)));
        MatrixRules::SetEmpty(run_, tile_);
    }

    void HandleItem() {
        auto use = FromJson<TileItemCustomData>(customData_);
        if (!use) throw Refusal{Error::MATRIX_TILE_ITEM_PARAM_EMPTY};
        if (use->useType == TileItemUseType::COLLECT) {
            int slot = 0;
            while (run_.listItemsCollected.Contains(slot)) ++slot;
            if (slot >= MatrixMode::kSlots) throw Refusal{Error::MATRIX_TILE_ITEM_MAX_COLLECT};
            run_.listItemsCollected[slot] = kind_;
            answer_.slotToAddItem = slot;
        }
        MatrixRules::SetEmpty(run_, tile_);
    }

    void GoOn() {
        const int next = run_.CurrentFloorNumber() + 1;
        answer_.nextFloor = next;
        if (run_.StageLayout().IsFinalFloor(next - 1)) return;
        run_.currentStageFloor->floor = next;
        run_.InitMatrixFloor(run_.StageLayout());
        run_.HideRunes();
        answer_.nextFloorData = run_.GetCurrentMatrixFloor();
    }

    /// Reads one of the numbers that the client has sent, from 0 to `end` - 1.
    int NumberAt(size_t place, int end, int error) const {
        const auto words = Split(customData_, ';');
        const auto number = place < words.size() ? Parse<int32_t>(words[place]) : std::nullopt;
        if (!number || *number < 0 || *number >= end) throw Refusal{error};
        return *number;
    }

    Run& run_;
    const int tile_;
    const EMatrixTile kind_;
    const Text customData_;
    MatrixInteractTileResponse answer_;
};

MatrixInteractTileResponse Interact(StoredPlayer& player, const MatrixInteractTileRequest& request) {
    Run run(player);
    const MatrixInteractTileResponse answer = TileInteraction(run, request).Answer();
    run.SaveWithoutPush();
    return answer;
}

// --- Items in the player's pocket

/// Fires the cannon with a bullet from the board or from the collected items. It opens all hidden tiles in
/// its line.
MatrixUseItemResponse FireCannon(Run& run, const TileItemCustomData& use) {
    MatrixUseItemResponse answer{
        .itemIndexToRemove = -1, .eTile = EMatrixTile::BULLET, .itemIndexCombined = -1};
    const auto& tiles = run.Floor().matrix.Cells();
    const auto cannon = std::ranges::find(tiles, EMatrixTile::CANNON);
    if (cannon == tiles.end()) throw Refusal{Error::MATRIX_CANNON_NOT_FOUND};
    if (use.indexItemCombined >= 0) {
        if (run.Floor().GetETileByIndex(use.indexItemCombined) != EMatrixTile::BULLET)
            throw Refusal{Error::MATRIX_CANNON_BULLET_COMBINE_FAILED};
        answer.itemIndexCombined = use.indexItemCombined;
        MatrixRules::SetEmpty(run, use.indexItemCombined);
    } else {
        answer.itemIndexToRemove = run.GetItemCollectedIndex(EMatrixTile::BULLET);
        if (answer.itemIndexToRemove < 0) throw Refusal{Error::MATRIX_BULLET_NOT_FOUND};
        run.listItemsCollected.Remove(answer.itemIndexToRemove);
    }
    const int direction = use.listTargets.empty() ? -1 : use.listTargets[0];
    for (const int tile : MatrixRules::LineOfFire(run, static_cast<int>(cannon - tiles.begin()), direction))
        if (Helper::IsHidden(run.Floor().GetETileByIndex(tile)))
            MatrixRules::Open(run, run.StageLayout(), tile);
    return answer;
}

MatrixUseItemResponse UseItem(StoredPlayer& player, const MatrixUseItemRequest& request) {
    auto use = FromJson<TileItemCustomData>(request.customData);
    if (!use) throw Refusal{Error::MATRIX_CUSTOM_DATA_INVALID};
    Run run(player);
    MatrixUseItemResponse answer;
    if (use->isCannon) {
        answer = FireCannon(run, *use);
    } else {
        const EMatrixTile* item = run.listItemsCollected.Find(request.itemIdx);
        if (!item) throw Refusal{Error::MATRIX_TILE_ITEM_NOT_FOUND};
        answer = {.itemIndexToRemove = request.itemIdx, .eTile = *item, .itemIndexCombined = -1};
        run.listItemsCollected.Remove(request.itemIdx);
    }
    run.SaveWithoutPush();
    return answer;
}

MatrixDiscardItemResponse DiscardItem(StoredPlayer& player, const MatrixDiscardItemRequest& request) {
    Run run(player);
    if (!run.listItemsCollected.Remove(request.itemIdx)) throw Refusal{Error::MATRIX_TILE_ITEM_NOT_FOUND};
    run.SaveWithoutPush();
    return {.itemIndexToRemove = request.itemIdx};
}

// --- What the client tells

MatrixUpdateTileInfoResponse Update(StoredPlayer& player, const MatrixUpdateTileInfoRequest& request) {
    Run run(player);
    MatrixFloor& floor = run.Floor();
    List<int> frozen = kEmpty;
    for (const auto& [tile, info] : request.tileInfo) {
        const auto before = floor.tilesInfo.Get(tile);
        if (info && info->beDisabledAbility && !(before && before->beDisabledAbility)) frozen.push_back(tile);
    }
    floor.tilesInfo = request.tileInfo;
    for (const int tile : frozen) MatrixRules::Freeze(run, tile);
    if (request.tileEnemyDied >= 0)
        MatrixRules::RemoveDefeatedEnemy(run, run.StageLayout(), request.tileEnemyDied);

    run.hpStatus = std::clamp(request.hpStatus, 0.0f, 1.0f);
    std::shared_ptr<ClientDataPlayer> client;  // for heroes that the run doesn't know yet
    for (const auto& [id, hp] : request.listHeroesSetupHP) {
        auto hero = FindBy(run.listHeroes, &BattleHeroInfo::instanceId, id);
        if (!hero) {
            if (!client) client = DefendingTeams::AsClient(player);
            hero = client->GetBattleHeroInfo(id, GameMode::MATRIX);
            if (!hero) continue;
            hero->listGearEquipped = kEmpty;
            run.listHeroes.push_back(hero);
        }
        hero->hpPercent = std::clamp(hp, 0.0f, 1.0f);
        if (hp <= 0 && hero->status == HeroStatus::ALIVE) hero->idx = -1;  // others take his place
        hero->status = hp > 0 ? HeroStatus::ALIVE : HeroStatus::DIED;
    }
    run.SaveWithoutPush();
    return {};
}

MatrixUpdateGateOpenResponse OpenGate(StoredPlayer& player, const MatrixUpdateGateOpenRequest&) {
    Run run(player);
    if (run.HasEnemyInBoard(run.StageLayout())) throw Refusal{Error::COMMON_ERROR};
    run.Floor().OpenGate();
    run.SaveWithoutPush();
    return {};
}

const Answers answers(Enter, Finish, MarkAsRead, Begin, Complete, Interact, UseItem, DiscardItem, Update,
                      OpenGate);

}  // namespace
}  // namespace talvenor::backend

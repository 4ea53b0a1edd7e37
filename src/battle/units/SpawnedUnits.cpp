#include "battle/units/SpawnedUnits.h"

#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "battle/hud/HPBarController.h"
#include "battle/presentation/Modeling.h"
#include "battle/replay/ReplayManager.h"
#include "battle/units/AIController.h"
#include "battle/units/CCharacterManager.h"
#include "battle/units/CharacterData.h"
#include "battle/values/BetweenBattles.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

static std::vector<Ref<BaseCharacter>> spawned;

static void DespawnAll() {
    while (!spawned.empty()) SpawnedUnits::Despawn(Ref<BaseCharacter>(spawned.back()));
}

static const ClearedBetweenBattles<&DespawnAll> cleared;

Ref<BaseCharacter> SpawnedUnits::Make(const Ref<BaseCharacter>& original, Vector2Int cell,
                                      const SpawnOptions& options) {
    const Ref<GameManager> battle = original->GameManager;
    const Vector2Int free = battle->chessBoard->EmptySquareNearestPoint(cell);
    if (!Is_::GridValid(free)) return nullptr;

    const std::string model = options.model.empty() ? UnitLoader::ModelOf(*original->Data, original->skinId)
                                                    : std::string(options.model);
    const Ref<SceneObject> object = Modeling::LoadPrefab(model, original->Owner().tag);
    AIController& controller = object->GetOrAdd<AIController>();
    BaseCharacter& unit = *controller.Character();
    unit.SetBattleHeroInfo(original->ToBattleHeroInfo());
    unit.InstanceId.clear();
    unit.listGearEquipped = kEmpty;
    const std::shared_ptr<CharacterData> data = original->Data->Clone();
    if (!options.hasClasses) data->info.classes = "None";
    controller.Init(battle, data);
    controller.idxFormation = -1;  // it has no slot in the formation, so a retry skips it
    unit.Type_ = options.type;
    unit.Maker = original;

    *unit.charAttr = original->AttributeRef->Copy(options.share);
    unit.charAttr->baseAttr.atkSpeed = original->AttributeRef->baseAttr.atkSpeed;
    unit.InitOriginAttribute(*unit.charAttr);

    battle->chessBoard->SetPiece(object, free);
    unit.SetPosition(BoardGeometryHexagon::KPointFromGrid(free));
    ChessManager& roster = *battle->heroesManager;
    if (options.joins == Joins::Heroes) roster.Add(&controller);
    if (options.joins == Joins::Units) roster.listUnitOnBoard.push_back(&controller);
    if (options.joins != Joins::Nothing) CCharacterManager::Instance().Add(&unit);
    spawned.push_back(&unit);
    ReplayManager::RegisterSpawnHeroObject(&controller, model);
    return &unit;
}

void SpawnedUnits::Despawn(const Ref<BaseCharacter>& unit) {
    std::erase(spawned, unit);
    if (!unit) return;
    BoardSet::Release(unit);
    auto& controller = static_cast<AIController&>(unit->Controller());
    if (const GameManager* battle = GameManager::instance.Get())
        battle->heroesManager->RemoveHeroUnit(&controller);
    if (unit->UDID >= 0) CCharacterManager::Instance().Remove(unit);
    if (controller.hudController) DestroyNow(&controller.hudController->Owner());
    DestroyNow(&unit->Owner());
}

}  // namespace talvenor

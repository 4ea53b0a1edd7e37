#include "support/Battle.h"

#include <bit>

#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "battle/presentation/Modeling.h"
#include "battle/services/ShieldManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/synergies/RaceClassBuffGiver.h"
#include "battle/units/AIController.h"
#include "battle/units/BaseController.h"
#include "battle/units/BossCharacter.h"
#include "battle/units/CharacterData.h"
#include "engine/Loop.h"
#include "engine/core/Pooled.h"
#include "engine/io/Files.h"
#include "engine/math/Random.h"
#include "engine/scene/Scenes.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

DESCRIBE(Tally);

float ShieldOf(const Ref<BaseCharacter>& unit) {
    float points = 0;
    for (const ShieldRef& shield : ShieldManager::Instance().ShieldSystem.AllShields())
        if (shield->Target == unit) points += shield->Amount;
    return points;
}

BasicAttack SetOut(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim) {
    BaseController& controller = attacker->Controller();
    controller.SetTarget(victim);
    controller.DoAnAttack();
    return attacker->CurrentAttack;
}
void Kill(const Ref<BaseCharacter>& unit) { unit->OnTakeDamage({.amount = 1e9f, .type = DamageType::Pure}); }
void Strike(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim) {
    victim->Controller().TakeMeleAttack(SetOut(attacker, victim));
}

std::string WriteAsset(std::string_view json) {
    static int count = 0;
    const std::string path = "Written/" + std::to_string(++count);
    Files::Write(Files::Data(path + ".json"), json);
    return path;
}

Battle::Battle(std::initializer_list<Hero> mine, std::initializer_list<Hero> enemies, uint64_t seed)
    : log_([this](LogLevel level, std::string_view line) {
          if (level == LogLevel::Error) errors.append(line).append("\n");
      }) {
    PlatformUtils::isHeadless = true;
    Loop::Reset();
    Random::Battle().Seed(seed);
    static const bool isLoaded = (GameConfigManager::LoadAll(), true);
    (void)isLoaded;
    Scenes::Load("scene_battle");
    Loop::Run(0.05);
    int slot = 0;
    for (const Hero& hero : mine) mine_.push_back(Place(hero, slot++, "Player"));
    slot = 0;
    for (const Hero& hero : enemies) enemies_.push_back(Place(hero, slot++, "Enemy"));
    // A hero's own cell may be another one's place in the formation, so first all of them leave.
    ChessBoardHexagon& board = *Game().chessBoard;
    const auto move = [&](const std::vector<Unit>& units, const std::initializer_list<Hero>& heroes,
                          bool leaves) {
        for (size_t i = 0; i < units.size(); ++i) {
            const Vector2Int cell = heroes.begin()[i].cell;
            if (cell.x < 0) continue;
            if (leaves) {
                board.ReleasePiece(Ref<SceneObject>(&units[i]->Owner()));
            } else {
                board.SetPiece(&units[i]->Owner(), cell);
                units[i]->SetPosition(BoardGeometryHexagon::KPointFromGrid(cell));
            }
        }
    };
    for (bool leaves : {true, false}) {
        move(mine_, mine, leaves);
        move(enemies_, enemies, leaves);
    }
    // Two dummies would give each other the bonuses of humans and knights.
    RaceClassBuffGiver::Instance().IsDisable = true;
    Game().StartBattle();
    const auto prepare = [](const std::vector<Unit>& units, const std::initializer_list<Hero>& heroes) {
        for (size_t i = 0; i < units.size(); ++i) {
            const Hero& hero = heroes.begin()[i];
            units[i]->SetFury(hero.fury);
            if (hero.health > 0) {
                units[i]->SetMaxHP(hero.health);
                units[i]->SetCurrentHp(static_cast<float>(hero.health));
            }
            if (!hero.isIdle) continue;
            const auto forever = [] { return MakePooled<CCConst_>(9999.0f, true); };
            units[i]->DoRoot(forever(), nullptr);
            units[i]->DoDisarm(forever(), nullptr);
            units[i]->DoSilent(forever(), nullptr);
        }
    };
    prepare(mine_, mine);
    prepare(enemies_, enemies);
}

Battle::~Battle() {
    actions_.clear();
    Loop::Reset();
}

Battle::Unit Battle::PlaceBoss(int id, int slot, const char* side) {
    const auto data = std::make_shared<BossData>(id);
    const Ref<SceneObject> object = Modeling::LoadPrefab(data->Path(), side);
    AIController& controller = object->GetOrAdd<AIController>();
    controller.AddCharacter<BossCharacter>().SetId(id);
    controller.Init(&Game(), data);
    const Vector2Int cell = ChessBoardHexagon::FormationOf(controller.IsPlayer()).at(slot);
    Game().chessBoard->SetPiece(object, cell);
    object->transform.SetPosition(BoardGeometryHexagon::KPointFromGrid(cell));
    Game().heroesManager->listHeroOnBoard.push_back(&controller);
    return controller.Character();
}

Battle::Unit Battle::Place(const Hero& hero, int slot, const char* side) {
    if (hero.bossId) return PlaceBoss(hero.bossId, slot, side);
    const ConfigHeroRecord* record = GameConfigManager::configHero->Find(&ConfigHeroRecord::name, hero.name);
    if (!record) throw std::invalid_argument("no hero is called " + hero.name);
    constexpr int kTierForSignatures = 4;
    const BattleHeroInfo info{.idx = slot,
                              .id = record->id,
                              .level = hero.level,
                              .tier = hero.signatureLevel < 0 ? 0 : kTierForSignatures,
                              .signatureLevel = hero.signatureLevel};
    return UnitLoader::Add(info, side)->Character();
}

void Battle::Run(float seconds) {
    const auto add = [this](uint64_t value) { trace_ = (trace_ ^ value) * 0x100000001B3ull; };
    for (int step = 0; step < static_cast<int>(seconds * 60 + 0.5f); ++step) {
        Loop::Run(1.0 / 60);
        for (const auto* units : {&mine_, &enemies_})
            for (const Unit& unit : *units) {
                if (!unit) continue;
                add(static_cast<uint64_t>(unit->CurrentHp()) + 1);
                add(std::bit_cast<uint32_t>(unit->Fury()));
                add(std::bit_cast<uint32_t>(unit->Position().x) ^
                    std::bit_cast<uint32_t>(unit->Position().z));
            }
    }
}

}  // namespace talvenor

#include "battle/replay/BattleReplay.h"

#include <algorithm>
#include <cctype>
#include <cmath>

#include "assets/audio/SfxManager.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "battle/hud/MainGameUI.h"
#include "battle/presentation/EffectBehaviour.h"
#include "battle/replay/ReadPacket.h"
#include "battle/replay/Recording.h"
#include "battle/replay/ReplayManager.h"
#include "battle/replay/ReplayPackets.h"
#include "battle/replay/ReplayTransformBehaviour.h"
#include "battle/targeting/BaseProjectile.h"
#include "battle/units/AIController.h"
#include "engine/core/Messages.h"
#include "engine/scene/Pool.h"
#include "foundation/POOL.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

Ref<SceneObject> BattleReplay::GetSceneObject() {
    return GameManager::instance ? &GameManager::instance->Owner() : nullptr;
}

void BattleReplay::OnReplaySerialize(Recording& recording) {
    const GameManager& battle = *GameManager::instance;
    if (battle.intCountdown != lastCountdown_) {
        ReplayIntPacket packet;
        packet.value = lastCountdown_ = battle.intCountdown;
        recording.Add(GetReplayId(), ReplayType::TIME_COUNTDOWN, packet);
    }
    if (const auto sounds = SfxManager::OnReplay3DAttackSerialize(GetReplayId()); !sounds.IsNull())
        for (const List<uint8_t>& sound : sounds)
            recording.Add(Recording::Packet(sound.data(), sound.size()));
}

void BattleReplay::OnReplayDeserialize(ReplayType type, std::span<const uint8_t> bytes) {
    GameManager& battle = *GameManager::instance;
    switch (type) {
        case ReplayType::SPAWN_HERO:
            return ReadPacket<ReplaySpawnHeroPacket>(bytes, [&](const auto& p) { SpawnHero(p); });
        case ReplayType::SPAWN_PROJECTILE:
            return ReadPacket<ReplaySpawnProjectilePacket>(
                bytes, [](const auto& p) { SpawnPuppet(p.replayId, p.projectileName); });
        case ReplayType::SPAWN_EFFECT:
            return ReadPacket<ReplaySpawnEffectPacket>(
                bytes, [](const auto& p) { SpawnPuppet(p.replayId, p.fxName); });
        case ReplayType::TIME_COUNTDOWN:
            return ReadPacket<ReplayIntPacket>(bytes, [&](const auto& p) {
                battle.intCountdown = std::clamp(p.value, 0, battle.timeBattle);
                Messages::Send(MessageType::OnCooldown, battle.intCountdown);
            });
        case ReplayType::SFX3DAttack:
            return ReadPacket<ReplaySFX3DAttackPacket>(bytes, SfxManager::OnReplay3DAttackDeserialize);
        case ReplayType::SET_HERO_ACTIVE:
            return ReadPacket<ReplaySetHeroActivePacket>(bytes, [&](const auto& p) {
                for (const Ref<AIController>& unit : battle.heroesManager->listHeroOnBoard)
                    if (unit && unit->replay.GetReplayId() == p.replayId) unit->replay.SetActive(p.value);
            });
        case ReplayType::CLAN_BOSS_DAMAGE:
        case ReplayType::CLAN_BOSS_ENRAGE:
            return ReadPacket<ReplayIntPacket>(bytes, [&](const auto& p) {
                if (const auto hud = MainGameUI::instance) hud->OnReplayBoss(type, std::max(p.value, 0));
            });
        case ReplayType::LUNAR_BOSS_DAMAGE:
        case ReplayType::NAGA_BOSS_DAMAGE:
        case ReplayType::WORLD_BOSS_DAMAGE:
            return ReadPacket<ReplayFloatPacket>(bytes, [&](const auto& p) {
                if (const auto hud = MainGameUI::instance; hud && std::isfinite(p.value))
                    hud->OnReplayBoss(type, std::clamp(p.value, 0.0f, 1.0f));
            });
        case ReplayType::END:
            return battle.ChangeGamePhase(GamePhase::END, battle.ReplayResult);
        default:
            break;
    }
}

void BattleReplay::SpawnHero(const ReplaySpawnHeroPacket& packet) {
    constexpr int kMaxUnits = 255, kHighestLevel = 1000, kHighestTier = 20, kLongestName = 60;
    const bool isKnown = packet.isClanBoss
                             ? GameConfigManager::configBoss->GetConfigRecordById(packet.id) != nullptr
                             : GameConfigManager::configHero->GetConfigRecordById(packet.id) != nullptr;
    if (!isKnown || !ChessBoardHexagon::IsGridInBoard(packet.gridPoint) || ++unitsMade_ > kMaxUnits) return;
    const bool isPlayer = packet.team == 0;
    const auto tag = isPlayer ? "Player" : "Enemy";
    const BattleHeroInfo hero{
        .idx = ChessBoardHexagon::FormationSlot(ChessBoardHexagon::FormationOf(isPlayer), packet.gridPoint),
        .id = packet.id,
        .level = std::clamp(packet.level, 1, kHighestLevel),
        .tier = std::clamp(packet.tier, 0, kHighestTier),
        .division = std::clamp(packet.division, 0, kHighestTier),
        .signatureLevel = std::clamp(packet.lvl_S, -1, kHighestLevel),
        .skinId = packet.skinId};
    const std::string_view model = packet.summonPrefab;
    const bool isName = model.size() < kLongestName && std::ranges::all_of(model, [](unsigned char c) {
                            return std::isalnum(c) || c == '_';
                        });
    const Ref<AIController> unit = packet.isClanBoss
                                       ? UnitLoader::LoadBossContorller(hero, tag)
                                       : UnitLoader::LoadAIController(hero, tag, isName ? model : "");
    BaseCharacter& character = *unit->Character();
    if (isName && !model.empty()) character.Type_ = CharacterType::Summon;  // a ward or an illusion
    // The unit's gear isn't recorded, only the HP that it had with it.
    if (const auto [hp, maxHP] = packet.hpStatus; maxHP > 0) {
        character.AttributeRef->baseAttr.maxHP = maxHP;
        character.AttributeRef->SetHP(hp);
    }
    GameManager::instance->heroesManager->listHeroOnBoard.push_back(unit);
    character.SetGridPoint(packet.gridPoint);
    character.SetPosition(BoardGeometryHexagon::KPointFromGrid(packet.gridPoint));
    ReplayManager::Instance()->SetObserverReplayObject(packet.replayId, unit->replay);
    unit->CreateHPManaBar();
    unit->replay.OnPreparePlayback();
}

// --- Effects and projectiles

/// Returns the pool for the effects and projectiles of a replay. They have a pool of their own, because they
/// neither fly nor end by themselves.
static Pool& Puppets() { return Pool::Of(POOL::REPLAY); }
void BattleReplay::ClearPuppets() { Puppets().ReturnAll(); }

void BattleReplay::SpawnPuppet(uint8_t id, std::string_view name) {
    if (PlatformUtils::IsHeadless() || name.empty()) return;
    // The id may have belonged to another object, which is gone for good.
    const Ref<SceneObject> former = ReplayManager::Instance()->ObjectOf(id);
    if (Puppets().IsSpawned(former)) Puppets().Return(former);
    const Ref<SceneObject> puppet = Puppets().Spawn(name);
    if (!puppet) return;
    puppet->SetActive(false);  // until it gets a place: some effects are over before anybody has seen them
    EffectBehaviour::DisableOn(*puppet);
    if (auto* projectile = puppet->Get<BaseProjectile>()) projectile->SetEnabled(false);
    ReplayManager::Instance()->SetObserverReplayObject(id, puppet->GetOrAdd<ReplayTransformBehaviour>());
}

}  // namespace talvenor

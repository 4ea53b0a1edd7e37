#include "battle/replay/UnitReplay.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/actions/ChangeMaterials.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/hud/HPBarController.h"
#include "battle/hud/HUDTextManager.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/EffectManager.h"
#include "battle/replay/ReadPacket.h"
#include "battle/replay/Recording.h"
#include "battle/replay/ReplayPackets.h"
#include "battle/units/AIController.h"
#include "battle/units/BaseAIBehavior.h"
#include "battle/units/BossCharacter.h"
#include "battle/units/CharacterBehaviour.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {
namespace {

/// Hides a dead unit after its body has lain there for a while.
Routine Vanish(Ref<SceneObject> body) {
    co_await Seconds(TimerConstant::TIME_HERO_DEATH_GOTOHAVEN);
    if (body) body->SetActive(false);
}

int HpOf(float share, int maxHP) { return TruncToInt(share * static_cast<float>(maxHP)); }

/// Returns the share from which a replay gets the same HP. A plain quotient may lose one HP by rounding.
float ShareOf(int hp, int maxHP) {
    if (maxHP <= 0) return 0;
    const float share = static_cast<float>(hp) / static_cast<float>(maxHP);
    return HpOf(share, maxHP) < hp ? std::nextafter(share, 2.0f) : share;
}

}  // namespace

Ref<SceneObject> UnitReplay::GetSceneObject() { return &unit_.Owner(); }

void UnitReplay::RecordSpawn(Recording& recording, std::string_view summonPrefab) {
    BaseCharacter& unit = *unit_.Character();
    ReplaySpawnHeroPacket packet;
    packet.replayId = GetReplayId();
    packet.id = unit.Id();
    packet.team = unit_.IsPlayer() ? 0 : 1;
    packet.level = unit.level;
    packet.tier = unit.tier;
    packet.division = unit.division;
    // The unit's cell in the formation identifies it, even after it has leapt elsewhere.
    const auto& formation = ChessBoardHexagon::FormationOf(unit_.IsPlayer());
    const auto slot = static_cast<size_t>(unit_.idxFormation);
    packet.gridPoint = slot < formation.size() ? formation[slot] : unit.GridPoint();
    packet.isClanBoss = static_cast<bool>(unit_.Character().As<BossCharacter>());
    packet.lvl_S = unit.levelSignature;
    packet.hpStatus = {static_cast<int>(unit.CurrentHp()), unit.MaxHP()};
    packet.summonPrefab = summonPrefab;
    packet.skinId = unit.skinId;
    recording.Add(Recording::kBattle, ReplayType::SPAWN_HERO, packet);
    lastRecorded_ = {.hp = packet.hpStatus.x, .maxHP = packet.hpStatus.y};
}

// --- Recording

void UnitReplay::OnBecameVisible(Recording& recording) {
    lastRecorded_.place.Forget();
    // Nobody saw how the hidden unit lost HP. So the next packet tells its HP, but no damage.
    if (!lastRecorded_.isDead) {
        lastRecorded_.hp = static_cast<int>(unit_.Character()->CurrentHp());
        lastRecorded_.maxHP = 0;
    }
    RecordActive(recording, true);
}

void UnitReplay::RecordActive(Recording& recording, bool isActive) {
    ReplaySetHeroActivePacket packet;
    packet.replayId = GetReplayId();
    packet.value = lastRecorded_.isActive = isActive;
    recording.Add(Recording::kBattle, ReplayType::SET_HERO_ACTIVE, packet);
    lastRecorded_.isDead = false;  // a unit that is shown again counts as alive at first
}

void UnitReplay::OnReplaySerialize(Recording& recording) {
    if (lastRecorded_.isDead && unit_.Character()->IsAlive())
        OnBecameVisible(recording);  // called back to life
    const bool isActive = unit_.characterModel()->IsActive();
    if (isActive != lastRecorded_.isActive) RecordActive(recording, isActive);
    lastRecorded_.place.Record(recording, GetReplayId(), unit_.GetTransform());
    SerializeLife(recording);
    SerializeBoss(recording);
    if (const auto animation = unit_.CharAnimator()) animation->OnReplaySerialize(recording, GetReplayId());
}

void UnitReplay::SerializeLife(Recording& recording) {
    BaseCharacter& unit = *unit_.Character();
    const auto hp = static_cast<int>(unit.CurrentHp());
    if (const int maxHP = unit.MaxHP(); hp != lastRecorded_.hp || maxHP != lastRecorded_.maxHP) {
        ResetHPChangedPacket packet;
        packet.currentHPPercent = ShareOf(hp, lastRecorded_.maxHP = maxHP);
        packet.damage = std::exchange(lastRecorded_.hp, hp) - hp;
        recording.Add(GetReplayId(), ReplayType::HP, packet);
    }
    if (const auto fury = static_cast<int>(unit.Fury()); fury != lastRecorded_.fury) {
        ReplayIntPacket packet;
        packet.value = lastRecorded_.fury = fury;
        recording.Add(GetReplayId(), ReplayType::MANA, packet);
    }
    if (unit.IsDied() && !std::exchange(lastRecorded_.isDead, true))
        recording.Add(GetReplayId(), ReplayType::CHARACTER_DIED, ReplayCharacterDiedPacket());
}

void UnitReplay::SerializeBoss(Recording& recording) {
    const Ref<BossCharacter> boss = unit_.Character().As<BossCharacter>();
    const GameManager* battle = GameManager::instance.Get();
    if (!boss || !battle) return;
    if (const BattleModeTraits& mode = BattleMode::Of(battle->setup.gameMode); mode.shareRewards) {
        if (boss->PercentReceive() == lastRecorded_.bossShare) return;
        ReplayFloatPacket packet;
        packet.value = lastRecorded_.bossShare = boss->PercentReceive();
        return recording.Add(Recording::kBattle, mode.shareInReplay, packet);
    }
    const auto total = [&](ReplayType type, uint32_t now, int& last) {
        if (static_cast<int>(now) == last) return;
        ReplayIntPacket packet;
        packet.value = last = static_cast<int>(now);
        recording.Add(Recording::kBattle, type, packet);
    };
    total(ReplayType::CLAN_BOSS_DAMAGE, boss->DamagedReceive, lastRecorded_.bossDamage);
    total(ReplayType::CLAN_BOSS_ENRAGE, boss->TotalEnrage, lastRecorded_.bossEnrage);
}

// --- Playing

void UnitReplay::OnPreparePlayback() {
    if (unit_.aIBehavior) unit_.aIBehavior->SetEnabled(false);
    if (unit_.characterBTBaked) unit_.characterBTBaked->SetEnabled(false);
    if (!unit_.hudController) return;
    unit_.hudController->ActiveHPBar(!unit_.Character().As<BossCharacter>());
    unit_.hudController->Show();
    unit_.hudController->canUpdate = true;
}

void UnitReplay::OnReplayDeserialize(ReplayType type, std::span<const uint8_t> bytes) {
    if (ReplayPlace::Play(type, bytes, unit_.GetTransform())) return;
    BaseCharacter& unit = *unit_.Character();
    switch (type) {
        case ReplayType::DESPAWN_OBJECT:
            return unit_.Owner().SetActive(false);  // hides its bar, too
        case ReplayType::HP:
            return ReadPacket<ResetHPChangedPacket>(
                bytes, [&](const auto& p) { PlayHp(p.currentHPPercent, p.damage); });
        case ReplayType::MANA:
            return ReadPacket<ReplayIntPacket>(bytes, [&](const auto& p) {
                unit.OnCurrentManaChanged(static_cast<int>(unit.Fury()), p.value);
                unit.SetFury(static_cast<float>(p.value));
            });
        case ReplayType::ANIM:
            return ReadPacket<ReplayAnimationStatePacket>(bytes, [&](const auto& p) {
                if (const auto animation = unit_.CharAnimator())
                    animation->OnReplayDeserialize(static_cast<AnimStateCurrentFrame>(p.state), p.value);
            });
        case ReplayType::MAT_CHANGE:
            return ReadPacket<ReplayMaterialChangePacket>(
                bytes, [&](const auto& p) { PlayMaterial(p.mat, p.isRemove); });
        case ReplayType::CHARACTER_DIED:
            return PlayDeath();
        default:
            break;
    }
}

void UnitReplay::PlayHp(float share, int damage) {
    if (!std::isfinite(share)) return;
    BaseCharacter& unit = *unit_.Character();
    const int hp = HpOf(std::clamp(share, 0.0f, 1.0f), unit.MaxHP());
    const auto before = static_cast<int>(unit.CurrentHp());
    unit.AttributeRef->SetHP(hp);
    // Without damage, the unit was hidden, or only its maximum HP has changed. So its bar doesn't fall.
    unit.OnCurrentHPChange(&unit, damage == 0 ? hp : before, hp);
    if (damage != 0)
        HUDTextManager::SpawnHUDText(damage < 1 ? HUDTextType::HEAL : HUDTextType::NORMAL_DAMAGE,
                                     std::to_string(std::abs(int64_t{damage})), unit.Position());
}

void UnitReplay::PlayDeath() {
    if (unit_.hudController && !unit_.Character().As<BossCharacter>())
        unit_.hudController->ActiveHPBar(false);
    unit_.Character()->SetIsDied(true);
    vanishing_.Stop();
    const Routine vanish = Vanish(&unit_.Owner());
    if (unit_.Owner().IsShown()) vanishing_ = unit_.Run(vanish);
}

void UnitReplay::SetActive(bool isActive) {
    if (isActive && unit_.Character()->IsDied()) {
        unit_.Character()->SetIsDied(false);
        // A unit comes back with its own look.
        if (const auto model = unit_.ChessPrefabTransformInformation()) model->Revert();
    }
    unit_.characterModel()->SetActive(isActive);
    if (!isActive) return;
    unit_.Owner().SetActive(true);
    vanishing_.Stop();
    OnPreparePlayback();
}

void UnitReplay::PlayMaterial(std::string_view name, bool isRemoved) {
    if (name.empty()) return;
    const std::shared_ptr<Material> material = EffectManager::GetMaterials(name);
    if (isRemoved) {
        FillColorModel::Remove(unit_.Character(), material, false);
    } else {
        FillColorModel::Change(unit_.Character(), material, false);
    }
}

}  // namespace talvenor

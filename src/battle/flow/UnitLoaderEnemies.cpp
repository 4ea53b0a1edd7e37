#include <algorithm>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "battle/units/AIController.h"
#include "battle/units/CharacterData.h"
#include "engine/core/Log.h"
#include "engine/core/Pooled.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "model/battle/SpecialUnits.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/ConfigTower.h"
#include "model/config/GameConfigManager.h"
#include "model/rules/GameUtils.h"
#include "model/social/ClanTypes.h"

namespace talvenor {

void UnitLoader::LoadEnemyFromCampaignStage(int stage) {
    ClearSide("Enemy");
    GameManager& battle = *GameManager::instance;
    const ConfigCampaignChapter& stages = *GameConfigManager::configCampaignChapter;
    battle.confCampaign = stages.GetConfigById(stage);
    if (!battle.confCampaign) {
        if (stages.IsFinishedAllChapter(stage)) return LogWarning("All chapters are finished");
        return LogError("Fatal Error. Cannot find campaign stage = {}", stage);
    }
    // Some stages are fought by several teams, each against enemies of its own.
    const auto& teams = battle.confCampaign->listEnemyIdGroupStage;
    const auto team = static_cast<size_t>(battle.setup.team);
    const bool isOneOfSeveral = battle.confCampaign->IsSpecialStage() && team < teams.size();
    const HeroTeam& enemies = isOneOfSeveral ? teams[team] : battle.confCampaign->listEnemyInfo;
    LoadEnemyFromList(enemies);
    const ConfigHeroRecord* strongest = GameUtils::GetHeroStrongestInList(enemies);
    if (!strongest || !(battle.confCampaign->bossScale > 1)) return;
    const auto& units = battle.heroesManager->listHeroOnBoard;
    const auto boss = std::ranges::find_if(
        units, [&](const Unit& unit) { return unit && !unit->IsPlayer() && unit->Id() == strongest->id; });
    if (boss != units.end()) (*boss)->GetTransform().SetLocalScale(Vector3(battle.confCampaign->bossScale));
}

void UnitLoader::LoadEnemyFromTowerLevel(int towerLevel) {
    ClearSide("Enemy");
    GameManager& battle = *GameManager::instance;
    battle.confTower = ConfigTower::Of(battle.setup.towerRace).GetRecordByIndex(towerLevel);
    if (!battle.confTower) return LogError("Config Null TowerLevel = {}", towerLevel);
    LoadEnemyFromList(battle.confTower->listEnemyInfo);
}

void UnitLoader::LoadBoss(int bossId) {
    const ConfigHeroRecord* boss = GameConfigManager::configBoss->GetConfigRecordById(bossId);
    if (!boss || !GameConfigManager::configHero->GetConfigRecordById(bossId))
        return LogError("Clan Boss Config not found. Id = {}", bossId);
    constexpr int kMiddle = 1;
    LoadBossFromList({{kMiddle, std::make_shared<BattleHeroInfo>(
                                    BattleHeroInfo{.idx = kMiddle,
                                                   .id = bossId,
                                                   .instanceId = std::to_string(bossId),
                                                   .level = 1,
                                                   .tier = static_cast<int>(boss->GetHeroRarity())})}});
}
void UnitLoader::LoadClanBoss(ClanBossType bossType) { LoadBoss(static_cast<int>(bossType)); }

void UnitLoader::LoadBossFromList(const HeroTeam& listConf) {
    for (const auto& [slot, boss] : listConf) {
        BattleHeroInfo info = *boss;
        info.idx = slot;
        PutOnBoard(LoadBossContorller(info, "Enemy"), info);
    }
}

void UnitLoader::LoadMysteryBoss(const std::shared_ptr<BattleHeroInfo>& bossInfo, float scale,
                                 float mulStatHP, float critChance, std::string_view abilityList) {
    if (!bossInfo) return LogError("bossInfo null");
    constexpr int kHighest = 410, kStrengthened = 240;
    BattleHeroInfo info = *bossInfo;
    info.level = std::clamp(bossInfo->level, 1, kHighest);
    info.levelStrengthen = std::max(bossInfo->level - kStrengthened, 0) * 10;
    info.signatureLevel = -1;
    info.levelTree = info.skinId = 0;
    const Unit unit = Add(info, "Enemy");
    unit->Character()->IsMysteryBoss = true;
    unit->GetTransform().SetLocalScale(Vector3(scale));
    BossUpStatInit& stats = GameManager::instance->bossUpStat;
    stats = {mulStatHP, critChance, std::string(abilityList)};
    stats.ApplyCharacterStat(*unit->Character());
}

void BossUpStatInit::ApplyCharacterStat(BaseCharacter& character) const {
    constexpr float kWholeBattle = 99;  // seconds
    const ConfigHeroRecord* record = GameConfigManager::configBoss->GetConfigRecordById(kLordOfLight);
    const int steps = character.level / 20;
    const int64_t factor = ConfigSingleValue::GetIntValue(ConfigSingleValueName::BOSS_EVENT_FACTOR_HP, 1);
    character.SetMaxHP(SaturatedSum(character.MaxHP() * (factor + steps), 0));
    character.BeginWithHealth();
    if (!record) return;
    const auto add = [&](float value) { return MakePooled<SoftCCValueTimer>(kWholeBattle, 0.0f, value); };
    const auto resist = [&](float of) { return static_cast<float>(3 * steps + TruncToInt(of)); };
    character.Give(Stat::CriticalRate, add(record->critRate), &character);
    character.Give(Stat::PhysicResist, add(resist(record->physicResist)), &character);
    character.Give(Stat::MagicResist, add(resist(record->magicResist)), &character);
    if (!abilityList.empty()) character.Data->info.abilityList = abilityList;
}

}  // namespace talvenor

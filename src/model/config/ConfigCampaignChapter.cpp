#include "model/config/ConfigCampaignChapter.h"

#include <algorithm>
#include <stdexcept>

#include "engine/text/Strings.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/Rewards.h"

namespace talvenor {
namespace {

/// Reads one of a stage's several teams. Throws if two enemies share a slot.
HeroTeam ReadTeamOfStage(std::string_view text) {
    HeroTeam team = ReadEnemyTeam(text, Strictness::Strict);
    if (!text.empty() && team.size() < Split(text, ';').size())
        throw std::invalid_argument("two enemies in one slot: " + std::string(text));
    return team;
}

void ReadStage(ConfigCampaignChapterRecord& stage) {
    stage.listEnemyInfo = ReadEnemyTeam(stage.enemyId, Strictness::Lenient);
    EquipEnemies(stage.listEnemyInfo, ReadJson<List<EnemyGearJsonInfo>>(stage.enemyGear));
    std::vector<int> gears = ReadInts(stage.gearReward);
    stage.listGearReward = gears.empty() ? List<int>() : List<int>(gears.begin(), gears.end());

    stage.listEnemyIdGroupStage.clear();
    for (const Text& team : ReadJson<List<Text>>(stage.listEnemyId))
        stage.listEnemyIdGroupStage.push_back(ReadTeamOfStage(team));
    stage.listGearGroupStage = ReadJson<Map<int, List<EnemyGearJsonInfo>>>(stage.listEnemyGear);
    if (stage.listGearGroupStage.empty()) return;
    // Each team has the gear of its own number; the last gear serves teams without one.
    const auto& last = stage.listGearGroupStage.At(stage.listGearGroupStage.size() - 1).second;
    for (size_t i = 0; i < stage.listEnemyIdGroupStage.size(); ++i) {
        const auto* own = stage.listGearGroupStage.Find(static_cast<int>(i));
        EquipEnemies(stage.listEnemyIdGroupStage[i], own ? *own : last);
    }
}

}  // namespace

COLUMNS(ConfigCampaignChapterRecord, id, stage, interstitialStage, arenaId, enemyId, enemyGear, listEnemyId,
        listEnemyGear, goldReward, heroExpReward, playerExpReward, heroEssence, heroReward, gearReward,
        commonScrollReward, specialScrollReward, bossScale);
TABLE(ConfigCampaignChapter);

std::string ConfigCampaignChapterRecord::GetTextStage() const {
    std::vector<std::string_view> parts = Split(stage, '_');
    return std::string(parts.size() > 1 ? parts[1] : "");
}

std::vector<std::pair<ItemRewardType, int>> ConfigCampaignChapterRecord::GetListItemReward() const {
    return HeroAndGears(heroReward, listGearReward);
}

void ConfigCampaignChapterRecord::CopyFrom(const ConfigCampaignChapterRecord& record) {
    stage = record.stage + " (Copy)";
    arenaId = record.arenaId;
    enemyId = record.enemyId;
    enemyGear = record.enemyGear;
    listEnemyId = record.listEnemyId;
    listEnemyGear = record.listEnemyGear;
    goldReward = record.goldReward;
    heroExpReward = record.heroExpReward;
    playerExpReward = record.playerExpReward;
    heroEssence = record.heroEssence;
    heroReward = record.heroReward;
    gearReward = record.gearReward;
    commonScrollReward = record.commonScrollReward;
    specialScrollReward = record.specialScrollReward;
}

void ConfigCampaignChapter::RebuildIndex() {
    for (ConfigCampaignChapterRecord* stage : records) ReadStage(*stage);
}

const ConfigCampaignChapterRecord* ConfigCampaignChapter::GetNextStageFromCurrentId(int id) const {
    auto stages = Records();
    auto stage = std::ranges::find(stages, std::max(id, 1), &ConfigCampaignChapterRecord::id);
    if (stage == stages.end()) return nullptr;
    return stage + 1 == stages.end() ? *stage : stage[1];
}
const ConfigCampaignChapterRecord* ConfigCampaignChapter::GetPrevStageFromCurrentId(int id) const {
    auto stages = Records();
    auto stage = std::ranges::find(stages, std::max(id, 1), &ConfigCampaignChapterRecord::id);
    return stage == stages.end() || stage == stages.begin() ? nullptr : stage[-1];
}
int ConfigCampaignChapter::GetStageToFight(int id) const {
    const ConfigCampaignChapterRecord* stage = GetConfigById(id);
    return stage && stage->IsInterstitialStage() ? GetNextStageFromCurrentId(id)->id : id;
}

const ConfigCampaignChapterRecord* ConfigCampaignChapter::GetLastCampaign() const {
    return Records().empty() ? nullptr : Records().back();
}
bool ConfigCampaignChapter::IsFinishedAllChapter(int id) const {
    const ConfigCampaignChapterRecord* last = GetLastCampaign();
    return last && id > last->id;
}

}  // namespace talvenor

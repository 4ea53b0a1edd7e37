// The elder tree, which makes all heroes of the player stronger.

#include <algorithm>

#include "Answers.h"
#include "Owned.h"
#include "model/config/ConfigElderTreeLevel.h"
#include "model/config/ConfigElderTreeSkill.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/ElderTreeInfo.h"
#include "model/heroes/SkillTreeInfo.h"
#include "model/net/messages/ElderTreeMessages.h"

namespace talvenor::backend {
namespace {

void PayPoints(StoredPlayer& player, int points) {
    if (player.Statistic("elderSP") < points) throw Refusal{Error::NOT_ENOUGH_SP};
    player.statistics["elderSP"] -= points;
}

ElderTreeRankUpResponse RankUp(StoredPlayer& player, const ElderTreeRankUpRequest&) {
    player.Edit<ElderTreeInfo>([&](auto& tree) {
        if (tree.currentRank >= ElderTreeInfo::kHighestRank) throw Refusal{Error::ELDER_TREE_MAX_RANK};
        PayPoints(player, 1);
        ++tree.currentRank;
    });
    return {};
}

/// Teaches the player one of the skills of a rank, for good.
ElderTreeLearnSkillResponse Learn(StoredPlayer& player, const ElderTreeLearnSkillRequest& request) {
    const SkillTreeConfigInfo* skill = ConfigElderTreeSkill::GetSkillInfoById(request.idSkill);
    if (!skill) throw Refusal{Error::SKILL_TREE_ID_NOT_AVAILABLE};
    const Text rank = std::to_string(request.rank);
    auto tree = player.Section<ElderTreeInfo>();
    if (ConfigElderTreeSkill::GetRequireRankBySkillId(skill->id) != rank || tree.currentRank < request.rank)
        throw Refusal{Error::RANK_TREE_IS_NOT_VALID};
    const SkillTreeInfo* learned = tree.LearnedAt(rank);
    const int times = learned ? learned->currentStack : 0;
    if ((learned && learned->id != skill->id) || times >= skill->maxStack)
        throw Refusal{Error::SKILL_TREE_ID_NOT_AVAILABLE};
    PayPoints(player, skill->spRequired);
    tree.UpdateSkillTree(rank, std::make_shared<SkillTreeInfo>(SkillTreeInfo{
                                   .id = skill->id, .type = skill->type, .currentStack = times + 1}));
    player.SetSection(tree);
    return {};
}

ElderTreeResetSkillResponse Reset(StoredPlayer& player, const ElderTreeResetSkillRequest&) {
    player.Edit<ElderTreeInfo>([&](auto& tree) {
        Pay(player, "GE", ConfigSingleValue::GetIntValue(ConfigSingleValueName::RESET_ELDER_TREE_SKILL));
        player.statistics["elderSP"] += tree.GetTotalSP();
        tree.currentRank = 0;
        tree.skillTree = kEmpty;
    });
    return {};
}

/// Claims all experience that has gathered. Each level brings a point.
ElderTreeLevelUpResponse Claim(StoredPlayer& player, const ElderTreeLevelUpRequest&) {
    auto tree = player.Section<ElderTreeInfo>();
    const int level = player.Statistic("elderLevel"),
              highest = GameConfigManager::ConfigElderTreeLevel->Records().back()->level;
    if (tree.expElderTreeBonus.empty() || level >= highest) throw Refusal{Error::ELDER_EXP_BONUS_IN_VALID};
    int& exp = player.statistics["elderExp"];
    for (const auto& [source, bonus] : tree.expElderTreeBonus) exp += bonus;
    const int gained = std::min(ConfigElderTreeLevel::LevelChangeOnUpdateExp(level, exp), highest - level);
    player.statistics["elderLevel"] = level + gained;
    player.statistics["elderSP"] += gained;
    tree.expElderTreeBonus = kEmpty;
    player.SetSection(tree);
    return {};
}

const Answers answers(RankUp, Learn, Reset, Claim);

}  // namespace
}  // namespace talvenor::backend

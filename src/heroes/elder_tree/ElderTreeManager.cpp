#include "heroes/elder_tree/ElderTreeManager.h"

#include "battle/GameManager.h"
#include "battle/values/BetweenBattles.h"
#include "data/Me.h"
#include "engine/core/Guard.h"
#include "foundation/Timer.h"
#include "heroes/elder_tree/ElderTreeNode.h"
#include "model/heroes/ElderTreeInfo.h"
#include "model/heroes/SkillTreeInfo.h"

namespace talvenor {

static void ClearTrees() {
    if (ElderTreeManager::HasInstance()) ElderTreeManager::Instance().ClearAll();
}
static const ClearedBetweenBattles<&ClearTrees> cleared;

void ElderTreeManager::SetupNode() {
    if (const auto& tree = Me().Data.KeyElderTree.elderTreeInfo) AddAll(*tree, 0);
    if (const auto& tree = GameManager::instance->setup.opponentTree) AddAll(*tree, 1);
}

void ElderTreeManager::AddAll(const ElderTreeInfo& tree, int team) {
    for (const auto& [rank, skill] : tree.skillTree)
        if (skill) Add(skill->id, skill->currentStack, team);
}

Ref<ElderTreeNode> ElderTreeManager::Add(std::string_view skill, int rank, int team) {
    const Ref<ElderTreeNode> asset = Assets::Load<ElderTreeNode>("ElderTree/" + std::string(skill));
    const Ref<ElderTreeNode> node = CopyForBattle(asset);
    if (!node) return nullptr;
    node->Init(team, rank);
    nodes_.push_back(node);
    return node;
}

void ElderTreeManager::OnStart() {
    Timer::Leave<&ElderTreeManager::CountStep>(this);
    Timer::Follow<&ElderTreeManager::CountStep>(this);
    for (const Ref<ElderTreeNode>& node : nodes_)
        Guarded("the start of an elder tree node", [&] { node->OnStartBattlePhase(); });
}

void ElderTreeManager::ClearAll() {
    Timer::Leave<&ElderTreeManager::CountStep>(this);
    for (const Ref<ElderTreeNode>& node : std::exchange(nodes_, {})) {
        if (!node) continue;
        Guarded("the end of an elder tree node", [&] { node->Clear(); });
        node->EndLife();  // its memory is freed with the battle's other copies
    }
}

}  // namespace talvenor

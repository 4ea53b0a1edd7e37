#pragma once

#include <string_view>
#include <vector>

#include "foundation/MonoSingleton.h"

namespace talvenor {

class ElderTreeNode;
struct ElderTreeInfo;

/// The elder trees in a battle. The skills that the player has learnt help the player's side, and the skills
/// that another player has learnt help the enemies.
class ElderTreeManager : public MonoSingleton<ElderTreeManager> {
public:
    // --- Called by GameManager, once all units stand on the board and have their skills
    void SetupNode();
    void OnStart();

    /// Adds a skill for one side of the battle. Returns null, with an error in the log, if it has no node.
    Ref<ElderTreeNode> Add(std::string_view skill, int rank, int team);
    const std::vector<Ref<ElderTreeNode>>& Nodes() const { return nodes_; }
    /// Returns a counter of battle steps, by which nodes measure cooldowns. It rises in the middle of a step.
    int64_t Steps() const { return steps_; }
    /// Ends all nodes, after the battle.
    void ClearAll();

private:
    void CountStep() { ++steps_; }
    void AddAll(const ElderTreeInfo& tree, int team);

    std::vector<Ref<ElderTreeNode>> nodes_;
    int64_t steps_ = 0;
};

}  // namespace talvenor

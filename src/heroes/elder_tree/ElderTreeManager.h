#pragma once

#include <string_view>
#include <vector>

#include "foundation/MonoSingleton.h"

namespace talvenor {

class ElderTreeNode;
struct ElderTreeInfo;

/// The elder trees in a battle: what the player has learnt acts for the player's side, and what another
/// player has learnt acts for the enemies.
class ElderTreeManager : public MonoSingleton<ElderTreeManager> {
public:
    // --- The battle controller's, once all units stand on the board and have their skills
    void SetupNode();
    void OnStart();

    /// A further skill for one side of the battle. Empty, with an error in the log, when it has no node.
    Ref<ElderTreeNode> Add(std::string_view skill, int rank, int team);
    const std::vector<Ref<ElderTreeNode>>& Nodes() const { return nodes_; }
    /// How often it has been their turn. Pauses end with one, in the midst of a step.
    int64_t Steps() const { return steps_; }
    /// The battle is over.
    void ClearAll();

private:
    void CountStep() { ++steps_; }
    void AddAll(const ElderTreeInfo& tree, int team);

    std::vector<Ref<ElderTreeNode>> nodes_;
    int64_t steps_ = 0;
};

}  // namespace talvenor

#pragma once

#include <memory>

#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"
#include "model/modes/DungeonNodeType.h"

namespace talvenor {

class ParticleBurst;
class Sprite;
class WorldText;
struct PFDungeonNode;

/// A place at a step of the dungeon's map.
class UIDungeonNodeComp : public Component {
public:
    Ref<Sprite> model;
    Ref<WorldText> txtTitleNode;
    Ref<ParticleBurst> fx;

    std::shared_ptr<PFDungeonNode> nodeInfo;
    bool isLeftNode = false;

    DungeonNodeType NodeType() const;
    /// Shows what a node has on one side, or hides the place if there is nothing.
    void LoadUI(const std::shared_ptr<PFDungeonNode>& node, bool isLeft);
    /// Opens what waits there, such as a fight or a merchant.
    void OnClickedExamineNode();
    void TriggerDisappear();

private:
    void ShowFight(const char* title);
    void Ask(const char* caption, const char* question);
    void Complete();

    Delay vanishing_, hiding_;
};

}  // namespace talvenor

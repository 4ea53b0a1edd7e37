#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Component.h"
#include "engine/values/DateTime.h"

namespace talvenor {

class Button;
class Image;
class ItemGrid;
class Label;
class Slider;
struct BountyQuest;

/// A bounty on the board, with its rewards and the actions that are possible now.
class UIBountyComp : public Component {
public:
    Ref<Label> txt_name, txt_timeInfo, txt_existing_time;
    Ref<Button> btn_progress, btn_collect, btn_assign;
    Ref<ItemGrid> itemGrid;
    Ref<Image> imgLand;
    Ref<SceneObject> stars, fxReward;
    Ref<Slider> bar;

    std::function<void(const std::shared_ptr<BountyQuest>&)> OnAssign, OnCollect;

    const std::shared_ptr<BountyQuest>& Quest() const { return quest_; }
    /// Shows a bounty. `level` is the player's bounty level. At level 1, heroes return at once.
    void LoadData(const std::shared_ptr<BountyQuest>& quest, int questType, int level);
    /// Updates everything that depends on the time.
    void ShowTime();

    void OnAssignClicked() { OnAssign(quest_); }
    void OnCollectClicked() { OnCollect(quest_); }

private:
    std::shared_ptr<BountyQuest> quest_;
    DateTime startedAt_;
    bool isElite_ = false, isInstant_ = false;
};

}  // namespace talvenor

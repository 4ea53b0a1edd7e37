#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/Component.h"
#include "engine/time/Tween.h"
#include "items/Claim.h"

namespace talvenor {

class CountTimerComp;
class ItemGrid;
class Label;
class QuestComp;
class Slider;
struct ConfigQuestChestRecord;
struct QuestLineModel;

/// The quests of a line, and its chests if it has any:
///
///     quests->Show(QuestLineName::WEEKLY);
class QuestTabComp : public Component {
public:
    Ref<SceneObject> questContainer, listChess, chestsContainer, imgPoints;
    Ref<Slider> slider;  // how many points the player has
    Ref<Label> txtMyQuestPoint;
    Ref<CountTimerComp> timer;
    Ref<SceneObject> pnlChestReward;  // what a chest holds
    Ref<ItemGrid> Rewards;

    bool isPreview = false;  // shows the quests with which the line begins, not the player's

    void Show(std::string_view lineName);
    void ClaimReward(QuestComp& row);
    void OpenChest(int chestIndex);
    void ShowChestReward(const ConfigQuestChestRecord& chest);
    void HideChestReward();

    void OnCreated() override;

    /// Returns the player's line of that name, or an empty one. Don't keep it, because updates from the
    /// server replace the whole line.
    static std::shared_ptr<QuestLineModel> GetQuestLine(std::string_view name);

private:
    std::shared_ptr<QuestLineModel> Line() const;
    void RenderQuests();
    void RenderChests();
    void Leave(QuestComp& row);
    void AnimatePoints();

    std::string lineName_;
    std::map<int, Claim> claims_;  // by quest, so that the player needn't wait between them
    Claim openChest_{this};
    Tween pointsTween_;
};

}  // namespace talvenor

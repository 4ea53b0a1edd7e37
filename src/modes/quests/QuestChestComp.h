#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Image;
class Label;
class QuestTabComp;
struct ConfigQuestChestRecord;
struct QuestLineModel;

/// A chest on the progress bar of a quest line. A tap opens it if it is due, and otherwise shows what it
/// holds.
class QuestChestComp : public Component {
public:
    Ref<Label> PointText;
    Ref<Image> ChestIcon;
    Ref<SceneObject> imgNotice;

    enum State { STATE_LOCK, STATE_UNLOCK, STATE_OPENED };
    bool CanOpen() const { return state_ == STATE_UNLOCK; }

    void Render(const ConfigQuestChestRecord& config, int chestIndex, const QuestLineModel& line,
                QuestTabComp* parent);
    void OnClick();

    void OnCreated() override;

private:
    const ConfigQuestChestRecord* config_ = nullptr;
    int chestIndex_ = 0;
    State state_ = STATE_LOCK;
    Ref<QuestTabComp> parent_;
};

}  // namespace talvenor

#pragma once

#include "ui/widgets/RewardChest.h"

namespace talvenor {

class Label;
class QuestTabComp;
struct ConfigQuestChestRecord;
struct QuestLineModel;

/// A chest on the progress bar of a quest line. A tap opens it if it is due, and otherwise shows what it
/// holds.
class QuestChestComp : public RewardChest {
public:
    Ref<Label> PointText;

    void Render(const ConfigQuestChestRecord& config, int chestIndex, const QuestLineModel& line,
                QuestTabComp* parent);
    void OnClick();

private:
    const ConfigQuestChestRecord* config_ = nullptr;
    int chestIndex_ = 0;
    Ref<QuestTabComp> parent_;
};

}  // namespace talvenor

#include "modes/quests/QuestChestComp.h"

#include "assets/audio/SfxManager.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigQuest.h"
#include "model/modes/QuestLineModel.h"
#include "modes/quests/QuestTabComp.h"

namespace talvenor {

DESCRIBE(QuestChestComp, Extends<RewardChest>(), MEMBERS(PointText), Operation<&Self::OnClick>());

void QuestChestComp::Render(const ConfigQuestChestRecord& config, int chestIndex, const QuestLineModel& line,
                            QuestTabComp* parent) {
    config_ = &config;
    chestIndex_ = chestIndex;
    parent_ = parent;
    ShowState(line.myQuestPoint < config.needQuestPoint ? STATE_LOCK
              : line.IsOpenedChess(chestIndex)          ? STATE_OPENED
                                                        : STATE_UNLOCK);
    PointText->SetText(std::to_string(config.needQuestPoint));
}

void QuestChestComp::OnClick() {
    if (!config_ || !parent_) return;
    SfxManager::Play2D("SFX_Menu_QuestChest_Tap");
    if (CanOpen())
        parent_->OpenChest(chestIndex_);
    else
        parent_->ShowChestReward(*config_);
}

}  // namespace talvenor

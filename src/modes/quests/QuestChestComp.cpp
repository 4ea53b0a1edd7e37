#include "modes/quests/QuestChestComp.h"

#include "assets/audio/SfxManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigQuest.h"
#include "model/modes/QuestLineModel.h"
#include "modes/quests/QuestTabComp.h"

namespace talvenor {

DESCRIBE(QuestChestComp, MEMBERS(PointText, ChestIcon, imgNotice), Operation<&Self::OnClick>());

void QuestChestComp::OnCreated() {
    constexpr float kAsksAgain = 4;  // seconds
    EveryUnscaled(kAsksAgain, this, [this] {
        if (CanOpen()) Tween::ShakeRotation(&ChestIcon->Owner(), 7, 0.6f).Unscaled();
    });
}

void QuestChestComp::Render(const ConfigQuestChestRecord& config, int chestIndex, const QuestLineModel& line,
                            QuestTabComp* parent) {
    config_ = &config;
    chestIndex_ = chestIndex;
    parent_ = parent;
    state_ = line.myQuestPoint < config.needQuestPoint ? STATE_LOCK
             : line.IsOpenedChess(chestIndex)          ? STATE_OPENED
                                                       : STATE_UNLOCK;
    PointText->SetText(std::to_string(config.needQuestPoint));
    ChestIcon->SetPicture(state_ == STATE_OPENED ? "chest_wooden_empty_1" : "chest_wooden");
    imgNotice->SetActive(CanOpen());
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

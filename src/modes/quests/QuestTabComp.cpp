#include "modes/quests/QuestTabComp.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/input/Input.h"
#include "engine/time/After.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TouchHandlers.h"
#include "foundation/UtcTime.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigQuest.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/events/EventModel.h"
#include "model/items/GiftPack.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestLineModel.h"
#include "model/modes/QuestLines.h"
#include "model/modes/QuestState.h"
#include "model/net/messages/QuestMessages.h"
#include "modes/quests/QuestChestComp.h"
#include "modes/quests/QuestComp.h"
#include "platform/GameAnalytic.h"
#include "ui/widgets/CollectParticleController.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(QuestTabComp, Member<&Self::questContainer>().Rows<QuestComp>(),
         Member<&Self::listChess>().Rows<QuestChestComp>(),
         MEMBERS(chestsContainer, imgPoints, slider, txtMyQuestPoint, timer, pnlChestReward, Rewards),
         Operation<&Self::HideChestReward>());

namespace {

/// Returns sample quests of a line for a preview. The first one is finished.
std::shared_ptr<QuestLineModel> Preview(std::string_view name) {
    auto line = std::make_shared<QuestLineModel>();
    line->expiredAt = UtcTime::Now().AddDays(1);
    line->myQuestPoint = 50;
    line->SetOpenedChess(0);
    for (const ConfigQuestRecord* record : GameConfigManager::ConfigQuest->GetStartOfLine(name)) {
        line->quests.push_back(std::make_shared<Quest>(Quest::Make(record->id)));
        if (line->quests.Count() == 1) line->quests[0]->SetDone(record->need);
    }
    return line;
}

}  // namespace

std::shared_ptr<QuestLineModel> QuestTabComp::GetQuestLine(std::string_view name) {
    const QuestLinePlace* place = QuestLinePlace::Find(name);
    const auto line = place ? Me().Data.KeyActivity.*place->line : nullptr;
    return line ? line : std::make_shared<QuestLineModel>();
}

std::shared_ptr<QuestLineModel> QuestTabComp::Line() const {
    return isPreview ? Preview(lineName_) : GetQuestLine(lineName_);
}

void QuestTabComp::OnCreated() {
    Input::OnTouch().Add(Ref(this), [this](const Touch& touch) {
        if (touch.phase == Touch::Phase::Began && pnlChestReward->IsShown() &&
            !Rewards->Owner().Parent()->Get<Box>()->Covers(touch.position))
            HideChestReward();
    });
}

void QuestTabComp::Show(std::string_view lineName) {
    pointsTween_.Stop();
    const bool isOtherLine = lineName_ != lineName;
    lineName_ = lineName;
    HideChestReward();
    RenderQuests();
    RenderChests();
    slider->SetValue(static_cast<float>(Line()->myQuestPoint));
    if (isOtherLine) ScrollView::ShowTop(questContainer);
}

void QuestTabComp::RenderQuests() {
    const int stage = Me().Statistic.Stage;
    const auto quests = InOrder(*Line(), stage);
    Rows(questContainer, quests.size(), [&](int i, QuestComp& row) {
        Tween::StopAll(&row.Owner());  // the row may still be vanishing with a claimed quest
        row.Owner().transform.SetLocalScale(Vector3(1));
        row.Render(*quests[i].quest, *quests[i].record, stage, this);
    });
}

void QuestTabComp::RenderChests() {
    const auto line = Line();
    const auto chests =
        GameConfigManager::ConfigQuestChest->GetChestsByCampaignStage(lineName_, Me().Statistic.Stage);
    chestsContainer->SetActive(!chests.empty());
    if (chests.empty()) return;
    timer->InitRenewal(
        line->expiredAt, [this] { Show(lineName_); }, "UI_EXPIRE_IN");
    slider->SetLimits(0, static_cast<float>(std::max(chests.back()->needQuestPoint, 1)));
    txtMyQuestPoint->SetText(std::to_string(line->myQuestPoint));
    Rows(listChess, chests.size(), [&](int i, QuestChestComp& chest) {
        slider->Place(*chest.Owner().Get<Box>(), static_cast<float>(chests[i]->needQuestPoint));
        chest.ShowPlace(i, chests.size());
        chest.Render(*chests[i], i, *line, this);
    });
}

void QuestTabComp::ClaimReward(QuestComp& row) {
    const ConfigQuestRecord& quest = *row.Config();
    const auto mine = Line()->GetQuest(quest.id);
    if (mine && mine->IsClaimed()) return;  // its row is disappearing
    Claim& claim = claims_.try_emplace(quest.id, this).first->second;
    claim.showsReward = !HasChests(quest.line);
    claim.Send(QuestClaimRewardRequest{.lineName = quest.line, .questId = quest.id},
               [this, &quest, row = Ref(&row)](QuestClaimRewardResponse& answer) {
                   SfxManager::Play2D("SFX_Menu_BtnCollect_Tap");
                   GameAnalytic::QuestClaimed(quest, answer.reward);
                   // By now the row may show another quest.
                   if (HasChests(quest.line) && row && row->Owner().IsShown() && row->Config() == &quest)
                       Leave(*row);
                   else
                       Show(lineName_);
               });
}

/// Ignores taps on "Go" for a moment after rows have moved, because the player may still be tapping to claim
/// rewards.
static void IgnoreStrayGoTaps(const SceneObject& rows) {
    for (int i = 0; i < rows.ChildCount(); ++i)
        IgnoreStrayTouches(&rows.Child(i)->Get<QuestComp>()->btnGo->Owner());
}

/// Removes the row of a claimed quest: its points fly to the progress bar, and the quests below move up.
void QuestTabComp::Leave(QuestComp& row) {
    static constexpr float kEach = 0.15f;  // seconds
    CollectParticleController::Play(SpriteResource::GetSpriteByItemId("DAILY_AP"), &row.reward->Owner(),
                                    imgPoints, row.Config()->gainActivityPoint);
    const Ref<SceneObject> object = &row.Owner();
    const int place = object->SiblingIndex();
    Tween::ScaleTo(object, 0, kEach);
    RenderChests();
    AnimatePoints();
    After(kEach, this, [this, leaving = Ref(&row), quest = row.Config(), object, place, line = lineName_] {
        // By now the row may show another quest, because one that was claimed before has left.
        if (!leaving || leaving->Config() != quest || lineName_ != line) return;
        const Ref<SceneObject> next = questContainer->Child(place + 1);
        if (!next || !next->IsShown()) return;
        const float way = object->transform.LocalPosition().y - next->transform.LocalPosition().y;
        for (int i = place + 1; i < questContainer->ChildCount(); ++i) {
            const Ref<SceneObject> below = questContainer->Child(i);
            Tween::MoveLocallyTo(below, Axis::Y, below->transform.LocalPosition().y + way, kEach);
        }
        IgnoreStrayGoTaps(*questContainer);
    });
    After(2 * kEach, this, [this, line = lineName_] {
        if (lineName_ != line) return;
        RenderQuests();
        Layout::ArrangeLater(*questContainer->Get<Box>());
        IgnoreStrayGoTaps(*questContainer);
    });
}

void QuestTabComp::AnimatePoints() {
    constexpr float kSeconds = 0.2f;
    pointsTween_ = Tween::To<float>(
        slider, [bar = slider] { return bar->Value(); },
        [bar = slider](float value) { bar->SetValue(value); }, static_cast<float>(Line()->myQuestPoint),
        kSeconds);
}

void QuestTabComp::OpenChest(int chestIndex) {
    openChest_.Send(QuestOpenChestRequest{.lineName = lineName_, .chestIndex = chestIndex},
                    [this] { RenderChests(); });
}

void QuestTabComp::ShowChestReward(const ConfigQuestChestRecord& chest) {
    GiftPack reward = ChestReward(chest);
    const MyPFData& data = Me().Data;
    if (data.HasHeroicPass()) reward.IncPrimitiveInt("HEROIC_POINT", chest.heroicPoint);
    if (chest.line == QuestLineName::DAILY && chest.eventPoint > 0)
        data.KeyEvent->AddItemEventToGiftpack(reward, chest.eventPoint, EventItemCanCollectable::DAILY_QUEST,
                                              Me().Statistic.Stage);
    pnlChestReward->SetActive(true);
    Rewards->SetGiftPack(reward);
}

void QuestTabComp::HideChestReward() { pnlChestReward->SetActive(false); }

}  // namespace talvenor

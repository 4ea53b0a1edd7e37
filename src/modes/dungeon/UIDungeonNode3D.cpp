#include "modes/dungeon/UIDungeonNode3D.h"

#include <algorithm>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/Modeling.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/input/BoxCollider.h"
#include "engine/time/After.h"
#include "engine/time/Tween.h"
#include "foundation/GameLayer.h"
#include "items/Claim.h"
#include "model/battle/BattleResult.h"
#include "model/config/ConfigHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/modes/DungeonMode.h"
#include "modes/ModeSignals.h"
#include "modes/dungeon/CameraDrag.h"
#include "modes/dungeon/DungeonStep.h"
#include "modes/dungeon/MapTap.h"
#include "modes/dungeon/PopupChooseDungeonDifficulty.h"
#include "modes/dungeon/PopupDungeon.h"
#include "modes/dungeon/UIDungeonNodeComp.h"
#include "shop/ShopSignals.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(UIDungeonNode3D,
         MEMBERS(dungeonCamera, step, wayside, modelHolder, cloudContent, chest, door, openDoor, stepLength,
                 posStartEnd));

static constexpr int kBoss = 10, kEnd = 11;

static const std::shared_ptr<DungeonMode>& MyRun() { return Me().Data.KeyGameMode.DungeonMode; }

void UIDungeonNode3D::OnCreated() {
    constexpr int kSeenBehind = 3;  // pieces of the way before the first step, and behind the gate
    for (int number = -kSeenBehind; number <= kEnd + kSeenBehind; ++number)
        if (number != 0)
            SceneObject::Copy(wayside, &Owner())
                ->transform.SetLocalPosition(static_cast<float>(number) * stepLength * kForward);
    for (int number = 0; number <= kEnd; ++number) {
        const float along = static_cast<float>(number) * stepLength;
        const Ref<SceneObject> places = SceneObject::Copy(step, &Owner());
        places->name = "Step" + std::to_string(number);
        // The boss stands in the middle.
        places->transform.SetLocalPosition(along * kForward +
                                           (number == kBoss ? kOrigin : step->transform.LocalPosition()));
        places->SetActive(false);
        listNodes_.push_back(places);
        for (const bool isLeft : {true, false}) {
            const Ref<UIDungeonNodeComp> place = PlaceAt(number, isLeft);
            place->Owner().Get<MapTap>()->OnTap.Add(place, [this, place] {
                if (isTouchable_) place->OnClickedExamineNode();
            });
        }
    }
    step->SetActive(false);
    for (int i = 0; i < cloudContent->ChildCount(); ++i)
        cloudPlaces_.push_back(cloudContent->Child(i)->transform.LocalPosition().x);
    chest->OnTap.Add(Ref(this), [this] {
        if (isTouchable_) OnClickedClaimRewardEndFloor();
    });
    door->OnTap.Add(Ref(this), [this] {
        if (isTouchable_) OnClickedChangeNextFloor();
    });
    using Me = UIDungeonNode3D;
    Messages::Listen<&Me::OnResetGame>(MessageType::OnResetGame, this);
    Messages::Listen<&Me::OnChooseNode>(MessageType::OnChooseNodeDungeonSuccess, this);
    Messages::Listen<&Me::OnPurchased>(MessageType::OnPurchasedItemDungeonStoreSuccess, this);
}

Ref<UIDungeonNodeComp> UIDungeonNode3D::PlaceAt(int number, bool isLeft) const {
    return listNodes_.at(number)->Child(isLeft ? 0 : 1)->Get<UIDungeonNodeComp>();
}

// --- The hero

/// Shows the player's hero of the highest level on the map.
void UIDungeonNode3D::LoadModel() {
    const ItemRef best = Me().Inventory.GetHeroHighestLevel();
    const auto* hero = best ? HeroHelper::RowOf(*best) : nullptr;
    const std::string name = hero ? hero->name : "Kha";
    if (modelHolder->FindChild(name)) return;
    while (modelHolder->ChildCount() > 0) DestroyNow(modelHolder->Child(0));
    const Ref<SceneObject> model = Modeling::LoadModel(name, modelHolder);
    model->name = name;
    model->SetLayerOfAll(GameLayer::Dungeon);
    modelAnim_ = model->Get<CharacterAnimatorController>();
}

void UIDungeonNode3D::OnEnabled() {
    LoadModel();
    if (!std::exchange(hasLost_, false)) return;
    constexpr float kStunned = 2;  // seconds
    After(0.1f, this, [this] { modelAnim_->OnStartStun(kStunned); });
    After(0.1f + kStunned, this, [this] { modelAnim_->OnForceIdle(); });
}

void UIDungeonNode3D::OnResetGame(const ResetParam& battle) {
    hasLost_ = battle.gameMode == GameMode::DUNGEON && battle.result == BattleResult::LOSE;
}

void UIDungeonNode3D::ShowModel(bool isShown) { modelHolder->SetActive(isShown); }

/// Returns where the hero stands at a step: a little before it, between its two places. At the boss, who is
/// in the middle, the hero stands aside.
Vector3 UIDungeonNode3D::HeroPositionAt(int number) const {
    constexpr float kBefore = 5.4f, kAside = 2;
    return {number == kBoss ? -kAside : 0, 0, static_cast<float>(number) * stepLength - kBefore};
}

Routine UIDungeonNode3D::Walk(Vector3 target, float seconds, float cheer) {
    if (cheer > 0) {
        modelAnim_->OnVictory();
        co_await Seconds(cheer);
    }
    co_await Seconds(1);
    modelAnim_->OnForceIdle();
    modelAnim_->OnStartMove(1);
    Tween::MoveLocallyTo(modelHolder, target, seconds).Eased(Ease::Linear);
    co_await Seconds(seconds);
    modelAnim_->OnForceIdle();
}

void UIDungeonNode3D::SetCameraModel(int number) {
    const Ref<SceneObject> camera = &dungeonCamera->Owner();
    const float depth = posStartEnd.x + (posStartEnd.y - posStartEnd.x) * static_cast<float>(number) /
                                            static_cast<float>(kEnd);
    const Vector3 target = HeroPositionAt(std::clamp(number, 1, kEnd));
    Tween::StopAll(camera);
    Tween::StopAll(modelHolder);
    walk_.Stop();
    if (modelAnim_) modelAnim_->OnForceIdle();  // another screen may have covered him while he walked
    if (number < 2 || FirstLoadNode) {
        Vector3 place = camera->transform.LocalPosition();
        place.z = depth;
        camera->transform.SetLocalPosition(place);
        modelHolder->transform.SetLocalPosition(target);
        return;
    }
    const float cheer = std::exchange(isWinBattle_, false) ? 2 : 0;  // seconds; the camera waits for him
    Tween::MoveLocallyTo(camera, Axis::Z, depth, 2).Delayed(cheer + 1);
    if (Length(modelHolder->transform.LocalPosition() - target) >= 1) walk_ = Run(Walk(target, 1, cheer));
}

// --- The way

void UIDungeonNode3D::HidePlacesBut(int number) {
    for (int other = 0; other < static_cast<int>(listNodes_.size()); ++other) {
        if (other == number || !listNodes_[other]->IsActive()) continue;
        if (FirstLoadNode || other != number - 1) {
            listNodes_[other]->SetActive(false);
            continue;
        }
        for (const bool isLeft : {true, false}) PlaceAt(other, isLeft)->TriggerDisappear();
    }
}

void UIDungeonNode3D::LoadNode(const Node& node, bool isWinBattle, bool firstLoadNode) {
    if (!node || node->node < 1 || node->node > kBoss) return;
    nextNode_ = node;
    isWinBattle_ = isWinBattle;
    FirstLoadNode = firstLoadNode;
    chest->Owner().SetActive(false);
    OpenGate(false, false);
    const int number = node->node;
    HidePlacesBut(number);
    listNodes_[number]->SetActive(true);
    for (const bool isLeft : {true, false}) {
        const Ref<UIDungeonNodeComp> place = PlaceAt(number, isLeft);
        const bool isOpen = node->nodeChosen == -1 || (node->nodeChosen == 0) == isLeft;
        if (isOpen && (isLeft || !node->IsBossNode()))
            place->LoadUI(node, isLeft);
        else
            place->Owner().SetActive(false);
    }
    SetCloudVFX(number);
    SetCameraModel(number);
}

void UIDungeonNode3D::ShowEnd(const Node& node, bool hasChest, bool hasGate) {
    nextNode_ = node;
    HidePlacesBut(kEnd);
    SetCloudVFX(kEnd);
    const bool isNew = hasChest && !chest->Owner().IsActive();
    chest->Owner().SetActive(hasChest);
    if (isNew && !FirstLoadNode) Tween::PunchScale(&chest->Owner(), Vector3(0.25f), 0.5f, 3, 1);
    OpenGate(hasGate && !hasChest, true);
    SetCameraModel(kEnd);
}

void UIDungeonNode3D::OpenGate(bool isOpen, bool isSeen) {
    door->Owner().SetActive(isSeen);
    if (isOpen && !openDoor->IsActive()) {
        openDoor->transform.SetLocalScale({1, 0.01f, 1});
        Tween::ScaleTo(openDoor, 1, 0.6f);
    }
    openDoor->SetActive(isOpen);
}

/// Moves the clouds away from the steps up to `number`. The clouds come in pairs, and each pair covers some
/// steps.
void UIDungeonNode3D::SetCloudVFX(int number) {
    constexpr int kClearedBehind[] = {1, 2, 4, 6, 8};  // each pair clears behind this step
    for (int i = 0; i < cloudContent->ChildCount(); ++i) {
        const Ref<SceneObject> cloud = cloudContent->Child(i);
        Vector3 place = cloud->transform.LocalPosition();
        const bool isCleared =
            number > kClearedBehind[std::min<size_t>(i / 2, std::size(kClearedBehind) - 1)];
        if (!isCleared) {
            Tween::StopAll(cloud);
            place.x = cloudPlaces_[i];
            cloud->transform.SetLocalPosition(place);
            cloud->SetActive(true);
        } else if (FirstLoadNode) {
            Tween::StopAll(cloud);
            cloud->SetActive(false);
        } else if (cloud->IsActive() && !Tween::IsAnyRunning(cloud)) {
            constexpr float kAside = 15;
            Tween::MoveLocallyTo(cloud, Axis::X, cloudPlaces_[i] + (i % 2 ? -kAside : kAside), 2)
                .Eased(Ease::InSine)
                .OnComplete([cloud] { cloud->SetActive(false); });
        }
    }
}

// --- Choices of the player

void UIDungeonNode3D::SetTouchable(bool isTouchable) {
    isTouchable_ = isTouchable;
    dungeonCamera->Owner().Get<CameraDrag>()->SetEnabled(isTouchable);
}

/// Removes the other place, because there is no way back. The chosen place takes no taps until its fight has
/// opened by itself.
void UIDungeonNode3D::OnChooseNode(const Node& node, bool isLeft) {
    if (!node || !nextNode_ || node->node != nextNode_->node || node->node > kBoss) return;
    nextNode_->nodeChosen = isLeft ? 0 : 1;
    if (!Owner().IsShown()) return;
    PlaceAt(node->node, !isLeft)->TriggerDisappear();
    const Ref<UIDungeonNodeComp> chosen = PlaceAt(node->node, isLeft);
    const Ref<BoxCollider> touches = chosen->Owner().Get<BoxCollider>();
    if (chosen->NodeType() == DungeonNodeType::STORE) return;
    touches->SetEnabled(false);
    After(1, touches, [touches] { touches->SetEnabled(true); });
}

void UIDungeonNode3D::OnPurchased(int place) {
    if (nextNode_) nextNode_->maskBought |= 1 << (place & 31);
}

void UIDungeonNode3D::OnClickedChangeNextFloor() {
    const auto& run = MyRun();
    if (!run || !run->IsBeforeGate() || run->giftPackFinishedFloor || DungeonStep::IsAwaited()) return;
    const auto goDown = [](auto& answer) {
        Messages::Send(MessageType::OnChangeDungeonNextFloor, answer.nextNode);
    };
    const auto normal = [goDown] {
        DungeonStep::Ask(DungeonCompletedNodeRequest{.result = BattleResult::NONE}, goDown);
    };
    if (!run->OffersHardMode(Me().Statistic.Stage)) return normal();
    OpenDialog<PopupChooseDungeonDifficulty>({.OnChooseNormalMode = normal, .OnChooseHardMode = [goDown] {
                                                  DungeonStep::Ask(DungeonChooseHardModeRequest{}, goDown);
                                              }});
}

void UIDungeonNode3D::OnClickedClaimRewardEndFloor() {
    DungeonStep::Ask(DungeonClaimRewardRequest{}, [self = Ref(this)](DungeonClaimRewardResponse& answer) {
        PopupDungeon::isFinishedDungeon = answer.finishedDungeon;
        Claim::ShowReward({.rewards = answer.giftPack, .callbacks = [self, isLast = answer.finishedDungeon] {
                               if (self) self->LeaveChest(isLast);
                           }});
    });
}

/// Opens the gate, and lets the hero cheer, when the reward no longer covers them.
void UIDungeonNode3D::LeaveChest(bool isLast) {
    if (!chest->Owner().IsActive()) return;  // a new run has begun meanwhile
    chest->Owner().SetActive(false);
    OpenGate(!isLast, true);
    if (!modelAnim_) return;
    modelAnim_->OnVictory();
    After(2, this, [this] { modelAnim_->OnForceIdle(); });
}

}  // namespace talvenor

#include "modes/dungeon/UIDungeonNodeComp.h"

#include "engine/describe/Describe.h"
#include "engine/draw/ParticleBurst.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/WorldText.h"
#include "engine/input/BoxCollider.h"
#include "engine/text/Translate.h"
#include "engine/time/Tween.h"
#include "engine/values/FindBy.h"
#include "model/modes/DungeonMode.h"
#include "modes/PopupAdvanceBattle.h"
#include "modes/PopupRecruitHero.h"
#include "modes/dungeon/DungeonStep.h"
#include "modes/dungeon/PopupChoiceItemStore.h"
#include "modes/dungeon/PopupChooseRune.h"
#include "modes/dungeon/PopupDungeonTreasureHunt.h"
#include "ui/Confirm.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(UIDungeonNodeComp, MEMBERS(model, txtTitleNode, fx));

namespace {

using Place = DungeonNodeType;

struct Look {
    Place kind;
    const char *picture, *title;
};
constexpr Look kLooks[] = {
    {Place::NORMAL_BATTLE, "normal_battle", "UI_NORMAL_BATTLE"},
    {Place::ELITE_BATTLE, "hard_battle", "UI_HARD_BATTLE"},
    {Place::BOSS, "boss", "UI_BOSS_BATTLE"},
    {Place::MYSTERY_BOSS, "treasure_boss", "UI_MYSTERY_BOSS"},
    {Place::RECRUIT, "recruit", "UI_RECRUIT"},
    {Place::STORE, "store", "UI_STORE"},
    {Place::HEAL, "heal", "UI_HEAL"},
    {Place::RESURRECTION, "resurrection", "UI_RESURRECTION"},
    {Place::MYSTERY, "mystery", "UI_MYSTERIOUS"},
    {Place::CHEST, "chest", "UI_CHEST"},
    {Place::RUNE, "rune", "UI_RUNE"},
};

}  // namespace

DungeonNodeType UIDungeonNodeComp::NodeType() const {
    if (!nodeInfo) return Place::NONE;
    return isLeftNode ? nodeInfo->nodeLeft : nodeInfo->nodeRight;
}

void UIDungeonNodeComp::LoadUI(const std::shared_ptr<PFDungeonNode>& node, bool isLeft) {
    nodeInfo = node;
    isLeftNode = isLeft;
    vanishing_.Cancel();
    hiding_.Cancel();
    const auto* look = FindBy(kLooks, &Look::kind, NodeType());
    Owner().SetActive(look);
    if (!look) return;

    const Ref<SceneObject> shown = &model->Owner();
    const bool isNew = model->picture != "Drawn/dungeon_" + std::string(look->picture) || !shown->IsActive();
    model->picture = "Drawn/dungeon_" + std::string(look->picture);
    txtTitleNode->text = Translate(look->title);
    shown->SetActive(true);
    Owner().Get<BoxCollider>()->SetEnabled(true);
    if (!isNew) return;
    Tween::StopAll(shown);
    shown->transform.SetLocalScale(Vector3(1));
    shown->transform.SetLocalRotation(kNoRotation);
    Tween::PunchScale(shown, Vector3(0.25f), 0.35f, 3, 1);
    fx->Play();
}

void UIDungeonNodeComp::TriggerDisappear() {
    if (!Owner().IsShown()) return Owner().SetActive(false);
    const Ref<SceneObject> shown = &model->Owner();
    txtTitleNode->text.clear();
    Owner().Get<BoxCollider>()->SetEnabled(false);
    Tween::ShakeRotation(shown, 20, 0.35f, 10, 90);
    fx->Play();
    vanishing_ = After(0.3f, this, [shown] {
        Tween::PunchScale(shown, Vector3(-0.5f), 0.2f, 5, 0.5f).OnComplete([shown] {
            shown->SetActive(false);
        });
    });
    hiding_ = After(1, this, [this] { Owner().SetActive(false); });
}

void UIDungeonNodeComp::ShowFight(const char* title) {
    const PFDungeonNode& node = *nodeInfo;
    const Place kind = NodeType();
    const bool isTreasure = kind == Place::MYSTERY_BOSS;
    const PopupAdvanceBattleParam param{.title = Translate(title),
                                        .giftPack = kind == Place::NORMAL_BATTLE  ? node.giftPackNormal
                                                    : kind == Place::ELITE_BATTLE ? node.giftPackHard
                                                                                  : node.giftPackBoss,
                                        .listEnemies = kind == Place::NORMAL_BATTLE ? node.listEnemiesNormal
                                                       : isTreasure ? node.listEnemiesMysteryBoss
                                                                    : node.listEnemiesHard,
                                        .nodeInfo = nodeInfo,
                                        .isLeftNode = isLeftNode};
    isTreasure ? OpenDialog<PopupDungeonTreasureHunt>(param) : OpenDialog<PopupAdvanceBattle>(param);
}

void UIDungeonNodeComp::OnClickedExamineNode() {
    if (!nodeInfo || DungeonStep::IsAwaited()) return;
    switch (NodeType()) {
        case Place::NORMAL_BATTLE:
            return ShowFight("UI_NORMAL_BATTLE");
        case Place::ELITE_BATTLE:
            return ShowFight("UI_HARD_BATTLE");
        case Place::BOSS:
        case Place::MYSTERY_BOSS:
            return ShowFight("UI_BOSS_BATTLE");
        case Place::RECRUIT:
            return OpenDialog<PopupRecruitHero>(
                {.listRecruits = nodeInfo->listRecruits, .nodeChosen = isLeftNode ? 0 : 1});
        case Place::STORE:
            return OpenDialog<PopupChoiceItemStore>({.maskBought = nodeInfo->maskBought,
                                                     .dungeonItems = nodeInfo->listStoreItems,
                                                     .dungeonNode = nodeInfo,
                                                     .advanceAlready = nodeInfo->nodeChosen != -1});
        case Place::HEAL:
            return Ask("UI_HEAL", "UI_HEAL_DESC");
        case Place::RESURRECTION:
            return Ask("UI_RESURRECTION", "UI_RESURRECTION_DESC");
        case Place::MYSTERY:
            return Ask("UI_MYSTERIOUS", "UI_MYSTERIOUS_NODE_DESC");
        case Place::CHEST:
            return Complete();
        case Place::RUNE:
            if (!nodeInfo->listRunesToChoose.empty())
                OpenDialog<PopupChooseRune>({.runesId = nodeInfo->listRunesToChoose});
            return;
        default:
            return;
    }
}

void UIDungeonNodeComp::Ask(const char* caption, const char* question) {
    Confirm(
        question, this,
        [this, node = nodeInfo] {
            if (nodeInfo == node) Complete();
        },
        caption);
}

void UIDungeonNodeComp::Complete() {
    DungeonStep::Complete({.result = BattleResult::WIN, .pathChosen = isLeftNode ? 0 : 1});
}

}  // namespace talvenor

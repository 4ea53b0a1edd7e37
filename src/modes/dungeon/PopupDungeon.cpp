#include "modes/dungeon/PopupDungeon.h"

#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Templates.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"
#include "heroes/collection/PopupHeroList.h"
#include "items/ItemSignals.h"
#include "items/runes/PlayerRuneManager.h"
#include "items/runes/PopupRune.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/SyncEntityName.h"
#include "model/events/GameEventType.h"
#include "model/items/PFItemRune.h"
#include "model/modes/DungeonMode.h"
#include "model/net/messages/DungeonMessages.h"
#include "modes/ModeSignals.h"
#include "modes/PopupAdventureCompleted.h"
#include "modes/dungeon/UIDungeonElixir.h"
#include "modes/dungeon/UIDungeonNode3D.h"
#include "modes/dungeon/UIDungeonTreasureHunterInfo.h"
#include "net/NetSignals.h"
#include "platform/GameAnalytic.h"
#include "ui/Afterimage.h"
#include "ui/ShowsBattlefield.h"
#include "ui/UIManager.h"
#include "ui/menu/MenuSignals.h"
#include "ui/popups/PopupInformation.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(PopupDungeon, Extends<UIDialog>(),
         MEMBERS(txtFloor, txtExpired, pnlElixir, pnl_not_enough, uiHeroResurrected, heroResurrected,
                 txtHeroResurrectNoti), Member<&Self::btnElixir, &Self::OnClickedElixir>(),
         Member<&Self::btnEventTreasureHunt, &Self::OnClickedTreasureHunt>(),
         Member<&Self::btnNextFloor, &Self::OnClickedChangeNextFloor>(), MEMBERS(pnlTreasureHunterInfo),
         Operation<&Self::OnClickedShowHeroesList>(), Operation<&Self::OnClickedShowRuneList>(),
         Operation<&Self::OnClickedInfo>(), Operation<&Self::OnClickedFindMore>(),
         Operation<&Self::HideElixir>(), Operation<&Self::OnHideHeroResurrectUI>());

namespace {

std::shared_ptr<DungeonMode> SampleRun() {
    auto run = std::make_shared<DungeonMode>();
    run->sessionTime = UtcTime::Now().AddDays(1);
    run->nextNode = std::make_shared<PFDungeonNode>(PFDungeonNode{
        .node = 3, .nodeLeft = DungeonNodeType::NORMAL_BATTLE, .nodeRight = DungeonNodeType::ELITE_BATTLE});
    return run;
}

std::string FloorName(const DungeonMode& run) { return Translate("UI_FLOOR_NAME", run.floor + 1); }

std::string TitleOf(const DungeonMode& run) {
    const bool isFinished = run.IsFinished() && !run.giftPackFinishedFloor;
    return Translate("UI_NAMED", Translate("UI_DUNGEON"),
                     isFinished ? Translate("UI_FINISH") : FloorName(run));
}

void ReportFloor(const DungeonMode& run) {
    GameAnalytic::EventForbiddenDungeonEnterFloor(Me().Statistic.Stage, run.floor + 1);
}

}  // namespace

std::shared_ptr<DungeonMode> PopupDungeon::Run() const {
    auto run = Me().Data.KeyGameMode.DungeonMode;
    return useMockupData && (!run || !run->nextNode) ? SampleRun() : run;
}

void PopupDungeon::Init() {
    using Me = PopupDungeon;
    Owner().Add<ShowsBattlefield>();
    Messages::Listen<&Me::OnCompletedNode>(MessageType::OnCompletedNodeDungeon, this);
    Messages::Listen<&Me::OnChangeNextFloor>(MessageType::OnChangeDungeonNextFloor, this);
    Messages::Listen<&Me::OnClosePopupReward>(MessageType::OnClosePopupReward, this);
    Messages::Listen<&Me::OnReceiveSyncData>(MessageType::OnReceiveSyncDataMessage, this);
    if (const auto run = Run()) ReportFloor(*run);
}

// --- The map takes the place of the menu

void PopupDungeon::Shown() {
    for (SceneObject* panel : {&pnlElixir->Owner(), pnl_not_enough.Get(), uiHeroResurrected.Get()})
        panel->SetActive(false);
    const auto run = Run();
    if (!run || !run->nextNode) {  // there is no run yet
        txtFloor->SetText(Translate("UI_DUNGEON"));
        ShowRefreshing();
        btnNextFloor->Owner().SetActive(false);
        return Enter();
    }
    if (uiNode3D_ || useMockupData) return Enter();
    CanvasAlpha(0);
    UIManager::Instance().ShowFadeUI(FloorName(*run), [self = Ref(this)] {
        if (!self || self->state != DialogState::Shown) return;
        self->CanvasAlpha(1);
        self->Enter();
    });
}

void PopupDungeon::Enter() {
    isFinishedDungeon = false;  // the player may have left before he closed the last reward
    if (!uiNode3D_) {
        const auto map = Resources::Load<SceneObject>("Maps/24_DungeonTrial");
        if (!map) return LogError("The dungeon has no map.");
        uiNode3D_ = SceneObject::Copy(map)->Get<UIDungeonNode3D>();
        firstShowDialog_ = true;  // a lost connection destroys the map, but not this dialog
    }
    if (!isInside_) {
        isInside_ = true;
        Messages::Send(MessageType::ShowMenu, false);
        if (const Ref<Camera> battlefield = Camera::Find("MainCamera")) battlefield->SetEnabled(false);
    }
    uiNode3D_->Owner().SetActive(true);
    SetupNode();
}

void PopupDungeon::Hidden() {
    CanvasAlpha(1);
    if (!std::exchange(isInside_, false)) return;
    Afterimage::FadeOutBattlefield(Afterimage::kBelowDialogs);
    if (uiNode3D_) uiNode3D_->Owner().SetActive(false);
    Messages::Send(MessageType::ShowMenu, true);
}

bool PopupDungeon::IsPanelOpen() const {
    return pnlElixir->Owner().IsActive() || pnl_not_enough->IsActive() || uiHeroResurrected->IsActive();
}

void PopupDungeon::OnFrame() {
    if (!isInside_ || !uiNode3D_) return;
    const UIManager& screens = UIManager::Instance();
    uiNode3D_->SetTouchable(!screens.IsShowingTopUI() &&
                            screens.GetTopDialogShowing() == Ref<UIDialog>(this) && !IsPanelOpen());
}

// --- Display

void PopupDungeon::ShowTitle() {
    const auto run = Run();
    if (!run || !run->nextNode) return;
    txtFloor->SetText(TitleOf(*run));
    btnNextFloor->Owner().SetActive(run->IsBeforeGate() && !run->giftPackFinishedFloor);
    btnElixir->Owner().SetActive(!run->IsFinished());  // nobody fights any more
}

void PopupDungeon::ShowRefreshing() { txtExpired->Owner().Get<Label>()->SetText(Translate("UI_REFRESHING")); }

void PopupDungeon::SetupNode() {
    const auto run = Run();
    if (!run || !run->nextNode) return;
    session_ = run->sessionTime;
    txtExpired->Init(
        {}, session_, [this] { ShowRefreshing(); }, "UI_END_IN");
    nextNode_ = run->nextNode;
    ShowTitle();
    pnlTreasureHunterInfo->Owner().SetActive(false);
    CheckEventComponents();
    uiNode3D_->FirstLoadNode = std::exchange(firstShowDialog_, false);
    ShowHero();
    if (run->giftPackFinishedFloor || run->IsBeforeGate() || run->IsFinished())
        uiNode3D_->ShowEnd(nextNode_, run->giftPackFinishedFloor != nullptr, run->IsBeforeGate());
    else
        uiNode3D_->LoadNode(nextNode_, false, uiNode3D_->FirstLoadNode);
}

/// Hides the hero once the last chest is empty.
void PopupDungeon::ShowHero() {
    const auto run = Run();
    if (run && uiNode3D_) uiNode3D_->ShowModel(!run->IsFinished() || run->giftPackFinishedFloor);
}

void PopupDungeon::CheckEventComponents() {
    const ConfigEventRecord* event = ConfigEvent::GetEvent(GameEventType::Treasure_Hunter);
    btnEventTreasureHunt->Owner().SetActive(
        event && ConfigEvent::IsEventPlayerActive(GameEventType::Treasure_Hunter, Me().Statistic.Stage) &&
        event->dtConcludedAt >= UtcTime::Now().AddSeconds(1));
}

// --- Progress of the run

void PopupDungeon::OnCompletedNode(const DungeonCompletedNodeResponse& answer) {
    if (!isInside_) return;
    const DungeonNodeType done = !nextNode_                   ? DungeonNodeType::NONE
                                 : nextNode_->nodeChosen == 0 ? nextNode_->nodeLeft
                                                              : nextNode_->nodeRight;
    nextNode_ = answer.nextNode;
    ShowTitle();
    uiNode3D_->FirstLoadNode = false;
    if (!answer.heroChosenResurrect.empty())
        ShowHeroResurrected(answer.heroChosenResurrect, answer.isResurrect);
    if (uiHeroResurrected->IsActive()) return;  // it covers the map until the player closes it
    if (answer.chestEndFloor)
        uiNode3D_->ShowEnd(nextNode_, true, false);
    else
        uiNode3D_->LoadNode(
            nextNode_,
            done == DungeonNodeType::BOSS || done == DungeonNodeType::CHEST || done == DungeonNodeType::RUNE,
            false);
}

void PopupDungeon::OnClickedChangeNextFloor() {
    if (uiNode3D_) uiNode3D_->OnClickedChangeNextFloor();
}

void PopupDungeon::OnChangeNextFloor(const std::shared_ptr<PFDungeonNode>& node) {
    const auto run = Run();
    if (!isInside_ || !run) return;
    UIManager::Instance().ShowFadeUI(TitleOf(*run), [self = Ref(this), node] {
        if (!self || !self->isInside_) return;
        self->nextNode_ = node;
        self->uiNode3D_->LoadNode(node, false, false);
        self->ShowTitle();
    });
    ReportFloor(*run);
}

void PopupDungeon::OnClosePopupReward() {
    if (!isInside_) return;
    ShowTitle();  // an emptied chest opens the gate
    ShowHero();
    if (!std::exchange(isFinishedDungeon, false)) return;
    OpenDialog<PopupAdventureCompleted>({GameMode::DUNGEON});
}

/// Closes the dialogs of the old run when a new run has begun.
void PopupDungeon::OnReceiveSyncData(const List<int>& changed) {
    const auto run = Run();
    if (!isInside_ || !run || run->sessionTime == session_ || !changed.Contains(SyncEntityName::DUNGEON_MODE))
        return;
    for (UIDialogName place : {UIDialogName::PopupAdvanceBattle, UIDialogName::PopupDungeonTreasureHunt,
                               UIDialogName::PopupRecruitHero, UIDialogName::PopupChoiceItemStore,
                               UIDialogName::PopupChooseRune, UIDialogName::PopupChooseDungeonDifficulty})
        UIManager::Instance().HideDialog(place);
    isFinishedDungeon = false;
    firstShowDialog_ = true;
    SetupNode();
}

// --- Resurrected heroes

void PopupDungeon::ShowHeroResurrected(const Text& heroInstanceId, bool isResurrect) {
    const ClientDataPlayer& me = Me();
    const auto run = Run();
    if (!run) return;
    heroResurrected->source = HeroTierComp::Source::Others;
    if (const ItemRef own = me.Inventory.FindFromInstanceId(heroInstanceId)) {
        heroResurrected->LoadUI(own);
    } else {
        const auto hero = FindBy(run->listHeroes, &BattleHeroInfo::instanceId, heroInstanceId);
        const auto* record = hero ? GameConfigManager::configHero->GetConfigRecordById(hero->id) : nullptr;
        if (!record) return LogError("Cannot find item by instanceId = {}", heroInstanceId);
        if (hero->level == 0) hero->level = me.GetHighestHeroLevel();
        heroResurrected->Hero = nullptr;
        heroResurrected->LoadUI(*record, *hero);
    }
    heroResurrected->ResetHeroStatus();
    uiHeroResurrected->SetActive(true);
    txtHeroResurrectNoti->SetText(
        Translate(isResurrect ? "UI_HERO_HAS_BEEN_REVIVED" : "UI_HERO_HP_IS_FULLY_RESTORED"));
}

void PopupDungeon::OnHideHeroResurrectUI() {
    uiHeroResurrected->SetActive(false);
    if (uiNode3D_) uiNode3D_->LoadNode(nextNode_, false, false);
}

// --- Buttons

void PopupDungeon::OnClickedShowHeroesList() { OpenDialog<PopupHeroList>({GameMode::DUNGEON}); }

void PopupDungeon::OnClickedShowRuneList() {
    List<int> runes = kEmpty;
    for (const auto& held : PlayerRuneManager::RunesOf(GameMode::DUNGEON))
        if (held) runes.push_back(held->id);
    OpenDialog<PopupRune>({.runesId = runes});
}

void PopupDungeon::OnClickedElixir() { pnlElixir->Owner().SetActive(true); }

void PopupDungeon::OnClickedFindMore() { pnlElixir->OnClickedFindMore(); }
void PopupDungeon::HideElixir() { pnlElixir->Hide(); }

void PopupDungeon::OnClickedInfo() {
    OpenDialog<PopupInformation>({Translate("UI_DUNGEON"), Translate("UI_DUNGEON_INFO")});
}

void PopupDungeon::OnClickedTreasureHunt() {
    SceneObject& panel = pnlTreasureHunterInfo->Owner();
    panel.SetActive(!panel.IsActive());
}

}  // namespace talvenor

#include "modes/campaign/IdleBattleManager.h"

#include <algorithm>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/BattleLight.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/SavedFormations.h"
#include "battle/flow/UnitLoader.h"
#include "battle/hud/HUDTextManager.h"
#include "battle/presentation/Modeling.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Equal.h"
#include "engine/draw/Camera.h"
#include "engine/draw/FlatFigure.h"
#include "engine/scene/Pool.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Graphic.h"
#include "foundation/ExtensionMethods.h"
#include "foundation/POOL.h"
#include "heroes/HeroSignals.h"
#include "model/config/ConfigConversation.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/TeamRecords.h"
#include "model/shop/CurrencyType.h"
#include "modes/ModeSignals.h"
#include "modes/campaign/IdleChest.h"
#include "platform/PlatformUtils.h"
#include "shop/CurrencyDropAnimation.h"
#include "ui/UIDialogManager.h"

namespace talvenor {

DESCRIBE(IdleBattleManager, MEMBERS(timeRangeSpawnEnemy));

namespace {

/// Where enemies appear: around the heroes, but near enough to be seen between the menu's buttons and below
/// its stage display.
constexpr Vector3 kSpawnPoints[] = {
    {-1.6f, 0, 2.2f}, {0, 0, 2.6f}, {1.6f, 0, 2.2f}, {-1.8f, 0, 0.8f}, {1.8f, 0, 0.8f}};

Vector3 GetFormationPos(int slot) {
    Vector3 place = BoardGeometryHexagon::KPointFromGrid(ChessBoardHexagon::PLAYER_FORMATION.at(slot));
    place.y = 0;
    return place;
}

/// Returns the heroes of the campaign's team with their current strength.
std::vector<BattleHeroInfo> Team() {
    std::vector<BattleHeroInfo> team;
    for (const auto& [slot, hero] : SavedFormations::Of(TeamName{GameMode::CAMPAIGN})) {
        const auto info = Me().GetUsableBattleHeroInfo(hero.instanceId, GameMode::CAMPAIGN);
        if (!info || !GameConfigManager::configHero->GetConfigRecordById(info->id)) continue;
        team.push_back(*info);
        team.back().idx = slot;
    }
    return team;
}

void SetActive(const IdleHeroBehaviour::Figures& figures, bool active) {
    for (const Ref<IdleHeroBehaviour>& figure : figures)
        if (figure) figure->Owner().SetActive(active);
}

void DestroyAll(IdleHeroBehaviour::Figures& figures) {
    for (const Ref<IdleHeroBehaviour>& figure : std::exchange(figures, {}))
        if (figure) Destroy(&figure->Owner());
}

}  // namespace

void IdleBattleManager::OnCreated() {
    using Me = IdleBattleManager;
    instance = this;
    Messages::Listen<&Me::ClearBoard>(MessageType::OnResetGame, MessageType::OnClosePopupSetupTeam, this);
    Messages::Listen<&Me::ClearCurrencies>(MessageType::OnPreparePhase, MessageType::OnShowPopupSetupTeam,
                                           MessageType::OnStartReplay, this);
    Messages::Listen<&Me::OnBeginChangeNextChapter>(MessageType::OnBeginChangeNextChapter, this);
    Messages::Listen<&Me::OnHeroesMovedToPortalChapter>(MessageType::OnHeroesMovedToPortalChapter, this);
    Messages::Listen<&Me::OnCompletedLoadNewMap>(MessageType::OnCompletedLoadNewMap, this);
}

void IdleBattleManager::OnDestroyed() { BattleLight::HideCells(false); }

void IdleBattleManager::OnFirstFrame() {
    for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records())
        if (hero->rarity == "Common") listEnemyId_.push_back(hero->id);
}

/// Removes the units that a battle or a team set-up has left on the board. The skirmish then begins anew.
void IdleBattleManager::ClearBoard() {
    team_.clear();
    GameManager& battle = *GameManager::instance;
    battle.setup.gameMode = GameMode::CAMPAIGN;
    battle.heroesManager->ClearAll();
}

bool IdleBattleManager::IsBoardTaken() {
    const auto& dialogs = UIDialogManager::Instance();
    return GameManager::IsInBattle() || dialogs.IsDialogActivating(UIDialogName::PopupSetupTeam) ||
           dialogs.IsDialogActivating(UIDialogName::PopupMatrixGame);
}

/// Shows or hides the cells of the board. The rooms of the dungeon have none.
void IdleBattleManager::ShowCells(bool shown) {
    if (std::exchange(showsCells_, shown) == shown) return;
    const SceneObject& board = Board().Owner();
    for (int i = 0; i < board.ChildCount(); ++i)
        if (const Ref<SceneObject> ground = board.Child(i)->FindChild("Ground")) ground->SetActive(shown);
}

bool IdleBattleManager::MayRun() const {
    if (PlatformUtils::IsHeadless() || IsBoardTaken()) return false;
    const Ref<Camera> camera = Camera::Find("MainCamera");  // off while another page covers the battlefield
    if (!camera || !camera->IsEnabled()) return false;
    const auto& dialogs = UIDialogManager::Instance();  // small dialogs don't stop the skirmish
    return !dialogs.PageInFront() && !dialogs.IsDialogActivating(UIDialogName::PopupDungeon);
}

void IdleBattleManager::OnFrame() {
    if (flagChangingChapter_) return;  // no dialog pauses the way to the next chapter
    const bool isTaken = IsBoardTaken();
    if (std::exchange(isBoardTaken_, isTaken) != isTaken) BattleLight::HideCells(!isTaken);
    ShowCells(isTaken || !UIDialogManager::Instance().IsDialogActivating(UIDialogName::PopupDungeon));
    if (const bool mayRun = MayRun(); mayRun != runUpdate_) mayRun ? ResumeIdle() : StopIdle();
    if (!runUpdate_ || listPlayer.empty()) return;
    std::erase(listEnemy, nullptr);
    const auto passed = static_cast<float>(Clock::FrameTime());
    timeNextSpawnEnemy_ -= passed;
    if (timeNextSpawnEnemy_ <= 0 && listEnemy.size() < listPlayer.size()) {
        const float share = 2 / static_cast<float>(listPlayer.size());
        timeNextSpawnEnemy_ =
            GenericExtension::rng().Float(timeRangeSpawnEnemy.x * share, timeRangeSpawnEnemy.y * share);
        SpawnEnemy();
    }
    timeNextSpawnConversation_ -= passed;
    if (timeNextSpawnConversation_ <= 0) SpawnRandomConversation();
}

void IdleBattleManager::StopIdle() {
    runUpdate_ = false;
    SetActive(listPlayer, false);
    SetActive(listEnemy, false);
}

void IdleBattleManager::ResumeIdle() {
    runUpdate_ = true;
    UpdateListIdleFromSetupTeam();
    SetActive(listPlayer, true);
    SetActive(listEnemy, true);
}

/// Makes all figures anew if the team has changed. Otherwise they go on where they stand.
void IdleBattleManager::UpdateListIdleFromSetupTeam() {
    const std::vector<BattleHeroInfo> team = Team();
    if (std::ranges::equal(team, team_, &IsEqual<BattleHeroInfo>)) return;
    team_ = team;
    DestroyAll(listPlayer);
    DestroyAll(listEnemy);
    for (const BattleHeroInfo& hero : team_) {
        const Ref<IdleHeroBehaviour> figure = CreateIdleHeroObject(hero, "Player");
        figure->holdPosition = GetFormationPos(hero.idx);
        figure->PutOn(figure->holdPosition);
    }
}

Ref<IdleHeroBehaviour> IdleBattleManager::CreateIdleHeroObject(const BattleHeroInfo& hero,
                                                               std::string_view tag) {
    const bool isMine = tag == "Player";
    const Ref<IdleHeroBehaviour> figure = IdleHeroBehaviour::Create(hero, tag);
    figure->refListTarget = isMine ? &listEnemy : &listPlayer;
    figure->listOwnSide = isMine ? &listPlayer : &listEnemy;
    (isMine ? listPlayer : listEnemy).push_back(figure);
    // Heroes of a large team are smaller, so that they hide less of each other.
    constexpr float kLargest = 1.4f, kSmallerForEach = 0.07f;
    const float larger = kLargest - kSmallerForEach * static_cast<float>(team_.size());
    if (auto* body = figure->Owner().GetInChildren<FlatFigure>(true))
        body->height = Modeling::kHeight * larger;
    return figure;
}

void IdleBattleManager::SpawnEnemy() {
    if (listEnemyId_.empty()) return;
    Random& luck = GenericExtension::rng();
    const int id = listEnemyId_[luck.Int(0, static_cast<int>(listEnemyId_.size()))];
    const Vector3 gate = kSpawnPoints[luck.Int(0, static_cast<int>(std::size(kSpawnPoints)))];
    // The same enemy never appears twice. If it is on the board already, it starts again from the new gate.
    const auto known = std::ranges::find_if(
        listEnemy, [&](const Ref<IdleHeroBehaviour>& enemy) { return enemy->Character().Id() == id; });
    if (known != listEnemy.end()) {
        if (!(*known)->IsDied()) (*known)->PutOn(gate);
        return;
    }
    const Ref<IdleHeroBehaviour> enemy = CreateIdleHeroObject({.id = id, .level = 1}, "Enemy");
    enemy->holdPosition = gate;
    enemy->PutOn(gate);
    enemy->OnFell = [this](Vector3 place) {
        Random& chance = GenericExtension::rng();
        for (int drops = chance.Int(5, 10); drops > 0; --drops)
            SpawnDropCurrency(chance.Coin() ? CurrencyType::HERO_EXP : CurrencyType::GOLD, place);
    };
}

void IdleBattleManager::SpawnRandomConversation() {
    Random& luck = GenericExtension::rng();
    const Ref<IdleHeroBehaviour> hero = listPlayer[luck.Int(0, static_cast<int>(listPlayer.size()))];
    const std::string line =
        GameConfigManager::configConversation->GetConversationbyHeroId(hero->Character().Id());
    timeNextSpawnConversation_ = line.empty() ? 1 : static_cast<float>(luck.Int(5, 10));
    if (!line.empty()) HUDTextManager::SpawnConversation(line, &hero->Owner());
}

// --- Loot

void IdleBattleManager::SpawnDropCurrency(CurrencyType type, Vector3 from) {
    const Ref<IdleChest> chest = Scenes::Find<IdleChest>();
    if (!chest) return;  // another page is shown
    const Ref<CurrencyDropAnimation> drop = CurrencyDropAnimation::Spawn(type, chest->Owner().Parent());
    if (!drop) return;
    drop->SetStartPos(from);
    drop->SetDestination(chest->Owner().Get<Box>());
    drop->ResetWithRandomCurve();
}

void IdleBattleManager::ClearCurrencies() {
    for (const Ref<SceneObject>& object : Pool::Of(POOL::KEY).Spawned())
        if (auto* drop = object->Get<CurrencyDropAnimation>()) drop->Despawn();
}

void IdleBattleManager::ClearEnemies() { DestroyAll(listEnemy); }

}  // namespace talvenor

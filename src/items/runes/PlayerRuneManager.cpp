#include "items/runes/PlayerRuneManager.h"

#include <algorithm>

#include "battle/BattleMode.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "engine/core/Guard.h"
#include "engine/core/Messages.h"
#include "foundation/QEVGameConst.h"
#include "foundation/Timer.h"
#include "items/runes/RuneBehaviour.h"
#include "model/config/ConfigRune.h"
#include "model/config/GameConfigManager.h"
#include "model/items/ItemRarity.h"
#include "model/items/PFItemRune.h"

namespace talvenor {

void PlayerRuneManager::OnCreated() {
    Messages::Listen<&PlayerRuneManager::ApplyRuneToHeroes>(MessageType::OnPreparePhase, this);
    Messages::Listen<&PlayerRuneManager::OnBattlePhase>(MessageType::OnBattlePhase, this);
    Messages::Listen<&PlayerRuneManager::OnEndBattle>(MessageType::OnEndBattle, this);
    Messages::Listen<&PlayerRuneManager::OnRetryGame>(MessageType::OnRetryGame, this);
}

List<std::shared_ptr<PFItemRune>> PlayerRuneManager::RunesOf(GameMode mode) {
    return BattleMode::Of(mode).RunOf(Me(), {.gameMode = mode}).runes;
}

float PlayerRuneManager::GetTotalRunePower(GameMode mode) {
    float power = 0;
    for (const auto& held : RunesOf(mode))
        if (const auto rune = held ? RuneDatabase::GetRuneById(held->id) : nullptr) power += rune->powerIncr;
    return power;
}

// --- Before the battle

void PlayerRuneManager::ApplyRuneToHeroes() {
    const GameManager& game = *GameManager::instance;
    const ChessManager::Units units = game.heroesManager->listHeroOnBoard;
    // Heroes may still have runes from a battle that was never ended.
    for (const Ref<AIController>& unit : units)
        if (unit) unit->Character()->listRunesActive.clear();
    Timer::Leave<&PlayerRuneManager::DoUpdate>(this);
    const BattleRun run = BattleMode::Of(game.setup.gameMode).RunOf(Me(), game.setup);
    InitPlayerRunes(run.isHard ? Rune::Mode::Hard : Rune::Mode::All);
    if (runes_.empty()) return;
    for (const Ref<AIController>& unit : units)
        if (unit && unit->IsPlayer() && !unit->Character()->IsDied())
            Guarded("the runes of a hero", [&] { Attach(*unit); });
}

void PlayerRuneManager::InitPlayerRunes(Rune::Mode mode) {
    runes_.clear();
    stacks_.clear();
    countRuneEpicOrHigher_ = 0;
    for (const auto& held : RunesOf(GameManager::instance->setup.gameMode)) {
        const auto* row = held ? GameConfigManager::configRune->GetConfigByID(held->id) : nullptr;
        if (!row) continue;
        if (row->rarity >= static_cast<int>(ItemRarity::Epic)) ++countRuneEpicOrHigher_;
        const Ref<ItemRuneData> rune = RuneDatabase::GetRuneById(held->id);
        if (!rune || (rune->mode == Rune::Mode::Hard && mode != Rune::Mode::Hard)) continue;
        // Such a rune counts once, with all its choices, so that its limit holds for them together.
        const auto stackable = rune.As<ItemRuneStackableData>();
        const bool isCounted = stackable && stackable->IsMultipliedByChoices() && stacks_.Contains(rune);
        if (!isCounted) runes_.push_back(rune);
        stacks_[rune] += held->currentStack;
    }
    // An effect takes its duration from the first rune that has it, so runes that stack come last.
    std::ranges::stable_partition(
        runes_, [](const Ref<ItemRuneData>& rune) { return !rune.As<ItemRuneStackableData>(); });
}

void PlayerRuneManager::Attach(AIController& hero) {
    const Ref<BaseCharacter> unit = hero.Character();
    for (const auto& [key, amount] : GetRunesAttributesCompatible(hero)) {
        const std::shared_ptr<RuneBehaviour> effect = RuneBehaviour::Create(key);
        effect->Target = unit;
        effect->value = amount.first;
        effect->duration = amount.second;
        unit->listRunesActive.push_back(effect);
    }
    for (const auto& effect : unit->listRunesActive) effect->OnInit();
}

Map<PlayerRuneManager::Key, std::pair<float, float>> PlayerRuneManager::GetRunesAttributesCompatible(
    AIController& hero) const {
    constexpr int kFrontLine = QEVGameConst::IDX_FrontLINE;  // number of places in the front line
    const auto otherLine =
        hero.idxFormation < kFrontLine ? Rune::LineFormation::BackLine : Rune::LineFormation::FrontLine;
    const Ref<BaseCharacter> unit = hero.Character();
    Map<Key, std::pair<float, float>> effects;
    for (const Ref<ItemRuneData>& rune : runes_) {
        if (rune->lineFormation == otherLine || !rune->Suits(unit->Races(), unit->Classes())) continue;
        const int times = Multiplier(rune);
        if (times < 1) continue;
        for (const RuneAttribute& attribute : rune->attributes) {
            if (!effects.Contains(attribute.key)) effects[attribute.key] = {0.0f, attribute.duration};
            effects[attribute.key].first += attribute.value * static_cast<float>(times);
        }
    }
    return effects;
}

int PlayerRuneManager::Multiplier(const Ref<ItemRuneData>& rune) const {
    const auto stackable = rune.As<ItemRuneStackableData>();
    if (!stackable) return 1;
    const int most = std::max(1, stackable->maxStack);
    if (stackable->stackByEveryEpicOrHigher) return std::min(countRuneEpicOrHigher_, most);
    if (stackable->stackByRace != ERace::None) {
        const auto count = std::ranges::count_if(
            GameManager::instance->heroesManager->listHeroOnBoard, [&](const Ref<AIController>& unit) {
                return unit && unit->IsPlayer() && unit->Character()->Races() == stackable->stackByRace;
            });
        return std::min(static_cast<int>(count), most);
    }
    return std::clamp(stacks_.Get(rune), 1, most);
}

// --- In the battle

std::vector<Ref<BaseCharacter>> PlayerRuneManager::Heroes() const {
    std::vector<Ref<BaseCharacter>> heroes;
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard)
        if (unit && unit->IsPlayer() && !unit->Character()->IsDied() &&
            !unit->Character()->listRunesActive.empty())
            heroes.push_back(unit->Character());
    return heroes;
}

void PlayerRuneManager::OnBattlePhase() {
    const auto heroes = Heroes();
    if (heroes.empty()) return;
    Timer::Leave<&PlayerRuneManager::DoUpdate>(this);
    Timer::Follow<&PlayerRuneManager::DoUpdate>(this);
    for (const Ref<BaseCharacter>& hero : heroes)
        for (const auto& effect : hero->listRunesActive) effect->OnBattlePhase();
}

void PlayerRuneManager::DoUpdate(float deltaTime) {
    const GameManager& game = *GameManager::instance;
    if (!game.IsBattlePhase()) return;
    Ref<BaseCharacter> weakest;
    for (const Ref<AIController>& unit : game.heroesManager->listHeroOnBoard) {
        if (!unit || !unit->IsPlayer() || unit->Character()->IsDied()) continue;
        const Ref<BaseCharacter> hero = unit->Character();
        for (const auto& effect : hero->listRunesActive) effect->OnUpdate(deltaTime, game.intCountdown);
        if (!weakest || hero->CurrentHp() < weakest->CurrentHp()) weakest = hero;
    }
    if (!weakest) return;
    for (const auto& effect : weakest->listRunesActive)
        effect->OnUpdateWeaknessHPTarget(deltaTime, game.intCountdown);
}

void PlayerRuneManager::OnEndBattle() {
    for (const Ref<BaseCharacter>& hero : Heroes())
        for (const auto& effect : hero->listRunesActive) effect->OnEndBattle();
    OnRetryGame();
}

void PlayerRuneManager::OnRetryGame() { Timer::Leave<&PlayerRuneManager::DoUpdate>(this); }

}  // namespace talvenor

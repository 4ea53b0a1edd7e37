// Applies what happens on the matrix board to the player's heroes.

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/math/Numbers.h"
#include "engine/values/FindBy.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/GameMode.h"
#include "model/heroes/Mercenaries.h"
#include "model/modes/MatrixMode.h"
#include "modes/matrix/GameMatrixMessageType.h"
#include "modes/matrix/MatrixGameManager.h"
#include "modes/matrix/PopupMatrixGame.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

using Game = MatrixGameManager;
using News = GameMatrixMessageType;

void Game::SubscribePartyEvents() {
    Messages::Listen<&Game::OnTileEnemyStrike>(News::OnTileEnemyStrikeDamagePercent, this);
    Messages::Listen<&Game::OnTileHealPlayerHP>(News::OnTileHealPlayerHP, this);
    Messages::Listen<&Game::OnTileHealPlayerMana>(News::OnTileHealPlayerMana, this);
    Messages::Listen<&Game::OnTileResurrectPlayerHero>(News::OnTileResurrectPlayerHero, this);
}

static bool LeaveTeam(BattleHeroInfo& hero) { return std::exchange(hero.idx, -1) >= 0; }

void Game::OnTileEnemyStrike(float share) {
    const auto run = PlayerMatrix();
    run->hpStatus = std::clamp(run->hpStatus - share, 0.0f, 1.0f);
    SendRequestUpdateTileInfo();
    if (run->listHeroes.empty()) return;
    for (const auto& hero : run->listHeroes) {
        if (!hero || hero->status == HeroStatus::DIED) continue;
        hero->hpPercent = RoundToDecimals(std::clamp(hero->hpPercent - share, 0.0f, 1.0f), 3);
        if (hero->hpPercent > 0) continue;
        hero->status = HeroStatus::DIED;
        if (LeaveTeam(*hero)) unreportedDeaths_.push_back(hero->instanceId);
    }
    if (run->hpStatus <= 0) MarkOtherHeroesDead(*run);
}

/// Also marks the heroes who haven't joined the run as fallen, so that they can't replace the others.
void Game::MarkOtherHeroesDead(MatrixMode& run) {
    const ClientDataPlayer& me = Me();
    const auto lose = [&](const Text& instanceId) {
        const auto hero = FindBy(run.listHeroes, &BattleHeroInfo::instanceId, instanceId)
                              ? nullptr
                              : me.GetBattleHeroInfo(instanceId, GameMode::MATRIX);
        if (!hero) return;
        hero->idx = -1;
        hero->listGearEquipped = kEmpty;
        hero->hpPercent = 0;
        hero->status = HeroStatus::DIED;
        run.listHeroes.push_back(hero);
        unreportedDeaths_.push_back(instanceId);
    };
    for (const ItemRef& hero : me.Inventory.FindFromItemClass("Hero")) lose(hero->ItemInstanceId);
    if (const auto& rented = me.Data.KeyFriend.rentMercenaries)
        for (const auto& slot : rented->Slots)
            if (slot) lose(slot->GetInstanceId());
}

static void Celebrate(const char* term) {
    SfxManager::Play2D("SFX_Matrix_Regen_Perform");
    if (const auto screen = ShownDialog<PopupMatrixGame>()) screen->PlayUIFxHealStatus();
    if (term) ShowFloatingText(term, FloatingType::GREEN);
}

void Game::OnTileHealPlayerHP(float share) {
    const auto run = PlayerMatrix();
    run->hpStatus = std::clamp(run->hpStatus + share, 0.0f, 1.0f);
    SendRequestUpdateTileInfo();
    if (run->listHeroes.empty()) return;  // nobody has joined the run yet
    for (const auto& hero : run->listHeroes) {
        if (!hero || hero->status != HeroStatus::ALIVE) continue;
        if (hero->hpPercent <= 0)
            hero->status = HeroStatus::DIED;
        else
            hero->hpPercent = std::clamp(hero->hpPercent + share, 0.0f, 1.0f);
    }
    Celebrate("UI_MATRIX_HEAL_HP_HEROES");
}

void Game::OnTileHealPlayerMana(int fury) {
    constexpr int kMax = 100;
    const auto run = PlayerMatrix();
    run->manaStatus = std::clamp(run->manaStatus + fury, 0, kMax);
    if (run->listHeroes.empty()) return;
    for (const auto& hero : run->listHeroes)
        if (hero && hero->status == HeroStatus::ALIVE) hero->mana = std::clamp(hero->mana + fury, 0, kMax);
    Celebrate("UI_MATRIX_MANA_HP_HEROES");
}

void Game::OnTileResurrectPlayerHero(const Text& instanceId) {
    if (instanceId.empty()) return;
    const auto run = PlayerMatrix();
    auto hero = FindBy(run->listHeroes, &BattleHeroInfo::instanceId, instanceId);
    if (!hero) {
        const ClientDataPlayer& me = Me();
        const ItemRef item = me.Inventory.FindFromInstanceId(instanceId);
        if (!item) return LogError("Cannot find hero to ressurect with instanceId = {}", instanceId);
        hero = std::make_shared<BattleHeroInfo>(me.GetBattleHeroInfo(*item));
        hero->idx = -1;
        hero->mana = 0;
        hero->status = HeroStatus::DIED;
        run->listHeroes.push_back(hero);
    }
    hero->hpPercent = 1;
    if (std::exchange(hero->status, HeroStatus::ALIVE) == HeroStatus::DIED) {
        LeaveTeam(*hero);
        if (const auto screen = ShownDialog<PopupMatrixGame>()) screen->ShowHeroResurrected(instanceId);
    }
    SendRequestUpdateTileInfo();
    Celebrate(nullptr);
}

}  // namespace talvenor

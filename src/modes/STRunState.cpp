#include "modes/STRunState.h"

#include <fmt/core.h>

#include <algorithm>
#include <map>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/SavedStates.h"
#include "battle/hud/HPBarController.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/Bench.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "items/runes/PlayerRuneManager.h"
#include "items/runes/PopupRune.h"
#include "model/config/ConfigRune.h"
#include "model/config/GameConfigManager.h"
#include "model/items/ItemRarity.h"
#include "model/items/PFItemRune.h"
#include "ui/UIManager.h"

namespace talvenor {

void STRunState::EnterState(PopupSetupTeam& dialog) {
    STFightState::EnterState(dialog);
    ShowRunes();
}

void STRunState::ShowRunes() {
    popup->pnlRunes->SetActive(true);
    std::map<ItemRarity, int> counts;
    for (const auto& held : PlayerRuneManager::RunesOf(Setup().gameMode)) {
        const auto* rune = held ? GameConfigManager::configRune->GetConfigByID(held->id) : nullptr;
        if (rune) ++counts[static_cast<ItemRarity>(rune->rarity)];
    }
    popup->txt_buff_legend->SetText(std::to_string(counts[ItemRarity::Legendary]));
    popup->txt_buff_epic->SetText(std::to_string(counts[ItemRarity::Epic]));
    popup->txt_buff_rare->SetText(std::to_string(counts[ItemRarity::Rare]));

    const int percent = RoundHalfEven(PlayerRuneManager::GetTotalRunePower(Setup().gameMode) * 100);
    popup->totalRunePower = static_cast<float>(percent) / 100;
    popup->txtRunesPowerUp->SetText(fmt::format("{}%", percent));
    popup->txtRunesPowerUp->Owner().SetActive(percent > 0);
    popup->img_dungeon_enhaced->SetActive(percent > 0);
}

void STRunState::UpdateHudPos() {
    STBaseState::UpdateHudPos();
    const SavedStates saved(*GameManager::instance);
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard) {
        if (!unit) continue;
        saved.ShowWounds(*unit);
        if (const Ref<HPBarController> bar = unit->hudController) bar->ActiveHPBar(true);
    }
}

void STRunState::UpdatePlayerPowerRating() {
    const int power = GameManager::instance->heroesManager->GetPlayerPowerRating();
    const int byRunes = TruncToInt(static_cast<float>(power) * popup->totalRunePower);
    popup->txtPlayerPowerRating->SetText(std::to_string(SaturatedSum(power, byRunes)));
}

void STRunState::OnClickedBattle() {
    const auto canFight = [](const BenchHero& hero) { return !hero.isMercenary || hero.usesLeft > 0; };
    if (std::ranges::none_of(Bench::Heroes(Me(), Setup()), canFight))
        return ShowFloatingText("UI_NOBODY_IS_LEFT");
    STFightState::OnClickedBattle();
}

void STRunState::OnClickedPanelRune() {
    List<int> runes = kEmpty;
    for (const auto& held : PlayerRuneManager::RunesOf(Setup().gameMode))
        if (held) runes.push_back(held->id);
    OpenDialog<PopupRune>({Setup().gameMode, PopupRune::Type::Battle, runes});
}

}  // namespace talvenor

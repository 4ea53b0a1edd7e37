#include "modes/STRunState.h"

#include <algorithm>
#include <map>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/SavedStates.h"
#include "battle/hud/HPBarController.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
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

/// The runes of a run, and what they are worth. Only runs add this panel to the team set-up.
class RunRunes : public Component {
public:
    Ref<SceneObject> img_dungeon_enhaced;
    Ref<Label> txt_buff_legend, txt_buff_epic, txt_buff_rare, txtRunesPowerUp;
    float power = 0;  // a share of the team's power

    void Show(GameMode mode);
    void OnClickPnlRunes();

private:
    GameMode mode_{};
};
DESCRIBE(RunRunes,
         MEMBERS(img_dungeon_enhaced, txt_buff_legend, txt_buff_epic, txt_buff_rare, txtRunesPowerUp),
         Operation<&Self::OnClickPnlRunes>());

void RunRunes::Show(GameMode mode) {
    mode_ = mode;
    std::map<ItemRarity, int> counts;
    for (const auto& held : PlayerRuneManager::RunesOf(mode)) {
        const auto* rune = held ? GameConfigManager::configRune->GetConfigByID(held->id) : nullptr;
        if (rune) ++counts[static_cast<ItemRarity>(rune->rarity)];
    }
    txt_buff_legend->SetText(std::to_string(counts[ItemRarity::Legendary]));
    txt_buff_epic->SetText(std::to_string(counts[ItemRarity::Epic]));
    txt_buff_rare->SetText(std::to_string(counts[ItemRarity::Rare]));

    const int percent = RoundHalfEven(PlayerRuneManager::GetTotalRunePower(mode) * 100);
    power = static_cast<float>(percent) / 100;
    txtRunesPowerUp->SetText(WithUnit(std::to_string(percent), "%"));
    txtRunesPowerUp->Owner().SetActive(percent > 0);
    img_dungeon_enhaced->SetActive(percent > 0);
}

void RunRunes::OnClickPnlRunes() {
    List<int> runes = kEmpty;
    for (const auto& held : PlayerRuneManager::RunesOf(mode_))
        if (held) runes.push_back(held->id);
    OpenDialog<PopupRune>({mode_, PopupRune::Type::Battle, runes});
}

void STRunState::EnterState(PopupSetupTeam& dialog) {
    STFightState::EnterState(dialog);
    const auto panel =
        SceneObject::Copy(Resources::Load<SceneObject>("Widgets/RunRunes"), popup->btnBack->Owner().Parent());
    runes_ = panel->Get<RunRunes>();
    runes_->Show(Setup().gameMode);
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
    const int byRunes = TruncToInt(static_cast<float>(power) * runes_->power);
    popup->txtPlayerPowerRating->SetText(std::to_string(SaturatedSum(power, byRunes)));
}

void STRunState::OnClickedBattle() {
    const auto canFight = [](const BenchHero& hero) { return !hero.isMercenary || hero.usesLeft > 0; };
    if (std::ranges::none_of(Bench::Heroes(Me(), Setup()), canFight))
        return ShowFloatingText("UI_NOBODY_IS_LEFT");
    STFightState::OnClickedBattle();
}

}  // namespace talvenor

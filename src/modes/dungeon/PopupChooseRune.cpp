#include "modes/dungeon/PopupChooseRune.h"

#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "items/runes/PlayerRuneManager.h"
#include "items/runes/UIRuneComp.h"
#include "model/config/ConfigRune.h"
#include "model/config/GameConfigManager.h"
#include "model/items/PFItemRune.h"
#include "model/modes/DungeonMode.h"
#include "modes/dungeon/DungeonStep.h"
#include "platform/GameAnalytic.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(PopupChooseRune, Extends<UIDialog>(), MEMBERS(txtTitle), Member<&Self::content>().Rows<UIRuneComp>(),
         MEMBERS(pnl_strengthened_heroes), Member<&Self::pnl_s_content>().Rows<HeroTierComp>(),
         Member<&Self::btnChoose, &Self::OnClickedChoose>());

void PopupChooseRune::Shown() {
    if (useMockupData) param_ = Param{.runesId = {5, 14, 29}};
    txtTitle->SetText(Translate(param_.keyTitle.empty() ? Text("UI_SELECT_A_RUNE") : param_.keyTitle));
    chosen_ = -1;
    Load();
}

void PopupChooseRune::Load() {
    btnChoose->SetInteractable(chosen_ >= 0);
    const auto runes = PlayerRuneManager::RunesOf(param_.gameMode);
    Rows(content, param_.runesId.size(), [&](int i, UIRuneComp& card) {
        const auto* rune = GameConfigManager::configRune->GetConfigByID(param_.runesId[i]);
        if (!rune) return LogError("Cannot found rune id = {}", param_.runesId[i]);
        card.LoadUI(*rune);
        int owned = 0;
        for (const auto& held : runes)
            if (held && held->id == rune->id) owned += held->currentStack;
        if (owned > 0)
            card.txtDesc->SetText(card.txtDesc->GetText() + "\n" + Translate("UI_RUNES_OWNED", owned));
        card.Mark->SetActive(i == chosen_);
        card.OnClick = [this, i, rarity = rune->rarity] { Choose(i, rarity); };
    });
    ShowHeroes();
}

void PopupChooseRune::Choose(int i, int rarity) {
    if (DungeonStep::IsAwaited()) return;
    chosen_ = i;
    Load();
    // Not the whole card, because it has no room to grow at its sides.
    const Ref<SceneObject> picture = &content->Child(i)->Get<UIRuneComp>()->imgIcon->Owner();
    Tween::CompleteAll(picture);
    Tween::PunchScale(picture, Vector3(0.06f * static_cast<float>(rarity + 1)), 0.4f).Unscaled();
}

/// Shows the heroes that the chosen rune makes stronger in this dungeon run.
void PopupChooseRune::ShowHeroes() {
    const bool isShown = chosen_ >= 0 && param_.gameMode == GameMode::DUNGEON;
    pnl_strengthened_heroes->SetActive(isShown);
    if (!isShown) return;
    const auto* rune = GameConfigManager::configRune->GetConfigByID(param_.runesId[chosen_]);
    const Items heroes = rune ? UIRuneComp::FindHeroes(*rune, param_.gameMode) : Items();
    Rows(pnl_s_content, heroes.size(), [&](int i, HeroTierComp& tile) {
        tile.source = HeroTierComp::Source::Others;
        tile.LoadUI(heroes[i]);
    });
}

void PopupChooseRune::OnClickedChoose() {
    if (chosen_ < 0) return;
    if (param_.gameMode == GameMode::DUNGEON) return ChooseInDungeon();
    if (param_.OnChooseRune) param_.OnChooseRune(chosen_);
}

void PopupChooseRune::ChooseInDungeon() {
    const auto& run = Me().Data.KeyGameMode.DungeonMode;
    if (!run || !run->nextNode) return CloseDialog();
    const int rune = param_.runesId[chosen_];
    DungeonStep::Complete(
        {.idxItem = chosen_, .result = BattleResult::NONE, .pathChosen = run->nextNode->nodeChosen},
        [self = Ref(this), rune](DungeonCompletedNodeResponse&) {
            if (self) self->CloseDialog();
            GameAnalytic::DungeonRelicClaim(std::to_string(rune));
        });
}

}  // namespace talvenor

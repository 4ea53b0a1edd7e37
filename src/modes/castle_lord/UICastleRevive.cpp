#include "modes/castle_lord/UICastleRevive.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/units/AIController.h"
#include "battle/units/BaseCharacter.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/time/After.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rows.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/UISetupHero.h"
#include "model/modes/CastleLordInfo.h"
#include "model/net/messages/CastleLordMessages.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(UICastleRevive, Extends<CastlePanel>(), Member<&Self::pnlContent>().Rows<HeroTierComp>(),
         Member<&Self::btnUsePotion, &Self::OnClickedUsePotion>(),
         Member<&Self::btnFindMore, &Self::OnClickedFindMorePotion>());

static constexpr const char* kPotion = "REVIVE_POTION";

void UICastleRevive::Show(PopupSetupTeam& dialog) {
    popupSetupTeam = &dialog;
    Render();
}

void UICastleRevive::Render() {
    constexpr float kFallen = 0.01f;
    const ClientDataPlayer& me = Me();
    const auto info = me.Data.KeyCastleLord.castleLordInfo;
    if (!info) return;
    List<int> ids = kEmpty;
    for (const auto& [id, health] : info->dictInjuredHeroes) ids.push_back(id);
    const auto hurt = me.Inventory.GetHeroesById(ids);
    Rows(pnlContent, hurt.size(), [&](int i, HeroTierComp& tile) {
        tile.LoadUI(hurt[i]);
        const float health = info->dictInjuredHeroes.Get(me.GetBattleHeroInfo(*hurt[i]).id);
        tile.SetHeroStatus(health < kFallen ? HeroStatus::DIED : HeroStatus::ALIVE, health, 0);
    });
    PriceTag::Show(*btnUsePotion, kPotion, info->freePotion ? 0 : 1);
    btnFindMore->Owner().SetActive(false);
}

/// Heals the heroes on the board, which otherwise keep the health they were loaded with.
static void HealBoard() {
    constexpr float kHealed = 0.3f;
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard) {
        if (!unit || !unit->IsPlayer()) continue;
        BaseCharacter& hero = *unit->Character();
        const auto most = static_cast<float>(hero.MaxHP());
        hero.SetCurrentHp(std::min(hero.CurrentHp() + kHealed * most, most));
    }
}

void UICastleRevive::OnClickedUsePotion() {
    const auto info = Me().Data.KeyCastleLord.castleLordInfo;
    if (!info) return;
    if (!info->freePotion && Me().Inventory.CountOf(kPotion) < 1) return btnFindMore->Owner().SetActive(true);
    if (info->dictInjuredHeroes.empty())
        return ShowFloatingText("UI_ALL_HEROES_FULL_HEALTH", FloatingType::OK);
    claim_.Send(CastleLordUsePotionRequest{}, [this] {
        HealBoard();
        if (popupSetupTeam) popupSetupTeam->uISetupHero->LoadListHeroes();
        Render();
    });
}

void UICastleRevive::OnClickedFindMorePotion() {
    constexpr float kUntilLeft = 0.1f;
    After(kUntilLeft, [] { OpenDialog(UIDialogName::PopupCastleStore); });
    popupSetupTeam->OnClickedBack();
}

}  // namespace talvenor

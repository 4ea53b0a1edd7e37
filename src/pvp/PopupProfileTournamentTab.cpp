#include "pvp/PopupProfileTournamentTab.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/values/FindBy.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "heroes/team_setup/UIFormationComp.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/SavedTeams.h"
#include "model/pvp/GrandTournament.h"
#include "model/pvp/PvpRules.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(PopupProfileTournamentTab, MEMBERS(TextTournamentPoint),
         Member<&Self::FormationComps>().Rows<UIFormationComp>());
DESCRIBE(PopupProfileArenaTab, MEMBERS(FormationComps));

void ProfileTeams::LoadTeam(UIFormationComp& card, std::vector<BattleHeroInfo> heroes, const Player& player) {
    player_ = player;
    card.ShowHeroes(std::move(heroes), "");
    const ClientDataPlayer& shown = player ? *player : Me();
    for (int slot = 0; slot < card.contentListHero->ChildCount(); ++slot) {
        auto& tile = *card.contentListHero->Child(slot)->Get<HeroTierComp>();
        const auto* hero = FindBy(card.listHeroSetup, &BattleHeroInfo::idx, slot);
        tile.source = HeroTierComp::Source::Profile;
        tile.SetPlayerOwnThisHero(player);
        tile.Hero = hero ? shown.Inventory.FindFromInstanceId(hero->instanceId) : nullptr;
        tile.isOwned = tile.Hero != nullptr;
        tile.HeroInfo = hero ? std::make_shared<BattleHeroInfo>(*hero) : nullptr;
        tile.OnClick = [this](HeroTierComp& tapped) { OnClickPrimeHero(tapped); };
        if (const auto button = tile.Owner().Get<Button>()) button->SetInteractable(hero);
    }
}

void ProfileTeams::OnClickPrimeHero(HeroTierComp& tile) {
    if (!tile.Hero) return;
    OpenDialog<PopupHeroInfo>({.comp = &tile,
                               .type = PopupHeroInfoParam::Type::Info,
                               .player = player_,
                               .heroInfo = ShowsOnlyBattle() ? tile.HeroInfo : nullptr,
                               .onlyView = ShowsOnlyBattle()});
}

std::vector<BattleHeroInfo> PopupProfileTournamentTab::ConvertFormationDataToListBattleHeroInfo(
    const ClientDataPlayer& player, const Map<int, Text>& team, GameMode mode) {
    std::vector<BattleHeroInfo> heroes;
    for (const auto& [slot, id] : team) {
        const auto hero = player.GetBattleHeroInfo(id, mode);
        if (!hero) continue;
        hero->idx = slot;
        if (mode == GameMode::GRAND_TOURNAMENT) {
            const auto* row = GameConfigManager::configHero->GetConfigRecordById(hero->id);
            hero->level = kGrandTournamentLevel;
            hero->levelStrengthen = 0;
            if (row) hero->listGearEquipped = HeroHelper::GetMaxHeroGear(row->catalogId);
        }
        heroes.push_back(*hero);
    }
    return heroes;
}

void PopupProfileTournamentTab::Setup(const Player& player, bool isGrandTournament) {
    isGrandTournament_ = isGrandTournament;
    const ClientDataPlayer& shown = player ? *player : Me();
    TextTournamentPoint->SetText(std::to_string(shown.Statistic.TournamentPoint) + "/h");

    const List<Map<int, Text>> teams = shown.Data.KeyFormation.TournamentDefence(isGrandTournament);
    const GameMode mode = isGrandTournament ? GameMode::GRAND_TOURNAMENT : GameMode::TOURNAMENT;
    Rows(FormationComps, TournamentRules::kTeams, [&](int i, UIFormationComp& card) {
        card.idx = i;
        LoadTeam(card,
                 i < teams.Count() ? ConvertFormationDataToListBattleHeroInfo(shown, teams[i], mode)
                                   : std::vector<BattleHeroInfo>(),
                 player);
        card.txtTitle->SetText(Translate("UI_TEAM_NUMBER", i + 1));
    });
}

void PopupProfileArenaTab::Setup(const Player& player, bool /*isGrandTournament*/) {
    const ClientDataPlayer& shown = player ? *player : Me();
    const auto& saved = shown.Data.KeyFormation.arena;
    FormationComps->idx = 0;
    LoadTeam(*FormationComps,
             saved ? PopupProfileTournamentTab::ConvertFormationDataToListBattleHeroInfo(
                         shown, saved->defFormation, GameMode::ARENA)
                   : std::vector<BattleHeroInfo>(),
             player);
    FormationComps->txtTitle->SetText(Translate("UI_ARENA"));
}

}  // namespace talvenor

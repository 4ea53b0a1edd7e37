#include "heroes/team_setup/UIFormationComp.h"

#include "battle/GameManager.h"
#include "battle/flow/GroupStage.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/values/FindBy.h"
#include "foundation/QEVGameConst.h"
#include "heroes/HeroSignals.h"
#include "heroes/team_setup/FormationTab.h"
#include "heroes/team_setup/PopupChangeSubFormationName.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/RaceActiveComp.h"
#include "heroes/team_setup/STBaseState.h"
#include "heroes/team_setup/SubFormations.h"
#include "heroes/team_setup/UISetupHero.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"
#include "model/rules/GameFormula.h"
#include "ui/Confirm.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(UIFormationComp, MEMBERS(txtTitle, txtPowerRating),
         Member<&Self::contentListHero>().Rows<HeroTierComp>(),
         Member<&Self::raceActiveContent>().Rows<RaceActiveComp>(),
         MEMBERS(pnlSettings, btnSetting, btnMoveUp), Operation<&Self::OnSelectFormation>(),
         Operation<&Self::OnClickedFormation>(), Operation<&Self::OnClickedTournamentFormation>(),
         Operation<&Self::OnClickedChangeName>(), Operation<&Self::OnClickedRemoveHeroes>(),
         Operation<&Self::OnClickedMoveUp>(), Operation<&Self::OnClickedOpenSetting>());

static const ConfigHeroRecord* RowOf(const BattleHeroInfo& hero) {
    return GameConfigManager::configHero->GetConfigRecordById(hero.id);
}

void UIFormationComp::LoadHeroes(std::vector<BattleHeroInfo> heroes, const Ref<FormationTab>& tab,
                                 std::string_view name) {
    parent = tab;
    listHeroSetup = std::move(heroes);
    SetTitle(name);
    if (pnlSettings) pnlSettings->SetActive(false);
    if (btnSetting) btnSetting->Owner().SetActive(!listHeroSetup.empty());
    if (btnMoveUp) btnMoveUp->Owner().SetActive(idx > 0);
    ShowHeroes(contentListHero, listHeroSetup);
    LoadRaceActiveUI();
    LoadPowerRating();
}

void UIFormationComp::ShowHeroes(const Ref<SceneObject>& places, const std::vector<BattleHeroInfo>& heroes) {
    Rows(places, QEVGameConst::MAX_HERO_EACH_SIDE, [&](int slot, HeroTierComp& tile) {
        const auto* hero = FindBy(heroes, &BattleHeroInfo::idx, slot);
        const ConfigHeroRecord* row = hero ? RowOf(*hero) : nullptr;
        tile.SetEmpty(!row);
        tile.SetSelected(false);
        tile.SetBlocked(false);
        if (row) tile.LoadUI(*row, *hero);
    });
}

void UIFormationComp::ShowHeroes(std::vector<BattleHeroInfo> heroes, std::string_view name) {
    LoadHeroes(std::move(heroes), nullptr, name);
    if (btnSetting) btnSetting->Owner().SetActive(false);
}

void UIFormationComp::SetTitle(std::string_view name) {
    txtTitle->SetText(SubFormations::TitleOf(idx, name));
}

void UIFormationComp::LoadRaceActiveUI() const {
    std::vector<ERace> races;
    std::vector<EClass> classes;
    for (const BattleHeroInfo& hero : listHeroSetup)
        if (const ConfigHeroRecord* row = RowOf(hero)) {
            races.push_back(row->Race_());
            classes.push_back(row->Classes_());
        }
    RaceActiveComp::LoadRaceActiveUI(raceActiveContent, races, classes);
}

/// Shows the power that the board would show with these heroes.
void UIFormationComp::LoadPowerRating() const {
    if (!txtPowerRating) return;
    int power = 0;
    for (const BattleHeroInfo& hero : listHeroSetup) power += GameFormula::GetHeroPowerRating(hero);
    txtPowerRating->SetText(GameUtils::MinimizeValue(power));
}

void UIFormationComp::ShowMarks() {
    const Ref<PopupSetupTeam> dialog = parent ? parent->popup : nullptr;
    if (!dialog) return;
    const bool isOnBoard = SubFormations::IsSame(SubFormations::Team(idx), dialog->Setup().Team());
    for (int slot = 0; slot < contentListHero->ChildCount(); ++slot) {
        auto& tile = *contentListHero->Child(slot)->Get<HeroTierComp>();
        const auto* hero = FindBy(listHeroSetup, &BattleHeroInfo::idx, slot);
        tile.SetSelected(isOnBoard && !tile.Empty());
        tile.SetBlocked(hero && dialog->currentState->OtherTeamOf(
                                    {.instanceId = hero->instanceId, .config = RowOf(*hero), .info = *hero}));
    }
}

// --- What a tap on the card does

void UIFormationComp::OnSelectFormation() {
    const Ref<PopupSetupTeam> dialog = parent ? parent->popup : nullptr;
    if (!dialog || dialog->IsWaiting() || UIManager::Instance().IsShowingLoading()) return;
    if (!GameManager::instance || GameManager::instance->gamePhase() != GamePhase::NONE) return;
    const BattleSetup& param = dialog->Setup();
    if (const char* refusal = Bench::RefusalOfTeam(Me(), listHeroSetup, param))
        return ShowFloatingText(refusal);
    const auto choose = [index = idx] { Messages::Send(MessageType::OnSelectSubFormation, index); };
    bool isBlocked = false;
    for (int slot = 0; slot < contentListHero->ChildCount(); ++slot)
        isBlocked |= contentListHero->Child(slot)->Get<HeroTierComp>()->Blocked();
    if (!isBlocked) return choose();
    // Between the battles of one stage heroes stay in their teams.
    if (param.gameMode == GameMode::CAMPAIGN && GroupStage::Victories() > 0)
        return ShowFloatingText("UI_DUPLICATE_HERO_IN_FORMATION");
    Confirm("UI_CONFIRM_MOVE_HEROES_FROM_OTHER_TEAM", dialog, [choose, dialog, state = dialog->currentState] {
        if (dialog->currentState == state) choose();
    });
}

void UIFormationComp::OnClickedFormation() {
    PopupSetupTeam::Open({.gameMode = GameMode::NONE, .idxSubFormation = idx});
}

void UIFormationComp::OnClickedTournamentFormation() {
    PopupSetupTeam::Open({.gameMode = GameMode::TOURNAMENT, .isDefTeam = true, .team = idx});
    UIManager::Instance().HideDialog(UIDialogName::PopupTournament);
}

// --- Settings

void UIFormationComp::OnClickedOpenSetting() {
    pnlSettings->SetActive(!pnlSettings->IsActive());
    auto* list = pnlSettings->IsActive() ? Owner().GetInParents<ScrollView>() : nullptr;
    if (!list) return;
    Layout::Now(*list->Owner().Get<Box>());
    // Or else the buttons may open below the edge of the list. The whole card can be higher than the list.
    list->CenterOnItem(*pnlSettings->Get<Box>());
}

void UIFormationComp::OnClickedChangeName() {
    pnlSettings->SetActive(false);
    const Text name = SubFormations::NameOf(idx);
    OpenDialog<PopupChangeSubFormationName>({idx, name.empty() ? Text(txtTitle->GetText()) : name});
}

void UIFormationComp::OnClickedRemoveHeroes() {
    if (listHeroSetup.empty()) return ShowFloatingText("UI_FORMATION_ALREADY_EMPTY");
    Confirm(Translate("UI_ASK_CLEAR_FORMATION", txtTitle->GetText()), this, [this] {
        pnlSettings->SetActive(false);
        SubFormations::Clear(idx, [tab = parent](bool isCleared) {
            if (isCleared && tab) tab->LoadFormation();
        });
    });
}

void UIFormationComp::OnClickedMoveUp() {
    pnlSettings->SetActive(false);
    SubFormations::MoveUp(idx, [tab = parent](bool isMoved) {
        if (tab) tab->LoadFormation();
        if (isMoved) ShowFloatingText("UI_MOVE_UP_SUCCESSFULLY", FloatingType::GREEN);
    });
}

}  // namespace talvenor

#include "pvp/UITournamentFormation.h"

#include <algorithm>

#include "battle/BattleSetup.h"
#include "battle/flow/SavedFormations.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/values/FindBy.h"
#include "foundation/QEVGameConst.h"
#include "heroes/team_setup/FormationTab.h"
#include "heroes/team_setup/SubFormations.h"
#include "heroes/team_setup/UIFormationComp.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/FormationMessages.h"
#include "net/api/RequestSender.h"
#include "pvp/PvpSignals.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(UITournamentDragableHeroList);
DESCRIBE(UiTournamentAdjustOrderComp, MEMBERS(card, content_placeholder));
DESCRIBE(UITournamentFormation, Member<&Self::content>().Rows<UIFormationComp>(),
         Member<&Self::order>().Rows<UiTournamentAdjustOrderComp>(), MEMBERS(txtOrderHint),
         Member<&Self::btnAdjustOrder, &Self::OnAdjustOrderClick>(),
         Member<&Self::btnConfirm, &Self::OnConfirmClick>(), Member<&Self::btnCancel, &Self::OnCloseClick>());

static std::string TitleOf(int team) { return Translate("UI_TEAM_NUMBER", team + 1); }

// --- The strip

static UiTournamentAdjustOrderComp& RowOf(Component& strip) {
    return *strip.Owner().GetInParents<UiTournamentAdjustOrderComp>();
}

/// Draws the strip over all others, but lets touches through to the strips below it.
void UITournamentDragableHeroList::OnBeginDrag(const PointerEvent&) {
    constexpr int kOnTop = 100;
    dragged_ = this;
    originalPos_ = Owner().transform.LocalPosition();
    Owner().GetOrAdd<GroupAlpha>().takesTouches = false;
    Owner().GetOrAdd<Canvas>().sortingOrder = kOnTop;
}
void UITournamentDragableHeroList::OnDrag(const PointerEvent& event) {
    Owner().transform.SetLocalPosition(Owner().transform.LocalPosition() + Vector3(event.moved, 0));
}
void UITournamentDragableHeroList::OnEndDrag(const PointerEvent&) {
    dragged_ = nullptr;
    Owner().transform.SetLocalPosition(originalPos_);
    Owner().GetOrAdd<GroupAlpha>().takesTouches = true;
    Owner().GetOrAdd<Canvas>().sortingOrder = 0;
    RowOf(*this).ShowPlaceholder(nullptr);
}

void UITournamentDragableHeroList::OnPointerEnter(const PointerEvent&) {
    if (!dragged_ || &*dragged_ == this) return;
    Owner().GetOrAdd<GroupAlpha>().alpha = 0;
    RowOf(*dragged_).ShowPlaceholder(&RowOf(*this));
}
void UITournamentDragableHeroList::OnPointerExit(const PointerEvent&) {
    Owner().GetOrAdd<GroupAlpha>().alpha = 1;
    if (dragged_ && &*dragged_ != this) RowOf(*dragged_).ShowPlaceholder(nullptr);
}
void UITournamentDragableHeroList::OnDrop(const PointerEvent&) {
    Owner().GetOrAdd<GroupAlpha>().alpha = 1;
    if (dragged_ && &*dragged_ != this)
        Messages::Send(MessageType::OnTournamentDefOrderChange, RowOf(*dragged_).idx, RowOf(*this).idx);
}

// --- A team while the order is changed

void UiTournamentAdjustOrderComp::LoadHeroes(std::vector<BattleHeroInfo> heroes) {
    card->idx = idx;
    card->LoadHeroes(std::move(heroes), nullptr, "");
    card->txtTitle->SetText(TitleOf(idx));
    ShowPlaceholder(nullptr);
}

void UiTournamentAdjustOrderComp::ShowPlaceholder(const UiTournamentAdjustOrderComp* of) {
    content_placeholder->SetActive(of != nullptr);
    if (!of) return;
    const auto& heroes = of->card->listHeroSetup;
    Rows(content_placeholder, QEVGameConst::MAX_HERO_EACH_SIDE, [&](int slot, HeroTierComp& tile) {
        const auto* hero = FindBy(heroes, &BattleHeroInfo::idx, slot);
        const auto* row = hero ? GameConfigManager::configHero->GetConfigRecordById(hero->id) : nullptr;
        tile.SetEmpty(!row);
        if (row) tile.LoadUI(*row, *hero);
    });
}

// --- All teams

std::vector<BattleHeroInfo> UITournamentFormation::HeroesOf(const Formation& team) {
    std::vector<BattleHeroInfo> heroes;
    for (const auto& [slot, hero] : team)
        if (const auto info = Me().GetBattleHeroInfo(hero.instanceId, GameMode::TOURNAMENT)) {
            info->idx = slot;
            heroes.push_back(*info);
        }
    return heroes;
}

void UITournamentFormation::OnEnabled() {
    LoadFormation();
    ShowOrder(false);
    Messages::ListenWhileShown<&UITournamentFormation::OnTournamentDefOrderChange>(
        MessageType::OnTournamentDefOrderChange, this);
}
static Formations SavedTeams() {
    return SavedFormations::Of(BattleSetup{.gameMode = GameMode::TOURNAMENT, .isDefTeam = true});
}

void UITournamentFormation::LoadFormation() {
    const Formations teams = SavedTeams();
    Rows(content, teams.size(), [&](int i, UIFormationComp& card) {
        card.idx = i;
        card.LoadHeroes(HeroesOf(teams.Get(i)), nullptr, "");
        card.txtTitle->SetText(TitleOf(i));
    });
}

void UITournamentFormation::ShowOrder(bool isShown) {
    content->SetActive(!isShown);
    btnAdjustOrder->Owner().SetActive(!isShown);
    order->SetActive(isShown);
    txtOrderHint->Owner().SetActive(isShown);
    btnConfirm->Owner().SetActive(isShown);
    btnCancel->Owner().SetActive(isShown);
}

void UITournamentFormation::LoadOrder() {
    Rows(order, teams_.size(), [&](int i, UiTournamentAdjustOrderComp& row) {
        row.idx = i;
        row.LoadHeroes(HeroesOf(teams_.Get(i)));
    });
}

void UITournamentFormation::OnAdjustOrderClick() {
    teams_ = SavedTeams();
    formationChanged_ = false;
    ShowOrder(true);
    LoadOrder();
}
void UITournamentFormation::OnCloseClick() { ShowOrder(false); }

void UITournamentFormation::OnTournamentDefOrderChange(int from, int to) {
    std::swap(teams_[from], teams_[to]);
    formationChanged_ = true;
    LoadOrder();
}

void UITournamentFormation::OnConfirmClick() {
    if (std::ranges::any_of(teams_, [](const auto& team) { return team.second.empty(); }))
        return ShowFloatingText("UI_DEFENSE_TEAM_CAN_NOT_BE_EMPTY");
    if (!formationChanged_) return ShowOrder(false);
    SetupTournamentRequest request{.team = kEmpty, .setupDefend = true};
    for (const auto& [number, team] : teams_) request.team.push_back(SubFormations::IdsOf(team));
    AskOnce(std::move(request), [self = Ref(this)](bool isSaved) {
        if (!isSaved || !self) return;
        self->LoadFormation();
        self->ShowOrder(false);
    });
}

}  // namespace talvenor

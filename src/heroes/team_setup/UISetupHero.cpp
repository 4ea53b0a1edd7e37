#include "heroes/team_setup/UISetupHero.h"

#include <algorithm>
#include <functional>
#include <tuple>

#include "assets/SpriteResource.h"
#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/units/AIController.h"
#include "battle/units/BeUserControlled.h"
#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFHero.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/input/BoxCollider.h"
#include "engine/time/After.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rows.h"
#include "foundation/MessageType.h"
#include "heroes/collection/HeroFilters.h"
#include "heroes/collection/HeroTierComp.h"
#include "heroes/team_setup/ChooseHeroInfo.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/RaceActiveComp.h"
#include "heroes/team_setup/STBaseState.h"

namespace talvenor {

DESCRIBE(UISetupHero, Member<&Self::heroContent>().Rows<HeroTierComp>(),
         Member<&Self::raceContent>(), Member<&Self::classContent>(), Member<&Self::raceActiveContent>());

namespace {

constexpr int kFullTeam = 7;

bool IsIn(const Formation& team, const BenchHero& hero) {
    return std::ranges::any_of(
        team, [&](const auto& one) { return one.second.instanceId == hero.item->ItemInstanceId; });
}
bool HasSameHero(const Formation& team, int heroId) {
    return std::ranges::any_of(team, [&](const auto& one) { return one.second.id == heroId; });
}

/// The player's finger takes heroes off the board again.
void LetTouch(const Ref<AIController>& unit) {
    SceneObject& object = unit->Owner();
    if (object.Get<BeUserControlled>()) return;
    if (!object.Get<BoxCollider>()) object.Add<BoxCollider>();
    object.Add<BeUserControlled>();
}

}  // namespace

void UISetupHero::Shown() {
    if (!std::exchange(isOpen_, true))
        Messages::Listen<&UISetupHero::OnHeroTapUp>(MessageType::OnHeroTapUp, this);
    allowsChoice_ = true;
    race_ = {};
    class_ = {};
    LoadListHeroes();
    SortListHero();
    FollowBoard();
}

void UISetupHero::Hide() {
    if (std::exchange(isOpen_, false))
        Messages::StopListening<&UISetupHero::OnHeroTapUp>(MessageType::OnHeroTapUp, this);
}

void UISetupHero::LoadListHeroes() {
    heroes_.clear();
    listSetup = FormationStore::Instance().GetListFormationByGameMode(PopupSetupTeam::param);
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;
    for (const ItemRef& item : me->Inventory.FindFromItemClass("Hero")) {
        const auto* row = GameConfigManager::configHero->GetConfigRecordByCatalogId(item->ItemId);
        if (!row || !HeroFilters::IsOf(*row, race_) || !HeroFilters::IsOf(*row, class_)) continue;
        heroes_.push_back({.item = item,
                           .config = row,
                           .level = me->GetLevelHero(*item),
                           .tier = PFHero::GetTier(*item, row->GetHeroRarity()),
                           .division = PFHero::GetDivision(*item)});
    }
    UpdateSelectedHero();
}

void UISetupHero::SortListHero() {
    std::ranges::stable_sort(heroes_, std::greater(), [](const BenchHero& hero) {
        return std::tuple(hero.isSelected, hero.isLocked, hero.level, hero.tier, hero.division);
    });
    ShowFilters();
    ShowHeroes();
}

void UISetupHero::UpdateSelectedHero() {
    const std::vector<int> elsewhere = popup->currentState->HeroesOfOtherTeams();
    for (BenchHero& hero : heroes_) {
        hero.isSelected = IsIn(*listSetup, hero);
        hero.isLocked = std::ranges::count(elsewhere, hero.config->id) > 0;
        hero.isGray = !hero.isSelected && HasSameHero(*listSetup, hero.config->id);
    }
}

void UISetupHero::ShowFilters() {
    constexpr size_t kSeenAtAGlance = 10;
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    const bool isNeeded = me && me->Inventory.FindFromItemClass("Hero").size() > kSeenAtAGlance;
    raceContent->SetActive(isNeeded);
    classContent->SetActive(isNeeded);
    const auto reload = [this] {
        LoadListHeroes();
        SortListHero();
    };
    HeroFilters::ShowRaces(raceContent, race_, reload);
    HeroFilters::ShowClasses(classContent, class_, reload);
}

void UISetupHero::ShowHeroes() {
    Rows(heroContent, heroes_.size(), [&](int i, HeroTierComp& tile) {
        tile.source = HeroTierComp::Source::SetupTeam;
        tile.LoadUI(heroes_[i].item);
        tile.OnClick = [this, i](HeroTierComp&) { OnTap(heroes_[i]); };
    });
    ShowMarks();
}

void UISetupHero::ShowMarks() const {
    for (size_t i = 0; i < heroes_.size(); ++i) {
        auto& tile = *heroContent->Child(static_cast<int>(i))->Get<HeroTierComp>();
        tile.SetSelected(heroes_[i].isSelected);
        tile.SetBlocked(heroes_[i].isLocked);
        tile.imgAvatar->SetMaterial(heroes_[i].isGray ? SpriteResource::UIGrayScale : nullptr);
    }
}

void UISetupHero::LoadPlayerRaceActiveUI() const {
    RaceActiveComp::LoadRaceActiveUI(raceActiveContent, "Player");
}

void UISetupHero::FollowBoard() {
    After(0, this, [this] {
        if (!isOpen_ || !GameManager::instance || popup->IsWaiting()) return;
        listSetup = FormationStore::Instance().GetListFormationByGameMode(PopupSetupTeam::param);
        for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard)
            if (unit && unit->IsPlayer()) LetTouch(unit);
        UpdateSelectedHero();
        ShowMarks();
        LoadPlayerRaceActiveUI();
        popup->currentState->UpdateHudPos();
        popup->currentState->UpdatePlayerPowerRating();
    });
}

void UISetupHero::OnTap(const BenchHero& hero) {
    if (!allowsChoice_ || popup->IsWaiting()) return;
    const bool contains = HasSameHero(*listSetup, hero.config->id);
    if (hero.isLocked && !contains) return popup->Tell("UI_HERO_ALREADY_IN_OTHER_TEAM");
    if (contains && !IsIn(*listSetup, hero)) return popup->Tell("UI_HERO_ALREADY_IN_TEAM");
    Messages::Send(MessageType::OnClickedChooseHero,
                   ChooseHeroInfo{.heroId = hero.config->id,
                                  .heroInstanceId = hero.item->ItemInstanceId,
                                  .contains = contains,
                                  .isFull = !contains && listSetup->Count() >= kFullTeam,
                                  .isAddToBoard = !contains,
                                  .heroLevel = hero.level,
                                  .heroTier = hero.tier,
                                  .heroDivision = hero.division},
                   this);
}

void UISetupHero::OnHeroTapUp(const Message& message) {
    const auto& object = message.Data<Ref<SceneObject>>();
    auto* unit = object ? object->Get<AIController>() : nullptr;
    if (!unit || !unit->IsPlayer() || !allowsChoice_ || popup->IsWaiting()) return;
    Messages::Send(
        MessageType::OnClickedChooseHero,
        ChooseHeroInfo{
            .heroId = unit->Id(), .heroInstanceId = Text(unit->Character()->InstanceId), .contains = true},
        this);
}

}  // namespace talvenor

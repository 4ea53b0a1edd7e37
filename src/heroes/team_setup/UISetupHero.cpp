#include "heroes/team_setup/UISetupHero.h"

#include <algorithm>
#include <functional>
#include <tuple>

#include "assets/SpriteResource.h"
#include "battle/BattleMode.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/units/AIController.h"
#include "battle/units/BeUserControlled.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/input/BoxCollider.h"
#include "engine/scene/Templates.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TouchHandlers.h"
#include "foundation/EnumExtension.h"
#include "foundation/QEVGameConst.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/HeroFilters.h"
#include "heroes/team_setup/ChooseHeroInfo.h"
#include "heroes/team_setup/HeroDrag.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/RaceActiveComp.h"
#include "heroes/team_setup/STBaseState.h"
#include "heroes/team_setup/UIBattleEffect.h"
#include "model/config/ConfigHero.h"
#include "model/items/ItemRarity.h"
#include "model/rules/GameFormula.h"
#include "model/shop/ShopPacks.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/EmptyNote.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(UISetupHero, Member<&Self::heroContent>().Rows<HeroTierComp>(),
         MEMBERS(filters, raceContent, classContent, raceActiveContent, listStageDisableChooseHero));

namespace {

constexpr size_t kMaxWithoutFilters = 10;  // with more heroes, the filters are shown

/// Lets the player tap and drag a hero on the board.
void MakeDraggable(const Ref<AIController>& unit) {
    SceneObject& object = unit->Owner();
    if (object.Get<BeUserControlled>()) return;
    object.GetOrAdd<BoxCollider>();
    ChessBoardHexagon::ScaleObjOnBoard(&object);                 // a finger may touch all of the figure
    object.Add<BeUserControlled>().distanceToDetectedDrag = 15;  // a finger trembles, as on buttons
}

/// Returns why a hero can't join. The text also names the mode that a limit for mercenaries is for, or the
/// number of the other team.
std::string Explain(const BenchHero& hero, const BattleSetup& param) {
    if (hero.refusal != std::string_view("UI_MERCENARY_WEEKLY_LIMIT"))
        return Translate(hero.refusal, hero.otherTeam.value_or(0) % QEVGameConst::MAX_TEAM_TOURNAMENT + 1);
    std::string place = "UI_" + std::string(ToString(param.gameMode));
    if (param.gameMode == GameMode::TOWER && param.towerRace != TowerRace::Normal)
        place += "_" + ToUpper(ToString(param.towerRace));
    return Translate(hero.refusal, Translate(place), Me().UsesOfRented(param.gameMode));
}

/// Returns the strongest hero who could join the team now, or null.
const BenchHero* FindStrongestFree(const std::vector<BenchHero>& heroes) {
    const BenchHero* strongest = nullptr;
    int highest = 0;
    for (const BenchHero& hero : heroes) {
        const int power = hero.isSelected || hero.refusal ? 0 : GameFormula::GetHeroPowerRating(hero.info);
        if (power <= highest) continue;
        highest = power;
        strongest = &hero;
    }
    return strongest;
}

}  // namespace

void UISetupHero::Shown() {
    if (!std::exchange(isOpen_, true))
        Messages::Listen<&UISetupHero::OnHeroTapUp>(MessageType::OnHeroTapUp, this);
    Owner().GetOrAdd<HeroDrag>().Follow();
    allowsChoice_ = std::ranges::find(listStageDisableChooseHero, Me().Statistic.Stage) ==
                    listStageDisableChooseHero.end();
    race_ = {};
    class_ = {};
    LoadListHeroes();
    RefreshNextFrame();
}

void UISetupHero::Hide() {
    Owner().GetOrAdd<HeroDrag>().Stop();
    if (std::exchange(isOpen_, false))
        Messages::StopListening<&UISetupHero::OnHeroTapUp>(MessageType::OnHeroTapUp, this);
}

void UISetupHero::LoadListHeroes() {
    heroes_ = Bench::Heroes(Me(), popup->Setup());
    hasManyHeroes_ = heroes_.size() > kMaxWithoutFilters;
    std::erase_if(heroes_, [&](const BenchHero& hero) {
        return !HeroFilters::Matches(*hero.config, race_) || !HeroFilters::Matches(*hero.config, class_);
    });
    UpdateSelectedHero();
    SortListHero();
    ShowBuffEffectSoon();
}

void UISetupHero::SortListHero() {
    std::ranges::stable_sort(heroes_, std::greater(), [](const BenchHero& hero) {
        return std::tuple(hero.isMercenary, hero.isSelected, hero.otherTeam.has_value(), hero.info.level,
                          hero.info.tier, hero.info.division);
    });
    ShowFilters();
    ShowHeroes();
    if (auto* list = heroContent->GetInParents<ScrollView>()) list->SetPosition({0, 1});
}

void UISetupHero::UpdateSelectedHero() {
    for (BenchHero& hero : heroes_) hero.otherTeam = popup->currentState->OtherTeamOf(hero);
    Bench::Mark(heroes_, popup->Setup().Team(), popup->Setup());
}

void UISetupHero::ShowFilters() {
    filters->SetActive(hasManyHeroes_);
    // With few heroes the panel is lower, so that more of the board is seen.
    constexpr size_t kARow = 6;
    constexpr float kMore = 256, kOneRow = 452, kTwoRows = 628;
    Box& panel = *Owner().Get<Box>();
    panel.SetSizeDelta({0, kMore});
    if (!hasManyHeroes_)
        panel.SetHeight(std::min(panel.Height(), heroes_.size() > kARow ? kTwoRows : kOneRow));
    const BattleSetup& setup = popup->Setup();
    classContent->SetActive(setup.gameMode != GameMode::TOWER || setup.towerRace == TowerRace::Normal);
    HeroFilters::ShowEither(
        raceContent, race_, classContent, class_, [this] { LoadListHeroes(); },
        [&](ERace race) { return Bench::MayEnter(race, setup); });
}

void UISetupHero::ShowHeroes() {
    const bool keepsWounds = BattleMode::Of(popup->Setup().gameMode).KeepsHpAndFury();
    if (heroes_.empty())
        EmptyNote::Say(heroContent, keepsWounds && !hasManyHeroes_ ? "UI_NOBODY_IS_LEFT" : "UI_NO_HERO_FITS");
    Rows(heroContent, heroes_.size(), [&](int i, HeroTierComp& tile) {
        tile.source = HeroTierComp::Source::SetupTeam;
        const BenchHero& hero = heroes_[i];
        tile.SetTrialHero(hero.isTrial);
        tile.SetMercenary(hero.isMercenary);
        if (hero.item && popup->Setup().gameMode != GameMode::CASTLE_LORD)
            tile.LoadUI(hero.item);
        else
            tile.LoadUI(*hero.config, hero.info);
        const bool isResonated = hero.item && Me().IsHeroResonated(*hero.item);
        tile.txtLevel->SetColor(isResonated ? GameUtils::GetItemColorByRarity(ItemRarity::Rare) : Color{});
        if (keepsWounds)
            tile.SetHeroStatus(HeroStatus::ALIVE, hero.info.hpPercent, hero.info.mana);
        else
            tile.SetEnableStatusBar(false);
        tile.OnClick = [this, i](HeroTierComp&) { OnTap(heroes_[i]); };
    });
    ShowMarks();
}

void UISetupHero::ShowMarks() const {
    const bool hasRoom = popup->Setup().Team().Count() < QEVGameConst::MAX_HERO_EACH_SIDE;
    const BenchHero* strongest = hasRoom ? FindStrongestFree(heroes_) : nullptr;
    for (size_t i = 0; i < heroes_.size(); ++i) {
        auto& tile = *heroContent->Child(static_cast<int>(i))->Get<HeroTierComp>();
        // The tutorial points to the hero with this name.
        tile.Owner().name = &heroes_[i] == strongest ? "freeHero" : "hero";
        tile.SetSelected(heroes_[i].isSelected);
        tile.SetBlocked(heroes_[i].otherTeam.has_value());
        tile.imgAvatar->SetMaterial(heroes_[i].refusal ? SpriteResource::UIGrayScale : nullptr);
    }
}

void UISetupHero::LoadPlayerRaceActiveUI() const {
    RaceActiveComp::LoadRaceActiveUI(raceActiveContent, "Player");
}

void UISetupHero::ShowBuffEffectSoon() {
    constexpr float kSettled = 0.5f;  // the heroes stand on the board, and the synergies are listed
    buffEffectSoon_.Cancel();
    buffEffectSoon_ = After(kSettled, this, [this] { ShowBuffEffect(); });
}

void UISetupHero::ShowBuffEffect(int heroId) {
    if (!isOpen_ || !GameManager::instance || popup->IsWaiting()) return;
    if (!buffEffect_)
        buffEffect_ =
            SceneObject::Copy(Resources::Load<SceneObject>("Widgets/UIBattleEffect"), &popup->Owner())
                ->Get<UIBattleEffect>();
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard) {
        if (!unit || !unit->IsPlayer() || (heroId != 0 && unit->Id() != heroId)) continue;
        const BaseCharacter& hero = *unit->Character();
        for (int i = 0; i < raceActiveContent->ChildCount(); ++i) {
            const Ref<SceneObject> row = raceActiveContent->Child(i);
            const auto* synergy = row->IsActive() ? row->Get<RaceActiveComp>() : nullptr;
            if (synergy && (EnumExtension::IsSet(hero.Races(), synergy->eRace) ||
                            EnumExtension::IsSet(hero.Classes(), synergy->eClass)))
                buffEffect_->ShowBuffEffect(hero.Position(), row->transform.Position());
        }
    }
}

void UISetupHero::RefreshNextFrame(bool isNewTeam) {
    After(0, this, [this, isNewTeam] {
        if (!isOpen_ || !GameManager::instance || popup->IsWaiting()) return;
        for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard)
            if (unit && unit->IsPlayer()) MakeDraggable(unit);
        UpdateSelectedHero();
        if (isNewTeam || popup->Setup().Team().empty())
            SortListHero();  // so that the strongest come first when the board is filled anew
        else
            ShowMarks();
        LoadPlayerRaceActiveUI();
        popup->currentState->UpdateHudPos();
        popup->currentState->UpdatePlayerPowerRating();
        popup->ShowSavedTeams();
    });
}

void UISetupHero::OnTap(const BenchHero& hero) {
    if (!allowsChoice_ || popup->IsWaiting()) return;
    if (hero.refusal) return UIManager::Instance().AddFloatingText(Explain(hero, popup->Setup()));
    if (!hero.isSelected)  // waits until he stands on the board and counts for the synergies
        After(0, this, [this, id = hero.config->id] { After(0, this, [this, id] { ShowBuffEffect(id); }); });
    Messages::Send(MessageType::OnClickedChooseHero,
                   ChooseHeroInfo{.heroId = hero.config->id,
                                  .heroInstanceId = hero.instanceId,
                                  .contains = hero.isSelected,
                                  .isFull = !hero.isSelected &&
                                            popup->Setup().Team().Count() >= QEVGameConst::MAX_HERO_EACH_SIDE,
                                  .heroLevel = hero.info.level});
}

void UISetupHero::OnHeroTapUp(const Ref<SceneObject>& object) {
    auto* unit = object ? object->Get<AIController>() : nullptr;
    if (!unit || !unit->IsPlayer() || !allowsChoice_ || popup->IsWaiting()) return;
    IgnoreSecondTap();  // it would take off the hero who stands behind this one
    Messages::Send(
        MessageType::OnClickedChooseHero,
        ChooseHeroInfo{
            .heroId = unit->Id(), .heroInstanceId = Text(unit->Character()->InstanceId), .contains = true});
}

}  // namespace talvenor

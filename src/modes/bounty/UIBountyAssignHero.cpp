#include "modes/bounty/UIBountyAssignHero.h"

#include <algorithm>
#include <tuple>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "heroes/collection/HeroFilters.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigBounty.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/modes/BountyHunter.h"
#include "model/modes/BountyTeam.h"
#include "model/net/messages/QuestMessages.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

/// A place in the team: the race that it asks for, and the hero in it.
struct UIBountyPlace : Component {
    Ref<Image> img_race;
    Ref<SceneObject> img_check;
    Ref<HeroTierComp> hero;
};
DESCRIBE(UIBountyPlace, MEMBERS(img_race, img_check, hero));

DESCRIBE(UIBountyAssignHero, Extends<OverPanel>(),
         MEMBERS(txt_title, txt_desc, txt_num_rarity_require, rarity_required, img_rarity_require_check,
                 imgLand, itemGrid), Member<&Self::pnl_selected_heroes>().Rows<UIBountyPlace>(),
         MEMBERS(pnl_heroes_list), Member<&Self::heroes>().Rows<HeroTierComp>(),
         MEMBERS(pnlRaces, pnlClasses), Member<&Self::btn_auto_fill, &Self::OnAutoFillClicked>(),
         Member<&Self::btn_depart, &Self::OnDepartClicked>());

void UIBountyAssignHero::LoadUI(const std::shared_ptr<BountyQuest>& quest, int questType, bool canAutoFill) {
    if (team_.size() == 1) race_ = {};  // it was the one that the quest before asked for
    quest_ = quest;
    questType_ = questType;
    team_.assign(quest->raceRequired.size(), nullptr);
    if (const auto* names = GameConfigManager::configBountyQuestName->GetConfigById(quest->questNameId)) {
        txt_title->SetText(Translate(names->name));
        txt_desc->SetText(Translate(names->desc));
        imgLand->SetPicture(names->name);
    }
    rarity_required->SetPicture(
        SpriteResource::GetSprite("img_" + GameUtils::GetStringRarityByInt(quest->rarity) + "_buff"));
    itemGrid->SetItemDetails(MakeItemDetails(quest->reward));
    btn_auto_fill->Owner().SetActive(canAutoFill);
    pnl_heroes_list->SetActive(false);

    heroes_.clear();
    const ClientDataPlayer& me = Me();
    const auto worth = [&](const ItemRef& hero) {
        return std::tuple(me.GetLevelHero(*hero), BountyCandidate::Of(*hero)->tier,
                          PFHero::GetDivision(*hero));
    };
    for (const ItemRef& hero : me.Inventory.FindFromItemClass("Hero"))
        if (BountyCandidate::Of(*hero)) heroes_.push_back(hero);
    std::ranges::stable_sort(heroes_, std::greater(), worth);
    std::vector<ItemRef> single;  // one hero of each kind, because a request can't tell copies apart
    for (const ItemRef& hero : heroes_)
        if (std::ranges::none_of(single, [&](const ItemRef& other) { return other->ItemId == hero->ItemId; }))
            single.push_back(hero);
    heroes_ = std::move(single);
    std::ranges::stable_partition(heroes_, [busy = BusyHeroes()](const ItemRef& hero) {
        return !busy.Contains(BountyCandidate::Of(*hero)->heroId);
    });
    ShowTeam();
}

void UIBountyAssignHero::ClearFilters() {
    race_ = {};
    class_ = {};
}

List<int> UIBountyAssignHero::BusyHeroes() const {
    const auto bounty = Me().Data.KeyActivity.bounty;
    return bounty ? bounty->GetHeroesDispatched(questType_) : List<int>();
}

BountyTeamCheck UIBountyAssignHero::Check() const {
    std::vector<BountyCandidate> team;
    for (const ItemRef& hero : team_) team.push_back(hero ? *BountyCandidate::Of(*hero) : BountyCandidate());
    return {*quest_, team};
}

void UIBountyAssignHero::ShowTeam() {
    const BountyTeamCheck check = Check();
    txt_num_rarity_require->SetText(std::to_string(check.rarityFulfilled) + "/" +
                                    std::to_string(quest_->numRarityRequired));
    img_rarity_require_check->SetActive(check.rarityFulfilled == quest_->numRarityRequired);
    Rows(pnl_selected_heroes, team_.size(), [&](int i, UIBountyPlace& place) {
        place.img_race->SetPicture(SpriteResource::GetRaceSprite(quest_->raceRequired[i]));
        place.img_check->SetActive(check.races[i]);
        place.hero->SetEmpty(!team_[i]);
        if (team_[i]) place.hero->LoadUI(team_[i]);
        place.hero->OnClick = [this, i](HeroTierComp&) { RemoveFrom(i); };
    });
    ButtonExtension::SetImageMaterial(*btn_depart, check.CanDepart(*quest_));
    if (pnl_heroes_list->IsActive()) ShowHeroes();
}

void UIBountyAssignHero::ShowHeroes() {
    const auto changed = [this] { ShowHeroes(); };
    HeroFilters::ShowRaces(pnlRaces, race_, changed);
    HeroFilters::ShowClasses(pnlClasses, class_, changed);
    std::vector<ItemRef> shown;
    for (const ItemRef& hero : heroes_) {
        const auto* record = HeroHelper::RowOf(*hero);
        if (HeroFilters::Matches(*record, race_) && HeroFilters::Matches(*record, class_))
            shown.push_back(hero);
    }
    const List<int> busy = BusyHeroes();
    Rows(heroes, shown.size(), [&](int i, HeroTierComp& tile) {
        const ItemRef hero = shown[i];
        tile.LoadUI(hero);
        const bool isBusy = busy.Contains(tile.heroId);
        tile.SetInActive(isBusy);
        tile.SetSelected(std::ranges::find(team_, hero) != team_.end());
        tile.OnClick = [this, hero, isBusy](HeroTierComp&) {
            isBusy ? ShowFloatingText("UI_HERO_ON_ANOTHER_QUEST") : Choose(hero);
        };
    });
}

void UIBountyAssignHero::Choose(const ItemRef& hero) {
    auto place = std::ranges::find(team_, hero);
    const bool isIn = place != team_.end();
    if (!isIn) place = std::ranges::find(team_, nullptr);
    if (place == team_.end()) return ShowFloatingText("UI_TEAM_ALREADY_FULL");
    *place = isIn ? nullptr : hero;
    ShowTeam();
}

/// Takes the hero off a place. A tap on an empty place opens the list of heroes. If it is the only place, the
/// list begins with those who can go.
void UIBountyAssignHero::RemoveFrom(size_t place) {
    if (!team_[place] && !pnl_heroes_list->IsActive()) {
        pnl_heroes_list->SetActive(true);
        if (team_.size() == 1) race_ = quest_->raceRequired[0];
    }
    team_[place] = nullptr;
    ShowTeam();
}

void UIBountyAssignHero::OnAutoFillClicked() {
    BountyCandidates free(BusyHeroes());
    for (const ItemRef& hero : heroes_) free.Add(*hero);
    const auto team = AutoFillQuest(*quest_, free);
    if (!team) return ShowFloatingText("UI_YOUR_HEROES_NOT_MATCH_REQUIREMENTS");
    for (size_t i = 0; i < team_.size(); ++i)
        team_[i] = *std::ranges::find_if(
            heroes_, [&](const ItemRef& hero) { return BountyCandidate::Of(*hero)->heroId == (*team)[i]; });
    ShowTeam();
}

void UIBountyAssignHero::OnDepartClicked() {
    if (!Check().CanDepart(*quest_)) return ShowFloatingText("UI_REQUIREMENTS_NOT_MATCH");
    BountyDispatchRequest request{.questId = quest_->id, .questType = questType_, .heroesDispatch = kEmpty};
    for (const ItemRef& hero : team_) request.heroesDispatch.push_back(BountyCandidate::Of(*hero)->heroId);
    ask_.Send(request, [this, quest = quest_] {
        if (quest_ == quest) Hide();  // the player may have opened another quest
        OnDeparted();
    });
}

}  // namespace talvenor

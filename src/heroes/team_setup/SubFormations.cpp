#include "heroes/team_setup/SubFormations.h"

#include <algorithm>

#include "battle/BattleSetup.h"
#include "battle/flow/SavedFormations.h"
#include "data/Me.h"
#include "engine/text/Markup.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "model/battle/GameMode.h"
#include "model/heroes/SavedTeams.h"
#include "model/net/messages/FormationMessages.h"
#include "net/api/RequestSender.h"

namespace talvenor {
namespace {

std::shared_ptr<SubFormation> Saved(int index) {
    return Me().Data.KeyFormation.GetSubFormationByIndex(index);
}

RequestSender ask;  // one request at a time

/// One of the ten saved teams.
struct Place {
    Map<int, Text> heroes;
    Text name;
};

Place PlaceOf(int index) {
    // A null name deletes the old name of the place; an empty one wouldn't.
    const Text name = SubFormations::NameOf(index);
    return {SubFormations::IdsOf(SubFormations::Team(index)), name.empty() ? Text() : name};
}

void Write(int index, const Place& place, const SubFormations::Done& done) {
    const auto accepted = [=] { done(true); };
    const auto failed = [=] { done(false); };
    if (place.heroes.empty())
        return ask.Send(
            ClearFormationRequest{.idxFormation = index},
            [=] {  // this has deleted the name, too
                if (place.name.empty()) return done(true);
                ask.Send(SetupSubFormationNameRequest{.idx = index, .name = place.name}, accepted, failed);
            },
            failed);
    ask.Send(SetupFormationRequest{.gameMode = GameMode::NONE,
                                   .heroes = place.heroes,
                                   .idxSubFormation = index,
                                   .formationName = place.name},
             accepted, failed);
}

}  // namespace

bool SubFormations::IsSaved(int index) {
    const auto saved = Saved(index);
    return saved && !saved->l.IsNull();
}

Text SubFormations::NameOf(int index) {
    const auto saved = Saved(index);
    return saved ? saved->name : Text();
}

std::string SubFormations::TitleOf(int index, std::string_view name) {
    return Trim(name).empty() ? Translate("UI_TEAM_NUMBER", index + 1) : EscapeMarkup(name);
}

Formation SubFormations::Team(int index) {
    return SavedFormations::Of(BattleSetup{.gameMode = GameMode::NONE, .idxSubFormation = index}).Get(0);
}

std::vector<BattleHeroInfo> SubFormations::HeroesOf(int index) {
    std::vector<BattleHeroInfo> heroes;
    for (const auto& [slot, hero] : Team(index)) {
        const ItemRef item = Me().Inventory.FindFromInstanceId(hero.instanceId);
        if (!item) continue;
        heroes.push_back(Me().GetBattleHeroInfo(*item));
        heroes.back().idx = slot;
    }
    return heroes;
}

bool SubFormations::IsSame(const Formation& a, const Formation& b) {
    return a.Count() == b.Count() && std::ranges::all_of(a, [&](const auto& hero) {
               const HeroBoardInfo* other = b.Find(hero.first);
               return other && other->id == hero.second.id;
           });
}

bool SubFormations::Has(const Formation& team, int butFor) {
    for (int i = 0; i < kMax; ++i)
        if (i != butFor && IsSame(team, Team(i))) return true;
    return false;
}

Map<int, Text> SubFormations::IdsOf(const Formation& team) {
    Map<int, Text> ids = kEmpty;
    for (const auto& [slot, hero] : team) ids[slot] = hero.instanceId;
    return ids;
}

int SubFormations::CanSaveNewSubFormation(const Formation& board) {
    for (int i = 0; i < kMax; ++i) {
        const Formation team = Team(i);
        if (team.empty()) return i;
        if (IsSame(team, board)) return kSavedAlready;
    }
    return kAllTaken;
}

bool SubFormations::Save(int index, const Formation& team, int powerRating, Done done) {
    if (ask.IsAwaited()) return false;
    ask.Send(
        SetupFormationRequest{.gameMode = GameMode::NONE,
                              .heroes = IdsOf(team),
                              .idxSubFormation = index,
                              .powerRating = powerRating,
                              .formationName = ""},
        [=] { done(true); }, [=] { done(false); });
    return true;
}

bool SubFormations::Clear(int index, Done done) {
    if (ask.IsAwaited()) return false;
    Write(index, {}, done);
    return true;
}

/// Exchanges a saved team with the one before it. The server does this with the first request, so no team is
/// lost if the connection is lost before the second.
bool SubFormations::MoveUp(int index, Done done) {
    if (index < 1 || index >= kMax || ask.IsAwaited()) return false;
    const Place upper = PlaceOf(index - 1), lower = PlaceOf(index);
    Write(index - 1, lower, [=](bool isUp) {
        if (!isUp) return done(false);
        Write(index, upper, done);
    });
    return true;
}

}  // namespace talvenor

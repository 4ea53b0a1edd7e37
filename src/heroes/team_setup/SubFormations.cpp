#include "heroes/team_setup/SubFormations.h"

#include <algorithm>

#include "battle/BattleSetup.h"
#include "battle/flow/SavedFormations.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/io/Preferences.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "model/battle/GameMode.h"
#include "model/heroes/SavedTeams.h"
#include "model/net/messages/FormationMessages.h"
#include "net/api/APINetworkHandler.h"
#include "net/api/Asking.h"

namespace talvenor {

/// What a place is to get from the one above, as the device keeps it until the server has both: halfway they
/// hold the same team, and a cut may end the session there, or the player the game.
struct TeamOnItsWay {
    int index = 0;
    Map<int, Text> heroes = kEmpty;
    Text name;
};
DESCRIBE(TeamOnItsWay, MEMBERS(index, heroes, name));

namespace {

/// Each account of the device has its own.
std::string KeyOfMove() { return "teamOnItsWay " + std::string(Me().PlayerId); }

std::shared_ptr<SubFormation> Saved(int index) {
    return Me().Data.KeyFormation.GetSubFormationByIndex(index);
}

Asking ask;  // one thing after the other

/// What one place of the ten holds.
struct Place {
    Map<int, Text> heroes;
    Text name;

    bool operator==(const Place&) const = default;
};

Place PlaceOf(int index) {
    // A team without a name takes the place's old name away, which none does and an empty one doesn't.
    const Text name = SubFormations::NameOf(index);
    return {SubFormations::IdsOf(SubFormations::Team(index)), name.empty() ? Text() : name};
}

void Write(int index, const Place& place, const SubFormations::Done& done) {
    const auto accepted = [=] { done(true); };
    // A cut may have kept only the answer from us; the new login has told what the server knows.
    const auto failed = [=] { done(PlaceOf(index) == place); };
    if (place.heroes.empty())
        return ask.Send(
            ClearFormationRequest{.idxFormation = index},
            [=] {  // which takes the name as well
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

/// Where a team that is on its way still has to go: to its place, or to a free one when the player has
/// changed one of the two since. Negative when it is there.
int NextPlaceOf(const Formation& team, int index) {
    if (SubFormations::IsSame(SubFormations::Team(index - 1), SubFormations::Team(index))) return index;
    return SubFormations::Has(team) ? SubFormations::kSavedAlready
                                    : SubFormations::CanSaveNewSubFormation(team);
}

/// False when no team is on its way.
bool EndMove(const SubFormations::Done& done) {
    const std::string key = KeyOfMove();
    auto move = FromJson<TeamOnItsWay>(Preferences::GetText(key));
    if (!move) return false;
    Formation team = kEmpty;
    for (const auto& [slot, id] : move->heroes)
        if (const auto hero = Me().GetBattleHeroInfo(id, GameMode::NONE)) team[slot] = {hero->id, id};
    const int place = NextPlaceOf(team, move->index);
    if (place < 0) {
        Preferences::Remove(key);
        return false;
    }
    Write(place, {SubFormations::IdsOf(team), move->name}, [=](bool isThere) {
        if (isThere) Preferences::Remove(key);
        done(isThere);
    });
    return true;
}
const bool follows =
    (APINetworkHandler::OnFirstConnected().Add([](ClientDataPlayer&) { EndMove([](bool) {}); }), true);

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
    return Trim(name).empty() ? Translate("UI_TEAM_NUMBER", index + 1) : std::string(name);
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
    for (int i = 0; i < kMost; ++i)
        if (i != butFor && IsSame(team, Team(i))) return true;
    return false;
}

Map<int, Text> SubFormations::IdsOf(const Formation& team) {
    Map<int, Text> ids = kEmpty;
    for (const auto& [slot, hero] : team) ids[slot] = hero.instanceId;
    return ids;
}

int SubFormations::CanSaveNewSubFormation(const Formation& board) {
    for (int i = 0; i < kMost; ++i) {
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

/// The second request follows only when the first has gone through, and when it fails the first place gets
/// back what it had: no team is lost. When that fails, too, the next try or login ends the move.
bool SubFormations::MoveUp(int index, Done done) {
    if (index < 1 || index >= kMost || ask.IsAwaited()) return false;
    if (EndMove(done)) return true;
    const Place upper = PlaceOf(index - 1), lower = PlaceOf(index);
    const std::string key = KeyOfMove();
    Preferences::SetText(key, ToJson(TeamOnItsWay{index, upper.heroes, upper.name}));
    Preferences::Save();
    const auto end = [=](bool isMoved) {
        Preferences::Remove(key);
        done(isMoved);
    };
    Write(index - 1, lower, [=](bool isUp) {
        if (!isUp) return end(false);
        Write(index, upper, [=](bool isDown) {
            if (isDown) return end(true);
            Write(index - 1, upper, [=](bool isBack) { isBack ? end(false) : done(false); });
        });
    });
    return true;
}

}  // namespace talvenor

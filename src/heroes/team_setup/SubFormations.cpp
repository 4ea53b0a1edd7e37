#include "heroes/team_setup/SubFormations.h"

#include <algorithm>

#include "battle/BattleSetup.h"
#include "battle/flow/SavedFormations.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/io/Preferences.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "model/battle/GameMode.h"
#include "model/heroes/SavedTeams.h"
#include "model/net/messages/FormationMessages.h"
#include "net/NetSignals.h"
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
};

Place PlaceOf(int index) {
    // A team without a name takes the place's old name away, which none does and an empty one doesn't.
    const Text name = SubFormations::NameOf(index);
    return {SubFormations::IdsOf(SubFormations::Team(index)), name.empty() ? Text() : name};
}

/// Of what was sent and not answered the server may have written all or nothing.
enum class Outcome { Written, Refused, Unanswered };

void Write(int index, const Place& place, const std::function<void(Outcome)>& done) {
    const auto accepted = [=] { done(Outcome::Written); };
    const auto failed = [=](int refusal) { done(refusal == 0 ? Outcome::Unanswered : Outcome::Refused); };
    if (place.heroes.empty())
        return ask.Send(
            ClearFormationRequest{.idxFormation = index},
            [=] {  // which takes the name as well
                if (place.name.empty()) return accepted();
                ask.Send(SetupSubFormationNameRequest{.idx = index, .name = place.name}, accepted, failed);
            },
            failed);
    ask.Send(SetupFormationRequest{.gameMode = GameMode::NONE,
                                   .heroes = place.heroes,
                                   .idxSubFormation = index,
                                   .formationName = place.name},
             accepted, failed);
}

/// False when no move has stopped halfway.
bool GoOnMoving(const SubFormations::Done& done) {
    const std::string key = KeyOfMove();
    auto team = FromJson<TeamOnItsWay>(Preferences::GetText(key));
    if (!team || PlaceOf(team->index).heroes != PlaceOf(team->index - 1).heroes) {
        Preferences::Remove(key);
        return false;
    }
    Write(team->index, {team->heroes, team->name}, [=](Outcome outcome) {
        if (outcome != Outcome::Unanswered) Preferences::Remove(key);
        done(outcome == Outcome::Written);
    });
    return true;
}

/// Each login tells what the server has written of a move that had no answer.
void OnLogin() {
    GoOnMoving([](bool) {});
}
const bool follows = [] {
    APINetworkHandler::OnFirstConnected().Add([](ClientDataPlayer&) { OnLogin(); });
    Messages::Of(MessageType::OnReLoginSuccessful).Add<&OnLogin>();
    return true;
}();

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
    Write(index, {}, [=](Outcome outcome) { done(outcome == Outcome::Written); });
    return true;
}

/// The second request follows only when the first has gone through, and when it is refused the first place
/// gets back what it had: no team is lost. When that fails, too, the next try or login ends the move.
bool SubFormations::MoveUp(int index, Done done) {
    if (index < 1 || index >= kMost || ask.IsAwaited()) return false;
    if (GoOnMoving(done)) return true;
    const Place upper = PlaceOf(index - 1), lower = PlaceOf(index);
    const std::string key = KeyOfMove();
    Preferences::SetText(key, ToJson(TeamOnItsWay{index, upper.heroes, upper.name}));
    Preferences::Save();
    const auto end = [=](Outcome outcome) {
        if (outcome != Outcome::Unanswered) Preferences::Remove(key);
        done(outcome == Outcome::Written);
    };
    Write(index - 1, lower, [=](Outcome up) {
        if (up != Outcome::Written) return end(up);
        Write(index, upper, [=](Outcome down) {
            if (down != Outcome::Refused) return end(down);
            Write(index - 1, upper, [=](Outcome back) {
                end(back == Outcome::Written ? Outcome::Refused : Outcome::Unanswered);
            });
        });
    });
    return true;
}

}  // namespace talvenor

#pragma once

#include "Answers.h"
#include "PeriodicUpdate.h"
#include "Secrets.h"
#include "engine/describe/Json.h"
#include "foundation/UtcTime.h"
#include "model/battle/GameMode.h"

namespace talvenor::backend {

/// Makes sure that a battle counts once: its end is only accepted after its beginning, only one time, and
/// only from the login that began it. A lost connection doesn't end a login.
///
/// Let the player pay when the battle begins, or else he could close the game when he loses. If the
/// connection is lost before the client has acknowledged the beginning, GameServer takes everything back, but
/// lets the battle begin again if its result arrives.
struct BegunBattle {
    static inline const SavedKey kMode{"battle of mode"}, kDay{"day of the battle"};
    static inline const SavedKey kLogin{"login of the battle"};  // in the player's notes
    // Keys in the player's notes, from the end of a battle to the beginning of the next.
    static inline const SavedKey kReport{"report of the battle"}, kAnswer{"answer to the report"};

    static void Begin(StoredPlayer& player, GameMode mode) {
        player.session[kMode] = static_cast<int>(mode) + 1;
        player.session[kDay] = DayOf(UtcTime::Now());
        player.notes[kLogin] = player.login;
        player.hasBegunBattle = true;
        player.notes.Remove(kReport);
        player.notes.Remove(kAnswer);
    }
    static bool Is(const StoredPlayer& player, GameMode mode) {
        return player.session.Get(kMode) == static_cast<int>(mode) + 1 &&
               player.notes.Get(kLogin) == player.login;
    }
    static void Require(const StoredPlayer& player, GameMode mode, int error = Error::BATTLE_END_INVALID) {
        if (!Is(player, mode)) throw UnknownBattle{error};
    }
    static void End(StoredPlayer& player, GameMode mode, int error = Error::BATTLE_END_INVALID) {
        Require(player, mode, error);
        player.session.Remove(kMode);
    }
    /// Returns false if the battle began on an earlier day. Then it uses up none of today's chances.
    static bool IsOfToday(const StoredPlayer& player) {
        return player.session.Get(kDay) == DayOf(UtcTime::Now());
    }
    /// Forgets a battle that is still going on when its mode starts anew: it belongs to the former run.
    static void Forget(StoredPlayer& player, GameMode mode) {
        if (player.session.Get(kMode) == static_cast<int>(mode) + 1) player.session.Remove(kMode);
    }
};

/// See kIdempotent.
template <auto kEnd, class Function = decltype(kEnd)>
struct RepeatedReport;
template <auto kEnd, class Answer, class Report, class... Server>
struct RepeatedReport<kEnd, Answer (*)(StoredPlayer&, const Report&, Server&...)> {
    static Answer HandleOnce(StoredPlayer& player, const Report& report, Server&... server) {
        const Text known = Fingerprint(std::to_string(Report::kCommand) + ToJson(report));
        if (player.notes.Get(BegunBattle::kReport) == known)
            if (auto again = FromJson<Answer>(player.notes.Get(BegunBattle::kAnswer)))
                return std::move(*again);
        Answer answer = kEnd(player, report, server...);
        player.notes[BegunBattle::kReport] = known;
        player.notes[BegunBattle::kAnswer] = ToJson(answer);
        return answer;
    }
};

/// Wraps a function that ends a battle, for Answers. After a lost connection the client sends its report
/// again, and gets the same answer as before.
template <auto kEnd>
constexpr auto kIdempotent = RepeatedReport<kEnd>::HandleOnce;

}  // namespace talvenor::backend

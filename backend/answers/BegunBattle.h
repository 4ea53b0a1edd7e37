#pragma once

#include "Answers.h"
#include "Days.h"
#include "Secrets.h"
#include "engine/describe/Json.h"
#include "foundation/UtcTime.h"
#include "model/battle/GameMode.h"
#include "model/net/codes/NetAPIErrorCode.h"

namespace talvenor::backend {

/// A battle counts once: its end asks for the beginning, and takes it away.
struct BegunBattle {
    static constexpr const char *kMode = "battle of mode", *kDay = "day of the battle";
    // In the notes, from the end of a battle to the beginning of the next.
    static constexpr const char *kReport = "report of the battle", *kAnswer = "answer to the report";

    static void Begin(StoredPlayer& player, GameMode mode) {
        player.session[kMode] = static_cast<int>(mode) + 1;
        player.session[kDay] = DayOf(UtcTime::Now());
        for (const char* note : {kReport, kAnswer}) player.notes.Remove(note);
    }
    static bool Is(const StoredPlayer& player, GameMode mode) {
        return player.session.Get(kMode) == static_cast<int>(mode) + 1;
    }
    static void End(StoredPlayer& player, GameMode mode, int error = NetAPIErrorCode::BATTLE_END_INVALID) {
        if (!Is(player, mode)) throw Refusal{error};
        player.session.Remove(kMode);
    }
    /// Else it has taken a chance of yesterday, and none of today's.
    static bool IsOfToday(const StoredPlayer& player) {
        return player.session.Get(kDay) == DayOf(UtcTime::Now());
    }
    /// One that still goes on when its mode begins anew belongs to what was before.
    static void Forget(StoredPlayer& player, GameMode mode) {
        if (Is(player, mode)) player.session.Remove(kMode);
    }
};

/// See kOnce.
template <auto kEnd, class Function = decltype(kEnd)>
struct RepeatedReport;
template <auto kEnd, class Answer, class Report, class... Server>
struct RepeatedReport<kEnd, Answer (*)(StoredPlayer&, const Report&, Server&...)> {
    static Answer Hear(StoredPlayer& player, const Report& report, Server&... server) {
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

/// For Answers: a function that ends a battle. A client whose connection broke sends its report again, and
/// gets the answer that was lost.
template <auto kEnd>
constexpr auto kOnce = RepeatedReport<kEnd>::Hear;

}  // namespace talvenor::backend

#include "PeriodicUpdate.h"

#include <algorithm>

#include "ChangeHandler.h"
#include "GameServer.h"
#include "PlayerStore.h"
#include "foundation/UtcTime.h"

namespace talvenor::backend {

int DayOf(DateTime now) { return static_cast<int>(now.ticks / TimeSpan::kPerDay); }
int WeekOf(DateTime now) { return DayOf(now) / 7 + 1; }  // year 1 began on a Monday
int MonthOf(DateTime now) { return now.Year() * 12 + now.Month(); }

bool TryBeginPeriod(int number, int& last, int next) {
    const bool isLater = number > last;
    last = isLater ? number : std::min(last, number + next);
    return isLater;
}

bool PeriodicUpdate::NeedsUpdate(const StoredPlayer& player) {
    return std::ranges::any_of(All(), [&, now = UtcTime::Now()](const PeriodicUpdate* update) {
        return update->isForAll_ && player.session.Get(*update->last_) != update->number_(now);
    });
}

void PeriodicUpdate::CatchUp(StoredPlayer& player, GameServer& server, bool isAway) {
    for (const PeriodicUpdate* update : All())
        if (!isAway || update->isForAll_) update->RunIfDue(player, server);
}

void PeriodicUpdate::RunIfDue(StoredPlayer& player, GameServer& server) const {
    const int number = number_ ? number_(UtcTime::Now()) : 0;
    if (last_ && (number == 0 || player.session.Get(*last_) == number)) return;
    RunGuarded(name_, player, [&] {
        server.Players().Data().Transact([&] { step_(player, server); });
        if (number) player.session[*last_] = number;  // a step that has failed runs again
    });
}

}  // namespace talvenor::backend

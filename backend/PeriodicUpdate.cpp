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
    return std::ranges::any_of(All(), [&, now = UtcTime::Now()](const Entry& entry) {
        return entry.isForAll && player.session.Get(*entry.last) != entry.number(now);
    });
}

void PeriodicUpdate::CatchUp(StoredPlayer& player, GameServer& server, bool isAway) {
    const DateTime now = UtcTime::Now();
    for (const Entry& entry : All()) {
        if (isAway && !entry.isForAll) continue;
        const int number = entry.number ? entry.number(now) : 0;
        if (entry.last && (number == 0 || player.session.Get(*entry.last) == number)) continue;
        RunGuarded(entry.name, player, [&] {
            server.Players().Data().Transact([&] { entry.step(player, server); });
            if (number) player.session[*entry.last] = number;  // a step that has failed runs again
        });
    }
}

}  // namespace talvenor::backend

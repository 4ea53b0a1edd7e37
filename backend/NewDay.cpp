#include "NewDay.h"

#include "foundation/UtcTime.h"

namespace talvenor::backend {

void NewDay::Begin(StoredPlayer& player) {
    int& day = player.session["day"];  // the last one that began for him
    const int today = UtcTime::HoursFromBegin2020() / 24;
    if (day == today) return;
    day = today;
    for (const Step step : Steps()) step(player);
}

}  // namespace talvenor::backend

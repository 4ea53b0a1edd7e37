#include "ChangeHandler.h"

#include <utility>

#include "Answers.h"
#include "engine/core/Guard.h"
#include "engine/describe/Equal.h"

namespace talvenor::backend {

void ChangeHandler::RunAll(const StoredPlayer& before, StoredPlayer& player) {
    if (player.actions.empty() && IsEqual(before, player)) return;
    for (const auto& [action, times] : std::exchange(player.actions, {}))
        for (const ActionCounter::Count count : ActionCounter::All())
            RunGuarded(action, player, [&] { count(player, ActionName::Of(action), times); });
    const StoredPlayer changed = player;
    try {
        for (const Handler handler : All()) handler(before, player);
    } catch (...) {  // runs each by itself only now, because a copy of the record for each takes long
        player = changed;
        for (const Handler handler : All())
            RunGuarded("what follows from a change", player, [&] { handler(before, player); });
    }
}

void RunGuarded(std::string_view what, StoredPlayer& player, const std::function<void()>& step) {
    StoredPlayer before = player;
    if (!Guarded(what, step)) player = std::move(before);
}

}  // namespace talvenor::backend

#include "Consequences.h"

#include <utility>

#include "Answers.h"
#include "engine/core/Log.h"
#include "engine/describe/Equal.h"

namespace talvenor::backend {

void Consequences::DrawAll(const StoredPlayer& before, StoredPlayer& player) {
    if (player.deeds.empty() && IsEqual(before, player)) return;
    for (const auto& [deed, times] : std::exchange(player.deeds, {}))
        for (const Deeds::Count count : Deeds::All())
            RunGuarded(deed, player, [&] { count(player, deed, times); });
    for (const Draw draw : All())
        RunGuarded("What follows from a change", player, [&] { draw(before, player); });
}

void RunGuarded(std::string_view what, StoredPlayer& player, const std::function<void()>& step) {
    StoredPlayer before = player;
    try {
        return step();
    } catch (const std::exception& error) {
        LogError("{} failed: {}", what, error.what());
    }
    player = std::move(before);
}

}  // namespace talvenor::backend

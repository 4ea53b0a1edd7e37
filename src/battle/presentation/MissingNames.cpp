#include "battle/presentation/MissingNames.h"

#include <functional>
#include <set>
#include <string>

#include "battle/values/BetweenBattles.h"
#include "engine/core/Log.h"

namespace talvenor {
namespace {

std::set<std::string, std::less<>> told;
void Forget() { told.clear(); }
const ClearedBetweenBattles<&Forget> cleared;

}  // namespace

void WarnOfMissing(std::string_view name) {
    if (told.emplace(name).second) LogWarning("Skills ask for \"{}\", but nothing has this name.", name);
}

}  // namespace talvenor

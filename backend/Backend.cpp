#include "Backend.h"

#include "engine/io/Settings.h"
#include "foundation/Version.h"

namespace talvenor::backend {

Backend::Backend(const std::string& folder)
    : players_(folder),
      game_(players_, Settings::Get("api.secret")),
      chat_(players_, Settings::Get("chat.secret")),
      accounts_(players_, {game_.Port(), chat_.Port(), Settings::Get("api.buildVersion", kVersion)}) {}

}  // namespace talvenor::backend

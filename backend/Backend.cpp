#include "Backend.h"

#include "engine/io/Settings.h"

namespace talvenor::backend {

Backend::Backend(const std::string& folder)
    : players_(folder),
      game_(players_, Settings::Get("api.secret")),
      accounts_(players_, game_.Port(), Settings::Get("api.buildVersion")) {}

}  // namespace talvenor::backend

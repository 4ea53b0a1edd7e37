#include "Backend.h"

#include "app/NetApiConfig.h"

namespace talvenor::backend {

Backend::Backend(const std::string& folder)
    : players_(folder),
      game_(players_, NetApiConfig::Instance().secret),
      accounts_(players_, game_.Port(), NetApiConfig::Instance().buildVersion) {}

}  // namespace talvenor::backend

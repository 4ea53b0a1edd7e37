#include "Backend.h"

#include "net/accounts/NetApiConfig.h"
#include "net/chat/NetChatConfig.h"

namespace talvenor::backend {

Backend::Backend(const std::string& folder)
    : players_(folder),
      game_(players_, NetApiConfig::Instance().secret),
      chat_(players_, NetChatConfig::Instance().secret),
      accounts_(players_, {game_.Port(), chat_.Port(), NetApiConfig::Instance().buildVersion}) {}

}  // namespace talvenor::backend

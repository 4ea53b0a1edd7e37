#include "Answers.h"
#include "model/net/messages/AccountMessages.h"

namespace talvenor::backend {

static HelloResponse Hello(StoredPlayer&, const HelloRequest&) { return {}; }

static const Answers answers(Hello);

}  // namespace talvenor::backend

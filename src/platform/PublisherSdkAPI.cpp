#include "platform/PublisherSdkAPI.h"

#include "model/data/ClientDataPlayer.h"
#include "net/api/APINetworkHandler.h"

namespace talvenor {

static const bool reportsAtLogin = (APINetworkHandler::OnFirstConnected().Add([](ClientDataPlayer& me) {
    PublisherSdkAPI::SetUserId(me.PlayerId);
}),
                                    true);

}  // namespace talvenor

#include "data/Me.h"

namespace talvenor {

static std::weak_ptr<ClientDataPlayer> me;

ClientDataPlayer* PlayerMe() { return me.lock().get(); }
void SetPlayerMe(const std::shared_ptr<ClientDataPlayer>& player) { me = player; }

const ClientDataPlayer& Me() {
    static const ClientDataPlayer nobody{Text()};
    const ClientDataPlayer* player = PlayerMe();
    return player ? *player : nobody;
}

}  // namespace talvenor

#include "BegunBattle.h"
#include "net/messages/EventMessages.h"
#include "shop/GiftPack.h"

namespace talvenor::backend {
namespace {

LostSigilBeginResponse Begin(StoredPlayer& player, const LostSigilBeginRequest&) {
    BegunBattle::Begin(player, GameMode::EVENT_LOST_SIGIL);
    return {};
}
LostSigilCompletedResponse Complete(StoredPlayer& player, const LostSigilCompletedRequest&) {
    BegunBattle::End(player, GameMode::EVENT_LOST_SIGIL);
    return {};
}

const Answers answers(Begin, Complete);

}  // namespace
}  // namespace talvenor::backend

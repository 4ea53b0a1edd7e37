#include "BegunBattle.h"
#include "BossRewards.h"
#include "net/messages/ClanMessages.h"
#include "net/messages/EventMessages.h"
#include "shop/GiftPack.h"
#include "social/clan/ClanTypes.h"

// Fights against bosses: what they have taken is paid by the tables.

namespace talvenor::backend {
namespace {

GameMode ModeOf(ClanBossType boss) {
    return boss == ClanBossType::QUEEN_OF_DARKNESS ? GameMode::CLAN_BOSS_QOD : GameMode::CLAN_BOSS_KOL;
}

ClanBossFightBeginResponse BeginClanBoss(StoredPlayer& player, const ClanBossFightBeginRequest& request) {
    BegunBattle::Begin(player, ModeOf(request.bossType));
    return {};
}
ClanBossFightCompletedResponse CompleteClanBoss(StoredPlayer& player,
                                                const ClanBossFightCompletedRequest& request) {
    const int fought = player.session.Get(BegunBattle::kMode) - 1;
    const bool isQueen = fought == static_cast<int>(GameMode::CLAN_BOSS_QOD);
    BegunBattle::End(player, isQueen ? GameMode::CLAN_BOSS_QOD : GameMode::CLAN_BOSS_KOL,
                     NetAPIErrorCode::CLAN_BOSS_BATTLE_SESSION_NULL);
    player.Did("CLAN_BOSS");
    ClanBossFightCompletedResponse answer{.giftPack = BossRewards::ForDamage(request.damage)};
    player.Grant(*answer.giftPack);
    return answer;
}

LostSigilCompletedResponse CompleteLostSigil(StoredPlayer& player, const LostSigilCompletedRequest&) {
    BegunBattle::End(player, GameMode::EVENT_LOST_SIGIL);
    return {};
}
LostSigilBeginResponse BeginLostSigil(StoredPlayer& player, const LostSigilBeginRequest&) {
    BegunBattle::Begin(player, GameMode::EVENT_LOST_SIGIL);
    return {};
}

const Answers answers(BeginClanBoss, CompleteClanBoss, BeginLostSigil, CompleteLostSigil);

}  // namespace
}  // namespace talvenor::backend

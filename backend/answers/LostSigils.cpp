#include "BegunBattle.h"
#include "DefendingTeams.h"
#include "GameServer.h"
#include "Owned.h"
#include "PlayerStore.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/events/Sigils.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/EventMessages.h"
#include "model/pvp/Leaderboards.h"
#include "model/rules/GameFormula.h"

// Sigils are won in battles against other players. The client looks for an opponent, who stays in the record
// until he was fought or replaced.

namespace talvenor::backend {
namespace {

/// Throws a Refusal unless the event runs and still has something to win.
EventLostSigil RunningEvent(const StoredPlayer& player) {
    RequireEvent(player, GameEventType::Lost_Sigil);
    if (ConfigEvent::IsEventConcluded(GameEventType::Lost_Sigil)) throw Refusal{Error::EVENT_CONCLUDED};
    return player.Section<EventLostSigil>();
}

LostSigilUpdateOpponentFormationResponse Offer(StoredPlayer& player,
                                               const LostSigilUpdateOpponentFormationRequest& request,
                                               GameServer& server) {
    EventLostSigil event = RunningEvent(player);
    const auto& opponent = request.opponentProfile;
    if (!opponent || opponent->playFabId == player.id || !server.Players().Find(opponent->playFabId))
        throw Refusal{Error::EVENT_LOST_SIGIL_PLAYER_NOT_FOUND};
    if (request.opponentTeam.empty()) throw Refusal{Error::EVENT_LOST_SIGIL_OPPONENT_FORM_EMPTY};
    event.curOpponentProfile = opponent;
    event.curOpponentTeam = request.opponentTeam;
    if (!event.listOpponentIdMatched.Contains(opponent->playFabId))
        event.listOpponentIdMatched.push_back(opponent->playFabId);
    player.SetSection(event);
    return {};
}

LostSigilRefreshOpponentResponse Refresh(StoredPlayer& player, const LostSigilRefreshOpponentRequest&) {
    EventLostSigil event = RunningEvent(player);
    Pay(player, "GE", GameFormula::GemCostToRefreshLostSigil);
    event.ForgetOpponent();
    player.SetSection(event);
    return {};
}

/// Begins a battle. It counts towards the daily limit at once, or else a player could leave a losing battle
/// and try again.
LostSigilBeginResponse Begin(StoredPlayer& player, const LostSigilBeginRequest&) {
    EventLostSigil event = RunningEvent(player);
    if (event.FightsLeftToday() < 1) throw Refusal{Error::EVENT_LOST_SIGIL_DAILY_LIMITED};
    if (event.curOpponentTeam.empty()) throw Refusal{Error::EVENT_LOST_SIGIL_OPPONENT_FORM_EMPTY};
    ++event.countDailyActive;
    LostSigilBeginResponse answer{.opponentTeam = event.curOpponentTeam};
    event.ForgetOpponent();
    player.SetSection(event);
    BegunBattle::Begin(player, GameMode::EVENT_LOST_SIGIL);
    return answer;
}

/// Ends a battle. After a victory, each hero in the team brings a sigil of his own race.
LostSigilCompletedResponse Complete(StoredPlayer& player, const LostSigilCompletedRequest& request) {
    BegunBattle::End(player, GameMode::EVENT_LOST_SIGIL);
    GiftPack reward;
    const HeroTeam sent = DefendingTeams::Of(player, GameMode::EVENT_LOST_SIGIL)[0];
    for (const auto& [slot, hero] : sent) {
        const auto* row = GameConfigManager::configHero->GetConfigRecordById(hero->id);
        if (request.result == BattleResult::WIN && row && SigilRace::Of(row->Race_()))
            reward.AddItem("sigil_" + std::string(ToString(row->Race_())), 1);
    }
    return {.giftPack = Give(player, std::move(reward))};
}

const Answers answers(Offer, Refresh, Begin, kIdempotent<Complete>);

}  // namespace
}  // namespace talvenor::backend

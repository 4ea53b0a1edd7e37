#include "heroes/summon/PendingSummon.h"

#include "data/PFDataManager.h"
#include "items/PendingReward.h"
#include "model/heroes/SummonRules.h"
#include "model/net/messages/SummonMessages.h"
#include "net/api/RequestSender.h"

namespace talvenor {

/// Returns the sender of all summons, because only one runs at a time.
static RequestSender& Sender() {
    static RequestSender sender;
    return sender;
}

template <class Question>
static void Send(Question question, const SummonOffer& offer,
                 std::function<void(typename Question::Answer&, const std::function<void()>& end)> done) {
    RequestSender& ask = Sender();
    if (ask.IsAwaited()) return;
    PFDataManager::Instance().GetHeroesList();  // to know afterwards which heroes are new
    const auto end = PendingReward::Begin(offer.code, offer.price);
    ask.Send(
        std::move(question),
        [end, done = std::move(done)](typename Question::Answer& answer) { done(answer, end); },
        [end](int refusal) {
            if (refusal != 0) end();
        });
}

void PendingSummon::Ask(SummonHeroType type, std::function<void(SummonHeroResponse&)> done) {
    Send(SummonHeroRequest{.summonType = type}, OfferOf(type),
         [done](SummonHeroResponse& answer, const auto& end) {
             end();
             done(answer);
         });
}

void PendingSummon::Ask(GrandSummonType type,
                        std::function<void(GrandSummonResponse&, const std::function<void()>& end)> done) {
    Send(GrandSummonRequest{.summonType = type}, OfferOf(type), std::move(done));
}

}  // namespace talvenor

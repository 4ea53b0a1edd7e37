#include "heroes/summon/PendingSummon.h"

#include <memory>

#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/io/Preferences.h"
#include "items/Claim.h"
#include "items/artifacts/ArtifactFragment.h"
#include "model/heroes/SummonRules.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/SummonMessages.h"
#include "net/api/RequestSender.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

constexpr std::string_view kKey = "awaitedSummon";
constexpr const char* kCurrencies[] = {"GE", "HC", "HE", "FP"};  // currencies that summons cost or bring

Text askedWith;  // the token of the login that a summon was requested with

Map<Text, int> Possessions(const ClientDataPlayer& me) {
    Map<Text, int> owned = kEmpty;
    for (const char* code : kCurrencies) owned[code] = me.Currency.Of(code);
    for (const auto& [id, item] : me.Inventory.All()) owned[item->ItemId] += item->FindRemainQuantity();
    return owned;
}

}  // namespace

/// A summon as the device stores it until the player has seen what it brought.
struct SummonOnItsWay {
    Text playerId, code;
    int price = 0;
    Map<Text, int> owned = kEmpty;  // what the player owned before
};
DESCRIBE(SummonOnItsWay, MEMBERS(playerId, code, price, owned));

/// Stores that a summon begins. `code` is the currency or item that pays for it.
static void Begin(std::string_view code, int price) {
    const ClientDataPlayer& me = Me();
    askedWith = me.Token;
    Preferences::SetText(kKey, ToJson(SummonOnItsWay{me.PlayerId, code, price, Possessions(me)}));
    Preferences::Save();
}

/// Returns the sender of all summons, because the device can store only one at a time.
static RequestSender& Sender() {
    static RequestSender sender;
    return sender;
}

template <class Question>
static void Send(Question question, const SummonOffer& offer,
                 std::function<void(typename Question::Answer&)> done) {
    RequestSender& ask = Sender();
    if (ask.IsAwaited()) return;
    PFDataManager::Instance().GetHeroesList();  // to know afterwards which heroes are new
    Begin(offer.code, offer.price);
    ask.Send(std::move(question), std::move(done), [](int refusal) {
        if (refusal != 0) PendingSummon::End();
    });
}

void PendingSummon::Ask(SummonHeroType type, std::function<void(SummonHeroResponse&)> done) {
    Send(SummonHeroRequest{.summonType = type}, OfferOf(type), [done](SummonHeroResponse& answer) {
        End();
        done(answer);
    });
}

void PendingSummon::Ask(GrandSummonType type, std::function<void(GrandSummonResponse&)> done) {
    Send(GrandSummonRequest{.summonType = type}, OfferOf(type), std::move(done));
}

void PendingSummon::End() {
    if (!Preferences::Has(kKey)) return;
    Preferences::Remove(kKey);
    Preferences::Save();
}

bool PendingSummon::Settle() {
    const ClientDataPlayer* me = PlayerMe();
    if (!me || me->Token.empty() || me->Token == askedWith) return false;
    const std::string kept = Preferences::GetText(kKey);
    if (kept.empty()) return false;
    auto summon = FromJson<SummonOnItsWay>(kept);
    if (summon && summon->playerId != me->PlayerId) return false;  // that player may log in again
    End();
    if (!summon) return false;
    Map<Text, int> now = Possessions(*me);
    if (now.Get(summon->code) == summon->owned.Get(summon->code))
        return false;  // the request never reached the server
    now[summon->code] += summon->price;

    const auto rewards = std::make_shared<GiftPack>();
    for (const auto& [id, count] : now)
        if (const int more = count - summon->owned.Get(id); more > 0)
            rewards->AddItem(ToFragmentId(id), more);
    if (rewards->Items.empty()) return false;
    Claim::ShowReward({.rewards = rewards});
    return true;
}

}  // namespace talvenor

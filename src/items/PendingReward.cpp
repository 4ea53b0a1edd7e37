#include "items/PendingReward.h"

#include <memory>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/io/Preferences.h"
#include "items/Claim.h"
#include "items/artifacts/ArtifactFragment.h"
#include "model/items/GiftPack.h"

namespace talvenor {
namespace {

constexpr std::string_view kKey = "awaitedSummon";
constexpr const char* kBalances[] = {"GE", "GO", "HE", "HX", "FP", "HC", "GC", "CC", "BE", "GP"};

Text askedWith;       // the token of the login that the last request was sent with
std::string awaited;  // the last request, as JSON
int lastRequest = 0;  // its number

Map<Text, int> Possessions(const ClientDataPlayer& me) {
    Map<Text, int> owned = kEmpty;
    for (const char* code : kBalances) owned[code] = me.Currency.Of(code);
    for (const auto& [id, item] : me.Inventory.All()) owned[item->ItemId] += item->FindRemainQuantity();
    return owned;
}

}  // namespace

/// A request that is kept until the player has seen what it brought.
struct RewardOnItsWay {
    Text playerId, code;
    int price = 0;
    Map<Text, int> owned = kEmpty;  // what the player owned before
};
DESCRIBE(RewardOnItsWay, MEMBERS(playerId, code, price, owned));

static void Await(RewardOnItsWay request) {
    const ClientDataPlayer& me = Me();
    askedWith = me.Token;
    request.owned = Possessions(me);
    awaited = ToJson(request);
    if (request.price < 1) return;  // writing it to the disk takes too long for each tap on a button
    Preferences::SetText(kKey, awaited);
    Preferences::Save();
}

static void Forget() {
    awaited.clear();
    if (!Preferences::Has(kKey)) return;
    Preferences::Remove(kKey);
    Preferences::Save();
}

std::function<void()> PendingReward::Begin(std::string_view code, int price) {
    Await({Me().PlayerId, code, price});
    return [request = ++lastRequest] {
        const std::string later = request == lastRequest ? "" : awaited;
        Forget();
        // The player has seen this reward, so it must not be shown again with the one that is still awaited.
        if (auto last = FromJson<RewardOnItsWay>(later)) Await(std::move(*last));
    };
}

bool PendingReward::Settle() {
    const ClientDataPlayer* me = PlayerMe();
    if (!me || me->Token.empty() || me->Token == askedWith) return false;
    const std::string kept = awaited.empty() ? Preferences::GetText(kKey) : awaited;
    if (kept.empty()) return false;
    auto request = FromJson<RewardOnItsWay>(kept);
    if (request && request->playerId != me->PlayerId) return false;  // that player may log in again
    Forget();
    if (!request) return false;
    Map<Text, int> now = Possessions(*me);
    if (request->price > 0) {
        if (now.Get(request->code) == request->owned.Get(request->code))
            return false;  // the request never reached the server
        now[request->code] += request->price;
    }
    for (const auto& next : me->Data.ServerRewards) {  // these are shown by themselves
        if (!next) continue;
        for (const auto& [code, count] : next->PrimitiveInts) now[code] -= count;
        for (int i = 0; i < next->Items.Count(); ++i) now[next->Items[i]] -= next->ItemQuantities[i];
    }

    const auto rewards = std::make_shared<GiftPack>();
    for (const auto& [id, count] : now)
        if (const int more = count - request->owned.Get(id); more > 0)
            rewards->AddItem(ToFragmentId(id), more);
    if (rewards->Items.empty()) return false;
    Claim::ShowReward({.rewards = rewards});
    return true;
}

}  // namespace talvenor

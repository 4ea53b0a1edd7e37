#include "AccountOperations.h"
#include "DefendingTeams.h"
#include "PlayerStore.h"
#include "SendMail.h"
#include "model/battle/GameMode.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PFHero.h"
#include "model/data/PFPlayerDataKey.h"
#include "model/data/PlayerBattleData.h"
#include "model/heroes/ShopResonate.h"

namespace talvenor::backend {
namespace {

void AddHero(PlayerBattleDataResult& result, const ClientDataPlayer& player, const ItemInstance& hero,
             int place, int team) {
    const Text& id = hero.ItemInstanceId;
    const auto& worn = player.Data.KeyEquippedGear;
    const int skin = worn.GetSkinEquippedByHero(id);
    result.heroes.push_back({.idx = place,
                             .id = hero.ItemId,
                             .ins = id,
                             .lv = player.GetLevelHero(hero),
                             .t = hero.GetInt("t", 0),
                             .d = PFHero::GetDivision(hero),
                             .f = team,
                             .sig = PFHero::GetSignatureLevel(hero),
                             .levelTree = player.GetLevelElderTree(),
                             .skin = skin});
    if (skin) result.skins.push_back({id, skin});
    if (const auto gears = worn.GetEquippedGearsOfHero(id))
        for (const ItemRef& gear : player.Inventory.GetGearInstances(*gears))
            result.gears.push_back({.hid = id,
                                    .id = gear->ItemId,
                                    .s = PFGear::GetStar(*gear),
                                    .r = static_cast<int>(PFGear::GetRaceBonus(*gear)),
                                    .t = PFGear::GetEnhanceStone(*gear)});
}

/// Returns the heroes of a player as they fight in a mode.
Json BattleData(AccountRequest& request, size_t teams) {
    auto whose = FromJson<PlayerBattleDataParam>(request.Required("FunctionParameter"));
    if (!whose) throw kInvalidParams;
    const StoredPlayer* stored = request.players.Find(whose->id);
    if (!stored) throw kAccountNotFound;
    const auto client = DefendingTeams::AsClient(*stored);
    const ClientDataPlayer& player = *client;
    PlayerBattleDataResult result;
    if (player.IsOpenedStrengthenBlessing())
        result.levelStrengthen = player.Data.KeyShop.shopResonate->levelStrengthen;
    const auto saved = DefendingTeams::Saved(player, static_cast<GameMode>(whose->gm));
    for (size_t team = 0; team < std::min(saved.size(), teams); ++team)
        for (const auto& [place, id] : saved[team])
            if (const ItemRef hero = player.Inventory.FindFromInstanceId(id))
                AddHero(result, player, *hero, place, static_cast<int>(team));
    return {{"FunctionResult", ToJson(result)}};
}

const SavedKey kVipLevel("vip level told of");

/// Sends the mail about the player's new VIP level, once for each level.
Json WriteMailOfVipLevel(AccountRequest& request) {
    StoredPlayer& player = *request.player;
    request.players.Change(player, [&] {
        const int level = player.Statistic("vipLevel");
        if (std::exchange(player.session[kVipLevel], level) >= level) throw kInvalidParams;
        SendMail(player, PrivateMail{.title = "UI_MAIL_VIP_UP", .body = "UI_MAIL_VIP_DESC"});
    });
    const auto inbox = player.Document<List<PrivateMail>>(PFPlayerDataKey::INBOX);
    const PrivateMail& mail = inbox.back();
    const Json result{{"i", mail.id}, {"s", ToString(mail.status)}, {"t", mail.title}, {"b", mail.body}};
    return {{"FunctionResult", result.dump()}};
}

Json ExecuteCloudScript(AccountRequest& request) {
    const std::string function = request.Required("FunctionName");
    if (function == "GetPlayerBattleData") return BattleData(request, 1);
    if (function == "GetPlayerTeamBattleData") return BattleData(request, 3);
    if (function == "Send_Inbox_Level_Vip_Up") return WriteMailOfVipLevel(request);
    throw kInvalidParams;
}

const AccountOperations operations{{"ExecuteCloudScript", ExecuteCloudScript}};

}  // namespace
}  // namespace talvenor::backend

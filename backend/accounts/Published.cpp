#include "AccountOperations.h"
#include "Bundles.h"
#include "ChoiceChests.h"
#include "GiftBoxes.h"
#include "PublishedBoards.h"
#include "Schedule.h"
#include "StoredPlayer.h"
#include "engine/time/Clock.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigMiscItem.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFTitleDataKey.h"

namespace talvenor::backend {

Json TitleData(const AccountRequest& request) {
    const OwnServers& own = request.servers;
    Json games = Json::object(), region = Json::array();  // one region: all servers share a tournament
    for (const OwnGameServer& game : kGameServers) region.push_back(game.id);
    for (const OwnGameServer& game : kGameServers)
        games[std::to_string(game.id)] = Json::array({{{"version", own.buildVersion},
                                                       {"name", game.name},
                                                       {"ip", "127.0.0.1"},
                                                       {"port", own.gamePort},
                                                       {"tcp", false}}});
    const Json servers = {
        {"suggest", kGameServers[0].id},
        {"Servers", games},
        {"Chat", {{"home", {{"ips", Json::array({"127.0.0.1"})}, {"port", own.chatPort}}}}}};
    return {{PFTitleDataKey::KEY_CONFIG, Schedule::Text()},
            {"RELEASE_SERVERS_DEV", servers.dump()},
            {"RELEASE_SERVERS_REAL_V2", servers.dump()},
            {PFTitleDataKey::KEY_REGION_CONFIG, Json{{"1", region}}.dump()}};
}

namespace {

Json GetTitleData(AccountRequest& request) {
    Json data = RequestedMembers(TitleData(request), request.json, "Keys");
    if (const Json& keys = request.Member("Keys"); keys.is_array())
        for (const Json& key : keys)
            if (key.is_string())
                if (const auto text = PublishedBoards::Find(key, request.players))
                    data[std::string(key)] = *text;
    return {{"Data", data}};
}
/// Returns a welcome message as the only news. Clients show news for a week, so its date is the creation of
/// the player's account.
Json GetTitleNews(AccountRequest& request) {
    return {{"News", Json::array({{{"NewsId", "welcome"},
                                   {"Title", "UI_NEWS_WELCOME"},  // text keys, for every language
                                   {"Body", "UI_NEWS_WELCOME_DESC"},
                                   {"Timestamp", AsJson(request.player->created)}}})}};
}
Json GetTime(AccountRequest&) { return {{"Time", AsJson(Clock::UtcNow())}}; }
Json GetCatalogItems(AccountRequest&) {
    Json items = Json::array();
    auto add = [&](std::string_view id, std::string_view itemClass, std::string_view name, bool stacks) {
        items.push_back(
            {{"ItemId", id}, {"ItemClass", itemClass}, {"DisplayName", name}, {"IsStackable", stacks}});
    };
    for (const auto* hero : GameConfigManager::configHero->Records())
        add(hero->catalogId, "Hero", hero->name, false);
    for (const auto* gear : GameConfigManager::configGear->Records()) {
        add(gear->unstackCatalogId, "Gear", gear->displayName, false);
        add(gear->stackCatalogId, "Gear", gear->displayName, true);
    }
    for (const auto* item : GameConfigManager::ConfigMiscItem->Records())
        add(item->catalogId, item->itemClazz, item->name, true);
    for (const ChoiceChest& chest : ChoiceChests())
        items.push_back({{"ItemId", std::string(chest.id)},
                         {"ItemClass", "ItemChoiceChest"},
                         {"DisplayName", std::string(chest.name)},
                         {"ItemImageUrl", std::string(chest.picture)},
                         {"Container", {{"ItemContents", chest.contents}}},
                         {"IsStackable", true}});
    auto addBundle = [&](std::string_view id, std::string_view itemClass, std::string_view name,
                         std::string_view description, const GiftPack& bundle) {
        Json contents = Json::array();
        for (int i = 0; i < bundle.Items.Count(); ++i)
            contents.insert(contents.end(), bundle.ItemQuantities[i], std::string(bundle.Items[i]));
        items.push_back(
            {{"ItemId", id},
             {"ItemClass", itemClass},
             {"DisplayName", name},
             {"Description", description},
             {"Container",
              {{"ItemContents", contents}, {"VirtualCurrencyContents", AsJson(bundle.PrimitiveInts)}}},
             {"IsStackable", false}});
    };
    for (const auto* box : GameConfigManager::ConfigGiftBox->Records())
        addBundle(box->catalogId, "GiftBox", box->title, box->description, GiftBox(box->catalogId));
    for (const auto* day : GameConfigManager::ConfigNewComerLogin->Records())
        addBundle(day->catalogId, "NewComerLogin", day->title, day->description, day->GetGiftPack());
    for (const auto& [id, bundle] : Bundles()) addBundle(id, "Bundle", bundle.Name, "", bundle);
    return {{"Catalog", items}};
}

const AccountOperations operations{{"GetTitleData", GetTitleData},
                                   {"GetTitleNews", GetTitleNews},
                                   {"GetTime", GetTime},
                                   {"GetCatalogItems", GetCatalogItems}};

}  // namespace
}  // namespace talvenor::backend

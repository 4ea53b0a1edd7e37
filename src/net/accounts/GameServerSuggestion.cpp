#include "net/accounts/GameServerSuggestion.h"

#include <charconv>
#include <optional>

#include "data/PFDataManager.h"
#include "engine/Loop.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/text/Translate.h"
#include "engine/values/FindBy.h"
#include "net/accounts/NetApiConfig.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(TitleDataServer,
         MEMBERS(version, name, isMaintenance, finishedMaintenanceAt, ip, ipv6, directIps, port, tcp, id));
DESCRIBE(TitleDataServerChat, MEMBERS(ips, port));
DESCRIBE(TitleDataServers, MEMBERS(suggest, Servers, Chat));

Text GameServerSuggestion::TitleDataKey() {
    return NetApiConfig::Instance().serverEnv == NetApiConfig::ServerEnvironment::DEV
               ? "RELEASE_SERVERS_DEV"
               : "RELEASE_SERVERS_REAL_V2";
}

static std::optional<int> ServerId(const Text& key) {
    int id = 0;
    const char* end = key.data() + key.size();
    const auto [at, error] = std::from_chars(key.data(), end, id);
    return error == std::errc() && at == end ? std::optional(id) : std::nullopt;
}

void GameServerSuggestion::Import(const Map<Text, Text>& titleData) {
    const Text* json = titleData.Find(TitleDataKey());
    if (!json) return;
    auto read = FromJson<TitleDataServers>(*json);
    if (!read) return LogError("The list of game servers can't be read: {}", read.Error());
    servers = std::make_shared<TitleDataServers>(std::move(*read));
    for (auto& [key, entries] : servers->Servers)
        if (const auto id = ServerId(key))
            for (auto& entry : entries)
                if (entry) entry->id = *id;
}

void GameServerSuggestion::StartLoadServerInfosFromPlayFab() {
    if (IsLoadedData()) return;
    PFDataManager::GetTitleData({TitleDataKey()}, [](const Map<Text, Text>& titleData) {
        GameServerSuggestion& self = Instance();
        self.Import(titleData);
        if (self.IsLoadedData()) return self.OnLoadDataCompleted();
        LogError("No Server config");
        UIManager::Instance().ShowMessage(Translate("UI_INTERNAL_SERVER_ERROR"),
                                          [](MessageBox::DialogResult) { Loop::Quit(); });
    });
}

std::shared_ptr<TitleDataServer> GameServerSuggestion::FindServerInfo(int server) const {
    const auto* entries = servers ? servers->Servers.Find(std::to_string(server)) : nullptr;
    return entries ? FindBy(*entries, &TitleDataServer::version, NetApiConfig::Instance().buildVersion)
                   : nullptr;
}

List<std::shared_ptr<TitleDataServer>> GameServerSuggestion::FindAllServers() const {
    List<std::shared_ptr<TitleDataServer>> found = kEmpty;
    if (!servers) return found;
    for (const auto& [key, entries] : servers->Servers) {
        if (!ServerId(key)) continue;
        for (const auto& entry : entries)
            if (entry && entry->version == NetApiConfig::Instance().buildVersion) found.push_back(entry);
    }
    return found;
}

}  // namespace talvenor

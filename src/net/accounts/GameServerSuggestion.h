#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "foundation/Singleton.h"

namespace talvenor {

/// A game server's entry in the list, for one build of the game.
struct TitleDataServer {
    Text version, name;
    bool isMaintenance = false;
    DateTime finishedMaintenanceAt;
    Text ip, ipv6;
    List<Text> directIps;
    int port = 0;
    bool tcp = false;
    int id = 0;
};
struct TitleDataServerChat {
    List<Text> ips;
    int port = 0;
};
struct TitleDataServers {
    int suggest = 0;  // the id of the server for new players
    Map<Text, List<std::shared_ptr<TitleDataServer>>> Servers;
    Map<Text, std::shared_ptr<TitleDataServerChat>> Chat;
};

/// The list of game servers, which the account service keeps.
class GameServerSuggestion : public Singleton<GameServerSuggestion> {
public:
    Event<void()> OnLoadDataCompleted;

    /// Returns the key under which the account service publishes the list.
    static Text TitleDataKey();
    void Import(const Map<Text, Text>& titleData);
    bool IsLoadedData() const { return servers != nullptr; }
    void StartLoadServerInfosFromPlayFab();
    /// Forgets the list until the next login.
    void Clear() { servers = nullptr; }

    int GetNewUserServer() const { return servers ? servers->suggest : 0; }
    /// Returns the server's entry for this build of the game, or null.
    std::shared_ptr<TitleDataServer> FindServerInfo(int server) const;
    /// Returns the entries of all servers for this build of the game.
    List<std::shared_ptr<TitleDataServer>> FindAllServers() const;

    std::shared_ptr<TitleDataServers> servers;
};

}  // namespace talvenor

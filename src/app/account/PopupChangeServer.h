#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/values/List.h"
#include "model/data/PFStatistic.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ClientDataPlayer;
class ServerItemComp;
class Toggle;
struct PlayerCombinedInfo;
struct TitleDataServer;

/// Lists the game servers with the player's accounts on them, and switches to the server that the player
/// chooses.
class PopupChangeServer : public UIDialog {
public:
    struct BriefPlayer {
        Text name;
        PFStatistic Statistic;
    };

    Ref<ServerItemComp> CurrentServer;
    Ref<Toggle> TabRecommend, TabAll;
    Ref<SceneObject> RecommendServerContents, AllServerContents;

    void OnTabChanged();

    /// Fetches the ids of all accounts that the player has. `done` gets false if the server refuses.
    static void RequestGetAllAccounts(const std::function<void(bool, const List<Text>&)>& done);

    void Shown() override;
    void Hidden() override;

private:
    void GetAllAccountsData(const List<Text>& accounts);
    void OnDownloaded(const PlayerCombinedInfo* info);
    void Render();
    void RenderCurrentServer();
    void RenderRecommendServers();
    void RendersAllServers();
    void Fill(ServerItemComp& row, const std::shared_ptr<TitleDataServer>& server, const BriefPlayer* player);
    void OnClick(const TitleDataServer& server, const BriefPlayer* player);

    std::vector<BriefPlayer> allPlayers_;  // the account in use comes first
    int missing_ = 0;                      // answers that are awaited
    int64_t lastDownloadProfileAt_ = 0;
};

}  // namespace talvenor

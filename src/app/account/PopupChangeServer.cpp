#include "app/account/PopupChangeServer.h"

#include <algorithm>

#include "app/SwitchServerComp.h"
#include "app/account/ServerItemComp.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "model/net/messages/AccountMessages.h"
#include "net/accounts/GameServerSuggestion.h"
#include "net/accounts/PFClientHelper.h"
#include "net/api/RequestSender.h"
#include "ui/Confirm.h"
#include "ui/UIManager.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(ServerItemComp, MEMBERS(TextServerName, TextPlayerName, ImagePlayerAvatar, ImageNew),
         Operation<&Self::OnClick>());
DESCRIBE(PopupChangeServer, Extends<UIDialog>(), MEMBERS(CurrentServer), Child<ToggleGroup>("Tabs"),
         Member<&Self::TabRecommend, &Self::OnTabChanged>().In("Tabs").Caption("UI_YOUR_SERVERS"),
         Member<&Self::TabAll, &Self::OnTabChanged>().In("Tabs").Caption("UI_ALL_SERVERS"),
         Member<&Self::RecommendServerContents>().Rows<ServerItemComp>(),
         Member<&Self::AllServerContents>().Rows<ServerItemComp>());

using BriefPlayer = PopupChangeServer::BriefPlayer;

static BriefPlayer Me(const ClientDataPlayer& player) {
    return {player.Profile.DisplayName(), player.Statistic};
}

void PopupChangeServer::Shown() {
    TabRecommend->ShowOn(true);
    OnTabChanged();
    const ClientDataPlayer* me = PlayerMe();
    if (me) {
        allPlayers_.resize(std::max<size_t>(allPlayers_.size(), 1));
        allPlayers_[0] = Me(*me);
    }
    Render();
    if (!me) return;
    RequestGetAllAccounts([this, visit = Visit()](bool isSuccess, const List<Text>& accounts) {
        if (visit && isSuccess) GetAllAccountsData(accounts);
    });
}

void PopupChangeServer::Hidden() {
    if (std::exchange(missing_, 0) > 0) UIManager::Instance().HideLoading();
}

void PopupChangeServer::OnTabChanged() {
    RecommendServerContents->SetActive(TabRecommend->IsOn());
    AllServerContents->SetActive(!TabRecommend->IsOn());
}

// --- The player's accounts

void PopupChangeServer::RequestGetAllAccounts(const std::function<void(bool, const List<Text>&)>& done) {
    AskOnce(
        kForever, GetAllAccountsRequest{},
        [done](GetAllAccountsResponse& answer) { done(true, answer.accounts); },
        [done] { done(false, nullptr); }, {.showError = false});
}

void PopupChangeServer::GetAllAccountsData(const List<Text>& accounts) {
    constexpr int kCacheSeconds = 60;
    const ClientDataPlayer* me = PlayerMe();
    const int64_t now = UtcTime::CurrentSeconds();
    if (!me || missing_ > 0) return;
    if (now < lastDownloadProfileAt_ + kCacheSeconds && allPlayers_.size() == accounts.size()) return;
    lastDownloadProfileAt_ = now;
    allPlayers_ = {Me(*me)};
    List<Text> others = kEmpty;
    for (const Text& account : accounts)
        if (account != me->PlayerId && !others.Contains(account)) others.push_back(account);
    missing_ = others.Count();
    if (missing_ == 0) return Render();
    UIManager::Instance().ShowLoading();
    for (const Text& account : others)
        PFClientHelper::GetPlayerCombinedInfo(account,
                                              [this, visit = Visit()](Result<PlayerCombinedInfo> info) {
                                                  if (visit) OnDownloaded(info ? &*info : nullptr);
                                              });
}

void PopupChangeServer::OnDownloaded(const PlayerCombinedInfo* info) {
    if (info) {
        BriefPlayer player;
        if (info->PlayerProfile) player.name = info->PlayerProfile->DisplayName;
        player.Statistic.ImportFromPlayFab(info->PlayerStatistics);
        allPlayers_.push_back(std::move(player));
    }
    if (--missing_ > 0) return;
    UIManager::Instance().HideLoading();
    Render();
}

// --- The lists

void PopupChangeServer::Render() {
    RenderCurrentServer();
    RenderRecommendServers();
    RendersAllServers();
}

void PopupChangeServer::Fill(ServerItemComp& row, const std::shared_ptr<TitleDataServer>& server,
                             const BriefPlayer* player) {
    row.TextServerName->SetText(server->name);
    row.ImageNew->SetActive(server->id == GameServerSuggestion::Instance().GetNewUserServer());
    std::string who = Translate("UI_NO_ACCOUNT_THERE");
    if (player) who = EscapeMarkup(PublicPlayer{.name = player->name}.ShownName());
    row.TextPlayerName->SetText(who);
    row.ImagePlayerAvatar->Owner().SetActive(player != nullptr);
    if (player)
        row.ImagePlayerAvatar->Render("", server->id, player->Statistic.Avatar, player->Statistic.Frame,
                                      player->Statistic.Level, player->name);
    row.OnClickEvent = [this, server, player = player ? std::optional(*player) : std::nullopt] {
        OnClick(*server, player ? &*player : nullptr);
    };
}

void PopupChangeServer::RenderCurrentServer() {
    const int own = allPlayers_.empty() ? 0 : allPlayers_[0].Statistic.Server;
    const auto server = GameServerSuggestion::Instance().FindServerInfo(own);
    CurrentServer->Owner().SetActive(server != nullptr);
    if (server) Fill(*CurrentServer, server, &allPlayers_[0]);
}

void PopupChangeServer::RenderRecommendServers() {
    const auto& list = GameServerSuggestion::Instance();
    auto players = allPlayers_;
    std::ranges::stable_sort(players, std::greater(), [](const auto& one) { return one.Statistic.Level; });
    std::vector<std::pair<std::shared_ptr<TitleDataServer>, const BriefPlayer*>> rows;
    for (const BriefPlayer& player : players)
        if (auto server = list.FindServerInfo(player.Statistic.Server)) rows.emplace_back(server, &player);
    const int suggested = list.GetNewUserServer();
    if (std::ranges::none_of(rows, [&](const auto& row) { return row.first->id == suggested; }))
        if (auto server = list.FindServerInfo(suggested)) rows.emplace_back(server, nullptr);
    Rows(RecommendServerContents, rows.size(),
         [&](int i, ServerItemComp& row) { Fill(row, rows[i].first, rows[i].second); });
}

void PopupChangeServer::RendersAllServers() {
    auto servers = GameServerSuggestion::Instance().FindAllServers();
    std::ranges::stable_sort(servers, std::greater(), [](const auto& server) { return server->id; });
    Rows(AllServerContents, servers.size(), [&](int i, ServerItemComp& row) {
        const auto player = std::ranges::find(allPlayers_, servers[i]->id,
                                              [](const BriefPlayer& one) { return one.Statistic.Server; });
        Fill(row, servers[i], player == allPlayers_.end() ? nullptr : &*player);
    });
}

void PopupChangeServer::OnClick(const TitleDataServer& server, const BriefPlayer* player) {
    if (server.isMaintenance) return ShowFloatingText("UI_SERVER_MAINTENANCE");
    const int target = player && player->Statistic.OldServer > 0 ? player->Statistic.OldServer : server.id;
    if (!allPlayers_.empty() && allPlayers_[0].Statistic.Server == target)
        return ShowFloatingText("UI_ALREADY_ON_SERVER", FloatingType::OK);
    Confirm("UI_SWITCH_TO_SERVER", this, [this, target] {
        auto& way = Owner().GetOrAdd<SwitchServerComp>();
        way.Init(target);
        way.SwitchAccount();
    });
}

}  // namespace talvenor

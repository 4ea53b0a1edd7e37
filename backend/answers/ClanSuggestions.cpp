#include "Answers.h"
#include "Clans.h"
#include "model/events/LoginRewards.h"
#include "model/net/messages/ClanMessages.h"

// Suggests clans to players who come back after a long time.

namespace talvenor::backend {
namespace {

GetListClanSuggestResponse Suggest(StoredPlayer& player, const GetListClanSuggestRequest& request,
                                   GameServer& server) {
    GetListClanSuggestResponse answer{.listClans = kEmpty};
    for (const StoredClan* clan : server.AllClans().On(player.Statistic("server"))) {
        const SharedClanInfo& info = clan->Info();
        const bool speaksIt = clan->house || info.lang == request.lang;
        if (!speaksIt || info.FindJoinError(player.Statistic("level"), clan->clan.members.Count())) continue;
        answer.listClans.push_back(std::make_shared<ClanSuggestData>(
            ClanSuggestData{.info = clan->clan.sharedInfo, .numMember = clan->clan.members.Count()}));
    }
    return answer;
}

MarkAsJoinedNewClanResponse MarkJoinedNewClan(StoredPlayer& player, const MarkAsJoinedNewClanRequest&) {
    player.Edit<ComebackLoginReward>([&](auto& login) { login.joinedNewClan = true; });
    return {};
}

const Answers answers(Suggest, MarkJoinedNewClan);

}  // namespace
}  // namespace talvenor::backend

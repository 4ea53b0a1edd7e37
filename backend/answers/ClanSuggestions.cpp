#include "Answers.h"
#include "Clans.h"
#include "data/SyncEntityName.h"
#include "events/LoginRewards.h"
#include "net/messages/ClanMessages.h"

// Whoever has been away for long may find a livelier clan.

namespace talvenor::backend {
namespace {

constexpr int kEntity = SyncEntityName::COMEBACK_LOGIN_REWARD;

GetListClanSuggestResponse Suggest(StoredPlayer& player, const GetListClanSuggestRequest& request,
                                   GameServer& server) {
    GetListClanSuggestResponse answer{.listClans = kEmpty};
    for (const StoredClan* clan : server.AllClans().On(player.Statistic("server"))) {
        const SharedClanInfo& info = clan->Info();
        const bool speaksIt = clan->house || info.lang == request.lang;
        if (clan->IsFull() || !speaksIt || info.verificationType == ClanVerificationType::CLOSED ||
            info.levelRequired > player.Statistic("level"))
            continue;
        answer.listClans.push_back(std::make_shared<ClanSuggestData>(
            ClanSuggestData{.info = clan->clan.sharedInfo, .numMember = clan->clan.members.Count()}));
    }
    return answer;
}

MarkAsJoinedNewClanResponse NoteJoined(StoredPlayer& player, const MarkAsJoinedNewClanRequest&) {
    auto login = player.Section<ComebackLoginReward>(kEntity);
    login.joinedNewClan = true;
    player.SetSection(kEntity, login);
    return {};
}

const Answers answers(Suggest, NoteJoined);

}  // namespace
}  // namespace talvenor::backend

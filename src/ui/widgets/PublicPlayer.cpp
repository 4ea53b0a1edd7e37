#include "ui/widgets/PublicPlayer.h"

#include "data/Me.h"
#include "engine/text/Translate.h"
#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "model/battle/BossBattleLog.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/pvp/Leaderboards.h"
#include "model/social/ChatMessage.h"
#include "model/social/ClanPlayer.h"
#include "model/social/PFFriend.h"

namespace talvenor {

PublicPlayer PublicPlayer::Of(const FriendInfo& info) {
    const auto known = [&](const Text& name) -> std::optional<int> {
        const int* value = info.Statistics.Find(name);
        return value ? std::optional(*value) : std::nullopt;
    };
    const Text stage =
        PFStatistic::GetKeyStatisticLeaderboardByServer("stage", info.Statistics.Get("server"));
    return {.id = info.FriendPlayFabId,
            .name = info.TitleDisplayName,
            .server = known("server").value_or(0),
            .avatar = info.GetStatistic("avatar"),
            .frame = info.GetStatistic("frame"),
            .level = info.GetStatistic("level"),
            .power = known("powerCampaign"),
            .stage = known(stage),
            .status = known("status")};
}

PublicPlayer PublicPlayer::Of(const ClientDataPlayer& player) {
    const MyStatistic& shown = player.Statistic;
    return {.id = player.PlayerId,
            .name = player.Profile.DisplayName(),
            .server = shown.Server,
            .avatar = shown.Avatar,
            .frame = shown.Frame,
            .level = shown.Level,
            .power = shown.PowerCampaign,
            .stage = shown.Stage,
            .status = shown.Status};
}

PublicPlayer PublicPlayer::Of(const ChatMessage& line) {
    return {.id = line.playerId,
            .name = line.playerName,
            .server = line.playerServer,
            .avatar = line.avatar,
            .frame = line.frame};
}

PublicPlayer PublicPlayer::Of(const ClanPlayer& member) {
    return {.id = member.playFabId,
            .name = member.displayName,
            .server = member.server,
            .avatar = member.avatar,
            .frame = member.frame,
            .level = member.level,
            .status = member.status ? member.status - UtcTime::SHIFT_TIME : 0};
}

PublicPlayer PublicPlayer::Of(const BossBattleLog& fight) {
    return {.id = fight.playfabId,
            .name = fight.displayName,
            .server = fight.server,
            .avatar = fight.avatar,
            .frame = fight.frame,
            .level = fight.level};
}

PublicPlayer PublicPlayer::Of(const PFBattleLogInfo& battle) {
    return {.id = battle.opponentId,
            .name = battle.opponentName,
            .avatar = battle.avatar,
            .frame = battle.frame,
            .level = battle.opponentLevel};
}

PublicPlayer PublicPlayer::Of(const CacheLeaderboardEntry& row, std::optional<int> power) {
    return {.id = row.PlayFabId,
            .name = row.DisplayName,
            .avatar = row.Avatar,
            .frame = row.Frame,
            .level = row.Level,
            .power = power};
}

PublicPlayer PublicPlayer::Of(const PlayerLeaderboardEntry& row, std::optional<int> power) {
    const auto of = [&](const char* name) {
        return PFStatistic::GetValueFromStatisticValue(row.Statistics, name);
    };
    return {.id = row.PlayFabId,
            .name = row.DisplayName,
            .avatar = of("avatar"),
            .frame = of("frame"),
            .level = of("level"),
            .power = power};
}

bool PublicPlayer::IsMe() const { return Me().PlayerId == id; }

Text PublicPlayer::ShownName() const {
    if (id == "bot") return Translate("UI_MYSTERY_PLAYER");
    const bool isNew = name.empty() || name == QEVGameConst::PREFIX_DEFAULT_NICK_NAME;
    return isNew ? Text(Translate("UI_NEW_PLAYER")) : name;
}

}  // namespace talvenor

#include <algorithm>
#include <functional>
#include <limits>

#include "Answers.h"
#include "ChangeHandler.h"
#include "ComputerPlayers.h"
#include "GrandTournamentSeason.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "PlayerStore.h"
#include "SendMail.h"
#include "engine/text/Strings.h"
#include "model/config/ConfigAvatar.h"
#include "model/config/ConfigBadWord.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/ConfigTournament.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/AccountMessages.h"
#include "model/pvp/GrandTournament.h"

namespace talvenor::backend {

/// Changes a player's name, the first time for free. Names are unique, but a player's own accounts may share
/// one.
static ChangeNameResponse ChangeName(StoredPlayer& player, const ChangeNameRequest& request,
                                     GameServer& server) {
    if (GameConfigManager::configBadNickName->ContainsBadWord(request.newNickName))
        throw Refusal{Error::WRONG_REQUEST};
    const StoredPlayer* other = server.Players().FindByName(request.newNickName);
    if (other && other->masterId != player.masterId) throw Refusal{Error::NAME_NOT_AVAILABLE};
    int& count = player.statistics["renameCount"];
    if (count++ > 0)
        Pay(player, "GE", ConfigSingleValue::GetIntValue(ConfigSingleValueName::RENAME_GEM_COST));
    player.displayName = request.newNickName;
    return {};
}

/// Returns true if the player may use this picture: a hero, a skin (below 0), or a picture that he owns.
static bool HasPicture(const StoredPlayer& player, int id) {
    if (id == std::numeric_limits<int>::min()) return false;  // negating it would overflow
    if (id <= 0) return GameConfigManager::configHeroSkin->GetConfigRecordById(-id);
    if (GameConfigManager::configHero->GetConfigRecordById(id)) return true;
    const auto* picture = GameConfigManager::ConfigAvatarNew->GetConfigById(id);
    return picture && player.FindItem(picture->itemId);
}

static ChangeAvatarResponse ChangeAvatar(StoredPlayer& player, const ChangeAvatarRequest& request) {
    if (!HasPicture(player, request.heroId)) throw Refusal{Error::WRONG_REQUEST};
    player.statistics["avatar"] = request.heroId;
    return {};
}

/// Changes the frame of the player's picture. Frames have to be earned, except for the first.
static ChangeFrameResponse ChangeFrame(StoredPlayer& player, const ChangeFrameRequest& request) {
    const auto* frame = GameConfigManager::configAvatarFrame->GetConfigById(request.frameId);
    if (!frame || (frame->id != 0 && !player.FindItem(frame->itemId))) throw Refusal{Error::WRONG_REQUEST};
    player.statistics["frame"] = request.frameId;
    return {};
}

// --- Frames for the player's picture

/// Adds the frames that the player has reached; returns true if one is new.
static bool UnlockFrames(StoredPlayer& player,
                         const std::function<bool(const ConfigAvatarFrameRecord&)>& isReached) {
    const int before = player.items.Count();
    for (const ConfigAvatarFrameRecord* frame : GameConfigManager::configAvatarFrame->Records())
        if (isReached(*frame) && !player.FindItem(frame->itemId)) player.AddItem(frame->itemId);
    return player.items.Count() > before;
}

/// Returns true if `points` reach the league of a frame. The frame "UI_FRAME_SILVER" 13 needs the league
/// Silver 13.
static bool IsInLeague(const ConfigAvatarFrameRecord& frame, int points) {
    const std::string league = frame.unlockDesc + "_" + std::to_string(frame.unlockValue);
    return std::ranges::any_of(GameConfigManager::configTournament->Records(), [&](const auto* row) {
        return row->tournamentPoint <= points && "UI_FRAME_" + ToUpper(row->name) == league;
    });
}

static const ChangeHandler frames([](const StoredPlayer& before, StoredPlayer& player) {
    const int level = player.Statistic("level"), points = player.Statistic("tournamentPoint");
    if (before.Statistic("level") != level)
        UnlockFrames(player, [&](const auto& frame) {
            return frame.unlockDesc == "UI_FRAME_LEVEL" && frame.unlockValue <= level;
        });
    if (before.Statistic("tournamentPoint") != points && !ComputerPlayers::Is(player))
        UnlockFrames(player, [&](const auto& frame) { return IsInLeague(frame, points); });
});

/// Frames for the best players of past grand tournaments.
static const PeriodicUpdate champions("frames of the grand tournament", DayOf,
                                      [](StoredPlayer& player, GameServer& server) {
                                          if (ComputerPlayers::Is(player)) return;
                                          const auto season = GrandTournamentSeason::Now(server.Players());
                                          const bool isNew = UnlockFrames(player, [&](const auto& frame) {
                                              return frame.unlockDesc == "UI_FRAME_TOURNAMENT" &&
                                                     season.HasPlaced(frame.unlockValue, player.id);
                                          });
                                          if (isNew)
                                              SendMail(player,
                                                       PrivateMail{.title = "UI_GRAND_TOURNAMENT",
                                                                   .body = "UI_MAIL_GRAND_TOURNAMENT_TEXT",
                                                                   .type = MailType::GRAND_TOURNAMENT});
                                      });

static const Answers answers(ChangeName, ChangeAvatar, ChangeFrame);

}  // namespace talvenor::backend

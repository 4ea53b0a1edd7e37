#pragma once

#include <string>

#include "model/pvp/Leaderboards.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

class Image;
struct ClanLeaderboard;

/// A row of a leaderboard: a place, the player or clan that holds it, and what the board counts. The first
/// three wear a medal.
class UILeaderboardComp : public PlayerRow {
public:
    Ref<Image> img_rank;
    Ref<SceneObject> pnlBest;  // behind the first three
    Ref<Label> txt_idx;
    Ref<Label> txt_progress;  // what the board counts, with its icon
    Ref<Image> pnl_league;    // only shown for the tournament
    Ref<Label> txt_league, txt_Custom;

    struct Entry {
        PublicPlayer player;
        std::string position;  // such as "3" or "N/A"
        std::string progress;
        Text custom = {};
    };

    /// Shows an entry with the player's power. In a tournament `progress` holds the points, which decide the
    /// league.
    void LoadData(const Entry& entry, LeaderboardType type);
    /// Shows an entry without the power.
    void LoadDataHOF(const Entry& entry, LeaderboardType type);
    void LoadDataTowerRace(const Entry& entry) { LoadDataHOF(entry, LeaderboardType::TOWER); }
    void LoadDataWorldBoss(const Entry& entry) { LoadData(entry, LeaderboardType::WORLD_BOSS); }
    /// Shows a clan with its conquest points.
    void LoadDataClanWar(const ClanLeaderboard& clan, std::string_view position);
    void LoadDataClanWar(const ClanLeaderboard& clan, int position) {
        LoadDataClanWar(clan, std::to_string(position));
    }

    void OnAvatarClick();

private:
    void ShowPosition(std::string_view position);
    void ShowEntry(const Entry& entry, LeaderboardType type);

    LeaderboardType type_{};
};

}  // namespace talvenor

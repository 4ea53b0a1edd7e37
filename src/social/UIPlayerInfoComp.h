#pragma once

#include "ui/widgets/PlayerRow.h"

namespace talvenor {

class ClientDataPlayer;
class Image;
struct ClanPlayer;

/// A player as a small card: picture, name, and what a screen has to tell of him.
class UIPlayerInfoComp : public PlayerRow {
public:
    // Each card has only the widgets that its screen needs.
    Ref<Label> txt_rank, txt_rank_point, txt_custom, txt_league;
    Ref<Image> img_league;

    void LoadUI(const PublicPlayer& player, int rank = 0, int rankPoint = 0, std::string_view custom = {});
    void LoadUI(ClientDataPlayer& me);
    /// Shows a made-up player.
    void LoadUI_offline();
    /// Shows a player with the league for his tournament points.
    void LoadUILeague(const PublicPlayer& player, int tournamentPoints);
    void LoadWarLog(const ClanPlayer& player, bool isWin, bool isAttack);
    void DisplayNameRank(bool name, bool rank);
};

}  // namespace talvenor

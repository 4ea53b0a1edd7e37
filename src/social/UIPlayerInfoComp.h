#pragma once

#include <vector>

#include "social/profile/PopupProfile.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

class ClientDataPlayer;
class Image;
struct ClanPlayer;

/// A player as a small card: picture, name, and what a screen has to tell of him. A tap on the picture opens
/// the profile.
class UIPlayerInfoComp : public PlayerRow {
public:
    // A card has what its screen needs.
    Ref<Label> txt_rank, txt_rank_point, txt_custom, txt_league;
    Ref<Image> img_league;

    void LoadUI(const PublicPlayer& player, int rank = 0, int rankPoint = 0, std::string_view custom = {});
    void LoadUI(ClientDataPlayer& me);
    /// Somebody made up.
    void LoadUI_offline();
    /// The league that so many tournament points stand for.
    void LoadUILeague(const PublicPlayer& player, int tournamentPoints);
    void LoadWarLog(const ClanPlayer& player, bool isWin, bool isAttack);
    void DisplayNameRank(bool name, bool rank);

    /// The profile of somebody else, with these of its tabs. Nobody is behind "bot".
    static void ShowProfile(const Text& playerId, std::vector<PopupProfile::Tab> tabs,
                            bool getsArena = false);
};

}  // namespace talvenor

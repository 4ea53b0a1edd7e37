#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Label;

/// Links to the news, and to the game's pages on other sites.
class PopupCommunity : public UIDialog {
public:
    Ref<Label> txtNone;

    void OnClickedNews();
    void OnClickedVisitFB();
    void OnClickedVisitYoutube();
    void OnClickedVisitDiscord();
    void OnClickedVisitTwitter();
    void OnClickedVisitInstagram();
    void OnClickedVisitReddit();

    /// Tells the server that the player has visited a page. `type` is one of the constants of
    /// JoinCommunityRequest.
    static void RequestJoinCommunity(int type);

    void Shown() override;
};

}  // namespace talvenor

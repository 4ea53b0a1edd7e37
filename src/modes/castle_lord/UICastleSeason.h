#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Button;
class CountTimerComp;
class Label;

/// The castles on the world map: one in each chapter, and a bar with countdown, tickets, rewards and store.
class UICastleSeason : public Component {
public:
    Ref<CountTimerComp> txtCastleInfo;
    Ref<Button> btnTicket, btnReward, btnStore;

    /// Shows the castles beside their chapters if a season is running. `chapters` is null if the map
    /// shouldn't show castles.
    void Show(const Ref<SceneObject>& chapters);
    /// Opens the castle of a chapter, whether it is the player's own or not.
    static void OpenCastle(int chapter);

    void OnClickedBuyTicket();
    void OnClickedReward();
    void OnClickedStore();
    void OnClickedLeaderboard();

    void OnCreated() override;

private:
    void ShowTickets();
    void ShowAgain() { Show(chapters_); }

    Ref<SceneObject> chapters_;
};

}  // namespace talvenor

#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Button;
class CountTimerComp;
class Label;

/// What the world map has for the lords of castles: a castle in each chapter, and a bar with all around them.
class UICastleSeason : public Component {
public:
    Ref<CountTimerComp> txtCastleInfo;
    Ref<Button> btnTicket, btnReward, btnStore;

    /// Null for who hasn't come far enough. The castles stand only while a season runs.
    void Show(const Ref<SceneObject>& chapters);
    /// That of a chapter: the player's own, or somebody else's.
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

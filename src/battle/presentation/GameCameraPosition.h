#pragma once

#include <vector>

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

class Box;

/// Moves the battle's camera to what matters: the teams while they are set up, the fight, and the way into
/// the next chapter. During a fight it only turns and zooms, to follow the remaining units. It sits on the
/// camera itself, because the camera's parent shakes.
class GameCameraPosition : public Component {
public:
    Vector3 posInSetupTeam{0}, posInBattle{0}, posInChangeChapter{0};  // in the world
    Vector3 posOnInit{0};                                              // in the menu
    float fieldOfView = 60;        // at 9:16; other screens show at least as much from side to side
    bool showsTiles = false;       // a matrix is open, which needs more room than the menu's fight
    std::vector<Ref<Box>> panels;  // at the upper and lower end; a fight is seen between those that show

    /// Returns this component of the main camera, or an empty reference.
    static Ref<GameCameraPosition> Current();
    /// Halts the game for an instant, and zooms in on a place. Does nothing if that has just happened, or if
    /// the player has turned off shakes.
    void ZoomInBriefly(Vector3 place);
    /// What the panels leave free, as shares of the height.
    struct Room {
        float low, high;
    };
    Room RoomBetweenPanels() const;

    void OnCreated() override;
    void OnLateFrame() override;

private:
    /// What the camera shows of its whole view: the middle, in units of its depth, and how much closer it is.
    struct CloseUp {
        Vector2 middle{0, 0};
        float zoom = 1, taller = 1;
        float reach = 0;    // how far all units reach to the left and right of the middle
        float lowest = -1;  // with a lower middle, the upper panels would hide units
    };
    float Spread() const;
    CloseUp AtRest() const;
    CloseUp Fight(Vector2 half) const;
    void Return() { Jump(posOnInit); }
    void OnPreparePhase() { Glide(posInBattle); }
    void OnShowPopupSetupTeam() { Jump(posInSetupTeam); }
    bool IsAtSetup() const;
    void OnBeginChangeNextChapter() { Glide(posInChangeChapter); }
    void OnCompletedLoadNewMap() { Glide(posOnInit); }
    void Jump(Vector3 place);
    void Glide(Vector3 place);
    Vector3 FromRest(Vector3 place) const;

    CloseUp closeUp_;
    Vector3 zoomTarget_{0};
    double zoomedAt_ = -99;
};

}  // namespace talvenor

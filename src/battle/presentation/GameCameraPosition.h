#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

/// Takes the battle's camera to where the game is: to the teams while they are set up, to the fight, to the
/// way into the next chapter. During a fight it closes in on those who are left, by lens and direction alone.
/// Sits on the camera itself, since what carries it shakes.
class GameCameraPosition : public Component {
public:
    Vector3 posInSetupTeam{0}, posInBattle{0}, posInChangeChapter{0};  // in the world
    Vector3 posOnInit{0};                                              // in the menu
    float fieldOfView = 60;   // at 9:16; other screens show as much from side to side, or a little more
    bool showsTiles = false;  // of a matrix, which take more room than the few who fight in the menu

    void OnCreated() override;
    void OnLateFrame() override;

private:
    /// What the camera shows of its whole view: the middle, in units of its depth, and how much closer it is.
    struct CloseUp {
        Vector2 middle{0, 0};
        float zoom = 1, taller = 1;
    };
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

    CloseUp closeUp_;
};

}  // namespace talvenor

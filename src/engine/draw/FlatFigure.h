#pragma once

#include <optional>
#include <string>

#include "engine/core/Ref.h"
#include "engine/draw/Material.h"
#include "engine/time/Clock.h"

namespace talvenor {

class FigureLook;
struct ScreenPoint;

/// The posture of a figure at one moment.
struct FigurePose {
    /// The arms' angle at rest. Pictures show them like this, because pictures that aren't rotated are drawn
    /// faster.
    static constexpr float kRest = 28;  // degrees from hanging down

    enum class Kind : uint8_t { Rest, Move, Attack, Cast, Stun, Victory, Beaten, Dead } kind = Kind::Rest;
    float stride = 0;  // how far the feet are apart, and which is in front
    float spread = 0;  // how far the feet are moved apart without turning the legs, which is drawn faster
    float arm = kRest, otherArm = -kRest;
    float swing = 0;  // how far a sword or a hammer strikes, in degrees forward
    float lean = 0;   // of the upper body, degrees forward
    float fall = 0;   // of the whole body
    float kneel = 0;  // 1: on its knees
    float bow = 0;    // 1: with hanging head
    float hop = 0;
    float breath = 0;
    float alpha = 1;
    bool areEyesClosed = false;
};

/// A small painted figure that replaces a missing model. The FigureLook for its title determines how it
/// looks. The object's animator determines what it does: breathe, walk, attack, cast a spell or fall.
class FlatFigure : public Renderer {
public:
    std::string title;
    float height = 2;
    float lift = 0;                             // how high it is above the ground, where its shadow stays
    static constexpr float kSeenHeight = 0.5f;  // heights look shorter, because the camera looks from above
    Vector3 tremble{0};                         // offset of the picture; the drawing order stays the same
    float alpha = 1;
    float light = 1;         // less than 1: it stands in the dark
    bool isStone = false;    // grey and still
    Color ring{0, 0, 0, 0};  // colour around its feet and its outline, to tell whose it is

    FlatFigure() { depthOffset = 0.05f; }
    /// Lets the figure light up and flinch for an instant, because it was hit. The strongest hit has 1.
    void Flinch(float strength) { flinch_ = strength, flinchedAt_ = Clock::Time(); }
    void Draw(Painter& painter, const Camera* camera) override;
    /// Returns where a point above the ground appears on the screen, so that it fits the figures. Figures
    /// stand upright on the screen, so their chests, at a height of 1, are drawn higher than other things at
    /// that height. Heights below `lowest` count as `lowest`.
    static std::optional<ScreenPoint> ScreenPointAbove(Vector3 world, const Camera* camera, float lowest = 0);
    /// Returns -1 if a figure that faces this way looks to the left, or else 1.
    static float SideOf(Vector3 forward, const Camera* camera);
    /// Returns how high the figure's top appears above its place, in units of the world.
    float Top();
    /// Returns how high a point has to be so that ScreenPointAbove finds it at the figure's top.
    float HeightOfTop() { return 1 + (Top() - kChest) / kSeenHeight; }
    /// Returns how large its hero is, compared with others.
    float Size();

private:
    static constexpr float kChest = 1.1f;  // where a height of 1 is seen

    const FigureLook* Look();
    FigurePose Pose();

    std::string lookTitle_;  // the title that the look is for
    Ref<FigureLook> look_;
    FigurePose pose_, previousPose_;  // the pose that is seen, and the one that it blends from
    double changed_ = 0;              // when this blending began
    float fade_ = 0;                  // how many seconds it takes
    int playCount_ = 0;               // Animator::PlayCount() of the pose
    float side_ = 1;                  // -1: it looks to the left
    double lastFacedSideAt_ = -1;     // when it last looked to this side
    float flinch_ = 0;                // how strong the last hit was
    double flinchedAt_ = -1;          // when that was
};

}  // namespace talvenor

#pragma once

#include <optional>
#include <string>

#include "engine/core/Ref.h"
#include "engine/draw/Material.h"

namespace talvenor {

class FigureLook;
struct Spot;

/// How a figure holds itself at a moment.
struct FigurePose {
    /// How far arms are from the body at rest. Pictures that aren't turned are drawn faster.
    static constexpr float kRest = 28;  // degrees from hanging down

    enum class Kind : uint8_t { Rest, Move, Attack, Cast, Stun, Victory, Dead } kind = Kind::Rest;
    float stride = 0;  // how far the feet are apart, and which is in front
    float arm = kRest, otherArm = -kRest;
    float lean = 0;  // of the upper body, degrees forward
    float fall = 0;  // of the whole body
    float hop = 0;
    float breath = 0;
    float alpha = 1;
};

/// Stands in for a model that does not exist: a little person who looks as the FigureLook of its title says,
/// and breathes, walks, strikes, casts and falls as the animator of the object says.
class FlatFigure : public Renderer {
public:
    std::string title;
    float height = 2;
    // Whatever happens to it:
    float lift = 0;                             // of its place above the ground, where its shadow stays
    static constexpr float kSeenHeight = 0.5f;  // the share of it that is seen, from above as it is
    Vector3 tremble{0};                         // beside its place, by which alone it covers others
    float alpha = 1;
    bool isStone = false;    // grey and still
    Color ring{0, 0, 0, 0};  // around its feet and, as a line, around all of it, to tell whose it is

    FlatFigure() { stepsBack = 0.05f; }
    void Draw(Painter& painter, const Camera* camera) override;
    /// Where something above the ground is seen beside figures. They stand upright on the screen, so their
    /// chests, at 1, are higher there than in the world. What is lower than `lowest` is seen there.
    static std::optional<Spot> SpotAbove(Vector3 world, const Camera* camera, float lowest = 0);
    /// How far it reaches above its place, in units of the world as they are seen there.
    float Top();

private:
    const FigureLook* Look();
    FigurePose Pose();

    std::string known_;  // the title that the look is for
    Ref<FigureLook> look_;
    FigurePose pose_, last_;  // as it is seen, and as it was when that began to change
    double changed_ = 0;      // when
    float fade_ = 0;          // in how many seconds it changes
    int begun_ = 0;           // which state of the animator it was
    float side_ = 1;          // -1: it looks to the left
    double turned_ = -1;      // when it was last seen to look where it looks now
};

}  // namespace talvenor

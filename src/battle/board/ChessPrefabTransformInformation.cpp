/*
 * Supplies a unit's model with anchor points and lets its look be changed and undone. OnCreated
 * fills in missing points and records the first textures and shadow colours. Two separate
 * mechanisms build on this: the texture and shadow methods edit the recorded materials in place,
 * while CHangeMaterial swaps whole materials and Revert puts the cached ones back. Without a
 * display no renderers are collected, so both have nothing to work on.
 */
#include "battle/board/ChessPrefabTransformInformation.h"

#include "battle/BattleSignals.h"
#include "battle/units/BaseCharacter.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

DESCRIBE(ChessPrefabTransformInformation,
         MEMBERS(LocalPosition, LocalRotation, LocalRotationOpposite, LocalScale,
                 LocalRotationInChessPieceInfo, LocalScaleInShop, LocalScaleInBoard, LocalScaleInBench,
                 LocalScaleInDrag, LocalScaleInChessPieceInfo, shootTransform, LocalPosInHeroInfo,
                 LocalRotationInHeroInfo, LocalScaleInHeroInfo, shadowScale, LocalPosInTower,
                 LocalRotationInTower, LocalScaleInTower, Head, Hips, LeftHand, RightHand, DummyAboveAHead,
                 OffsetHead, OffsetHips, ShootPosition, Spine_));

namespace {
constexpr const char* kShadow = "_ShadowColor";
}

// The point is a child of the model and so moves with it. Its offsets run along fixed axes,
// whatever the model's rotation is at that moment.
Ref<SceneObject> ChessPrefabTransformInformation::Point(std::string_view name, float height, float aside) {
    Ref<SceneObject> point = SceneObject::Create(name, &Owner());
    point->transform.SetPosition(GetTransform().Position() + kUp * height + kRight * aside);
    return point;
}

void ChessPrefabTransformInformation::OnCreated() {
    constexpr float kReach = 0.4f;  // how far the hands are from the middle
    if (!Head) Head = Point("Head", OffsetHead);
    if (!DummyAboveAHead) DummyAboveAHead = Point("DummyAboveAHead", 2);
    if (!shootTransform) shootTransform = Point("shootTransform", ShootPosition);
    if (!Hips) Hips = Point("Hips", OffsetHips);
    // With the default values the hands are at a height of 1.2, each 0.4 from the middle.
    if (!LeftHand) LeftHand = Point("LeftHand", OffsetHips, -kReach);
    if (!RightHand) RightHand = Point("RightHand", OffsetHips, kReach);
    if (!PlatformUtils::IsHeadless()) {
        renders = Owner().GetAllInChildren<Renderer>(true);
        for (const Ref<Renderer>& render : renders)
            if (!render->OwnMaterial().texture.empty())
                originals_.push_back(
                    {render->material, render->material->texture, render->material->GetColor(kShadow)});
    }
    const Ref<SceneObject> unit = Owner().Parent();
    const BaseCharacter* character = unit ? unit->Get<BaseCharacter>() : nullptr;
    // A model that isn't directly under a unit of a battle, such as one merely on show, doesn't
    // listen for the phases.
    if (!character || !character->GameManager) return;
    isListening_ = true;
    using Me = ChessPrefabTransformInformation;
    Messages::Listen<&Me::ResetTexture>(MessageType::OnPreparePhase, MessageType::OnPrepareTestHeroPhase,
                                        this);
}

void ChessPrefabTransformInformation::OnDestroyed() {
    // Removes the listeners only if OnCreated got as far as adding them.
    if (!isListening_) return;
    using Me = ChessPrefabTransformInformation;
    Messages::StopListening<&Me::ResetTexture>(MessageType::OnPreparePhase,
                                               MessageType::OnPrepareTestHeroPhase, this);
}

float ChessPrefabTransformInformation::GetLocalScale(int mode) const {
    switch (mode) {
        case SHOP:
            return LocalScaleInShop;
        case BENCH:
            return LocalScaleInBench;
        case DRAG:
            return LocalScaleInDrag;
        case CHESSPIECE:
            return LocalScaleInChessPieceInfo;
        // BOARD and unknown modes both end here.
        default:
            return LocalScaleInBoard;
    }
}

Ref<SceneObject> ChessPrefabTransformInformation::Spine() const {
    return Spine_ ? Spine_ : Ref<SceneObject>(&Owner());
}

// If the point is missing, its place is estimated from the model: with an offset of 1.7, a head is
// 1.7 above the model's position.
static Vector3 PlaceOf(const Ref<SceneObject>& point, const Component& model, float height) {
    return point ? point->transform.Position() : model.GetTransform().Position() + kUp * height;
}
Vector3 ChessPrefabTransformInformation::GetShootPosition() const {
    return PlaceOf(shootTransform, *this, ShootPosition);
}
Vector3 ChessPrefabTransformInformation::GetHeadPosition() const { return PlaceOf(Head, *this, OffsetHead); }
Vector3 ChessPrefabTransformInformation::GetHipsPosition() const { return PlaceOf(Hips, *this, OffsetHips); }

void ChessPrefabTransformInformation::ResetTexture() {
    // Edits the recorded materials, not what the parts wear now. While a part wears a copy from
    // CHangeMaterial, the change shows only after Revert.
    for (Original& original : originals_) original.material->texture = original.texture;
}
void ChessPrefabTransformInformation::SetStoneTexture() {
    for (Original& original : originals_) original.material->texture = "stone-gaze-texture";
}
void ChessPrefabTransformInformation::HideShadow() {
    for (Original& original : originals_) original.material->colors[kShadow] = Color{0, 0, 0, 0};
}
void ChessPrefabTransformInformation::ShowShadow() {
    for (Original& original : originals_) original.material->colors[kShadow] = original.shadow;
}

// Adds one entry per renderer, null for a missing one, so that the indices of both lists match. It
// appends without clearing: with three parts and two changes, entries 0 to 2 are the first
// materials and 3 to 5 those of the first change.
void ChessPrefabTransformInformation::CacheMaterials() {
    for (const Ref<Renderer>& render : renders) cacheMaterials.push_back(render ? render->material : nullptr);
}

void ChessPrefabTransformInformation::CHangeMaterial(const std::shared_ptr<Material>& changed,
                                                     bool isDiffModel) {
    CacheMaterials();
    if (!renders.empty()) {
        matCurrent = changed->name;
        // Each part gets its own copy, so a later edit of one part's material doesn't affect the
        // others or `changed`.
        for (const Ref<Renderer>& render : renders)
            if (render) render->material = std::make_shared<Material>(*changed);
    }
    if (isDiffModel) {
        // Drops the older materials and caches the new ones, which thereby become what Revert
        // restores.
        cacheMaterials.clear();
        CacheMaterials();
    }
}

void ChessPrefabTransformInformation::Revert() {
    if (cacheMaterials.empty()) return;
    // Reads just the first entries, one per renderer, so after several changes it returns to the
    // oldest cached look, not to the one before.
    for (size_t i = 0; i < renders.size(); ++i)
        if (renders[i]) renders[i]->material = cacheMaterials[i];
}
void ChessPrefabTransformInformation::Revert(const Material& material) {
    // Compares by part of the name: "Ice" matches a current material called "IceCopy". The name
    // isn't cleared by Revert, so a repeated call restores the same materials once more.
    if (!matCurrent.empty() && matCurrent.find(material.name) != std::string::npos) Revert();
}
bool ChessPrefabTransformInformation::RemoveMaterial(const Material& changed) {
    // Goes by what the parts wear now, unlike Revert(material), which goes by the last name set.
    // One match is enough to restore all parts.
    for (const Ref<Renderer>& render : renders)
        if (render && render->material && render->material->name.find(changed.name) != std::string::npos) {
            Revert();
            return true;
        }
    return false;
}

}  // namespace talvenor

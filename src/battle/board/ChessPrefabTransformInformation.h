#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

class Material;
class Renderer;
class SceneObject;

/// A component on the model of every unit. It holds the model's size and rotation for each place where it is
/// shown, the points that effects and projectiles start from, and the materials, so that they can be changed
/// and restored.
class ChessPrefabTransformInformation : public Component {
public:
    enum ScaleMode { SHOP = 1, BOARD = 2, BENCH = 3, DRAG = 4, CHESSPIECE = 5 };

    Vector3 LocalPosition{0}, LocalRotation{25, 0, 0}, LocalRotationOpposite{-25, 180, 0};
    float LocalScale = 1;
    Vector3 LocalRotationInChessPieceInfo{25, 0, 0};
    float LocalScaleInShop = 1, LocalScaleInBoard = 1.5f, LocalScaleInBench = 2, LocalScaleInDrag = 1,
          LocalScaleInChessPieceInfo = 1;
    Vector3 LocalPosInHeroInfo{0, 0, -300}, LocalRotationInHeroInfo{0, 180, 0};
    float LocalScaleInHeroInfo = 1;
    float shadowScale = 1;
    Vector3 LocalPosInTower{0}, LocalRotationInTower{0, 180, 0};
    float LocalScaleInTower = 1;

    // Points of the model. Missing points are created, most of them at the heights below.
    Ref<SceneObject> shootTransform, Head, Hips, LeftHand, RightHand, DummyAboveAHead;
    float OffsetHead = 1.7f, OffsetHips = 1.2f, ShootPosition = 1.3f;
    Ref<SceneObject> Spine_;  // null: the model itself

    void OnCreated() override;
    void OnEnabled() override { ResetTexture(); }
    void OnDestroyed() override;

    float GetLocalScale(int mode) const;
    Ref<SceneObject> Spine() const;
    Vector3 GetShootPosition() const;
    Vector3 GetHeadPosition() const;
    Vector3 GetHipsPosition() const;

    // --- Its materials; a battle without a display has none
    void ResetTexture();
    void SetStoneTexture();
    void HideShadow();
    void ShowShadow();
    /// Gives every part a copy of a material. With `isDiffModel`, Revert restores this one from now on.
    void CHangeMaterial(const std::shared_ptr<Material>& changed, bool isDiffModel);
    void Revert();
    /// Calls Revert() if this material is the newest one.
    void Revert(const Material& material);
    bool RemoveMaterial(const Material& changed);

private:
    struct Original {  // a material as the model came with it
        std::shared_ptr<Material> material;
        std::string texture;
        Color shadow;
    };
    Ref<SceneObject> Point(std::string_view name, float height, float aside = 0);
    void CacheMaterials();

    std::vector<Ref<Renderer>> renders;
    std::vector<Original> originals_;
    std::vector<std::shared_ptr<Material>> cacheMaterials;
    std::string matCurrent;
    bool isListening_ = false;
};

}  // namespace talvenor

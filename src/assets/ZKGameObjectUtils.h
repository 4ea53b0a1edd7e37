#pragma once

#include <span>
#include <string_view>

#include "engine/scene/Templates.h"

namespace talvenor {

class Image;
class Picture;

/// What screens do all the time: copies of templates, children by the dozen, and the pictures by which
/// players know each other.
struct ZKGameObjectUtils {
    // Copies stand at their parent's place, unturned. Empty when there is no such template.

    /// Active, whatever the template is.
    static Ref<SceneObject> LoadGameObject(const Ref<SceneObject>& parent, const Ref<SceneObject>& original,
                                           bool resetScale);
    static Ref<SceneObject> LoadGameObject(const Ref<SceneObject>& original, bool resetScale) {
        return LoadGameObject(nullptr, original, resetScale);
    }
    /// As large as the template, whatever the parent's scale, and only active when the template is.
    static Ref<SceneObject> LoadGameObject(const Ref<SceneObject>& parent, std::string_view path,
                                           bool resetScale);
    static Ref<SceneObject> LoadGameObject(std::string_view path, bool resetScale) {
        return LoadGameObject(nullptr, path, resetScale);
    }
    static Ref<SceneObject> AddChild(const Ref<SceneObject>& parent, std::string_view name);
    /// At the parent's place, unturned, at its plain size and active.
    static void SetGameObjectParent(const Ref<SceneObject>& g, const Ref<SceneObject>& parent);

    /// They are gone from the parent at once.
    static void ClearAllChild(const Ref<SceneObject>& parent);
    static void SetActiveAllChild(const Ref<SceneObject>& parent, bool active);
    static void SetLayerRecursively(const Ref<SceneObject>& go, int layer) { go->SetLayerOfAll(layer); }

    // The search begins above the object.

    template <class T>
    static T* FindComponentInParent(const Ref<SceneObject>& child) {
        Ref<SceneObject> parent = child->Parent();
        return parent ? parent->GetInParents<T>() : nullptr;
    }
    static Ref<SceneObject> FindParentWithTag(const Ref<SceneObject>& childObject, std::string_view tag) {
        return FindParentContainTags(childObject, std::span(&tag, 1));
    }
    static Ref<SceneObject> FindParentContainTags(const Ref<SceneObject>& childObject,
                                                  std::span<const std::string_view> tags);
    static Ref<SceneObject> FindChildWithName(const Ref<SceneObject>& parent, std::string_view childName);

    /// A template that is missing is logged, the others are not.
    static Ref<SceneObject> LoadPrefab(std::string_view path);
    static std::shared_ptr<const Picture> LoadTexture(std::string_view path);
    static std::shared_ptr<const TextAsset> LoadTextAsset(std::string_view path);

    /// A player's picture; for the ids see SpriteResource::GetSpriteAvatar. An unknown one changes nothing.
    static void SetHeroAvatarSprite(Image& avatarImg, int avatarId);
    /// The frame around it. Its effect becomes the image's first child, so the image has no others.
    static void SetupUserFrame(Image& frame, int frameId, bool isSetupEffect = false);
    /// The badge on the frame; hidden for frames that stand for no division.
    static void SetUserFrameDivison(Image& imgDivision, int frameId);
};

}  // namespace talvenor

#pragma once

#include <span>
#include <string_view>

#include "engine/scene/Templates.h"

namespace talvenor {

class Image;
class Picture;

/// Helpers for scene objects, and for showing players' avatars and frames.
struct ZKGameObjectUtils {
    // LoadGameObject puts the copy at its parent's place, without rotation. It returns an empty reference if
    // there is no such template.

    /// Copies a template. The copy is active, even if the template isn't.
    static Ref<SceneObject> LoadGameObject(const Ref<SceneObject>& parent, const Ref<SceneObject>& original,
                                           bool resetScale);
    static Ref<SceneObject> LoadGameObject(const Ref<SceneObject>& original, bool resetScale) {
        return LoadGameObject(nullptr, original, resetScale);
    }
    /// Copies the template with this path. The copy is active only if the template is. Without `resetScale`
    /// it keeps the template's size in the world, whatever the parent's scale is.
    static Ref<SceneObject> LoadGameObject(const Ref<SceneObject>& parent, std::string_view path,
                                           bool resetScale);
    static Ref<SceneObject> LoadGameObject(std::string_view path, bool resetScale) {
        return LoadGameObject(nullptr, path, resetScale);
    }
    /// Puts an object below a parent: at its place, unrotated, with scale 1 and active.
    static void SetGameObjectParent(const Ref<SceneObject>& g, const Ref<SceneObject>& parent);

    /// Returns the nearest parent that has one of the tags. The object itself doesn't count.
    static Ref<SceneObject> FindParentContainTags(const Ref<SceneObject>& childObject,
                                                  std::span<const std::string_view> tags);

    /// Returns the template with this path. Logs an error if there is none.
    static Ref<SceneObject> LoadPrefab(std::string_view path);

    /// Shows a player's avatar; SpriteResource::GetSpriteAvatar explains the ids, and 0 is the same as 1.
    /// An unknown id changes nothing.
    static void SetHeroAvatarSprite(Image& avatarImg, int avatarId);
    /// Shows the frame around a player's avatar. Its effect becomes the image's first child, so the image
    /// must not have other children.
    static void SetupUserFrame(Image& frame, int frameId, bool isSetupEffect = false);
    /// Shows the badge of the division that the frame stands for. Hides the image if there is none.
    static void SetUserFrameDivison(Image& imgDivision, int frameId);
};

}  // namespace talvenor

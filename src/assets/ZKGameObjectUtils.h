#pragma once

#include <span>
#include <string_view>

#include "engine/scene/Templates.h"

namespace talvenor {

class Image;
class Picture;

/// Helpers that screens need all the time: copies of templates, and the pictures by which players know each
/// other.
struct ZKGameObjectUtils {
    // Copies are at their parent's place, unrotated. Empty if there is no such template.

    /// The copy is active, even if the template isn't.
    static Ref<SceneObject> LoadGameObject(const Ref<SceneObject>& parent, const Ref<SceneObject>& original,
                                           bool resetScale);
    static Ref<SceneObject> LoadGameObject(const Ref<SceneObject>& original, bool resetScale) {
        return LoadGameObject(nullptr, original, resetScale);
    }
    /// Loads the template by its path. The copy is only active if the template is. Without `resetScale` it
    /// keeps the template's size, whatever the parent's scale.
    static Ref<SceneObject> LoadGameObject(const Ref<SceneObject>& parent, std::string_view path,
                                           bool resetScale);
    static Ref<SceneObject> LoadGameObject(std::string_view path, bool resetScale) {
        return LoadGameObject(nullptr, path, resetScale);
    }
    /// Puts an object below a parent: at its place, unrotated, with scale 1 and active.
    static void SetGameObjectParent(const Ref<SceneObject>& g, const Ref<SceneObject>& parent);

    /// Searches only above the object.
    static Ref<SceneObject> FindParentContainTags(const Ref<SceneObject>& childObject,
                                                  std::span<const std::string_view> tags);

    /// Finds a template; logs an error if there is none.
    static Ref<SceneObject> LoadPrefab(std::string_view path);

    /// A player's picture; for the ids see SpriteResource::GetSpriteAvatar. An unknown one changes nothing.
    static void SetHeroAvatarSprite(Image& avatarImg, int avatarId);
    /// The frame around it. Its effect becomes the image's first child, so the image must not have others.
    static void SetupUserFrame(Image& frame, int frameId, bool isSetupEffect = false);
    /// The badge on the frame; hidden for frames that stand for no division.
    static void SetUserFrameDivison(Image& imgDivision, int frameId);
};

}  // namespace talvenor

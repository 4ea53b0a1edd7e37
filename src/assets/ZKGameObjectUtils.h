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
    /// At the parent's place, unturned, at its plain size and active.
    static void SetGameObjectParent(const Ref<SceneObject>& g, const Ref<SceneObject>& parent);

    /// The search begins above the object.
    static Ref<SceneObject> FindParentContainTags(const Ref<SceneObject>& childObject,
                                                  std::span<const std::string_view> tags);

    /// A template that is missing is logged, the others are not.
    static Ref<SceneObject> LoadPrefab(std::string_view path);

    /// A player's picture; for the ids see SpriteResource::GetSpriteAvatar. An unknown one changes nothing.
    static void SetHeroAvatarSprite(Image& avatarImg, int avatarId);
    /// The frame around it. Its effect becomes the image's first child, so the image has no others.
    static void SetupUserFrame(Image& frame, int frameId, bool isSetupEffect = false);
    /// The badge on the frame; hidden for frames that stand for no division.
    static void SetUserFrameDivison(Image& imgDivision, int frameId);
};

}  // namespace talvenor

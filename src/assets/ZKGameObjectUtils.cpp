#include "assets/ZKGameObjectUtils.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "engine/core/Log.h"
#include "engine/draw/Picture.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "model/config/ConfigAvatar.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {
namespace {

void ResetPlace(const Ref<SceneObject>& object) {
    object->transform.SetLocalPosition(kOrigin);
    object->transform.SetLocalRotation(kNoRotation);
}

}  // namespace

Ref<SceneObject> ZKGameObjectUtils::LoadGameObject(const Ref<SceneObject>& parent,
                                                   const Ref<SceneObject>& original, bool resetScale) {
    if (!original) return nullptr;
    Ref<SceneObject> copy = SceneObject::Copy(original, parent);
    ResetPlace(copy);
    if (resetScale) copy->transform.SetLocalScale(Vector3(1));
    copy->SetActive(true);
    return copy;
}

Ref<SceneObject> ZKGameObjectUtils::LoadGameObject(const Ref<SceneObject>& parent, std::string_view path,
                                                   bool resetScale) {
    Ref<SceneObject> original = LoadPrefab(path);
    if (!original) return nullptr;
    Ref<SceneObject> copy = SceneObject::Copy(original);
    copy->SetParent(parent);
    ResetPlace(copy);
    if (resetScale) copy->transform.SetLocalScale(Vector3(1));
    return copy;
}

void ZKGameObjectUtils::SetGameObjectParent(const Ref<SceneObject>& g, const Ref<SceneObject>& parent) {
    g->SetParent(parent);
    ResetPlace(g);
    g->transform.SetLocalScale(Vector3(1));
    g->SetActive(true);
}

Ref<SceneObject> ZKGameObjectUtils::FindParentContainTags(const Ref<SceneObject>& childObject,
                                                          std::span<const std::string_view> tags) {
    Ref<SceneObject> at = childObject->Parent();
    while (at && std::ranges::find(tags, at->tag) == tags.end()) at = at->Parent();
    return at;
}

Ref<SceneObject> ZKGameObjectUtils::LoadPrefab(std::string_view path) {
    Ref<SceneObject> original = Resources::Load<SceneObject>(path);
    if (!original) LogError("Cannot load prefab {}", path);
    return original;
}

void ZKGameObjectUtils::SetHeroAvatarSprite(Image& avatarImg, int avatarId) {
    if (avatarId == 0) avatarId = 1;
    if (const std::string* name = SpriteResource::GetAvatarName(avatarId))
        avatarImg.SetPicture(SpriteResource::GetSprite(*name));
    else if (avatarId > 1000)
        LogError("Null config avatar with avatarId: {}", avatarId);
}

void ZKGameObjectUtils::SetupUserFrame(Image& frame, int frameId, bool isSetupEffect) {
    const ConfigAvatarFrameRecord* record = GameConfigManager::configAvatarFrame->GetConfigById(frameId);
    frame.SetPicture(SpriteResource::GetAvatarFrame(record ? record->icon : ""));
    if (Ref<SceneObject> old = frame.Owner().Child(0)) SpriteResource::ReturnEffect(old);
    if (!isSetupEffect || !record || record->effect.empty()) return;
    Ref<SceneObject> effect = SpriteResource::GetEffect(record->effect);
    if (!effect) return;
    SetGameObjectParent(effect, &frame.Owner());
    effect->Get<Box>()->SetSize(frame.GetBox().Size());
}

void ZKGameObjectUtils::SetUserFrameDivison(Image& imgDivision, int frameId) {
    int division = GameConfigManager::configAvatarFrame->GetConfigDivisonById(frameId);
    PictureRef badge = SpriteResource::GetAvatarDivision(division);
    imgDivision.SetPicture(badge);
    imgDivision.Owner().SetActive(badge != nullptr);
}

}  // namespace talvenor

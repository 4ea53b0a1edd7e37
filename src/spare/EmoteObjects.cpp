/*
 * Holds two independent components: one fills a holder with the emote of a given id, and the other
 * shows or hides an object by its height.
 */
#include "spare/EmoteObjects.h"

#include "engine/describe/Describe.h"
#include "model/config/ConfigEmote.h"
#include "model/config/GameConfigManager.h"
#include "spare/SpriteNames.h"

namespace talvenor {

DESCRIBE(EmoteChatItem, MEMBERS(emoteHolder));
DESCRIBE(EmoteMaskingComp, MEMBERS(upperMask, lowerMask, maskingObject));

void EmoteChatItem::Init(int id) {
    emoteId_ = id;
    while (emoteHolder->ChildCount() > 0) SpriteResource::ReturnEffect(emoteHolder->Child(0));
    const auto* record = GameConfigManager::configEmote->GetConfigById(id);
    const Ref<SceneObject> emote = record ? SpriteNames::GetEmote(record->icon) : nullptr;
    // The old emote has already been returned by now, so an id without a record or an emote leaves
    // the holder empty.
    if (!emote) return;
    emote->SetParent(emoteHolder, false);
    emote->transform.SetLocalPosition({0, 0, 0});
    emote->transform.SetLocalScale({1, 1, 1});
    emote->SetActive(true);
}

void EmoteMaskingComp::OnFixedStep() {
    if (!maskingObject) return;
    const auto heightOf = [](const Ref<SceneObject>& object) { return object->transform.Position().y; };
    const float height = heightOf(&Owner());
    // The marks themselves count as inside: with the upper one at 10 and the lower at 4, heights
    // from 4 to 10 are shown.
    maskingObject->SetActive((!upperMask || height <= heightOf(upperMask)) &&
                             (!lowerMask || height >= heightOf(lowerMask)));
}

}  // namespace talvenor

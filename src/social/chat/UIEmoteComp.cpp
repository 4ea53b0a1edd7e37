#include "social/chat/UIEmoteComp.h"

#include "engine/describe/Describe.h"
#include "engine/ui/Image.h"

namespace talvenor {

DESCRIBE(UIEmoteComp, MEMBERS(emoteImage), Operation<&Self::OnEmoteItemClick>());

void UIEmoteComp::InitEmote(int id, const std::shared_ptr<const Picture>& emoteSprite,
                            std::function<void(int)> onEmoteClick) {
    emote = id;
    emoteImage->SetPicture(emoteSprite);
    onEmoteClick_ = std::move(onEmoteClick);
}

void UIEmoteComp::OnEmoteItemClick() {
    if (onEmoteClick_) onEmoteClick_(emote);
}

}  // namespace talvenor

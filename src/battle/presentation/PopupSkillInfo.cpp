#include "battle/presentation/PopupSkillInfo.h"

#include <vector>

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"

namespace talvenor {

DESCRIBE(PopupSkillInfo, Extends<UIDialog>(), MEMBERS(Sign, txt_AbilityName, txt_contentLv1, txt_SubLv));

void PopupSkillInfo::Shown() {
    if (useMockupData) param_ = {"AresUltimate", 0, ItemRarity::Epic, 2};
    Sign->SetPicture(SpriteResource::GetAbilitySprite(param_.SkillName));
    struct Level {
        std::string text, sign;
    };
    std::vector<Level> further;
    const auto line = [&](int level, int heroLevel, std::string text) {
        const int now = param_.CurrentSkillLevel;
        // The first level stands on the lighter card, where red would be hard to read.
        const char* noteColor = level == 1 ? " <color=#ffd75e>" : " <color=#f24337>";
        if (now < level) text += noteColor + Translate("UI_UNLOCK_AT_LEVEL", heroLevel) + "</color>";
        if (level == 1) return text;
        if (level >= now) text = (level == now ? "<color=#80f5ff>" : "<color=#8e7f67>") + text + "</color>";
        further.push_back({text, level <= now ? "Icons/check" : "Icons/lock"});
        return text;
    };
    const UISkillInfoComp::Texts texts = UISkillInfoComp::Describe(param_, line);
    txt_AbilityName->SetText(texts.name);
    txt_contentLv1->SetText(texts.first);
    txt_SubLv->SetActive(!further.empty());
    Rows(txt_SubLv, further.size(), [&](int i, Label& row) {
        row.SetIcon(Pictures::Find(further[i].sign));
        row.SetText(further[i].text);
    });
}

}  // namespace talvenor

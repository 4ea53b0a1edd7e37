#include "events/sigils/SigilNeededComp.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Enum.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "items/ItemDetail.h"
#include "items/UITooltipComponent.h"
#include "model/events/Sigils.h"

namespace talvenor {

DESCRIBE(SigilNeededComp, MEMBERS(imgRace, txtResource));

void SigilNeededComp::LoadUI(ERace race, std::string_view number, std::optional<int> amount) {
    imgRace->SetPicture(SpriteResource::GetItemSigilFrame(race, true));
    txtResource->SetText(number);
    auto* tooltip = Owner().Get<UITooltipComponent>();
    const SigilRace* known = SigilRace::Of(race);
    if (!tooltip || !known) return;
    if (amount) return tooltip->Setup(*MakeItemDetail("sigil_" + std::string(ToString(race)), *amount));
    tooltip->isStatic = true;
    tooltip->key_content = Translate("UI_RACE_SIGIL_DESC", Translate(known->name));
}

}  // namespace talvenor

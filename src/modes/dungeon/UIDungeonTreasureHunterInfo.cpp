#include "modes/dungeon/UIDungeonTreasureHunterInfo.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigEvent.h"
#include "model/events/GameEventType.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(UIDungeonTreasureHunterInfo, MEMBERS(txtEndsIn));

void UIDungeonTreasureHunterInfo::OnEnabled() {
    const auto over = [this] { txtEndsIn->Owner().Get<Label>()->SetText(Translate("UI_DROPS_HAVE_ENDED")); };
    const ConfigEventRecord* event = ConfigEvent::GetEvent(GameEventType::Treasure_Hunter);
    if (event && event->dtConcludedAt > UtcTime::Now())
        txtEndsIn->Init({}, event->dtConcludedAt, over, "UI_DROPS_ENDS_IN");
    else
        over();
}

}  // namespace talvenor

#include "battle/hud/HUDTextManager.h"

#include "engine/text/Translate.h"

namespace talvenor {

void HUDTextManager::ShowStatus(std::string_view term, Vector3 position) {
    if (instance) instance->SpawnHUDText(HUDTextType::STATUS, Translate(term), position);
}

}  // namespace talvenor

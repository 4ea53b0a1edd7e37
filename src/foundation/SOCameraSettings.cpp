#include "foundation/SOCameraSettings.h"

#include "engine/describe/Describe.h"

namespace talvenor {

using CameraSizeItem = SOCameraSettings::CameraSizeItem;

DESCRIBE(CameraSizeItem, Member<&CameraSizeItem::screenAspect>(), Member<&CameraSizeItem::cameraSize>());
DESCRIBE(SOCameraSettings, Member<&SOCameraSettings::Settings>());

}  // namespace talvenor

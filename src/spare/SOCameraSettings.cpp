#include "spare/SOCameraSettings.h"

#include "engine/describe/Describe.h"

namespace talvenor {

using CameraSizeItem = SOCameraSettings::CameraSizeItem;

DESCRIBE(CameraSizeItem, MEMBERS(screenAspect, cameraSize));
DESCRIBE(SOCameraSettings, MEMBERS(Settings));

}  // namespace talvenor

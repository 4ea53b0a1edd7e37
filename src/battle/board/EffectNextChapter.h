#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Marks what the scenery shows while the heroes leave for the next chapter.
class EffectNextChapter : public Component {};

}  // namespace talvenor

#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Label;

/// A stat's name and value.
struct HeroStatRow : Component {
    Ref<Label> txt_name, txt_stat;
};

}  // namespace talvenor

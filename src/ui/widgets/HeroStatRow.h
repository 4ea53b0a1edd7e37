#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Label;

/// A stat by its name, with its value.
struct HeroStatRow : Component {
    Ref<Label> txt_name, txt_stat;
};

}  // namespace talvenor

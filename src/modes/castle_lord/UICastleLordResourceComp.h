#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class ItemDetailsComp;
class Label;
struct ConfigCastleLordRecord;

/// A resource that a castle yields, and how much of it comes in a minute.
class UICastleLordResourceComp : public Component {
public:
    Ref<ItemDetailsComp> imgResource;
    Ref<Label> txtResourceRate;

    /// Lists all that a castle yields, fame first.
    static void ShowAll(const ConfigCastleLordRecord& castle, const Ref<SceneObject>& pnlResources);
};

}  // namespace talvenor

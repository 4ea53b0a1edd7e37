#pragma once

#include "net/api/SingleRequest.h"
#include "ui/UIDialog.h"

namespace talvenor {

class CountTimerComp;

/// What somebody is offered who comes out of the dungeon: a pack with items of his choice.
class PopupDungeonCustomOffer : public UIDialog {
public:
    Ref<CountTimerComp> TextExpireTime;
    Ref<SceneObject> itemContent;

    void Shown() override;

private:
    void Setup();

    SingleRequest request_;
};

}  // namespace talvenor

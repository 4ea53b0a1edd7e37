#pragma once

#include "engine/values/Text.h"
#include "net/api/SingleRequest.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Label;

/// Who of the player's friends would lend a hero, and the way to ask for it.
class PopupMercenaryApplicant : public UIDialog {
public:
    struct Param {
        Text heroItemId;
    };

    Ref<Label> txtRequestStatus;
    Ref<SceneObject> contents;

    void Init() override;
    void Shown() override;

private:
    void Refresh();
    void OnApplyClick(const Text& owner);
    void OnRevokeClick(const Text& owner);
    void AskAgain();

    Text heroItemId_;
    SingleRequest request_;
};

}  // namespace talvenor

#pragma once

#include "model/data/ItemInstance.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Image;
class Label;

struct PopupSignatureEnhanceParam {
    ItemRef hero;
};

/// Wakes a hero's signature item, and raises it level by level.
class PopupSignatureEnhance : public DialogWith<PopupSignatureEnhanceParam> {
public:
    Ref<Image> imgSigRarity, imgSignature;
    Ref<Label> txtName, txtNextEffect, txtMaxLevel;
    Ref<Label> txtPrice;
    Ref<Button> btnEnhance;
    Ref<Label> txtButton;
    Ref<SceneObject> pnlStats, notiEnhance;

    void OnEnhanceClicked();
    void Shown() override;

private:
    /// Does nothing without a hero.
    void Render();
    void RequestLevelUp();

    RequestSender ask_{this};
};

}  // namespace talvenor

#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Image;
class Label;
struct ConfigSignatureItemRecord;

struct PopupSignatureResultParam {
    const ConfigSignatureItemRecord* config = nullptr;
    int signatureLevel = 0;  // the new level

    bool IsComplete() const { return config != nullptr; }
};

/// Celebrates a new level of a signature item.
class PopupSignatureResult : public DialogWith<PopupSignatureResultParam> {
public:
    Ref<Image> imgSigRarity, imgSignature;
    Ref<Label> txtTitle, txtName, txtEffectTitle, txtEffect;
    Ref<SceneObject> pnlStats;

    void Shown() override;

private:
    void UpdateSig(int level);
};

}  // namespace talvenor

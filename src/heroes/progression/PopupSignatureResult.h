#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Image;
class Label;
struct ConfigSignatureItemRecord;

/// Celebrates a new level of a signature item.
class PopupSignatureResult : public UIDialog {
public:
    struct Param {
        const ConfigSignatureItemRecord* config = nullptr;
        int signatureLevel = 0;  // the new one
    };

    Ref<Image> imgSigRarity, imgSignature;
    Ref<Label> txtTitle, txtName, txtStats, txtEffectTitle, txtEffect;

    void Shown() override;
    void Hidden() override;

private:
    void UpdateSig(int level);

    Param param_;
};

}  // namespace talvenor

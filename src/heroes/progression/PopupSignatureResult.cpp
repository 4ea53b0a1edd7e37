#include "heroes/progression/PopupSignatureResult.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "heroes/progression/SignatureItem.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "ui/widgets/HeroStatsUpComp.h"

namespace talvenor {

DESCRIBE(PopupSignatureResult, Extends<UIDialog>(), MEMBERS(txtTitle, imgSigRarity),
         Member<&Self::imgSignature>().In("imgSigRarity"),
         MEMBERS(txtName, txtEffectTitle, txtEffect), Member<&Self::pnlStats>().Rows<HeroStatsUpComp>());

void PopupSignatureResult::Shown() {
    SfxManager::Play2D("SFX_Enhance_Success");
    if (useMockupData) param_ = Param{GameConfigManager::ConfigSignatureItem->GetConfigByid(1), 10};
    const ConfigSignatureItemRecord& item = *param_.config;
    const int level = param_.signatureLevel;
    imgSignature->SetPicture(SpriteResource::GetSignatureItemSprite(&item));
    txtTitle->SetText(Translate(level == 0 ? "UI_SIGNATURE_UNLOCKED" : "UI_ENHANCED"));
    SignatureItem::ShowChanges(pnlStats, item, level - 1, level);
    const bool isMilestone = level == 0 || std::ranges::count(item.Milestones, level) > 0;
    txtEffectTitle->Owner().SetActive(isMilestone);
    txtEffect->Owner().SetActive(isMilestone);
    txtEffectTitle->SetText(Translate(level == 0 ? "UI_UNLOCK_NEW_SKILL" : "UI_+PARAM_UNLOCK", level));
    txtEffect->SetText(SignatureItem::TextOf(item, "_UNLOCK_" + std::to_string(level)));

    // Shows the old level first, so that the player sees it change.
    UpdateSig(level - 1);
    AfterUnscaled(0.5f, this, [this, level] {
        UpdateSig(level);
        const Ref<SceneObject> picture = &imgSigRarity->Owner();
        Tween::ScaleTo(picture, 1.25f, 0.15f).OnComplete([picture] { Tween::ScaleTo(picture, 1, 0.15f); });
    });
}
void PopupSignatureResult::UpdateSig(int level) {
    imgSigRarity->SetPicture(SpriteResource::GetSignatureRaritySprite(std::max(level, 0)));
    txtName->SetText(SignatureItem::NameOf(*param_.config, level));
}

}  // namespace talvenor

#include "app/menu/PageToCome.h"

#include "app/menu/MainTabsController.h"
#include "battle/GameManager.h"
#include "config/ConfigFeatureUnlock.h"
#include "config/GameConfigManager.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "rules/GameUtils.h"

namespace talvenor {

struct FeatureToComeRow : Component {
    Ref<Image> imgFeature;
    Ref<Label> txtFeature, txtWhen;
};

DESCRIBE(PageToCome::Feature, Member<&Self::name>(), Member<&Self::picture>(), Member<&Self::feature>());
DESCRIBE(FeatureToComeRow, MEMBERS(imgFeature, txtFeature, txtWhen));
DESCRIBE(PageToCome, Child<Label>("txtIntro"), MEMBERS(features),
         Member<&Self::pnlFeatures>().Rows<FeatureToComeRow>(),
         Operation<&Self::OnClickedCampaign>().Button());

void PageToCome::OnClickedCampaign() {
    if (MainTabsController::instance)
        MainTabsController::instance->OnChangeTabClick(MainTabsController::Tab::Battle);
}

void PageToCome::OnEnabled() {
    const int stage = GameManager::GetCurrentStageId();
    Rows(pnlFeatures, features.Count(), [&](int i, FeatureToComeRow& row) {
        const Feature& one = features[i];
        const auto* opens = GameConfigManager::configFeatureUnlock->GetConfigByFeature(ToString(one.feature));
        const bool isLocked = opens && !opens->IsUnlockedByCurrentStage(stage);
        row.imgFeature->SetPicture(std::string_view(one.picture));
        row.txtFeature->SetText(Translate(one.name));
        row.txtWhen->SetText(isLocked ? Translate("UI_UNLOCK_AT_STAGE", GameUtils::GetStageName(opens->stage))
                                      : Translate("UI_COMING_SOON"));
    });
}

}  // namespace talvenor

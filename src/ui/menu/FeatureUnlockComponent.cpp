#include "ui/menu/FeatureUnlockComponent.h"

#include "battle/BattleSignals.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Templates.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Button.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PlayerSignals.h"
#include "modes/ModeSignals.h"
#include "ui/UIManager.h"
#include "ui/UnlockText.h"
#include "ui/menu/PopupFeatureLocked.h"

namespace talvenor {

DESCRIBE(FeatureUnlockComponent, MEMBERS(featureType, lockAction), Member<&Self::btnInteract>().Outside(),
         Member<&Self::btnFeatureLocked>().Outside(),
         Operation<&Self::OnClickedFeaturedLocked>());

void FeatureUnlockComponent::OnCreated() {
    config_ = GameConfigManager::configFeatureUnlock->GetConfigByFeature(ToString(featureType));
    if (!config_ && featureType != GameFeature::None)
        LogError("ConfigFeatureUnlock has no row for the feature {}", ToString(featureType));
    if (lockAction == LockAction::GRAY) FindWidgets();
    SubscribeToPlayer();
    using Self = FeatureUnlockComponent;
    Messages::Listen<&Self::CheckSoon>(MessageType::OnResetGame, this);
    Messages::Listen<&Self::CheckSoon>(MessageType::OnBeginChangeNextChapter, this);
    Messages::Listen<&Self::CheckSoon>(MessageType::OnVipDataChange, this);
}

void FeatureUnlockComponent::FindWidgets() {
    if (!btnInteract) btnInteract = Owner().Get<Selectable>();
    if (btnFeatureLocked) return;
    const auto lock = Resources::Load<SceneObject>("Widgets/FeatureLock");
    btnFeatureLocked = SceneObject::Copy(lock, &Owner())->Get<Button>();
    btnFeatureLocked->onClick.Add<&FeatureUnlockComponent::OnClickedFeaturedLocked>(this);
}

void FeatureUnlockComponent::SubscribeToPlayer() {
    Me().Statistic.OnUnlockedFeatureChanged.Add<&FeatureUnlockComponent::CheckFeatureStatus>(this);
    CheckFeatureStatus(Me().Statistic.UnlockGameFeatures);
}

/// Checks a moment later, because the message of a new chapter comes before the player's stage is set.
void FeatureUnlockComponent::CheckSoon() {
    After(0, this, [this] { CheckFeatureStatus(Me().Statistic.UnlockGameFeatures); });
}

void FeatureUnlockComponent::CheckFeatureStatus(int unlockedFeatures) {
    const bool byServer = unlockedFeatures >> static_cast<int>(featureType) & 1;
    const bool byStage =
        config_ && config_->stage > 0 && config_->IsUnlockedByCurrentStage(Me().Statistic.Stage);
    const bool byVip = config_ && config_->vip > 0 && Me().Statistic.VipLevel > config_->vip;
    isUnlocked_ = byServer || byStage || byVip;
    if (lockAction == LockAction::HIDE) return Owner().SetActive(isUnlocked_);
    if (btnInteract) btnInteract->SetInteractable(isUnlocked_);
    if (btnFeatureLocked) btnFeatureLocked->Owner().SetActive(!isUnlocked_);
}

void FeatureUnlockComponent::OnClickedFeaturedLocked() {
    if (!config_) return ShowFloatingText("UI_COMING_SOON");
    std::string when = UnlockTextAfter(config_->stage);
    // A feature opens at the VIP level after `vip`.
    if (config_->vip > 0) when += "\n" + Translate("UI_OR_AT_VIP", config_->vip + 1);
    OpenDialog<PopupFeatureLocked>({when});
}

}  // namespace talvenor

#include "heroes/collection/DialogLoadModelComponent.h"

#include <algorithm>
#include <utility>

#include "assets/audio/SfxManager.h"
#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/presentation/Modeling.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Drawable.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Layout.h"
#include "foundation/ExtensionMethods.h"
#include "heroes/HeroSignals.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

DESCRIBE(DialogLoadModelComponent, MEMBERS(modelHolder, cachedModels_, greets));

void DialogLoadModelComponent::LoadModel(int _heroId, int _skinId) {
    const ConfigHeroRecord* hero = GameConfigManager::configHero->GetConfigRecordById(_heroId);
    if (!hero) return LogError("There is no hero {} to show.", _heroId);
    heroId = _heroId, skinId = _skinId;
    const ConfigHeroSkinRecord* skin = GameConfigManager::configHeroSkin->GetConfigRecordById(_skinId);
    Show(*hero, skin && skin->heroId == _heroId ? skin->name : hero->name);
}

void DialogLoadModelComponent::LoadBoss(int bossId) {
    const auto* boss = GameConfigManager::configBoss->GetConfigRecordById(bossId);
    const ConfigHeroRecord* hero = GameConfigManager::configHero->GetConfigRecordById(bossId);
    if (!boss || !hero) return LogError("There is no boss {} to show.", bossId);
    heroId = bossId, skinId = 0;
    Show(*hero, boss->name);
}

void DialogLoadModelComponent::Show(const ConfigHeroRecord& hero, const std::string& name) {
    for (const auto& [_, model] : cachedModels_)
        if (model) model->SetActive(false);
    if (!modelHolder) modelHolder = Owner().Get<Box>();
    Ref<SceneObject>& model = cachedModels_[name];
    if (!model) {
        model = Modeling::LoadModel(name, &modelHolder->Owner());
        model->SetLayerOfAll(kLayerUI);
    }
    _curHeroModel = model;
    model->transform.SetLocalRotation(kNoRotation);  // the player may have turned him
    Place();
    model->SetActive(_hideHeroModelStack == 0);
    OnModelLoaded(model, hero);

    // A page that opens with a skin first loads the hero as he is.
    if (!speaks || std::exchange(spokeAt_, Clock::Frame()) == Clock::Frame()) return;
    const bool isGreeting = greets || GenericExtension::rng().Coin();
    SfxManager::Play2D(
        Format(isGreeting ? "SFX_Hero_{0}_Dialog_Select" : "SFX_Hero_{0}_Dialog_Upgrade", hero.id));
}

/// Places the model again when its box has changed. A hero that is walking in goes on from where he is.
void DialogLoadModelComponent::OnLateFrame() {
    if (!_curHeroModel || modelHolder->Area() == placedIn_) return;
    Transform& model = _curHeroModel->transform;
    const float way = model.LocalPosition().x - placedIn_.Center().x;
    Place();
    model.SetLocalPosition(model.LocalPosition() + Vector3(way, 0, 0));
}

void DialogLoadModelComponent::Place() {
    const float size = _curHeroModel->Get<ChessPrefabTransformInformation>()->LocalScaleInHeroInfo;
    Layout::Now(*modelHolder);  // the dialog may just have opened
    const Rect area = placedIn_ = modelHolder->Area();
    constexpr float kRoom = 2.05f;         // height of the tallest hero with its hat
    constexpr float kSlimmest = 4.0f / 3;  // limits the height, so weapons stay on the screen
    const float height = std::min(area.height, area.width * kSlimmest);
    _curHeroModel->transform.SetLocalPosition({area.Center().x, area.y, 0});
    _curHeroModel->transform.SetLocalScale(Vector3(size * height / kRoom));
}

void DialogLoadModelComponent::OnEnabled() {
    _hideHeroModelStack = 0;
    Messages::ListenWhileShown<&DialogLoadModelComponent::OnShowHideHeroModel>(
        MessageType::OnShowHideHeroModel, this);
}
void DialogLoadModelComponent::OnShowHideHeroModel(bool isShown) {
    _hideHeroModelStack = std::max(0, _hideHeroModelStack + (isShown ? -1 : 1));
    if (_curHeroModel) _curHeroModel->SetActive(_hideHeroModelStack == 0);
}

}  // namespace talvenor

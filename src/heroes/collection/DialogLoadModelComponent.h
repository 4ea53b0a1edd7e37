#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/math/Rect.h"
#include "engine/scene/SceneObject.h"
#include "engine/values/Map.h"

namespace talvenor {

class Box;
struct ConfigHeroRecord;

/// Shows a hero or one of its skins in a dialog, drawn between the widgets. The model stands on the lower
/// edge of its box and is as high as the box.
class DialogLoadModelComponent : public Component {
public:
    Ref<Box> modelHolder;  // the object's own box when there is none
    int heroId = 0, skinId = 0;
    bool speaks = true;  // it says a word when it appears
    /// For components that turn the model or react to taps on it.
    Event<void(const Ref<SceneObject>& model, const ConfigHeroRecord& hero)> OnModelLoaded;

    /// An unknown hero is logged and changes nothing.
    void LoadModel(int _heroId, int _skinId = 0);
    /// One of the great bosses, which are heroes with a look of their own.
    void LoadBoss(int bossId);
    const Ref<SceneObject>& Model() const { return _curHeroModel; }

    void OnEnabled() override;
    /// Places the model again when other parts of the dialog have changed its room.
    void OnLateFrame() override;

private:
    friend struct detail::Described<DialogLoadModelComponent>;
    void Show(const ConfigHeroRecord& hero, const std::string& name);
    void OnShowHideHeroModel(bool isShown);
    void Place();

    Map<std::string, Ref<SceneObject>> cachedModels_ = kEmpty;  // described, so copied rows have them, too
    Ref<SceneObject> _curHeroModel;
    int _hideHeroModelStack = 0;  // by how many dialogs it is covered: see CoversHeroModel
    Rect placedIn_;
};

}  // namespace talvenor

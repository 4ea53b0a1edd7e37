#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Event.h"
#include "engine/math/Rect.h"
#include "engine/scene/SceneObject.h"
#include "engine/values/Map.h"

namespace talvenor {

class Box;
struct ConfigHeroRecord;

/// Shows a hero or one of its skins in a dialog, drawn between the widgets. The model stands on the lower
/// edge of its box.
class DialogLoadModelComponent : public Component {
public:
    Ref<Box> modelHolder;  // empty: the object's own box
    int heroId = 0, skinId = 0;
    bool speaks = true;   // the hero says something when it appears
    bool greets = false;  // that is always its greeting, and never what it says after an upgrade
    /// Raised when LoadModel or LoadBoss shows a model.
    Event<void(const Ref<SceneObject>& model, const ConfigHeroRecord& hero)> OnModelLoaded;

    /// Shows a hero. If the id is unknown, it only logs an error.
    void LoadModel(int _heroId, int _skinId = 0);
    /// Shows one of the great bosses, which are heroes with a look of their own.
    void LoadBoss(int bossId);
    const Ref<SceneObject>& Model() const { return _curHeroModel; }

    void OnEnabled() override;
    /// Places the model again when its box has changed.
    void OnLateFrame() override;

private:
    friend struct detail::Described<DialogLoadModelComponent>;
    void Show(const ConfigHeroRecord& hero, const std::string& name);
    void OnShowHideHeroModel(bool isShown);
    void Place();

    Map<std::string, Ref<SceneObject>> cachedModels_ = kEmpty;  // described, so copied rows have them, too
    Ref<SceneObject> _curHeroModel;
    int _hideHeroModelStack = 0;  // how many dialogs cover the model: see CoversHeroModel
    Rect placedIn_;
    int64_t spokeAt_ = -1;  // frame
};

}  // namespace talvenor

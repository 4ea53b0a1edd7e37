#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/math/Rect.h"
#include "engine/scene/SceneObject.h"
#include "engine/values/Map.h"

namespace talvenor {

class Box;
struct ConfigHeroRecord;

/// Shows a hero in a dialog, or one of its skins: the model stands on the lower edge of its box, as high as
/// that is, between the widgets.
class DialogLoadModelComponent : public Component {
public:
    Ref<Box> modelHolder;  // the object's own box when there is none
    int heroId = 0, skinId = 0;
    bool speaks = true;  // it says a word when it appears
    /// For whoever turns the model or lets it answer to taps.
    Event<void(const Ref<SceneObject>& model, const ConfigHeroRecord& hero)> OnModelLoaded;

    /// An unknown hero is logged and changes nothing.
    void LoadModel(int _heroId, int _skinId = 0);
    /// One of the great bosses, which are heroes with a look of their own.
    void LoadBoss(int bossId);
    const Ref<SceneObject>& Model() const { return _curHeroModel; }

    void OnEnabled() override;
    /// What a dialog shows besides may leave the model less room, or more.
    void OnLateFrame() override;

private:
    friend struct detail::Described<DialogLoadModelComponent>;
    void Show(const ConfigHeroRecord& hero, const std::string& name);
    void OnShowHideHeroModel(bool isShown);
    void Place();

    Map<std::string, Ref<SceneObject>> cachedModels_ = kEmpty;  // of a copied row, too
    Ref<SceneObject> _curHeroModel;
    int _hideHeroModelStack = 0;  // by how many dialogs it is covered: see CoversHeroModel
    Rect placedIn_;
};

}  // namespace talvenor

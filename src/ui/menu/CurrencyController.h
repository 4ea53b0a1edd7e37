#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/values/Text.h"

namespace talvenor {

class AvatarSlotComp;
class Label;
class Slider;

/// The bar on top of the menu: who the player is, how strong, and what they own. It follows the player's
/// data.
class CurrencyController : public Component {
public:
    static inline Ref<CurrencyController> instance;

    Ref<AvatarSlotComp> avatar;
    Ref<Label> txtUserName, txtLevel, txtPowerRating;
    Ref<Slider> sldExp;

    void SubscribePlayerMeDataEvent();
    void UpdateUserName(const Text& name);
    /// Returns the widget that shows a currency, or the player's picture if the bar doesn't show it.
    Ref<SceneObject> PlaceOf(const Text& currency) const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;

private:
    void OnLevelChange(int level);
    void OnExpChange(int exp);
    void OnPowerRatingChange();
    void OnChangeUserAvatar(int avatarId);
    void OnChangeUserFrame(int frameId);
    void ShowExp();

    // Copied from the events, because these are raised before the player's own numbers change.
    int level_ = 1, exp_ = 0;
};

}  // namespace talvenor

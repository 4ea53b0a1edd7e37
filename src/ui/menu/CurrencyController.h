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
    /// Where a currency is counted; the player's picture for those that the bar doesn't show.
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

    // As last told: the player's own numbers change only after all have been told.
    int level_ = 1, exp_ = 0;
};

}  // namespace talvenor

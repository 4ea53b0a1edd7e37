#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Component.h"

namespace talvenor {

class Image;
class Label;
struct RentMercenarySlot;

/// A place for a hero that the player has borrowed.
class RentMercenarySlotView : public Component {
public:
    Ref<Image> ImgAvatar, ImgClazz, ImgRace, ImgFrame;
    Ref<Label> TextOwner, TextNone;
    std::function<void(const RentMercenarySlot&)> OnClick;

    /// Shows a borrowed hero; null leaves the place empty.
    void SetHero(std::shared_ptr<RentMercenarySlot> mercenary);
    void OnAvatarClick();

private:
    std::shared_ptr<RentMercenarySlot> mercenary_;
};

/// Belongs on the tile of a hero that friends offer.
class MercenarySlotView : public Component {
public:
    Ref<SceneObject> requestedMark;  // the player has asked for it
};

}  // namespace talvenor

#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace talvenor {

class Image;
class Label;
struct SharedClanInfo;

/// A clan in a list. A tap opens it.
class UIClanComp : public Component {
public:
    Ref<Image> imgAvatarClan;
    Ref<Label> txtClanName, txtLvl, txtNumOccupied, txtAP;

    void LoadUI(std::shared_ptr<SharedClanInfo> clan);
    void OnClicked();

private:
    std::shared_ptr<SharedClanInfo> clanInfo_;
};

}  // namespace talvenor

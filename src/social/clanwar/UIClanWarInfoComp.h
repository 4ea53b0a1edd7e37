#pragma once

#include "engine/scene/Component.h"
#include "engine/values/Text.h"

namespace talvenor {

class Image;
class Label;
class Slider;
struct ClanOpponent;
struct ClanWar;
struct SharedClanInfo;

/// One side of the war: which clan it is, and on days of battle how it does.
class UIClanWarInfoComp : public Component {
public:
    Ref<Label> txtClanName, txtLevel, txtConquestPoint, txtTotalWarTicket, txtTowerStatus;
    Ref<Slider> sliderStatus;
    Ref<Image> imgClanBadge;
    Ref<SceneObject> pnlBattle;  // only shown on days of battle

    void LoadUI(const SharedClanInfo& clan, const ClanWar* war);
    void LoadUI(const ClanOpponent& clan);

private:
    void ShowClan(const Text& name, int level, int badge);
    void ShowWar(const ClanWar* war);
};

}  // namespace talvenor

#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "engine/values/List.h"

namespace talvenor {

class AvatarSlotComp;
class Label;
class Slider;
class Toggle;
struct ClanWarMemberStatus;

/// How the war goes for the player's clan: each member who holds a base, and the latest fights.
class UIClanWarLog : public Component {
public:
    Ref<Toggle> ToggleMembers, ToggleFights;
    Ref<SceneObject> pnlMemberStatus, pnlWarLog;
    Ref<SceneObject> contentMemberStatus;  // by tower
    Ref<SceneObject> contentWarLog;

    void OnChangeToggle();
    void OnEnabled() override;

    using Statuses = List<std::shared_ptr<ClanWarMemberStatus>>;
    void ShowMembers(const Statuses& known);

private:
    void LoadUILogMember();
    void LoadUIWarLog();
};

/// Who defends one of the towers.
class UIClanWarLogTower : public Component {
public:
    Ref<Label> txtTowerName;
    Ref<SceneObject> members;
};

/// A member who holds a base: what is left of it, and how his fights went.
class UIClanWarLogMemberStatusComp : public Component {
public:
    Ref<AvatarSlotComp> Avatar;
    Ref<Label> txtMemberName, txtConquestStatus, txtWinAttack, txtLoseAttack, txtWinDefend, txtLoseDefend;
    Ref<Slider> sliderConquest;

    void LoadUI(const ClanWarMemberStatus& status);
};

}  // namespace talvenor

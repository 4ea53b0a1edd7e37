#pragma once

#include <functional>
#include <memory>

#include "engine/values/List.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class CountTimerComp;
class Image;
class Label;
struct ClanMember;
struct SharedClanInfo;

struct PopupClanInfoParam {
    std::shared_ptr<SharedClanInfo> clanInfo;
    List<std::shared_ptr<ClanMember>> listMembers = kEmpty;
    std::function<void()> OnClickedJoinClanAction = {};  // called instead of joining the clan
};

/// A clan and its members, for a player who may want to join it.
class PopupClanInfo : public DialogWith<PopupClanInfoParam> {
public:
    Ref<Image> imgClanAvatar;
    Ref<Label> txtClanName, txtClanLevel, txtAP, txtGreetings, txtLevelRequire, txtLanguage, txtClanType;
    Ref<Label> txtClanMember;
    Ref<SceneObject> rtMembers, rtCantJoin;
    Ref<CountTimerComp> timerCanJoinClan;
    Ref<Button> btnClanJoin;

    void Shown() override;
    void OnJoinClicked();
};

}  // namespace talvenor

#pragma once

#include <string_view>

#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"
#include "engine/values/DateTime.h"

namespace talvenor {

class Button;
class CountTimerComp;
class Image;
class Label;
class Slider;
struct ClanExpPointMessageServer;
enum class ClanWarPhase : int;

/// The player's clan: how it is doing, what he can do for it today, and buttons for everything else.
class UIClanMainPage : public Component {
public:
    Ref<Image> imgClanBadge;
    Ref<Label> txtClanName, txtClanLevel, txtClanAP, txtClanExp, txtClanQuote, txtNumMember, txtCheckIn;
    Ref<Slider> sldClanExp;
    Ref<SceneObject> pnlManage;  // over the page while it is open
    Ref<Button> btnCheckIn;
    Ref<SceneObject> btnClanSetting, btnApplication, btnClanGift, btnClanHunting, btnClanWar, btnWarTavern,
        btnCheckInReward;
    // The `noti` objects are red dots.
    Ref<SceneObject> notiCheckIn, notiBossHunting, notiClanGift, notiClanWar, notiManage, notiApplication;
    Ref<CountTimerComp> timeClanWarStatus;

    void OnManageClicked();
    void OnCheckInClicked();
    void OnCheckRewardCheckInClicked();
    void OnClanMemberClicked();
    void OnClanApplicationClicked();
    void OnClanSettingClicked();
    void OnClanLogClicked();
    void OnLeaveClanclicked();
    void OnClickedClanHunting();
    void OnClickedClanWar();
    void OnClickedWarTavern();
    void OnClickedShowTooltipClanAP();
    void OnClickedShowTooltipClanExp();
    void OnClickedClanGift();

    void OnEnabled() override;

    /// What the countdown of the war says, and until when it counts.
    struct WarCountdown {
        std::string_view term;
        DateTime until;
    };
    static WarCountdown CountdownAt(DateTime now, ClanWarPhase phase, bool hasJoined);

private:
    void Setup();
    void ShowCheckIn();
    void ShowNumbers();
    void ShowOfficersButtons();
    void ShowApplications();
    void OnExpPoint(const ClanExpPointMessageServer& news);
    void OnChangedSetting();
    void OnNewGift();

    Delay ticking_;
};

}  // namespace talvenor

#pragma once

#include <memory>
#include <vector>

#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class AvatarSlotComp;
class Button;
class ClanRolePanel;
class ClientDataPlayer;
class HeroTierComp;
class Image;
class Label;
class PopupProfileSettingTab;
class ProfileFriendActions;
class Slider;
class Toggle;
class ToggleGroup;
struct PublicPlayer;

struct PopupProfileParam {
    enum class Tab { Info, Setting, Formation_Arena, Formation_Tournament };

    std::vector<Tab> ActiveTabs{Tab::Info, Tab::Setting};
    std::shared_ptr<ClientDataPlayer> Player;  // null: the player himself
    Tab StartupTab = Tab::Info;
    // Which teams Formation_Tournament shows; those of the grand tournament only after its season.
    bool isGrandTournament = false, isEndSeason = false;
};

/// Who a player is: name, clan and server, how far he has come, and his campaign team. On his own profile the
/// player finds the settings; on that of another player, buttons for friendship, a whisper, or a rank in the
/// clan.
class PopupProfile : public DialogWith<PopupProfileParam> {
public:
    using Tab = PopupProfileParam::Tab;

    /// Opens the profile of another player with these tabs and shows `first`, or opens the player's own one
    /// with the settings. Does nothing for ids like "bot", which are too short for an account, or if the
    /// player has left the screen when the profile arrives. `visit` is the screen's Visit().
    static void ShowOf(const PublicPlayer& player, const Ref<Object>& visit,
                       std::vector<Tab> tabs = {Tab::Info, Tab::Formation_Tournament}, Tab first = Tab::Info);

    Ref<ToggleGroup> Tabs;
    Ref<Toggle> ToggleInfo, ToggleSetting, ToggleFormatArena, ToggleFormatTournament;
    Ref<SceneObject> TransPlayerInfo;  // over all pages but the settings
    Ref<SceneObject> InfoTab, ArenaTab, TournamentTab;
    Ref<PopupProfileSettingTab> SettingTab;

    Ref<AvatarSlotComp> ImagePlayerAvatar;
    Ref<Label> TextPlayerName, TextPlayerId, TextClanName, TextServerId, TextVersion;
    Ref<SceneObject> GroupLevelVipInfo, primeHeroes;
    Ref<Label> TextPlayerLevel, vipLevel;
    Ref<Slider> SliderLevel, SliderVip;
    Ref<Label> TextPlayerLevelProgress, TextVipLevelProgress;
    Ref<Image> VipNotify;
    Ref<Label> txtCurrentChapter, txtCurrentTower, txtTotalPowerRating, txtArenaHightestRank;
    Ref<Image> imgStrongest;  // of the heroes in the team
    Ref<Button> btnChangeName, btnChangeAvatar, btnChangePrimeHeroes;
    Ref<ProfileFriendActions> GroupFriendButton;
    Ref<Button> btnClanManager;
    Ref<ClanRolePanel> pnlClanManager;

    void OnTabChanged();
    void OnChangeNameClick();
    void OnChangeAvatarClick();
    void OnChangePrimeHeroesClick();
    void OnBuyGemClick();
    void OnRedemptionCode();
    void OnClickCopyPlayerId();
    void OnVersionClick();
    void OnClickClanManager();

    void Init() override;
    void Shown() override;

private:
    const ClientDataPlayer& Player() const;
    bool IsMe() const;
    void UpdateTabs(const Param& param);
    void RenderPlayerInfo();
    void RenderAccountLevelAndVip();
    void RenderPlayerStats();
    void RenderFormation();
    void OnChangeNameSuccess(const Text& newName);
    void OnChangedAvatar(int avatarId);
    void OnChangedFrame(int frameId);
    void OnKicked(const Text& id);

    int versionClickCount_ = 0;
};

}  // namespace talvenor

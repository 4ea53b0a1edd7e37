#include "social/profile/PopupProfile.h"

#include <algorithm>
#include <utility>

#include "assets/ZKGameObjectUtils.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/input/Clipboard.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "foundation/QEVGameConst.h"
#include "foundation/Version.h"
#include "model/config/ConfigAccountLevel.h"
#include "model/config/ConfigTower.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"
#include "model/config/UIDirection.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/SavedTeams.h"
#include "model/modes/TowerRace.h"
#include "model/social/ClanChat.h"
#include "model/social/MasterClan.h"
#include "net/accounts/NetApiConfig.h"
#include "platform/GameAnalytic.h"
#include "platform/UICachedDataManager.h"
#include "social/SocialSignals.h"
#include "social/clan/ClanRolePanel.h"
#include "social/clan/ClientClanManager.h"
#include "social/friends/ProfileFriendActions.h"
#include "social/profile/PopupProfileSettingTab.h"
#include "social/profile/ProfilePage.h"
#include "ui/AddPanel.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/menu/UIRemote.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(PopupProfile, Extends<UIDialog>(), MEMBERS(Tabs),
         Member<&Self::ToggleInfo, &Self::OnTabChanged>().In("Tabs").Caption("UI_INFO"),
         Member<&Self::ToggleSetting, &Self::OnTabChanged>().In("Tabs").Caption("UI_SETTINGS"),
         Member<&Self::ToggleFormatArena, &Self::OnTabChanged>().In("Tabs").Caption("UI_ARENA"),
         Member<&Self::ToggleFormatTournament, &Self::OnTabChanged>().In("Tabs").Caption("UI_TOURNAMENT"),
         MEMBERS(TransPlayerInfo, InfoTab, SettingTab, ArenaTab, TournamentTab),
         Member<&Self::ImagePlayerAvatar>().In("TransPlayerInfo"),
         Member<&Self::TextPlayerName>().In("TransPlayerInfo"),
         Member<&Self::TextPlayerId>().In("TransPlayerInfo"),
         Member<&Self::TextClanName>().In("TransPlayerInfo"),
         Member<&Self::TextServerId>().In("TransPlayerInfo"),
         Member<&Self::btnChangeName, &Self::OnChangeNameClick>().In("InfoTab").Caption("UI_CHANGE_NAME"),
         Member<&Self::btnChangeAvatar, &Self::OnChangeAvatarClick>() .In("InfoTab") .Caption("UI_CHANGE_AVATAR"),
         Operation<&Self::OnClickCopyPlayerId>().Button().In("TransPlayerInfo").Caption("UI_COPY_ID"),
         Member<&Self::GroupFriendButton>().In("InfoTab"),
         Member<&Self::btnClanManager, &Self::OnClickClanManager>().In("InfoTab").Caption("UI_CLAN_RANK"),
         Member<&Self::GroupLevelVipInfo>().In("InfoTab"),
         Member<&Self::TextPlayerLevel>().In("GroupLevelVipInfo"),
         Member<&Self::SliderLevel>().In("GroupLevelVipInfo"),
         Member<&Self::TextPlayerLevelProgress>().In("GroupLevelVipInfo"),
         Member<&Self::vipLevel>().In("GroupLevelVipInfo"),
         Member<&Self::SliderVip>().In("GroupLevelVipInfo"),
         Member<&Self::TextVipLevelProgress>().In("GroupLevelVipInfo"),
         Member<&Self::VipNotify>().In("GroupLevelVipInfo"),
         Operation<&Self::OnBuyGemClick>().Button().In("GroupLevelVipInfo").Caption("UI_GEM_PACK"), Member<&Self::txtCurrentChapter>().In("InfoTab"),
         Member<&Self::txtCurrentTower>().In("InfoTab"), Member<&Self::txtTotalPowerRating>().In("InfoTab"),
         Member<&Self::txtArenaHightestRank>().In("InfoTab"),
         Member<&Self::imgStrongest>().In("InfoTab"),
         Member<&Self::primeHeroes>().Rows<HeroTierComp>().In("InfoTab"),
         Member<&Self::btnChangePrimeHeroes, &Self::OnChangePrimeHeroesClick>().In("InfoTab").Caption("UI_EDIT_FIGHTER"),
         Member<&Self::TextVersion>().In("InfoTab"), MEMBERS(pnlClanManager),
         Operation<&Self::OnVersionClick>(), Operation<&Self::OnRedemptionCode>());

static const UIRemote::Way way({UIDirection::POPUP_PROFILE}, [](UIDirection) {
    using Tab = PopupProfile::Tab;
    OpenDialog<PopupProfile>({.ActiveTabs = {Tab::Info, Tab::Setting}, .StartupTab = Tab::Setting});
});

const ClientDataPlayer& PopupProfile::Player() const { return param_.Player ? *param_.Player : Me(); }
bool PopupProfile::IsMe() const { return &Player() == &Me(); }

void PopupProfile::ShowOf(const PublicPlayer& player, const Ref<Object>& visit, std::vector<Tab> tabs,
                          Tab first) {
    constexpr size_t kShortestId = 10;
    if (player.IsMe()) return OpenDialog(UIDialogName::PopupProfile);
    if (player.id.size() < kShortestId) return;
    const bool showsArena = std::ranges::count(tabs, Tab::Formation_Arena) > 0;
    UIManager::Instance().ShowLoading(visit);
    // A player whose server isn't named is on this one.
    PFDataManager::Instance().GetPlayerProfile(
        player.id, player.server ? player.server : Me().Statistic.Server,
        [visit, tabs = std::move(tabs), first](const auto& found) {
            UIManager::Instance().HideLoading(visit);
            if (found && visit)
                OpenDialog<PopupProfile>({.ActiveTabs = tabs, .Player = found, .StartupTab = first});
        },
        {.getArenaFormation = showsArena, .showError = true, .showLoading = false});
}

void PopupProfile::Init() {
    AddPanel(ArenaTab, "PopupProfileArenaTab");
    AddPanel(TournamentTab, "PopupProfileTournamentTab");
    pnlClanManager->btnClanManager = btnClanManager;
}

void PopupProfile::Shown() {
    pnlClanManager->Owner().SetActive(false);

    RenderPlayerInfo();
    RenderAccountLevelAndVip();
    RenderPlayerStats();
    RenderFormation();
    for (const Ref<Button>& button : {btnChangeName, btnChangeAvatar, btnChangePrimeHeroes})
        button->Owner().SetActive(IsMe());
    TextVersion->Owner().SetActive(IsMe());
    TextVersion->SetText(Translate("UI_VERSION") + " " + std::string(kVersion) + GetBundleVersionCode());
    if (IsMe()) Player().Profile.OnDisplayNameChange.AddWhileShown<&PopupProfile::OnChangeNameSuccess>(this);
    Messages::ListenWhileShown<&PopupProfile::OnChangedAvatar>(MessageType::OnMainMenuChangeUserAvatar, this);
    Messages::ListenWhileShown<&PopupProfile::OnChangedFrame>(MessageType::OnMainMenuChangeUserFrame, this);
    Messages::ListenWhileShown<&PopupProfile::OnKicked>(MessageType::OnClanPlayerBeKicked, this);

    GroupFriendButton->Setup(PublicPlayer::Of(Player()));
    pnlClanManager->UpdateClanUI(IsMe() ? Text() : Player().PlayerId);
    SettingTab->Shown();
    UpdateTabs(param_);
}

/// Shows the tabs that were asked for, if the game has them. A single one needs no buttons to choose.
void PopupProfile::UpdateTabs(const Param& param) {
    const bool hasTournament = !param.isGrandTournament || param.isEndSeason;
    const struct {
        Tab tab;
        Ref<Toggle> toggle;
        bool isThere;
    } all[] = {
        {Tab::Info, ToggleInfo, true},
        {Tab::Setting, ToggleSetting, IsMe()},
        {Tab::Formation_Arena, ToggleFormatArena, ArenaTab->GetInChildren<ProfilePage>(true) != nullptr},
        {Tab::Formation_Tournament, ToggleFormatTournament,
         hasTournament && TournamentTab->GetInChildren<ProfilePage>(true)}};
    int count = 0;
    Ref<Toggle> start = ToggleInfo;
    for (const auto& [tab, toggle, isThere] : all) {
        const bool isShown = isThere && std::ranges::count(param.ActiveTabs, tab) > 0;
        toggle->Owner().SetActive(isShown);
        count += isShown;
        if (isShown && tab == param.StartupTab) start = toggle;
    }
    Tabs->Owner().SetActive(count > 1);
    start->ShowOn(true);
    for (const Ref<SceneObject>& page : {ArenaTab, TournamentTab})
        if (ProfilePage* teams = page->GetInChildren<ProfilePage>(true))
            teams->Setup(param_.Player, param.isGrandTournament);
    OnTabChanged();
}

void PopupProfile::OnClickClanManager() { pnlClanManager->Owner().SetActive(true); }

void PopupProfile::OnKicked(const Text& id) {
    if (id == Player().PlayerId) TextClanName->SetText(Translate("UI_PROFILE_CLAN", "-"));
}

void PopupProfile::OnTabChanged() {
    InfoTab->SetActive(ToggleInfo->IsOn());
    SettingTab->Owner().SetActive(ToggleSetting->IsOn());
    ArenaTab->SetActive(ToggleFormatArena->IsOn());
    TournamentTab->SetActive(ToggleFormatTournament->IsOn());
    TransPlayerInfo->SetActive(!ToggleSetting->IsOn());
    ScrollView::ShowTop(InfoTab);
}

void PopupProfile::RenderPlayerInfo() {
    ImagePlayerAvatar->Render(Player());
    OnChangedFrame(Player().Statistic.Frame);
    OnChangeNameSuccess(Player().Profile.DisplayName());
    TextPlayerId->SetText(Translate("UI_PROFILE_ID", Player().PlayerId));
    const auto& own = ClientClanManager::myClan;
    const Text clan = IsMe() && own && own->sharedInfo ? own->sharedInfo->name : Player().ClanName;
    TextClanName->SetText(Translate("UI_PROFILE_CLAN", clan.empty() ? "-" : EscapeMarkup(clan)));
    TextServerId->SetText(Translate("UI_PROFILE_SERVER", Player().Statistic.Server));
}

void PopupProfile::RenderAccountLevelAndVip() {
    GroupLevelVipInfo->SetActive(IsMe());
    if (!IsMe()) return;
    const MyStatistic& my = Player().Statistic;
    const auto named = [](const char* term, int value) {
        return Translate("UI_NAMED", Translate(term), value);
    };
    const auto progress = [](int done, int all) { return std::to_string(done) + "/" + std::to_string(all); };

    const ConfigAccountLevel& levels = *GameConfigManager::configAccountLevel;
    const int level = std::max(my.Level, 1);
    const auto* before = levels.GetRecordByIndex(level - 1);
    const auto* next = levels.GetRecordByIndex(level + 1) ? levels.GetRecordByIndex(level) : nullptr;
    const int from = before ? before->cumXP : 0;
    TextPlayerLevel->SetText(named("UI_LEVEL", my.Level));
    SliderLevel->SetValue(ConfigAccountLevel::GetFillExpPercent(my.Level, my.Exp));
    TextPlayerLevelProgress->SetText(next ? progress(std::max(my.Exp, from) - from, next->cumXP - from)
                                          : Translate("UI_MAX"));

    const auto* reached = GameConfigManager::ConfigVip->GetConfigRecordByLevel(my.VipLevel);
    const auto* above = GameConfigManager::ConfigVip->GetConfigRecordByLevel(my.VipLevel + 1);
    const int gained = std::max(my.VipExp - (reached ? reached->cumXP : 0), 0);
    vipLevel->SetText(named("UI_VIP", my.VipLevel));
    SliderVip->SetValue(above ? static_cast<float>(gained) / static_cast<float>(std::max(above->deltaXP, 1))
                              : 1);
    TextVipLevelProgress->SetText(above ? progress(gained, above->deltaXP) : Translate("UI_MAX"));
    VipNotify->Owner().SetActive(my.HasClaimableVipReward());
}

void PopupProfile::RenderPlayerStats() {
    const MyStatistic& stats = Player().Statistic;
    txtCurrentChapter->SetText(GameUtils::GetStageName(stats.Stage));
    txtCurrentTower->SetText(
        std::to_string(ConfigTower::Of(TowerRace::Normal).CapAtLastFloor(stats.TowerLevel)));
    txtTotalPowerRating->SetText(GameUtils::MinimizeValue(stats.PowerCampaign, false));
    txtArenaHightestRank->SetText(stats.PeakArenaRank < 1 ? "-" : std::to_string(stats.PeakArenaRank));
}

/// Shows a tile for each place of the campaign's team, and the whole figure of its strongest hero.
void PopupProfile::RenderFormation() {
    const auto& team = Player().Data.KeyFormation.camp;
    std::string strongest;
    int most = -1;
    Rows(primeHeroes, QEVGameConst::MAX_HERO_EACH_SIDE, [&](int place, HeroTierComp& tile) {
        const Text* id = team ? team->l.Find(place) : nullptr;
        const ItemRef hero = id ? Player().Inventory.FindFromInstanceId(*id) : nullptr;
        const bool isKnown = hero && HeroHelper::RowOf(*hero);
        if (hero && !isKnown) LogError("Cannot find hero with id = {}", hero->ItemId);
        tile.source = HeroTierComp::Source::Profile;
        tile.SetPlayerOwnThisHero(param_.Player);
        tile.IsMyHero = IsMe();
        tile.SetEmpty(!isKnown);
        tile.SetTrialHero(isKnown && hero->ItemClass == "HeroTrial");
        if (!isKnown) return;
        tile.LoadUI(hero);
        const int power = HeroHelper::FindHeroStats(Player(), *hero).power;
        if (power <= most) return;
        most = power, strongest = tile.Banner();
    });
    imgStrongest->Owner().Parent()->SetActive(!strongest.empty());
    imgStrongest->SetPicture(strongest);
}

void PopupProfile::OnChangeNameSuccess(const Text& newName) {
    const bool isNew = newName.empty() || newName == QEVGameConst::PREFIX_DEFAULT_NICK_NAME;
    TextPlayerName->SetText(isNew ? Translate("UI_NEW_PLAYER") : EscapeMarkup(newName));
}
void PopupProfile::OnChangedAvatar(int avatarId) {
    if (IsMe()) ImagePlayerAvatar->RenderUserAvatar(avatarId);
}
/// Shows the player's new frame with its effect, which no other screen shows.
void PopupProfile::OnChangedFrame(int frameId) {
    if (!IsMe()) return;
    ImagePlayerAvatar->RenderUserFrame(frameId);
    ZKGameObjectUtils::SetupUserFrame(*ImagePlayerAvatar->ImageFrame, frameId, true);
}

void PopupProfile::OnChangeNameClick() {
    if (IsMe()) OpenDialog(UIDialogName::PopupChangeName);
}
void PopupProfile::OnChangeAvatarClick() {
    if (IsMe()) OpenDialog(UIDialogName::PopupChangeAvatar);
}
void PopupProfile::OnChangePrimeHeroesClick() {
    if (IsMe()) ShowFloatingText("UI_FEATURE_UNDER_DEVELOPMENT");
}
/// Opens the gem shop, because buying gems raises the VIP level.
void PopupProfile::OnBuyGemClick() {
    OpenDialog(UICachedDataManager::MerchantUsing(), UIDirection::MERCHANT_GEM_DEAL);
    GameAnalytic::OpenShop("iconGem");
}
void PopupProfile::OnRedemptionCode() {
    if (IsMe()) OpenDialog(UIDialogName::PopupClaimRedemptionCode);
}

void PopupProfile::OnClickCopyPlayerId() {
    Clipboard::Set(Player().PlayerId);
    UIManager::Instance().AddFloatingText(
        Translate("UI_NAMED", Translate("UI_PROFILE_ID_COPY"), Player().PlayerId), {0, 0}, FloatingType::OK);
}

void PopupProfile::OnVersionClick() {
    constexpr int kHidden = 10;  // taps
    if (++versionClickCount_ >= kHidden)
        UIManager::Instance().AddFloatingText(NetApiConfig::Instance().buildVersion);
}

}  // namespace talvenor

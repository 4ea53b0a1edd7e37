#include "pvp/PopupGrandTournament.h"

#include <utility>

#include "assets/SpriteResource.h"
#include "assets/ZKGameObjectUtils.h"
#include "data/GrandTournamentNews.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigAvatar.h"
#include "model/config/GameConfigManager.h"
#include "model/pvp/GrandTournament.h"
#include "net/accounts/GlobalTimer.h"
#include "pvp/UIGrandTournamentGroupStage.h"
#include "pvp/UIGrandTournamentPlayerComp.h"
#include "pvp/UIGrandTournamentWagerRecord.h"
#include "social/UILeaderboardComp.h"
#include "ui/UIManager.h"
#include "ui/reddot/UINotificationManager.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/EmptyNote.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

DESCRIBE(PopupGrandTournament, Extends<UIDialog>(),
         MEMBERS(txtRegion, listRegionContent, txtBattleStartIn, txtFormationLockIn),
         Child<ToggleGroup>("Tabs"),
         Member<&Self::ToggleHallOfFame, &Self::OnTabChanged>().In("Tabs").Caption("UI_THE_BEST"),
         Member<&Self::ToggleGroups, &Self::OnTabChanged>().In("Tabs").Caption("UI_GROUPS"),
         Member<&Self::ToggleFinals, &Self::OnTabChanged>().In("Tabs").Caption("UI_FINALS"),
         Member<&Self::ToggleWager, &Self::OnTabChanged>().In("Tabs").Caption("UI_BETS"),
         MEMBERS(notiWager), Member<&Self::uiHallofFame>().Rows<UILeaderboardComp>(),
         MEMBERS(uiGroupStage, uiFinalRound, uiWagerRecord, uiWagerReport),
         Member<&Self::btnTeam, &Self::OnClickedTeam>().Caption("UI_DEFENSE_TEAM"),
         Operation<&Self::OnClickedShowFrameReward>().Button().Caption("UI_FRAMES"),
         MEMBERS(uiFrameReward, scroll),
         Member<&Self::pnlFrame>().In("scroll"), MEMBERS(txtCondition));

void PopupGrandTournament::Shown() {
    uiFrameReward->SetActive(false);
    if (std::exchange(beginsAnew_, false)) ShowOwnGroup();
    Setup();
    if (useMockupData) return;
    GlobalTimer::OnChangedDay().AddWhileShown<&PopupGrandTournament::AskForNews>(this);
    AskForNews();
}

void PopupGrandTournament::ShowOwnGroup() {
    currRegion_ = PFDataManager::Instance().playerRegion;
    const auto state = GrandTournamentNews::OfPlayer();
    if (state)
        for (const auto& [number, group] : state->listMatchGroupStage)
            if (group && group->listPlayers.Contains(Me().PlayerId)) uiGroupStage->ShowGroup(number, *group);
    const bool hasFinals = state && state->phase > 0;
    (hasFinals ? ToggleFinals : ToggleGroups)->ShowOn(true);
}

void PopupGrandTournament::AskForNews() {
    GrandTournamentNews::Update([self = Ref(this)] {
        // If the data are still fresh, this runs at once, while the dialog is still opening.
        if (!self || (self->state != DialogState::Shown && self->state != DialogState::Showing)) return;
        if (self->currRegion_ == 0) self->currRegion_ = PFDataManager::Instance().playerRegion;
        self->Setup();
        self->uiWagerReport->ShowNews();
    });
}

void PopupGrandTournament::OnEscapePress() {
    beginsAnew_ = true;
    CloseDialog();
    OpenDialog(UIDialogName::PopupColosseum);
}

/// Marks the player's own region, so that it is found among the others.
static void ShowRegion(Label& label, int region) {
    label.SetText(Translate("UI_REGION", region));
    label.SetIcon(region == PFDataManager::Instance().playerRegion ? SpriteResource::GetSprite("icon_flag")
                                                                   : nullptr);
}

void PopupGrandTournament::Setup() {
    ShowRegion(*txtRegion, currRegion_);
    ShowTimes();
    ShowRegions();
    notiWager->SetActive(UINotificationManager::CheckGrandTournamentBet() ||
                         UIGrandTournamentWagerRecord::FindMatchsForBetting());
    ShowTab();
}

void PopupGrandTournament::ShowTimes() {
    const auto state = GrandTournamentNews::OfRegion(currRegion_);
    const DateTime now = UtcTime::Now();
    const auto count = [&](const Ref<CountTimerComp>& timer, DateTime end, const char* term) {
        timer->Owner().SetActive(now < end);
        if (now < end)
            timer->InitRenewal(
                end, [this] { AskForNews(); }, term);
    };
    count(txtBattleStartIn, state ? state->GetTimeOfBattles() : DateTime(), "UI_BATTLE_START_IN");
    count(txtFormationLockIn, state ? state->GetTimeOfLock() : DateTime(), "UI_FORMATION_LOCK_IN");
    const auto own = GrandTournamentNews::OfPlayer();
    btnTeam->Owner().SetActive(GrandTournamentNews::IsPlayerMeInTournament() && own && own->CanSetTeams());
}

void PopupGrandTournament::ShowRegions() {
    const auto& regions = PFDataManager::Instance().listRegions;
    listRegionContent->SetActive(regions.Count() > 1);
    Rows(listRegionContent, regions.size(), [&](int i, SceneObject& entry) {
        const int region = std::next(regions.begin(), i)->first;
        ShowRegion(*entry.Get<Label>(), region);
        OnTap(entry.GetOrAdd<Button>(), [this, region] { OnSelectedRegion(region); });
    });
}

void PopupGrandTournament::OnSelectedRegion(int region) {
    currRegion_ = region;
    UIManager::Instance().ShowLoading();
    GrandTournamentNews::UpdateRegion(region, [self = Ref(this), region] {
        UIManager::Instance().HideLoading();
        if (self && self->currRegion_ == region) self->Setup();
    });
}

// --- Tabs

void PopupGrandTournament::OnTabChanged() {
    ShowTab();
    ScrollView::ShowTop(uiHallofFame);
}

void PopupGrandTournament::ShowTab() {
    uiHallofFame->SetActive(ToggleHallOfFame->IsOn());
    uiGroupStage->Owner().SetActive(ToggleGroups->IsOn());
    uiFinalRound->Owner().SetActive(ToggleFinals->IsOn());
    uiWagerRecord->Owner().SetActive(ToggleWager->IsOn());
    if (ToggleHallOfFame->IsOn()) LoadHallOfFame();
    if (ToggleGroups->IsOn()) uiGroupStage->LoadUI(currRegion_);
    if (ToggleFinals->IsOn()) uiFinalRound->LoadUI(currRegion_);
    if (!ToggleWager->IsOn()) return;
    uiWagerRecord->LoadUI();
    notiWager->SetActive(false);
}

void PopupGrandTournament::LoadHallOfFame() {
    const auto state = GrandTournamentNews::OfRegion(currRegion_);
    const auto best = state ? state->listPlayersHallOfFameLastSeason
                            : List<std::shared_ptr<PFGrandTournamentTopPlayerInfo>>();
    EmptyNote::SetKnown(uiHallofFame, state != nullptr);
    Rows(uiHallofFame, best.size(), [&](int i, UILeaderboardComp& row) {
        row.LoadData({.player = UIGrandTournamentPlayerComp::Of(*best[i]),
                      .position = std::to_string(i + 1),
                      .progress = ""},
                     LeaderboardType::ARENA);
        row.Avatar->OnClick = [this, card = best[i]] {
            UIGrandTournamentPlayerComp::ShowProfile(*card, Visit());
        };
    });
}

// --- Buttons

void PopupGrandTournament::OnClickedTeam() {
    PopupSetupTeam::Open({.gameMode = GameMode::GRAND_TOURNAMENT, .isDefTeam = true});
    UIManager::Instance().HideDialog(UIDialogName::PopupGrandTournament);
}

/// Shows all frames except the first, which every player has. Begins at those of this tournament.
void PopupGrandTournament::OnClickedShowFrameReward() {
    const auto& frames = GameConfigManager::configAvatarFrame->Records();
    if (frames.size() < 2) return;
    uiFrameReward->SetActive(true);
    currentFrameId_ = 0;
    txtCondition->SetText("");
    Rows(pnlFrame, frames.size() - 1, [&](int i, SceneObject& entry) {
        const int id = frames[i + 1]->id;
        entry.transform.SetLocalScale(Vector3(1));
        ZKGameObjectUtils::SetupUserFrame(*entry.Child(0)->Get<Image>(), id);
        ZKGameObjectUtils::SetUserFrameDivison(*entry.Child(1)->Get<Image>(), id);
        OnTap(entry.GetOrAdd<Button>(), [this, id] { SetTarget(id); });
    });
    const auto own = std::ranges::find(frames, "UI_FRAME_TOURNAMENT", &ConfigAvatarFrameRecord::unlockDesc);
    SetTarget((own == frames.end() ? frames[1] : *own)->id);
}

void PopupGrandTournament::SetTarget(int frameId) {
    constexpr float kChosen = 1.2f;
    const auto* record = GameConfigManager::configAvatarFrame->GetConfigById(frameId);
    if (frameId == currentFrameId_ || !record) return;
    currentFrameId_ = frameId;
    txtCondition->SetText(Translate(record->unlockDesc, record->unlockValue));
    const auto& frames = GameConfigManager::configAvatarFrame->Records();
    for (size_t i = 1; i < frames.size(); ++i) {
        const Ref<SceneObject> entry = pnlFrame->Child(static_cast<int>(i) - 1);
        const bool isChosen = frames[i]->id == frameId;
        entry->transform.SetLocalScale(Vector3(isChosen ? kChosen : 1));
        if (isChosen) scroll->CenterOnItem(*entry->Get<Box>());
    }
}

}  // namespace talvenor

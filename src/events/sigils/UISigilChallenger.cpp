#include "events/sigils/UISigilChallenger.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/UIFormationComp.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/net/messages/EventMessages.h"
#include "model/rules/GameFormula.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/PlayerRow.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(UISigilChallenger, Extends<OverPanel>(), MEMBERS(player, team, txtChallengeTime),
         Member<&Self::btnRefresh, &Self::OnClickedRefresh>(),
         Member<&Self::btnChallenge, &Self::OnClickedChallenge>());

std::pair<int, int> UISigilChallenger::Attempts() {
    const ConfigEventRecord* window = ConfigEvent::GetEvent(GameEventType::Lost_Sigil);
    const auto& event = Me().Data.KeyEvent->lostSigil;
    return {event ? event->FightsLeftToday() : 0, window ? window->maxDailyActive : 0};
}

void UISigilChallenger::Show() {
    if (isSearching_ && Owner().IsActive()) return;
    isSearching_ = false;
    const auto [left, all] = Attempts();
    txtChallengeTime->SetText(Translate("UI_NAMED", Translate("UI_DAILY_CHALLENGE_CHANCES"),
                                        Format("<color=#9aff9c>{0}</color>/{1}", left, all)));
    PriceTag::Show(*btnRefresh, "GE", GameFormula::GemCostToRefreshLostSigil);
    Open();
    const auto event = Me().Data.KeyEvent->lostSigil;
    if (event && event->curOpponentProfile && !event->curOpponentTeam.empty())
        LoadUI(*event->curOpponentProfile, event->curOpponentTeam);
    else
        ShowLoading();
}

// --- The search

/// Shows changing faces for a moment, even if an opponent is found at once.
void UISigilChallenger::ShowLoading() {
    constexpr float kEachFace = 0.05f, kFaces = 0.5f;  // seconds
    isSearching_ = true;
    btnRefresh->SetInteractable(false);
    btnChallenge->SetInteractable(false);
    team->ShowHeroes({}, Translate("UI_LOOKING_FOR_OPPONENT"));
    RandomOpponentVisual();
    EveryUnscaled(kEachFace, Visit(), [this] { RandomOpponentVisual(); });
    AfterUnscaled(kFaces, Visit(), [this] {
        opponents_.Find([this](const auto& profile, const HeroTeam& heroes) { Keep(profile, heroes); });
    });
}

void UISigilChallenger::RandomOpponentVisual() {
    static Random random;  // only for the changing faces
    constexpr int kHighest = 100;
    const auto& heroes = GameConfigManager::configHero->Records();
    player->Show({.name = "...",
                  .avatar = heroes[random.Int(0, static_cast<int>(heroes.size()))]->id,
                  .level = random.Int(1, kHighest)});
}

void UISigilChallenger::Keep(const std::shared_ptr<PlayerMatchmakeProfile>& profile, const HeroTeam& heroes) {
    CancelStepsOf(Visit());
    isSearching_ = false;
    const auto event = Me().Data.KeyEvent->lostSigil;
    if (!profile || !event) {
        OnClickedExit();
        return ShowFloatingText("UI_NO_OPPONENTS");
    }
    event->curOpponentProfile = profile;
    event->curOpponentTeam = heroes;
    ServerAPINetwork::Instance().SendRequest(
        LostSigilUpdateOpponentFormationRequest{.opponentProfile = profile, .opponentTeam = heroes}, {});
    LoadUI(*profile, heroes);
}

void UISigilChallenger::LoadUI(const PlayerMatchmakeProfile& profile, const HeroTeam& heroes) {
    btnRefresh->SetInteractable(true);
    btnChallenge->SetInteractable(true);
    const int* server = profile.statValue.Find("server");
    player->Show({.id = profile.playFabId,
                  .name = profile.displayName,
                  .server = server ? *server : 1,
                  .avatar = profile.avatar,
                  .frame = profile.frame,
                  .level = profile.level});
    std::vector<BattleHeroInfo> placed;
    for (const auto& [slot, hero] : heroes)
        if (hero) {
            placed.push_back(*hero);
            placed.back().idx = slot;
        }
    team->ShowHeroes(std::move(placed), Translate("UI_TEAM"));
}

// --- Buttons

void UISigilChallenger::OnClickedRefresh() {
    const auto event = Me().Data.KeyEvent->lostSigil;
    if (!event || isSearching_) return;
    if (!event->curOpponentProfile) return Show();  // a new day has begun, and needs a new opponent
    if (Me().Currency.Gem < GameFormula::GemCostToRefreshLostSigil)
        return ShowFloatingText("UI_NOT_ENOUGH_GEM");
    claim_.Send(LostSigilRefreshOpponentRequest{}, [this] {
        if (Owner().IsActive()) ShowLoading();
    });
}

/// Starts the battle. Fetches the opponent's elder tree first, because it strengthens the opponent's heroes.
void UISigilChallenger::OnClickedChallenge() {
    const auto event = Me().Data.KeyEvent->lostSigil;
    if (!event || isSearching_) return;
    if (!event->curOpponentProfile) return Show();
    const PlayerMatchmakeProfile& profile = *event->curOpponentProfile;
    btnChallenge->SetInteractable(false);
    PFDataManager::Instance().GetPlayerProfile(
        profile.playFabId, player->Shown().server, [self = Ref(this)](const auto& found) {
            if (!self || !self->Owner().IsActive()) return;
            self->SetUpTeam(found ? found->Data.KeyElderTree.elderTreeInfo : nullptr);
        });
}

void UISigilChallenger::SetUpTeam(std::shared_ptr<ElderTreeInfo> tree) {
    const auto event = Me().Data.KeyEvent->lostSigil;
    if (!event || !event->curOpponentProfile) return OnClickedExit();
    const PlayerMatchmakeProfile& profile = *event->curOpponentProfile;
    BattleSetup param{.gameMode = GameMode::EVENT_LOST_SIGIL,
                      .opponentId = profile.playFabId,
                      .opponentName = player->Shown().ShownName(),
                      .opponentLevel = profile.level,
                      .opponentAvatar = profile.avatar,
                      .opponentFrame = profile.frame,
                      .opponentHeroes = event->curOpponentTeam,
                      .opponentTree = std::move(tree)};
    UIDialogManager::Instance().HideAllActiveDialogs();
    PopupSetupTeam::Open(std::move(param));
}

}  // namespace talvenor

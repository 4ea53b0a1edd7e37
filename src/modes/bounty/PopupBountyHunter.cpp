#include "modes/bounty/PopupBountyHunter.h"

#include <algorithm>
#include <tuple>

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "items/PopupLevelUp.h"
#include "model/config/ConfigBounty.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PlayerNotice.h"
#include "model/events/LoginRewards.h"
#include "model/modes/BountyHunter.h"
#include "model/modes/BountyPrices.h"
#include "model/modes/BountyTeam.h"
#include "model/net/messages/QuestMessages.h"
#include "model/rules/GameUtils.h"
#include "modes/ModeSignals.h"
#include "modes/bounty/UIBountyAssignHero.h"
#include "modes/bounty/UIBountyComp.h"
#include "ui/Confirm.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/reddot/UINotificationManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(PopupBountyHunter, Extends<UIDialog>(), Child<ToggleGroup>("Tabs"),
         Member<&Self::toggleNormal, &Self::OnChangedBoard>().In("Tabs"),
         Member<&Self::toggleElite, &Self::OnChangedBoard>().In("Tabs"),
         Member<&Self::bounty_content>().Rows<UIBountyComp>(),
         Member<&Self::btn_refresh, &Self::OnButtonRefreshClicked>(),
         Member<&Self::btnSendAll, &Self::OnAssignAllClicked>(),
         Member<&Self::btnCollectAll, &Self::OnCollectAllClicked>(),
         MEMBERS(notifyNormal, notifyElite, txt_refresh, pnl_bottom, pnl_eventX2, pnl_auto_assign,
                 txt_auto_assign_desc, pnl_assign_hero, txt_current_bounty, pnl_bounty_level_info,
                 txt_bounty_title, txt_max_bounty_level, pnl_quest, pnl_next, pnl_next_quest, pnl_normal,
                 pnl_elite, txtCompleteNormalQuests, txtCompleteEliteQuests, txt_normal_completed,
                 txt_elite_completed, normal_bar, elite_bar),
         Operation<&Self::OnBountyLevelClicked>(), Operation<&Self::OnConfirmDepartAllClicked>());

namespace {

/// Returns sample data for a preview: a quest in each state.
std::shared_ptr<BountyHunter> SampleBounty() {
    auto bounty = std::make_shared<BountyHunter>(BountyHunter{.level = 3});
    bounty->Init();
    bounty->refreshAt = UtcTime::Tomorrow();
    for (int i = 0; i < 6; ++i) {
        auto quest = std::make_shared<BountyQuest>();
        quest->id = quest->questNameId = i + 1;
        quest->rarity = i % 4;
        quest->numRarityRequired = 1;
        quest->raceRequired = {ERace::Human, ERace::Elf, ERace::Beast};
        quest->reward = {{i % 2 ? "GE" : "GO", 40 + 2000 * (i % 2 == 0)}};
        quest->dispatch = i < 3;
        quest->startDate = UtcTime::Now().AddSeconds(-3600);
        quest->claimAt = UtcTime::Now().AddSeconds(3600 * i - 1);
        quest->expiredAt = UtcTime::Now().AddDays(i - 3).AddSeconds(7200);
        bounty->normalQuests.push_back(quest);
        bounty->eliteQuests.push_back(quest);
    }
    return bounty;
}

void ShowRarities(const Ref<SceneObject>& holder, int level) {
    const BountyRarityRange band = BountyRarityRange::Of(level);
    const int lowest = static_cast<int>(band.lowest);
    Rows(holder, static_cast<size_t>(static_cast<int>(band.highest) - lowest) + 1, [&](int i, Label& text) {
        text.SetText(Translate("UI_" + ToUpper(GameUtils::GetStringRarityByInt(lowest + i))));
        text.SetColor(GameUtils::GetItemColorByRarity(lowest + i));
    });
}

}  // namespace

void PopupBountyHunter::Init() {
    pnl_assign_hero->OnDeparted = [this] { OnDeparted(); };
    PriceTag::Show(*btn_refresh, "GE", kBountyRefreshPrice);
}

void PopupBountyHunter::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    HidePanels();
    pnl_assign_hero->ClearFilters();
    EveryUnscaled(1, Visit(), [this] {
        for (const auto& row : bounty_content->GetAllInChildren<UIBountyComp>()) row->ShowTime();
        ShowCollectAll();
    });
    (param_.type == BountyType::Elite ? toggleElite : toggleNormal)->ShowOn(true);
    pnl_bottom->SetActive(useMockupData || IsVip());
    ShowBoard();
}

int PopupBountyHunter::QuestType() const { return toggleElite->IsOn(); }

std::shared_ptr<BountyHunter> PopupBountyHunter::Bounty() const {
    if (useMockupData) return SampleBounty();
    const auto bounty = Me().Data.KeyActivity.bounty;
    return bounty ? bounty : std::make_shared<BountyHunter>();
}

bool PopupBountyHunter::IsVip() const {
    constexpr int kLevel = 6;
    return Me().Statistic.VipLevel >= kLevel;
}

void PopupBountyHunter::OnChangedBoard() {
    ShowBoard();
    ScrollView::ShowTop(bounty_content);
}

/// Shows the quests. Finished quests come first, then open ones, and then running ones. In each group, the
/// rarest quests come first.
void PopupBountyHunter::ShowBoard() {
    const auto bounty = Bounty();
    const int type = QuestType();
    BountyHunter::Quests quests = bounty->Board(type);
    std::erase(quests, nullptr);
    std::ranges::stable_sort(quests, {}, [](const auto& quest) {
        return std::tuple(!quest->IsClaimable(), quest->dispatch != 0, -quest->rarity);
    });
    Rows(bounty_content, quests.size(), [&](int i, UIBountyComp& row) {
        row.OnAssign = [this](const auto& quest) { OnAssign(quest); };
        row.OnCollect = [this](const auto& quest) { Collect(quest->id); };
        row.LoadData(quests[i], type, bounty->level);
    });
    pnl_eventX2->SetActive(Me().IsWeekOf(CircleEventID::X2_Bounty));
    ShowCollectAll();
    ButtonExtension::SetImageMaterial(*btnSendAll, CanSendAny());
    btn_refresh->Owner().SetActive(type == 0);
    // The server sends the new quests a moment later.
    txt_refresh->Init(
        {}, bounty->refreshAt, [this] { AfterUnscaled(2, this, [this] { HidePanels(), ShowBoard(); }); },
        type == 0 ? "UI_REFRESH_IN" : "UI_NEW_BOUNTIES_IN");  // elite quests stay for days
    txt_current_bounty->SetText(std::to_string(bounty->level));
    ShowLevel();
    MarkViewed();
}

void PopupBountyHunter::ShowCollectAll() {
    const auto bounty = Bounty();
    ButtonExtension::SetImageMaterial(*btnCollectAll, !bounty->GetQuestsCanClaim(QuestType()).empty());
    notifyNormal->SetActive(!bounty->GetQuestsCanClaim(0).empty());
    notifyElite->SetActive(!bounty->GetQuestsCanClaim(1).empty());
}

void PopupBountyHunter::ShowLevel() {
    const auto bounty = Bounty();
    const int level = bounty->level;
    const auto* record = GameConfigManager::configBounty->GetRecordByIndex(level);
    const bool hasNext = GameConfigManager::configBounty->GetRecordByIndex(level + 1);
    txt_bounty_title->SetText(Translate("UI_BOUNTY_LEVEL", level));
    for (const auto& part : {pnl_next, pnl_normal, pnl_elite}) part->SetActive(hasNext);
    txt_max_bounty_level->Owner().SetActive(!hasNext);
    ShowRarities(pnl_quest, level);
    if (hasNext) ShowRarities(pnl_next_quest, level + 1);
    if (!record) return;
    const auto show = [&](const char* term, const Map<ItemRarity, int>& required,
                          const Map<ItemRarity, int>& done, const Ref<Label>& text, const Ref<Label>& number,
                          const Ref<Slider>& bar) {
        if (required.empty()) return 0;
        const auto [rarity, count] = *required.begin();
        const int completed = std::min(done.Get(rarity), count);
        text->SetText(Translate(term, count, "", "", GameUtils::GetItemRarityColorCode(rarity),
                                Translate("UI_" + ToUpper(ToString(rarity)))));
        number->SetText(std::to_string(completed) + "/" + std::to_string(count));
        bar->SetLimits(0, static_cast<float>(count));
        bar->SetValue(static_cast<float>(completed));
        return count;
    };
    show("UI_BOUNTY_HUNTER_NORMAL_REQUIRED", record->normalLevelRequired, bounty->progressNormal,
         txtCompleteNormalQuests, txt_normal_completed, normal_bar);
    const int elites = show("UI_BOUNTY_HUNTER_ELITE_REQUIRED", record->eliteLevelRequired,
                            bounty->progressElite, txtCompleteEliteQuests, txt_elite_completed, elite_bar);
    pnl_elite->SetActive(hasNext && elites > 0);
}

/// Hides the red dot until tomorrow, unless there is something to collect.
void PopupBountyHunter::MarkViewed() const {
    const auto bounty = Bounty();
    const bool canCollect = !bounty->GetQuestsCanClaim(0).empty() || !bounty->GetQuestsCanClaim(1).empty();
    if (canCollect || !UINotificationManager::CheckBounty()) return;
    PFDataManager::Instance().EditNotices(
        [](PlayerNotice& notices) { notices.tickBountyViewed = UtcTime::Tomorrow().ticks; },
        MessageType::OnUpdateBountyNoti);
}

void PopupBountyHunter::HidePanels() {
    for (const Ref<SceneObject>& panel :
         {pnl_auto_assign, pnl_bounty_level_info, Ref<SceneObject>(&pnl_assign_hero->Owner())})
        panel->SetActive(false);
}

void PopupBountyHunter::OnBountyLevelClicked() { pnl_bounty_level_info->SetActive(true); }

void PopupBountyHunter::OnAssign(const std::shared_ptr<BountyQuest>& quest) {
    pnl_assign_hero->Owner().SetActive(true);
    pnl_assign_hero->LoadUI(quest, QuestType(), IsVip());
}

/// Updates the rows, but leaves them in their places, so that none moves under the player's finger.
void PopupBountyHunter::OnDeparted() {
    const auto bounty = Bounty();
    const auto& quests = bounty->Board(QuestType());
    for (const auto& row : bounty_content->GetAllInChildren<UIBountyComp>()) {
        const auto isShown = [&](const auto& quest) { return quest && quest->id == row->Quest()->id; };
        if (const auto quest = std::ranges::find_if(quests, isShown); quest != quests.end())
            row->LoadData(*quest, QuestType(), bounty->level);
    }
    ShowCollectAll();
    ButtonExtension::SetImageMaterial(*btnSendAll, CanSendAny());
    Messages::Send(MessageType::OnDepartQuestSuccess);
}

/// Returns true if the player's free heroes suffice for an open quest of this board.
bool PopupBountyHunter::CanSendAny() const {
    const auto bounty = Bounty();
    BountyCandidates free(bounty->GetHeroesDispatched(QuestType()));
    for (const ItemRef& hero : Me().Inventory.FindFromItemClass("Hero")) free.Add(*hero);
    return std::ranges::any_of(bounty->GetQuestsAvailable(QuestType()),
                               [&](const auto& quest) { return AutoFillQuest(*quest, free).has_value(); });
}

void PopupBountyHunter::OnAssignAllClicked() {
    if (!CanSendAny()) return ShowFloatingText("UI_NO_QUEST_CAN_BE_ASSIGNED_RIGHT_NOW");
    const auto bounty = Bounty();
    txt_auto_assign_desc->SetText(Translate("UI_DEPART_CONFIRM",
                                            bounty->GetQuestsAvailable(QuestType()).Count(),
                                            bounty->Board(QuestType()).Count()));
    pnl_auto_assign->SetActive(true);
}

void PopupBountyHunter::OnConfirmDepartAllClicked() {
    pnl_auto_assign->SetActive(false);
    ask_.Send(BountyDispatchRequest{.dispatchAll = true, .questType = QuestType()}, [this] { OnDeparted(); });
}

void PopupBountyHunter::OnCollectAllClicked() {
    if (Bounty()->GetQuestsCanClaim(QuestType()).empty()) return ShowFloatingText("UI_NO_REWARD_TO_COLLECT");
    Collect(0);
}

/// Collects one quest, or all of the board if `questId` is 0. Does nothing while the other way is under way,
/// because the server would refuse to pay a quest twice.
void PopupBountyHunter::Collect(int questId) {
    for (auto& [id, claim] : claims_)
        if (claim.IsAwaited() && (id == 0) != (questId == 0)) return;
    claims_.try_emplace(questId, this)
        .first->second.Send(
            BountyCollectRequest{.collectAll = questId == 0, .questId = questId, .questType = QuestType()},
            [this](BountyCollectResponse& answer) {
                ShowBoard();
                Messages::Send(MessageType::OnCollectBountySuccess);
                if (answer.bountyLevelChanged < 1) return;
                Messages::Send(MessageType::OnBountyLevelChanged);
                PopupLevelUp::OpenAfterReward(this, {.type = PopupLevelUp::LevelUpType::BountyLevel});
            });
}

void PopupBountyHunter::OnButtonRefreshClicked() {
    if (Bounty()->GetQuestsAvailable(0).empty()) return ShowFloatingText("UI_NO_QUESTS_TO_REFRESH");
    const std::string question =
        Translate("UI_SPEND_GEMS_REFRESH") + " " + Translate("UI_REFRESH_REPLACES_BOUNTIES");
    ConfirmPrice(question, "GE", kBountyRefreshPrice, this, [this] {
        if (Me().Currency.Gem < kBountyRefreshPrice) return ShowFloatingText("UI_NOT_ENOUGH_GEM");
        ask_.Send(BountyRefreshRequest{}, [this] { ShowBoard(); });
    });
}

}  // namespace talvenor

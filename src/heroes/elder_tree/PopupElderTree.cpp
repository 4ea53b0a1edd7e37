#include "heroes/elder_tree/PopupElderTree.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Parse.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Theme.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/UIStatsChangeInfo.h"
#include "heroes/elder_tree/PopupElderTreePanelInfo.h"
#include "heroes/elder_tree/UIElderTreeExpReceived.h"
#include "heroes/elder_tree/UIElderTreeSkillComp.h"
#include "model/config/ConfigElderTreeLevel.h"
#include "model/config/ConfigElderTreeSkill.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/ElderTreeInfo.h"
#include "model/heroes/SkillTreeInfo.h"
#include "model/net/messages/ElderTreeMessages.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(PopupElderTree, Extends<UIDialog>(),
         MEMBERS(txtCurrentRank, txtLevel, txtExp, txtSP, barExp, scroll),
         Member<&Self::pnlRanks>().Rows<UIElderTreeSkillComp>(), MEMBERS(pnlInfo),
         Member<&Self::btnReset, &Self::OnClickedOpenPanelReset>(),
         Member<&Self::btnLearn, &Self::OnClickedAction>(),
         MEMBERS(txtLearn, txtPrice, txtLearnInfo, fxRankUp, fxLevelUp, pnlStatsChange, pnlConfirmLearn,
                 txtOnlyOne, imgConfirm, txtConfirmName, txtConfirmPrice, pnlReset, txtReturned),
         Member<&Self::btnConfirmReset, &Self::RequestResetSkillTree>(), MEMBERS(pnlExpReceived),
         Operation<&Self::RequestConfirmLearnSkill>(), Operation<&Self::OnIconRankClicked>(),
         Operation<&Self::HidePanels>());

namespace {

const ElderTreeInfo& Tree() {
    static const ElderTreeInfo seed;
    const auto& tree = Me().Data.KeyElderTree.elderTreeInfo;
    return tree ? *tree : seed;
}

int RankOf(const SkillTreeConfigInfo& skill) {
    return Parse<int>(ConfigElderTreeSkill::GetRequireRankBySkillId(skill.id)).value_or(0);
}
/// Returns sample data, to look at the dialog during development.
std::shared_ptr<ElderTreeInfo> SampleTree() {
    auto tree = std::make_shared<ElderTreeInfo>(ElderTreeInfo{.currentRank = 24});
    for (const auto& [rank, skills] : ConfigElderTreeSkill::ListAllSkill()) {
        if (tree->skillTree.size() >= 6) break;
        tree->UpdateSkillTree(
            rank,
            std::make_shared<SkillTreeInfo>(SkillTreeInfo{
                .id = skills[0].id, .type = skills[0].type, .currentStack = (skills[0].maxStack + 1) / 2}));
    }
    return tree;
}

}  // namespace

void PopupElderTree::Init() {
    pnlExpReceived->onClosed = [this] {
        View(nullptr);
        Setup(true);
        Messages::Send(MessageType::OnChangedAccumulatedExp);
    };
}

void PopupElderTree::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    HidePanels();
    for (const Ref<SceneObject>& light : {fxRankUp, fxLevelUp}) light->SetActive(false);
    if (!PlayerMe()) return;
    if (useMockupData) {
        ClientDataPlayer& me = *PlayerMe();
        me.Data.KeyElderTree.elderTreeInfo = SampleTree();
        me.Statistic.ElderLevel = 60;
        me.Statistic.ElderSP = 7;
        me.Statistic.ElderExp = GameConfigManager::ConfigElderTreeLevel->GetConfigByLevel(59)->cumXP + 150;
    }
    viewingSkill_ = nullptr;
    Setup(true);
}

void PopupElderTree::HidePanels() {
    for (const Ref<SceneObject>& panel : {pnlConfirmLearn, pnlReset}) panel->SetActive(false);
    pnlExpReceived->Owner().SetActive(false);
}

void PopupElderTree::Setup(bool isAtRoots) {
    const ElderTreeInfo& tree = Tree();
    const MyStatistic& stats = Me().Statistic;
    const int level =
        std::clamp(stats.ElderLevel, 0, GameConfigManager::ConfigElderTreeLevel->Records().back()->level);
    if (ClientDataPlayer* me = PlayerMe())
        me->Inventory.UpdateTotalPowerRating(*me);  // each rank makes all heroes stronger
    txtCurrentRank->SetText(std::to_string(tree.currentRank));
    txtLevel->SetText(std::to_string(level));
    ShowExp(level);
    txtSP->SetText(std::to_string(stats.ElderSP) + "/" + std::to_string(level));
    btnReset->Owner().SetActive(tree.currentRank > 0 || !tree.skillTree.empty());

    // The tree grows upwards, so the first rank is at the bottom.
    const auto& ranks = ConfigElderTreeSkill::ListAllSkill();
    const auto fill = [&](int i, UIElderTreeSkillComp& rank) {
        rank.onChosen = [this](const SkillTreeConfigInfo& skill) { View(&skill); };
        rank.Setup(tree, ranks.At(i).first);
    };
    Rows(pnlRanks, ranks.size(), fill, {.reversed = true});
    if (isAtRoots) {
        Layout::Now(*Owner().Get<Box>());
        scroll->SetVerticalPosition(0);
    }
    View(viewingSkill_);
    if (Me().HasElderTreeExp()) pnlExpReceived->Show(tree);
}

void PopupElderTree::ShowExp(int level) {
    const auto& levels = *GameConfigManager::ConfigElderTreeLevel;
    const auto* current = levels.GetConfigByLevel(level);
    const auto* previous = level > 0 ? levels.GetConfigByLevel(level - 1) : nullptr;
    if (!current || level == levels.Records().back()->level) {
        txtExp->SetText(Translate("UI_MAX"));
        barExp->SetLimits(0, 1);
        return barExp->SetValue(1);
    }
    const int exp = std::max(Me().Statistic.ElderExp - (previous ? previous->cumXP : 0), 0);
    txtExp->SetText(std::to_string(exp) + "/" + std::to_string(current->expRequired));
    barExp->SetLimits(0, static_cast<float>(current->expRequired));
    barExp->SetValue(static_cast<float>(exp));
}

void PopupElderTree::View(const SkillTreeConfigInfo* skill) {
    viewingSkill_ = skill;
    for (const auto& rank : pnlRanks->GetAllInChildren<UIElderTreeSkillComp>()) rank->SetChosen(skill);
    if (skill)
        pnlInfo->ShowPanelSkillDesc(Tree(), *skill);
    else
        pnlInfo->ShowPanelBonusOverall(Tree());
    HandleButtonLearn();
}

void PopupElderTree::OnIconRankClicked() { View(nullptr); }

// --- The button

ButtonLearnSkillState PopupElderTree::LearnStateOf(const SkillTreeConfigInfo& skill, int rank) const {
    using enum ButtonLearnSkillState;
    if (Tree().currentRank < rank) return UNLOCK_AT_RANK;
    const SkillTreeInfo* learned = Tree().LearnedAt(std::to_string(rank));
    if (learned && learned->id != skill.id) return UNAVAILABLE;
    if (learned && learned->currentStack >= skill.maxStack) return MAX_SKILL;
    return Me().Statistic.ElderSP < skill.spRequired ? INSUFFICIENT_RESOURCE : LEARN_SKILL;
}

void PopupElderTree::HandleButtonLearn() {
    using enum ButtonLearnSkillState;
    const int rank = viewingSkill_ ? RankOf(*viewingSkill_) : 0;
    const int price = viewingSkill_ ? viewingSkill_->spRequired : 1;
    const bool canPay = Me().Statistic.ElderSP >= price;
    learnState_ = viewingSkill_ ? LearnStateOf(*viewingSkill_, rank) : RANK_UP;

    const bool hasButton = learnState_ != UNLOCK_AT_RANK && learnState_ != MAX_SKILL;
    btnLearn->Owner().SetActive(hasButton);
    txtPrice->Owner().SetActive(hasButton);
    txtPrice->SetText(std::to_string(price));
    txtPrice->SetColor(Theme::ColorOf(canPay ? "text" : "missing"));
    txtLearnInfo->Owner().SetActive(!hasButton);
    if (learnState_ == UNLOCK_AT_RANK)
        txtLearnInfo->SetText(Translate("UI_UNLOCK_AT_RANK", rank));
    else if (learnState_ == MAX_SKILL)
        txtLearnInfo->SetText(
            Translate(viewingSkill_->type == "stats" ? "UI_MAX_RANK" : "UI_ALREADY_LEARNED"));

    txtLearn->SetText(Translate(learnState_ == RANK_UP                 ? "UI_RANK_UP"
                                : learnState_ == UNAVAILABLE           ? "UI_UNAVAILABLE"
                                : learnState_ == INSUFFICIENT_RESOURCE ? "UI_INSUFFICENT_SP"
                                                                       : "UI_LEARN_SKILL"));
    const bool isBright = learnState_ == LEARN_SKILL || (learnState_ == RANK_UP && canPay);
    ButtonExtension::SetImageMaterial(*btnLearn, isBright);
}

void PopupElderTree::OnClickedAction() {
    switch (learnState_) {
        case ButtonLearnSkillState::RANK_UP:
            return Tree().currentRank < ElderTreeInfo::kHighestRank
                       ? RequestRankUp()
                       : ShowFloatingText("UI_ELDER_TREE_TIER_MAX");
        case ButtonLearnSkillState::UNAVAILABLE:
            return ShowFloatingText("UI_UNAVAILABLE_SKILL");
        case ButtonLearnSkillState::INSUFFICIENT_RESOURCE:
            return ShowFloatingText("UI_INSUFFICIENT_RESOURCE");
        case ButtonLearnSkillState::UNLOCK_AT_RANK:
        case ButtonLearnSkillState::MAX_SKILL:
            return;
        case ButtonLearnSkillState::LEARN_SKILL:
            break;
    }
    // Asks the player before a new skill is learnt, but not before another level of it.
    const SkillTreeConfigInfo& skill = *viewingSkill_;
    if (Tree().LearnedAt(std::to_string(RankOf(skill)))) return RequestConfirmLearnSkill();
    imgConfirm->SetPicture(SpriteResource::GetSprite(skill.imgName));
    txtConfirmName->SetText(Translate("ElderTree/" + skill.id));
    txtConfirmPrice->SetText(std::to_string(skill.spRequired));
    txtOnlyOne->SetActive(skill.type != "stats");
    pnlConfirmLearn->SetActive(true);
}

// --- Requests

void PopupElderTree::RequestConfirmLearnSkill() {
    if (!viewingSkill_) return;
    if (Me().Statistic.ElderSP < viewingSkill_->spRequired)
        return ShowFloatingText("UI_INSUFFICIENT_RESOURCE");
    const int rank = RankOf(*viewingSkill_);
    if (rank == 0) return LogError("empty strRank");
    ask_.Send(ElderTreeLearnSkillRequest{.rank = rank, .idSkill = viewingSkill_->id}, [this] {
        HidePanels();
        Setup(false);
    });
}

void PopupElderTree::RequestRankUp() {
    if (Me().Statistic.ElderSP < 1) return ShowFloatingText("UI_INSUFFICIENT_RESOURCE");
    ask_.Send(ElderTreeRankUpRequest{}, [this] {
        Setup(false);
        ShowRankUp();
    });
}

void PopupElderTree::ShowRankUp() {
    SfxManager::Play2D("SFX_Menu_LevelUpHero");
    const Ref<SceneObject> number = &txtCurrentRank->Owner();
    Tween::CompleteAll(number);
    Tween::PunchScale(number, Vector3(0.2f), 0.4f).Unscaled();
    const auto shine = [this](bool isOn) {
        for (const Ref<SceneObject>& light : {fxRankUp, fxLevelUp}) light->SetActive(isOn);
    };
    shine(true);
    endOfShine_.Cancel();
    endOfShine_ = After(1, this, [shine] { shine(false); });
    const std::string bonus = "+" + WithUnit("0.2", "%") + " ";
    std::string gained;
    for (const char* stat : {"UI_HEALTH", "UI_ATTACK", "UI_DEFENSE"})
        gained += (gained.empty() ? "" : "\n") + bonus + Translate(stat);
    UIStatsChangeInfo::Show(pnlStatsChange, gained);
}

void PopupElderTree::OnClickedOpenPanelReset() {
    txtReturned->SetText(std::to_string(Tree().GetTotalSP()));
    PriceTag::Show(*btnConfirmReset, "GE",
                   ConfigSingleValue::GetIntValue(ConfigSingleValueName::RESET_ELDER_TREE_SKILL));
    pnlReset->SetActive(true);
}

void PopupElderTree::RequestResetSkillTree() {
    if (Me().Currency.Gem < ConfigSingleValue::GetIntValue(ConfigSingleValueName::RESET_ELDER_TREE_SKILL))
        return ShowFloatingText("UI_INSUFFICIENT_RESOURCE");
    ask_.Send(ElderTreeResetSkillRequest{}, [this] {
        HidePanels();
        viewingSkill_ = nullptr;
        Setup(true);
    });
}

}  // namespace talvenor

#include "shop/pass/BattlePassView.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/values/OrEmpty.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "shop/pass/BattlePassComp.h"
#include "shop/pass/PopupPurchaseHeroicPass.h"
#include "shop/pass/UIBuyBattlePassLevel.h"
#include "ui/AddPanel.h"
#include "ui/UIDialog.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(BattlePassView,
         MEMBERS(Heroic_Content, ImageBattlePassTypeIcon, ImageBattlePassTypeIconInScroll, ImageDecor,
                 TimeCooldown, ProcessBar, TextProcessBar, TextBattlePassName, TextBattlePassNameInScroll,
                 TxtLevel, txtTooltip, LastLevel), Member<&Self::btnUnlockPass, &Self::OnUnlockPassClicked>(),
         Member<&Self::btnCollectAll, &Self::OnCollectAllClicked>(), Operation<&Self::OnInfoClicked>());

void BattlePassView::OnCreated() { pnl_buy_pass_level_ = AddPanel<UIBuyBattlePassLevel>(*this); }

std::string BattlePassView::Term(std::string_view before, std::string_view after) const {
    return Translate(std::string(before) + Kind().Alias() + std::string(after));
}

BattlePass BattlePassView::GetModel() const {
    if (isPreview)
        return {.endAt = Clock::UtcNow().AddDays(12),
                .version = 1,
                .cumQP = 100 * (type_ == BattlePassType::HEROIC ? 1 : 2) * 6 + 40,
                .freeLevel = 7,
                .freeClaimed = {1, 2, 3, 4, 5, 6},
                .isPaid = type_ == BattlePassType::CRUSADE};
    return OrEmpty(Me().Data.KeyBattlePass.*Kind().record);
}

void BattlePassView::Show(BattlePassType type) {
    type_ = type;
    pnl_buy_pass_level_->OnCloseClicked();
    Refresh();
    Layout::Update();  // the list needs its size before it can scroll
    MoveToClaimableItem();
}

void BattlePassView::Refresh() {
    const BattlePass pass = GetModel();
    const std::string name = Term("UI_", "_PASS");
    for (const Ref<Image>& icon : {ImageBattlePassTypeIcon, ImageBattlePassTypeIconInScroll})
        icon->SetPicture(Kind().Product().icon);
    ImageBattlePassTypeIcon->SetMaterial(pass.isPaid ? nullptr : SpriteResource::UIGrayScale);
    ImageDecor->SetPicture(Kind().decor);
    for (const Ref<Label>& label : {TextBattlePassName, TextBattlePassNameInScroll}) label->SetText(name);
    txtTooltip->SetText(Term("UI_TOOLTIP_", "_POINT"));
    TimeCooldown->InitRenewal(
        pass.endAt, [this] { Refresh(); }, "UI_EXPIRE_IN");
    ShowProgress(pass);
    if (!pass.isPaid) pnl_buy_pass_level_->OnCloseClicked();  // a new season isn't paid yet

    const bool isComplete = pass.TotalLevel() >= Kind().maxLevel();
    const std::string paidText = Translate(isComplete ? "UI_MAX_LEVEL" : "UI_BUY_LEVEL");
    ButtonExtension::SetText(*btnUnlockPass, pass.isPaid ? paidText : Term("UI_UNLOCK_", "_PASS"));
    btnUnlockPass->SetInteractable(!pass.isPaid || !isComplete);
    ButtonExtension::SetImageMaterial(*btnCollectAll, MakeClaimAllRequest().IsValid());

    listData_.clear();
    for (const auto& [level, record] : Kind().levels()) listData_.push_back(record);
    const auto fill = [this](RecyclingList& list, int i) {
        const Ref<SceneObject> row = list.NewItem("Level");
        auto& comp = row->GetOrAdd<BattlePassComp>();
        comp.onClaim = [this](int level, bool isPaid) {
            ClaimBattlePassRewardRequest wanted{.alias = Kind().Alias()};
            (isPaid ? wanted.paidList : wanted.freeList) = {level};
            claim_.Send(wanted, [] {});
        };
        comp.LoadData(*listData_[i], GetModel());
        return row;
    };
    // The last level has a great prize, so it stays in sight below the others until the player reaches it.
    const bool isLastAhead = !isComplete && !listData_.empty();
    LastLevel->Owner().SetActive(isLastAhead);
    if (isLastAhead) LastLevel->LoadData(*listData_.back(), pass);
    const int count = static_cast<int>(listData_.size()) - isLastAhead;
    if (!Heroic_Content->IsInitialized()) return Heroic_Content->Init(count, fill);
    Heroic_Content->SetItemCount(count);
    Heroic_Content->RefreshShown();
}

/// Shows the level, and the progress to the next one. Levels that were bought don't move the bar.
void BattlePassView::ShowProgress(const BattlePass& pass) {
    TxtLevel->SetText(std::to_string(pass.TotalLevel()));
    const auto pointsFor = [&](int level) {
        const auto* record = Kind().levels().Find(level);
        return record ? (*record)->cumQP : 0;
    };
    const bool isComplete = pass.TotalLevel() >= Kind().maxLevel();
    const int from = pointsFor(pass.freeLevel), step = pointsFor(pass.freeLevel + 1) - from;
    const int done = pass.cumQP - from;
    ProcessBar->SetValue(isComplete ? 1 : static_cast<float>(done) / static_cast<float>(std::max(step, 1)));
    TextProcessBar->SetText(isComplete ? "" : Format("{0}/{1}", done, step));
}

void BattlePassView::MoveToClaimableItem() {
    const BattlePass pass = GetModel();
    auto target = std::ranges::find_if(listData_, [&](const ConfigBattlePassRecord* level) {
        return pass.CanClaimFree(level->level) || pass.CanClaimPaid(level->level);
    });
    if (target == listData_.end())
        target = std::ranges::find(listData_, std::min(pass.TotalLevel() + 1, Kind().maxLevel()),
                                   &ConfigBattlePassRecord::level);
    // All rows are of one height.
    const float all = Heroic_Content->View().Content()->Height();
    const float seen = Heroic_Content->Owner().Get<Box>()->Height();
    const float place = (static_cast<float>(target - listData_.begin()) + 0.5f) /
                        static_cast<float>(std::max(Heroic_Content->ItemCount(), 1));
    if (all > seen)
        Heroic_Content->View().SetVerticalPosition(
            1 - std::clamp((place * all - seen / 2) / (all - seen), 0.f, 1.f));
}

void BattlePassView::OnInfoClicked() {
    UIManager::Instance().ShowMessage(Term("UI_", "_PASS_INFO"), Term("UI_", "_PASS"));
}

void BattlePassView::OnUnlockPassClicked() {
    const BattlePass pass = GetModel();
    if (pass.isPaid)
        pnl_buy_pass_level_->Show(Kind(), pass);
    else
        ShowPurchase(pass);
}

/// Shows what the pass unlocks in the long run, and what the player gets at once.
void BattlePassView::ShowPurchase(const BattlePass& pass) const {
    const auto unlocked = std::make_shared<GiftPack>(), received = std::make_shared<GiftPack>();
    for (const ConfigBattlePassRecord* level : listData_) {
        const GiftPack reward = level->GetPaidGiftPack();
        unlocked->AddGiftPack(reward);
        if (level->level <= pass.TotalLevel() && !pass.paidClaimed.Contains(level->level))
            received->AddGiftPack(reward);
    }
    const ConfigBattlePassIAPRecord& product = Kind().Product();
    received->IncVipExp(product.VipPointReward);
    OpenDialog<PopupPurchaseHeroicPass>({unlocked, received, product.product, type_});
}

ClaimBattlePassRewardRequest BattlePassView::MakeClaimAllRequest() const {
    const BattlePass pass = GetModel();
    return {.alias = Kind().Alias(),
            .freeList = Kind().Waiting(pass, &BattlePass::CanClaimFree),
            .paidList = Kind().Waiting(pass, &BattlePass::CanClaimPaid)};
}

void BattlePassView::OnCollectAllClicked() {
    const ClaimBattlePassRewardRequest all = MakeClaimAllRequest();
    if (!all.IsValid()) return ShowFloatingText("UI_NOTHING_COLLECT");
    claim_.Send(all, [] {});
}

}  // namespace talvenor

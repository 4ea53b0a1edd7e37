#include "heroes/progression/LevelUpHeroComp.h"

#include <algorithm>
#include <array>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "heroes/HeroSignals.h"
#include "heroes/progression/PopupHeroLvlUpConfirm.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/ConfigQuickLevelUp.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/LevelLimits.h"
#include "model/items/GameShareUtils.h"
#include "model/net/messages/HeroMessages.h"
#include "platform/GameAnalytic.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

constexpr float kHoldTime = 0.2f;  // seconds between two levels

struct Resource {
    std::string_view code, lacking;
    int ConfigLevelUpHeroRequireRecord::*price;
    Ref<Label> LevelUpHeroComp::*text;
};
constexpr std::array kResources{
    Resource{"GO", "UI_NOT_ENOUGH_GOLD", &ConfigLevelUpHeroRequireRecord::Gold,
             &LevelUpHeroComp::txtRequireGold},
    Resource{"HX", "UI_NOT_ENOUGH_HERO_EXP", &ConfigLevelUpHeroRequireRecord::HeroExp,
             &LevelUpHeroComp::txtRequireHeroExp},
    Resource{"HE", "UI_NOT_ENOUGH_HERO_ESSENCE", &ConfigLevelUpHeroRequireRecord::HeroEssence,
             &LevelUpHeroComp::txtRequireHeroEssence}};

const ConfigLevelUpHeroRequireRecord* PriceOf(int level) {
    return GameConfigManager::ConfigLevelUpHeroRequire->GetRecordByIndex(level);
}

}  // namespace

DESCRIBE(LevelUpButton);
DESCRIBE(LevelUpHeroComp,
         MEMBERS(requirements, txtRequireGold, txtRequireHeroExp, txtRequireHeroEssence,
                 txtLevelUpOtherRequire, btnLevelUp, fxButtonLevelUp),
         Member<&Self::btnStrengthenBlessing, &Self::OnClickedStrengthenBlessing>(),
         Member<&Self::btnQuickLevelUp, &Self::OnBtnQuickLevelUpClick>(), MEMBERS(txt_max_quick_level_up));

void LevelUpButton::OnPointerDown(const PointerEvent&) { panel->BeginHold(); }
void LevelUpButton::OnPointerUp(const PointerEvent&) { panel->EndHold(); }

void LevelUpHeroComp::OnCreated() { btnLevelUp->Owner().GetOrAdd<LevelUpButton>().panel = this; }

void LevelUpHeroComp::OnEnabled() {
    List<Text> grown = kEmpty;
    const bool isBlessed = Me().IsOpenedStrengthenBlessing();
    btnLevelUp->Owner().SetActive(!isBlessed);
    btnStrengthenBlessing->Owner().SetActive(
        isBlessed || GameShareUtils::CanOpenStrengthenBlessing(Me().Inventory, grown));
    ShowQuickLevelUp(false);
    const MyCurrency& owned = Me().Currency;
    for (const auto* changed : {&owned.OnGoldChanged, &owned.OnHeroExpChanged, &owned.OnHeroEssenceChanged})
        changed->AddWhileShown<&LevelUpHeroComp::OnBalanceChanged>(this);
}

/// Shows the prices a frame later, because the event is raised before the balance has changed. While the
/// player takes levels, the page around it does this.
void LevelUpHeroComp::OnBalanceChanged() {
    AfterUnscaled(0, this, [this] {
        if (hero_ && !isHeld_ && !ask.IsAwaited())
            RenderViewLevelUpRequirements(Me().Inventory.FindFromInstanceId(hero_->ItemInstanceId));
    });
}

void LevelUpHeroComp::RenderViewLevelUpRequirements(const ItemRef& hero, int clientSideLevel,
                                                    bool isTrialHero) {
    if (!hero) return;
    const bool isOtherHero = !hero_ || hero_->ItemInstanceId != hero->ItemInstanceId;
    hero_ = hero;
    config_ = HeroHelper::RowOf(*hero);
    if (isOtherHero) {
        ShowQuickLevelUp(false);
        btnQuickLevelUp->Owner().Parent()->SetActive(false);
    }
    if (isTrialHero || !config_) return btnLevelUp->Owner().SetActive(false);
    const int level = clientSideLevel < 0 ? Me().GetLevelHero(*hero) : clientSideLevel;
    if (Me().IsOpenedStrengthenBlessing()) return DisableLevelUp("");
    const std::string reason = ReasonAgainst(level);
    if (!reason.empty()) return DisableLevelUp(reason);
    if (!btnQuickLevelUp->Owner().Parent()->IsActive()) FindQuickLevel();
    ShowPrices(level);
}

std::string LevelUpHeroComp::ReasonAgainst(int level) const {
    switch (LimitOf(*hero_, level, Me())) {
        case LevelLimit::None:
            break;
        case LevelLimit::InSlot:
            return Translate("UI_CANNOT_LEVEL_BLESSING_HERO");
        case LevelLimit::Resonance:
            return Translate("UI_UNLOCK_UNION_BLESSING_TO_LEVEL");
        case LevelLimit::BestHeroes:
            return Translate("UI_HEPTAGON_LEVEL_REQUIRED", level - kLevelsAhead);
        case LevelLimit::LastLevel:
            return Translate("UI_MAX_LEVEL");
        case LevelLimit::Ascension:
            return Translate("UI_MAX_ASCEND_REACHED");
    }
    return "";
}

void LevelUpHeroComp::DisableLevelUp(const std::string& reason) {
    requirements->SetActive(false);
    txtLevelUpOtherRequire->Owner().SetActive(!reason.empty());
    txtLevelUpOtherRequire->SetText(reason);
    btnLevelUp->SetInteractable(false);
    fxButtonLevelUp->SetActive(false);
}

/// Returns what the player has, without the price of levels that the server hasn't granted yet.
int LevelUpHeroComp::Owned(std::string_view resource) const {
    return Me().Currency.Of(resource) -
           GameConfigManager::ConfigLevelUpHeroRequire->GetResourceRequiredFromToLevel(resource, level_ + 1,
                                                                                       level_ + taken_ + 1);
}

void LevelUpHeroComp::ShowPrices(int level) {
    const auto& price = *PriceOf(level + 1);
    requirements->SetActive(true);
    txtLevelUpOtherRequire->Owner().SetActive(false);
    btnLevelUp->SetInteractable(true);
    fxButtonLevelUp->SetActive(true);
    for (const Resource& resource : kResources) {
        Label& text = *(this->*resource.text);
        const int cost = price.*resource.price;
        text.Owner().SetActive(cost > 0);
        text.SetText(GameUtils::MakeOweAndRequireText(Owned(resource.code), cost));
    }
}

bool LevelUpHeroComp::CanLevelUp(int target) const {
    if (LimitOf(*hero_, target - 1, Me()) != LevelLimit::None) return false;
    const auto* price = PriceOf(target);
    for (const Resource& resource : kResources)
        if (price->*resource.price > 0 && Owned(resource.code) < price->*resource.price) return false;
    return true;
}

/// Returns true if the next level costs essence. The player is asked before such a level.
bool LevelUpHeroComp::NeedsEssence(int target) const {
    const auto* price = PriceOf(target);
    return price && price->HeroEssence > 0;
}

void LevelUpHeroComp::BeginHold() {
    if (!hero_ || !btnLevelUp->IsInteractable() || ask.IsAwaited()) return;
    isHeld_ = true;
    heldFor_ = 0, taken_ = 0;
    level_ = Me().GetLevelHero(*hero_);
    FindQuickLevel();
    AfterUnscaled(0.1f, this, [this] { ShowQuickLevelUp(true); });
    Messages::Send(MessageType::OnHeroLevelingUp, true);
}

void LevelUpHeroComp::OnFrame() {
    if (!isHeld_) return;
    heldFor_ += Clock::UnscaledFrameTime();
    for (; isHeld_ && heldFor_ >= kHoldTime; heldFor_ -= kHoldTime) TakeNextLevel();
}

void LevelUpHeroComp::TakeNextLevel() {
    const int next = level_ + taken_ + 1;
    if (!CanLevelUp(next) || NeedsEssence(next)) return EndHold();
    ++taken_;
    Messages::Send(MessageType::OnFakeLevelUpHero, next);
}

void LevelUpHeroComp::EndHold() {
    if (!std::exchange(isHeld_, false)) return;
    Messages::Send(MessageType::OnHeroLevelingUp, false);
    const int next = level_ + taken_ + 1;
    const bool canGoOn = CanLevelUp(next);
    const bool mustAsk = canGoOn && NeedsEssence(next);
    if (!canGoOn) ShowErrorMessage(next);
    if (taken_ > 0)  // requests the held levels first, because the next price depends on the hero's level
        RequestLevelUpHero(hero_->ItemInstanceId, level_, level_ + taken_,
                           [this, mustAsk, next](bool isSuccess) {
                               if (isSuccess && mustAsk && Owner().IsShown()) AskBeforeLevel(next, false);
                           });
    else if (mustAsk)
        AskBeforeLevel(next, false);
    else if (canGoOn)
        RequestLevelUpHero(hero_->ItemInstanceId, level_, next);  // a tap is one level
}

void LevelUpHeroComp::ShowErrorMessage(int target) const {
    const auto* price = PriceOf(target);
    if (!price) return;
    for (const Resource& resource : kResources)
        if (price->*resource.price > 0 && Owned(resource.code) < price->*resource.price)
            return ShowFloatingText(resource.lacking);
}

void LevelUpHeroComp::RequestLevelUpHero(const Text& heroInstanceId, int currentLevel, int uptoLevel,
                                         std::function<void(bool)> done) {
    isHeld_ = false;
    const auto finish = [this, currentLevel, uptoLevel, done](bool isSuccess, int reason) {
        taken_ = 0;
        if (done) done(isSuccess);
        Messages::Send(MessageType::OnRealLevelUpHero,
                       HeroLevelUpOutcome{isSuccess, currentLevel, uptoLevel, reason});
    };
    ask.Send(
        HeroLevelUpRequest{
            .heroInstanceId = heroInstanceId, .currentLevel = currentLevel, .uptoLevel = uptoLevel},
        [finish, heroInstanceId, uptoLevel, id = config_->id] {
            GameAnalytic::CharacterLevelUp(id, uptoLevel);
            Messages::Send(MessageType::OnHeroLevelUpSuccess, heroInstanceId, uptoLevel);
            finish(true, 0);
        },
        [finish](int reason) { finish(false, reason); });
}

int LevelUpHeroComp::HighestQuickLevel() const {
    constexpr int kFromStage = 437, kWorthIt = 20;
    const auto& table = *GameConfigManager::configQuickLevelUp;
    const int own = PFHero::GetLevel(*hero_), tier = HeroHelper::TierOf(*hero_);
    const int lowest =
        GameShareUtils::GetHeroesHighestLevel(Me().Inventory, 6, Me().Data.KeyShop.shopResonate.get())
            .minLevel;
    const auto* first = table.GetConfigById(0);
    if (tier <= 1 || Me().Statistic.Stage < kFromStage || !first || lowest < first->minLevelHeroResonate ||
        own >= lowest)
        return 0;
    const auto* row = table.GetConfigByData(lowest, tier, PFHero::GetDivision(*hero_));
    const auto canPay = [&](int level) {
        return std::ranges::all_of(kResources, [&](const Resource& resource) {
            return Me().Currency.Of(resource.code) >=
                   GameConfigManager::ConfigLevelUpHeroRequire->GetResourceRequiredFromToLevel(
                       resource.code, own + 1, level + 1);
        });
    };
    while (row && row->quickLevelUp > own + kWorthIt) {
        if (canPay(row->quickLevelUp)) return row->quickLevelUp;
        const auto* previous = table.GetPrevConfigByCurrentConfig(*row);
        row = previous == row ? nullptr : previous;
    }
    return 0;
}

/// Finds out whether many levels can be taken at once. If so, makes room for this offer before it is shown,
/// or else "Level Up" would move away below the player's finger.
void LevelUpHeroComp::FindQuickLevel() {
    quickLevel_ = HighestQuickLevel();
    if (quickLevel_ > 0) btnQuickLevelUp->Owner().Parent()->SetActive(true);
}

void LevelUpHeroComp::ShowQuickLevelUp(bool shown) {
    btnQuickLevelUp->Owner().SetActive(shown && quickLevel_ > 0);
    txt_max_quick_level_up->SetText(Translate("UI_LEVEL_COMPACT") + std::to_string(quickLevel_));
}

void LevelUpHeroComp::AskBeforeLevel(int target, bool isQuick) {
    using Type = PopupHeroLvlUpConfirm::Type;
    OpenDialog<PopupHeroLvlUpConfirm>(
        {hero_->ItemInstanceId, this, target, isQuick ? Type::Quick : Type::Normal});
}

void LevelUpHeroComp::OnBtnQuickLevelUpClick() {
    AskBeforeLevel(quickLevel_, true);
    ShowQuickLevelUp(false);
}

void LevelUpHeroComp::OnClickedStrengthenBlessing() {
    OpenDialog(UIDialogName::PopupResonate);
    UIManager::Instance().HideDialog(UIDialogName::PopupHeroInfo);
}

}  // namespace talvenor

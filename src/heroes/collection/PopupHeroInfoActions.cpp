// What the page of a hero does to make it stronger: gear, ascension, levels.

#include <algorithm>
#include <array>

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "heroes/collection/UISkillTab.h"
#include "heroes/collection/UIStatsChangeInfo.h"
#include "heroes/progression/LevelUpHeroComp.h"
#include "heroes/progression/PopupHeroStatsUp.h"
#include "items/artifacts/HeroInfoArtifactComp.h"
#include "items/gear/HeroInfoGearComp.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/BetterGears.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GearRules.h"
#include "model/items/HeroGearInfo.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/net/messages/GearMessages.h"
#include "model/net/messages/HeroMessages.h"
#include "model/rules/GameFormula.h"
#include "net/accounts/PFClientHelper.h"
#include "platform/GameAnalytic.h"
#include "social/mercenaries/MercenaryManager.h"
#include "ui/Confirm.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

// --- Gear

HeroInfoGearComp* PopupHeroInfo::SlotOf(GearType type) const {
    const std::array slots{gearWeapon, gearHead, gearArmor, gearLeg};
    const auto place = static_cast<size_t>(type);
    return place < slots.size() ? &*slots[place] : nullptr;
}

void PopupHeroInfo::RenderTrialGear(const ConfigGearRecord& gear, int tier, int star) {
    if (HeroInfoGearComp* slot = SlotOf(gear.GearType)) slot->Show(param_, gear, tier, star);
}

void PopupHeroInfo::RenderGears() {
    const HeroTierComp& tile = *param_.comp;
    const ClientDataPlayer& player = *Player();
    // A hero in a battle is shown with the gear that it wears there, and a lent hero has gear of its own.
    const bool isOfBattle = param_.heroInfo && param_.onlyView;
    notiEquipGear->SetActive(false);
    for (GearType type : {GearType::Weapon, GearType::Head, GearType::Armor, GearType::Leg})
        SlotOf(type)->Show(nullptr, tile.Hero, param_, false);
    artifact->Owner().SetActive(!tile.IsTrialHero());
    artifact->ShowData(isOfBattle && tile.Hero ? WornAt(GearType::Artifact) : nullptr, tile.Hero, param_,
                       false);
    if (!isOfBattle) {
        if (!tile.Hero || (!tile.isOwned && !tile.IsTrialHero())) return;
        if (!tile.IsTrialHero()) return RenderOwnGears();
    }
    const auto worn = isOfBattle ? param_.heroInfo->listGearEquipped
                                 : player.GetBattleHeroInfo(*tile.Hero).listGearEquipped;
    for (const auto& gear : worn)
        if (const auto* row = GameConfigManager::configGear->GetGearByID(gear->id))
            RenderTrialGear(*row, gear->tier, gear->lv);
}

ItemRef PopupHeroInfo::WornAt(GearType type) const {
    const auto worn =
        Player()->Data.KeyEquippedGear.GetEquippedGearsOfHero(param_.comp->Hero->ItemInstanceId);
    return worn ? Player()->Inventory.FindFromInstanceId(worn->Get(static_cast<int>(type))) : nullptr;
}

void PopupHeroInfo::RenderOwnGears() {
    const HeroTierComp& tile = *param_.comp;
    const bool isMine = IsShowingPlayerMeHero();
    for (GearType type : {GearType::Weapon, GearType::Head, GearType::Armor, GearType::Leg})
        SlotOf(type)->Show(WornAt(type), tile.Hero, param_, isMine);
    artifact->ShowData(WornAt(GearType::Artifact), tile.Hero, param_, isMine);
    if (!IsOfOwnLists()) return;
    const Items better = FindBetterGears(*Player(), *tile.Hero);
    for (const ItemRef& gear : better) SlotOf(GearRules::RowOf(*gear)->GearType)->ShowNotify(true);
    notiEquipGear->SetActive(!better.empty());
}

BaseAttribute PopupHeroInfo::GearStats() const {
    const auto& player = *Player();
    const ItemRef& hero = param_.comp->Hero;
    const auto worn = player.Data.KeyEquippedGear.GetEquippedGearsOfHero(hero->ItemInstanceId);
    return GameFormula::GetNormalGear(player.Inventory.GetHeroGearsEquipped(worn.get(), *hero));
}

void PopupHeroInfo::OnBtnEquipGearsClick() {
    const ClientDataPlayer& player = *Player();
    if (levelUpHeroComp->ask.IsAwaited()) return;
    const Items better = FindBetterGears(player, *param_.comp->Hero);
    const Text& hero = param_.comp->Hero->ItemInstanceId;
    if (better.empty()) {
        const auto worn = player.Data.KeyEquippedGear.GetEquippedGearsOfHero(hero);
        const bool wearsAny = worn && worn->CountNumOfWearingGears() > 0;
        return wearsAny ? ShowFloatingText("UI_ALREADY_BEST_GEAR", FloatingType::OK)
                        : ShowFloatingText("UI_NO_GEAR_TO_EQUIP");
    }
    HeroEquipGearsRequest request{.heroInstanceId = hero, .gearInstanceIds = kEmpty};
    for (const ItemRef& gear : better) request.gearInstanceIds.push_back(gear->ItemInstanceId);
    levelUpHeroComp->ask.Send(request,
                              [this, before = GearStats(), better] { OnGearsChanged(before, better); });
}

void PopupHeroInfo::OnBtnRemoveGearsClick() {
    const ClientDataPlayer& player = *Player();
    const Text& hero = param_.comp->Hero->ItemInstanceId;
    const auto worn = player.Data.KeyEquippedGear.GetEquippedGearsOfHero(hero);
    if (!worn || worn->CountNumOfWearingGears() == 0) return;
    HeroRemoveGearRequest request{.heroInstanceId = hero, .gearInstanceIds = kEmpty};
    std::ranges::copy_if(worn->equips, std::back_inserter(request.gearInstanceIds),
                         [](const Text& id) { return !id.empty(); });
    levelUpHeroComp->ask.Send(request, [this, before = GearStats()] { OnGearsChanged(before, {}); });
}

void PopupHeroInfo::OnGearsChanged(const BaseAttribute& before, const Items& newGears) {
    ReloadHero(Player()->Inventory.FindFromInstanceId(param_.comp->Hero->ItemInstanceId));
    RenderGears();
    for (const ItemRef& gear : newGears)
        if (HeroInfoGearComp* slot = SlotOf(GearRules::RowOf(*gear)->GearType)) slot->PlayEquipped();
    if (!newGears.empty()) PlayEffectChangeGear();
    ShowStatsChange(before, GearStats());
}

void PopupHeroInfo::OnGearChanged() {
    Player()->Inventory.UpdateTotalPowerRating(*Player());
    UpdateInfo();  // enhancing gear also costs gold, which the next level needs
    RenderGears();
}
/// Called when another dialog has put on or taken off gear.
void PopupHeroInfo::OnEquippedGear(std::optional<GearType> place) {
    OnGearChanged();
    if (!place) return;
    if (HeroInfoGearComp* slot = SlotOf(*place)) slot->PlayEquipped();
    PlayEffectChangeGear();
}

void PopupHeroInfo::PlayEffectChangeGear() {
    SfxManager::Play2D("SFX_Menu_EquipGear");
    PunchPower();
}
void PopupHeroInfo::PunchPower() {
    const Ref<SceneObject> number = &txtPower->Owner();
    Tween::CompleteAll(number);
    Tween::PunchScale(number, Vector3(0.2f), 0.4f).Unscaled();
}

/// Shows how the hero's stats have changed.
void PopupHeroInfo::OnHeroStatsChange(const BaseAttribute& change) { ShowStatsChange({}, change); }

void PopupHeroInfo::ShowStatsChange(const BaseAttribute& before, const BaseAttribute& after) {
    std::string text;
    for (const auto& [term, change] : {std::pair{"UI_DEFENSE", after.defense - before.defense},
                                       {"UI_ATTACK", after.atkDamage - before.atkDamage},
                                       {"UI_HEALTH", after.maxHP - before.maxHP}}) {
        if (change == 0) continue;
        text += std::string(change < 0 ? "<color=#fe5a5a>" : "<color=#ffe970>") + Translate(term) +
                (change < 0 ? " " : " +") + std::to_string(change) + "</color>\n";
    }
    if (!text.empty()) UIStatsChangeInfo::Show(pnlStatsChange, text);
}

// --- Ascension

/// Lets a light shine behind the hero for a second.
void PopupHeroInfo::PlayEffectLevelUp() {
    Tween::StopAll(fxHeroLevelUp);
    fxHeroLevelUp->SetAlpha(1);
    Tween::FadeTo(fxHeroLevelUp, 0, 1).Unscaled();
}

void PopupHeroInfo::OnClickedAscendHero() {
    const HeroTierComp& tile = *param_.comp;
    if (!tile.isOwned) return ShowFloatingText("UI_HERO_NOT_OWN");
    if (!tile.Shard) LogError("Hero Shard not found");
    if (!tile.CanAscend) return ShowFloatingText("UI_SUFFICIENT_RESOURCE");
    levelUpHeroComp->ask.Send(HeroAscendRequest{.heroId = tile.config->id},
                              [this, visit = Visit(), id = tile.Hero->ItemInstanceId, record = tile.config] {
                                  const ItemRef hero = Me().Inventory.FindFromInstanceId(id);
                                  if (!hero) return;
                                  GameAnalytic::CharacterTierUp(record->id, HeroHelper::TierOf(*hero),
                                                                PFHero::GetDivision(*hero));
                                  After(1, [] { Messages::Send(MessageType::OnAscendedHero); });
                                  if (!visit) return;
                                  ReloadHero(hero);
                                  PlayEffectLevelUp();
                                  OpenDialog<PopupHeroStatsUp>({param_.comp, PopupHeroStatsUp::Type::Ascend});
                              });
}

void PopupHeroInfo::ReloadHero(const ItemRef& hero) {
    if (!hero) return;
    param_.comp->LoadUI(hero);
    UpdateInfo();
    Player()->Inventory.UpdateTotalPowerRating(*Player());
}

// --- Levels

/// Shows a level that isn't requested yet, because the button is still held.
void PopupHeroInfo::OnFakeLevelUpHero(int level) {
    UpdateInfo(level);
    SfxManager::Play2D("SFX_Menu_LevelUpHero");
    PlayEffectLevelUp();
    PunchPower();
    ShowStatsChange(FindStats(level - 1), FindStats(level));
}

void PopupHeroInfo::OnRealLevelUpHero(const HeroLevelUpOutcome& outcome) {
    const ItemRef hero = Player()->Inventory.FindFromInstanceId(param_.comp->Hero->ItemInstanceId);
    ReloadHero(hero);
    skillTab->RenderSkills(*param_.comp);
    if (!outcome.isSuccess) {
        LogError("Level Request return false");
        return RecoverFrom(outcome.errorCode);
    }
    PlayEffectLevelUp();
    PunchPower();
    ShowStatsChange(FindStats(outcome.fromLevel), FindStats(outcome.uptoLevel));
    const auto* price =
        hero ? GameConfigManager::ConfigLevelUpHeroRequire->GetRecordByIndex(Player()->GetLevelHero(*hero))
             : nullptr;
    if (price && price->HeroEssence > 0)
        return OpenDialog<PopupHeroStatsUp>({param_.comp, PopupHeroStatsUp::Type::LevelUp});
    // The dialog plays the sound itself, and lets the skill shine when it closes.
    SfxManager::Play2D("SFX_Menu_LevelUpHero");
    Messages::Send(MessageType::OnOpenSkillTab, param_.comp);
}

/// Fetches the inventory anew if the server has another state of the hero than this device.
void PopupHeroInfo::RecoverFrom(int errorCode) {
    if (errorCode != static_cast<int>(NetAPIErrorCode::HERO_INSTANCE_IS_DIRTY)) return;
    UIManager::Instance().ShowLoading();
    PFClientHelper::GetPlayerCombinedInfo(
        Player()->PlayerId, [self = Ref(this)](Result<PlayerCombinedInfo> info) {
            UIManager::Instance().HideLoading();
            ClientDataPlayer* me = PlayerMe();
            if (!info || !me) return;
            me->Inventory.ImportFromPlayFab(info->UserInventory);
            if (!self || !self->param_.comp || !self->param_.comp->Hero) return;
            self->ReloadHero(me->Inventory.FindFromInstanceId(self->param_.comp->Hero->ItemInstanceId));
            self->Setup(*self->param_.comp);
        });
}

// --- A rented hero

void PopupHeroInfo::OnReturnMercenaryClick() {
    if (!param_.player || !param_.comp || !param_.comp->Hero) return;
    const Text hero = param_.comp->Hero->ItemId, owner = param_.player->PlayerId;
    const auto returned = [self = Ref(this)] {
        if (self) self->UIDialog::CloseDialog();
        ShowFloatingText("UI_RETURN_MERCENARY_SUCCESS", FloatingType::OK);
    };
    Confirm(
        "UI_RETURN_THIS_HERO", this, [=] { MercenaryManager::RequestReturnMercenary(hero, owner, returned); },
        "UI_RETURN_HERO", MessageBox::CancelConfirm);
}

}  // namespace talvenor

#include "items/gear/PopupGearInfo.h"

#include <vector>

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Theme.h"
#include "items/ItemSignals.h"
#include "items/UITooltipComponent.h"
#include "items/gear/GearChange.h"
#include "items/gear/GearComp.h"
#include "items/gear/PopupGearEnhance.h"
#include "items/gear/PopupGearEquip.h"
#include "items/gear/PopupGearResetRace.h"
#include "items/gear/PopupGearStrengthen.h"
#include "model/config/ConfigGear.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GearRules.h"
#include "model/items/HeroGearInfo.h"
#include "model/net/messages/GearMessages.h"
#include "model/rules/GameUtils.h"
#include "shop/StorePurchase.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroStatRow.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

/// An icon of a class or race. A tap explains it.
struct GearClassRaceComp : Component {
    Ref<Image> myIcon;

    void Setup(const std::string& kind, std::string_view name) {
        const std::string upper = ToUpper(name);
        myIcon->SetPicture(SpriteResource::GetSprite("icon_" + ToLower(kind) + "_" + ToLower(name)));
        auto& tooltip = Owner().GetOrAdd<UITooltipComponent>();
        tooltip.isStatic = true;
        tooltip.key_title = "ChessName/UI_" + kind + "_" + upper;
        tooltip.key_content = "BuffDescription/TITLE_BUFF_" + kind + "_" + upper;
    }
};
DESCRIBE(GearClassRaceComp, MEMBERS(myIcon));

DESCRIBE(PopupGearInfo, Extends<UIDialog>(), MEMBERS(gearView),
         Member<&Self::HeroClazzes>().Rows<GearClassRaceComp>(),
         Member<&Self::Attributes>().Rows<HeroStatRow>(), MEMBERS(pnlRace),
         Member<&Self::HeroRaces>().In("pnlRace"), Member<&Self::txt_bonus>().In("pnlRace"),
         Member<&Self::img_bonus>().In("pnlRace"),
         Member<&Self::btn_i, &Self::OnSuggestHeroClick>().Caption("UI_WHO_NEEDS_GEAR"),
         Member<&Self::imgNotifySuggestionHeroes>().In("btn_i"), MEMBERS(suggestedHero),
         Member<&Self::list_heroes>().In("suggestedHero").Rows<HeroTierComp>(),
         Member<&Self::btn_remove, &Self::OnButtonRemoveClick>().Caption("UI_TAKE_OFF"),
         Member<&Self::btn_change, &Self::OnButtonChangeClick>().Caption("UI_CHANGE_GEAR"),
         Member<&Self::btn_reset, &Self::OnResetGearClicked>().Caption("UI_CHANGE_GEAR_RACE"),
         Member<&Self::btn_strengthen, &Self::OpenGearStengthen>().Caption("UI_STRENGTHEN"),
         Member<&Self::notiStrengthen>().In("btn_strengthen"),
         Member<&Self::btn_enhance, &Self::OnButtonEnhanceClick>().Caption("UI_ENHANCE"),
         Member<&Self::btn_purchase, &Self::OnClickedPurchaseItem>());

/// Updates the dialog after another one changed the gear, or closes it if the hero no longer wears it.
void PopupGearInfo::OnChanged() {
    if (!param_.gear || !param_.heroOwner) return CloseDialog();
    param_.gear = Me().Inventory.FindFromInstanceId(param_.gear->ItemInstanceId);
    param_.heroOwner = Me().Inventory.FindFromInstanceId(param_.heroOwner->ItemInstanceId);
    if (!param_.gear || !param_.heroOwner ||
        Me().Data.KeyEquippedGear.FindOwnerHero(param_.gear->ItemInstanceId) !=
            param_.heroOwner->ItemInstanceId)
        return CloseDialog();
    Show();
}

void PopupGearInfo::OnEquipped(std::optional<GearType> replaced) { replaced ? CloseDialog() : OnChanged(); }

/// Returns sample data: a gear on the player's hero of the highest level.
static PopupGearInfoParam SampleGear() {
    PopupGearInfoParam param{.type = PopupGearInfoParam::Type::Enhance,
                             .gear = std::make_shared<ItemInstance>()};
    param.gear->ItemId = "Gear_Ulti_Weapon_K_W";
    param.gear->SetInt("star", 4);
    PFGear::SetRaceBonus(*param.gear, ERace::Human);
    param.heroOwner = Me().Inventory.GetHeroHighestLevel();
    return param;
}

void PopupGearInfo::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    if (useMockupData) param_ = SampleGear();
    if (param_.type == Type::Purchase && !param_.gear) {
        param_.gear = std::make_shared<ItemInstance>();
        param_.gear->ItemId = param_.offer.itemId;
        PFGear::SetRaceBonus(*param_.gear, param_.offer.race);
    }
    Messages::ListenWhileShown<&PopupGearInfo::OnEquipped>(MessageType::OnEquippedGearChange, this);
    Messages::ListenWhileShown<&PopupGearInfo::OnChanged>(MessageType::OnRaceGearChanged,
                                                          MessageType::OnGearStrengthenSuccess, this);
    row_ = param_.gear ? GearRules::RowOf(*param_.gear) : param_.config;
    if (!row_) {
        LogError("There is no such gear: {}", param_.gear ? param_.gear->ItemId : Text("none"));
        return CloseDialog();
    }
    Show();
}

void PopupGearInfo::Show() {
    ShowButtons();
    ShowClasses();
    ShowRace();
    if (param_.type == Type::TrialInfo && param_.heroOwner) {
        HeroGearInfo worn{.id = row_->id, .rarity = row_->rarity};
        for (const auto& one : Me().GetBattleHeroInfo(*param_.heroOwner).listGearEquipped)
            if (one->id == row_->id) worn = *one;
        gearView->Show(*row_, worn.tier, worn.lv);
        return ShowStats(HeroHelper::FindGearAttributes(worn), {});
    }
    gearView->Show(param_.gear, ERace::None, param_.heroOwner);
    const bool isBonus =
        param_.heroOwner && HeroHelper::IsHeroBonusGear(param_.heroOwner->ItemId, *param_.gear);
    const BaseAttribute stats = HeroHelper::FindGearAttributes(*param_.gear);
    ShowStats(stats, isBonus ? stats.Copy(0.3f) : BaseAttribute());
}

void PopupGearInfo::ShowButtons() {
    const bool isOwn = param_.type == Type::Enhance, isPurchase = param_.type == Type::Purchase;
    const ERace race = param_.gear ? PFGear::GetRaceBonus(*param_.gear) : ERace::None;
    const auto show = [](const Ref<Button>& button, bool isShown) { button->Owner().SetActive(isShown); };
    show(btn_remove, isOwn);
    show(btn_change, isOwn);
    show(btn_enhance,
         isOwn && GameConfigManager::ConfigGearEnhance->GetConfigByRarityAndStar(row_->rarity, 1));
    show(btn_strengthen, isOwn && GearRules::IsUltimate(*param_.gear));
    notiStrengthen->SetActive(isOwn && GearRules::HasStoneFor(*param_.gear, Me().Inventory));
    show(btn_reset, isOwn && race != ERace::None && race != ERace::All);
    show(btn_purchase, isPurchase);
    const StoreOffer& offer = param_.offer;
    if (isPurchase)
        PriceTag::Show(*btn_purchase, offer.currency, offer.price, offer.store == StoreType::DAILY_DEAL);

    show(btn_i, isPurchase || (param_.type == Type::Info && param_.fromShop));
    imgNotifySuggestionHeroes->SetActive(
        isPurchase && !GameUtils::FindSuggestionHeroesWithGear(Me(), row_->stackCatalogId).empty());
    suggestedHero->SetActive(false);
}

void PopupGearInfo::ShowClasses() {
    Rows(HeroClazzes, row_->HeroClazzes.size(),
         [&](int i, GearClassRaceComp& icon) { icon.Setup("CLASS", ToString(row_->HeroClazzes[i])); });
}

void PopupGearInfo::ShowRace() {
    const ERace race = param_.gear ? PFGear::GetRaceBonus(*param_.gear) : ERace::None;
    const std::string name(ToString(race));
    pnlRace->SetActive(race != ERace::None);
    if (race == ERace::None) return;
    const bool isActive =
        param_.heroOwner && HeroHelper::IsHeroBonusGear(param_.heroOwner->ItemId, *param_.gear);
    img_bonus->Owner().SetActive(isActive);
    HeroRaces->Setup("RACE", name);
    txt_bonus->SetText(Translate("UI_GEAR_RACE_BONUS_DESC", Translate("UI_" + ToUpper(name))));
    txt_bonus->SetColor(Theme::ColorOf(isActive ? "grown" : "faint"));
}

void PopupGearInfo::ShowStats(const BaseAttribute& stats, const BaseAttribute& raceBonus) {
    std::vector<const GearRules::Stat*> shown;
    for (const GearRules::Stat& stat : GearRules::Stats())
        if (stat.of(stats) > 0) shown.push_back(&stat);
    Rows(Attributes, shown.size(), [&](int i, HeroStatRow& row) {
        const GearRules::Stat& stat = *shown[i];
        row.txt_name->SetIcon(SpriteResource::GetStatSprite(stat.term));
        row.txt_name->SetText(Translate(stat.bonusTerm.empty() ? stat.term : stat.bonusTerm));
        row.txt_stat->SetText(stat.Write(stats) +
                              (stat.of(raceBonus) > 0
                                   ? " <color=#00ff00>+ " + stat.Write(raceBonus) + "</color>"
                                   : std::string()));
    });
}

void PopupGearInfo::OnSuggestHeroClick() {
    if (suggestedHero->IsActive()) return suggestedHero->SetActive(false);
    const Items heroes = GameUtils::FindSuggestionHeroesWithGear(Me(), row_->stackCatalogId);
    Rows(list_heroes, heroes.size(), [&](int i, HeroTierComp& tile) {
        tile.source = HeroTierComp::Source::Others;
        tile.LoadUI(heroes[i]);
    });
    suggestedHero->SetActive(true);
}

// --- Actions

void PopupGearInfo::OnButtonRemoveClick() {
    if (!param_.heroOwner) return;
    ask_.Send(HeroRemoveGearRequest{.heroInstanceId = param_.heroOwner->ItemInstanceId,
                                    .gearInstanceIds = {param_.gear->ItemInstanceId}},
              [this, visit = Visit(), lost = GearRules::StatsOn(*param_.gear, *param_.heroOwner)] {
                  Messages::Send(MessageType::OnEquippedGearChange, std::nullopt);
                  if (visit) CloseDialog();
                  GearChange::SendStatsChange(lost, {});
              });
}

void PopupGearInfo::OnButtonChangeClick() {
    OpenDialog<PopupGearEquip>({param_.gear, param_.heroOwner, row_->GearType});
}

void PopupGearInfo::OnButtonEnhanceClick() {
    OpenDialog<PopupGearEnhance>({param_.gear, param_.heroOwner, PopupGearEnhance::FindMaterials()});
}
void PopupGearInfo::OpenGearStengthen() { OpenDialog<PopupGearStrengthen>({param_.gear, param_.heroOwner}); }
void PopupGearInfo::OnResetGearClicked() { OpenDialog<PopupGearResetRace>({param_.gear}); }

void PopupGearInfo::OnClickedPurchaseItem() { StorePurchase::Buy(param_.offer, *this, ask_); }

}  // namespace talvenor

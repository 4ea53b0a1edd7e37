#include "items/gear/PopupGearEnhance.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/ParticleBurst.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Theme.h"
#include "items/ItemSignals.h"
#include "items/gear/GearChange.h"
#include "items/gear/GearComp.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigMiscItem.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GearEnhancement.h"
#include "model/items/GearRules.h"
#include "model/items/ItemEnhancementToken.h"
#include "model/net/messages/GearMessages.h"
#include "model/rules/GameUtils.h"
#include "ui/Confirm.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/CostLabel.h"
#include "ui/widgets/HeroStatsUpComp.h"

namespace talvenor {

/// An item from ConfigMiscItem, such as a whetstone.
struct MiscItemComp : Component {
    Ref<Image> imgAvatar;
    Ref<Label> txtName;

    void Show(const ItemInstance& item) {
        Owner().SetActive(true);
        if (const auto* config = GameConfigManager::ConfigMiscItem->GetConfigByCatalog(item.ItemId))
            imgAvatar->SetPicture(SpriteResource::GetSprite(config->icon));
        txtName->SetText(
            GameUtils::GetNameItemReward(GameUtils::GetItemRewardTypeById(item.ItemId), item.ItemId));
    }
    void Hide() { Owner().SetActive(false); }
};
DESCRIBE(MiscItemComp, MEMBERS(imgAvatar, txtName));

/// A stack of material, and how much of it is to be used.
struct EnhanceMaterialComp : Component {
    Ref<GearComp> gearComp;
    Ref<MiscItemComp> miscComp;
    Ref<Label> txtQuantity;
    Ref<SceneObject> btnRemove, imgChosen;
    Ref<PopupGearEnhance> parent;
    ItemRef item;
    int total = 0, chosen = 0, points = 0;

    bool IsGear() const { return item->ItemClass == "Gear"; }
    void Refresh(const Ref<PopupGearEnhance>& dialog, const ItemRef& material) {
        parent = dialog, item = material, total = item->FindRemainQuantity();
        points = GearEnhancement::PointsOf(*item);
        gearComp->Show(IsGear() ? item : nullptr);
        IsGear() ? miscComp->Hide() : miscComp->Show(*item);
        Choose(0);
    }
    void Choose(int count) {
        chosen = std::clamp(count, 0, total);
        btnRemove->SetActive(chosen > 0);
        imgChosen->SetActive(chosen > 0);
        const std::string of = total > 1 ? std::to_string(total) : "";  // a single piece needs no number
        txtQuantity->SetText(chosen > 0 ? std::to_string(chosen) + "/" + std::to_string(total) : of);
    }
    void OnIncreaseClick() { parent->OnIncrease(*this); }
    void OnDecreaseClick() { parent->OnDecrease(*this); }
};
DESCRIBE(EnhanceMaterialComp, MEMBERS(gearComp, miscComp, txtQuantity, btnRemove, imgChosen),
         Operation<&Self::OnIncreaseClick>(), Operation<&Self::OnDecreaseClick>());

DESCRIBE(PopupGearEnhance, Extends<UIDialog>(),
         MEMBERS(curGear), Member<&Self::fxEnhanced>().In("curGear"),
         MEMBERS(txtCurLevel, imgDecorNextStar, txtNextLevel, sliderProcess),
         Member<&Self::sliderProcessText>().In("sliderProcess"),
         Member<&Self::curGearStats>().Rows<HeroStatsUpComp>(),
         Member<&Self::materialContainer>().Rows<EnhanceMaterialComp>(), MEMBERS(goldRequirement),
         Member<&Self::txtRequireGold>().In("goldRequirement"),
         Member<&Self::btnAutoSelect, &Self::OnAutoSelectClick>().Caption("UI_AUTO_SELECT"),
         Member<&Self::btnEnhance, &Self::OnEnhanceClick>().Caption("UI_ENHANCE"));

using GearEnhancement::PointsToNextStar;

Items PopupGearEnhance::FindMaterials() {
    Items materials = Me().Inventory.FindFromItemClass(ItemEnhancementToken::kClass);
    std::ranges::stable_sort(materials, {}, [](const ItemRef& token) {
        const auto* config = GameConfigManager::ConfigMiscItem->GetConfigByCatalog(token->ItemId);
        return config ? config->priority : 0;
    });
    Items gears = Me().GetFreeGears();
    std::ranges::stable_sort(
        gears, [](const ItemRef& a, const ItemRef& b) { return HeroHelper::CompareGear(b, a); });
    materials.insert(materials.end(), gears.begin(), gears.end());
    return materials;
}

/// Returns sample data: the first gear that can get stars, with material for it.
static PopupGearEnhance::Param SampleUpgrade() {
    PopupGearEnhance::Param param{.listMaterial = PopupGearEnhance::FindMaterials()};
    for (const ItemRef& item : param.listMaterial)
        if (!param.gear && item->ItemClass == "Gear" && PointsToNextStar(*item, PFGear::GetStar(*item)) > 0)
            param.gear = item;
    std::erase(param.listMaterial, param.gear);
    param.heroOwner = Me().Inventory.GetHeroHighestLevel();
    return param;
}

void PopupGearEnhance::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    if (useMockupData) param_ = SampleUpgrade();
    if (!param_.gear || !param_.heroOwner) return CloseDialog();
    Setup();
}
void PopupGearEnhance::Setup() {
    curGear->Show(param_.gear);
    materials_.clear();
    Rows(materialContainer, param_.listMaterial.size(), [&](int i, EnhanceMaterialComp& cell) {
        cell.Refresh(this, param_.listMaterial[i]);
        materials_.push_back(&cell);
    });
    Render();
}

bool PopupGearEnhance::IsAtHighestStar(int star) const { return PointsToNextStar(*param_.gear, star) == 0; }
int PopupGearEnhance::CountChosen() const {
    return static_cast<int>(
        std::ranges::count_if(materials_, [](const auto& material) { return material->chosen > 0; }));
}
int PopupGearEnhance::GainedPoints() const {
    int sum = 0;
    for (const auto& material : materials_) sum += material->chosen * material->points;
    return sum;
}

/// Shows the gear as the chosen material would make it.
void PopupGearEnhance::Render() {
    const ItemInstance& gear = *param_.gear;
    const int star = PFGear::GetStar(gear), gained = GainedPoints();
    const auto [newStar, points] = GearEnhancement::After(gear, gained);
    const int needed = PointsToNextStar(gear, newStar);
    const auto level = [](int of) { return Translate("UI_LEVEL_NUMBER", of); };
    txtCurLevel->SetText(level(newStar));
    txtCurLevel->SetColor(Theme::ColorOf(newStar > star ? "grown" : "text"));
    txtNextLevel->SetText(level(newStar + 1));
    txtNextLevel->Owner().SetActive(needed > 0);
    imgDecorNextStar->SetActive(needed > 0);
    sliderProcess->SetValue(needed > 0 ? static_cast<float>(points) / static_cast<float>(needed) : 1);
    sliderProcessText->SetText(needed > 0 ? std::to_string(points) + " / " + std::to_string(needed)
                                          : Translate("UI_MAX"));

    const bool canRise = !IsAtHighestStar(star);
    for (const Ref<Button>& button : {btnAutoSelect, btnEnhance}) button->Owner().SetActive(canRise);
    goldRequirement->SetActive(canRise);
    CostLabel::Show(*txtRequireGold, "GO", gained * GearEnhancement::kGoldForPoint);
    GearChange::Show(curGearStats, GearRules::StatsAt(gear, star),
                     newStar > star ? GearRules::StatsAt(gear, newStar) : BaseAttribute());
}

void PopupGearEnhance::OnIncrease(EnhanceMaterialComp& material) {
    if (IsAtHighestStar(PFGear::GetStar(*param_.gear))) return ShowFloatingText("UI_ALREADY_MAXED_OUT");
    if (material.chosen == material.total) return ShowFloatingText("UI_ALREADY_SELECTED");
    if (IsAtHighestStar(GearEnhancement::After(*param_.gear, GainedPoints()).star))
        return ShowFloatingText("UI_ENHANCEMENT_POINT_MAX");
    if (material.chosen == 0 && CountChosen() >= GearEnhancement::kMaxMaterials)
        return ShowFloatingText("UI_ENHANCEMENT_ITEM_MAX_SLOT");
    material.Choose(material.chosen + 1);
    Render();
}
void PopupGearEnhance::OnDecrease(EnhanceMaterialComp& material) {
    if (IsAtHighestStar(PFGear::GetStar(*param_.gear))) return ShowFloatingText("UI_ALREADY_MAXED_OUT");
    material.Choose(material.chosen - 1);
    Render();
}

/// Adds just enough of the first materials for the next star. Gear that is rarer than this one has to be
/// chosen by hand.
void PopupGearEnhance::OnAutoSelectClick() {
    const int gained = GainedPoints();
    const auto [star, points] = GearEnhancement::After(*param_.gear, gained);
    if (IsAtHighestStar(star)) return ShowFloatingText("UI_ENHANCEMENT_POINT_MAX");
    int wanted = PointsToNextStar(*param_.gear, star) - points;
    const auto rarityOf = [](const ItemRef& gear) { return GearRules::RowOf(*gear)->rarity; };
    const int rarity = rarityOf(param_.gear);
    const size_t count = std::min<size_t>(materials_.size(), GearEnhancement::kMaxMaterials);
    for (size_t i = 0; i < count && wanted > 0; ++i) {
        EnhanceMaterialComp& material = *materials_[i];
        // Materials that the player has chosen by hand may already fill all places.
        const bool isOneTooMany = material.chosen == 0 && CountChosen() >= GearEnhancement::kMaxMaterials;
        if (material.points <= 0 || isOneTooMany || (material.IsGear() && rarityOf(material.item) > rarity))
            continue;
        const int units =
            std::min(material.total - material.chosen, (wanted + material.points - 1) / material.points);
        material.Choose(material.chosen + units);
        wanted -= units * material.points;
    }
    if (GainedPoints() == gained)
        ShowFloatingText(CountChosen() < GearEnhancement::kMaxMaterials ? "UI_PLS_SELECT_GEAR"
                                                                        : "UI_ENHANCEMENT_ITEM_MAX_SLOT");
    Render();
}

void PopupGearEnhance::OnEnhanceClick() {
    if (GainedPoints() == 0) return ShowFloatingText("UI_PLS_SELECT_GEAR");
    const bool isPrecious = std::ranges::any_of(materials_, [](const auto& material) {
        return material->chosen > 0 && GearRules::IsUltimate(*material->item);
    });
    if (!isPrecious) return RequestEnhanceGear();
    Confirm(
        "UI_ENHANCE_USING_ULTIMATE_CONFIRMATION", this, [this] { RequestEnhanceGear(); }, "UI_CONFIRM");
}

void PopupGearEnhance::RequestEnhanceGear() {
    HeroEnhanceGearRequest request{.heroInstanceId = param_.heroOwner->ItemInstanceId,
                                   .gearInstanceId = param_.gear->ItemInstanceId,
                                   .gearMaterials = kEmpty,
                                   .gearQuantities = kEmpty,
                                   .itemTokens = kEmpty,
                                   .itemQuantities = kEmpty,
                                   .gainEP = GainedPoints()};
    if (!Me().Currency.RequireGold(request.gainEP * GearEnhancement::kGoldForPoint))
        return ShowFloatingText("UI_NOT_ENOUGH_GOLD");
    for (const auto& material : materials_) {
        if (material->chosen == 0) continue;
        (material->IsGear() ? request.gearMaterials : request.itemTokens)
            .push_back(material->item->ItemInstanceId);
        (material->IsGear() ? request.gearQuantities : request.itemQuantities).push_back(material->chosen);
    }
    ask_.Send(request, [this, visit = Visit()] {
        Messages::Send(MessageType::OnEquippedGearChange, std::nullopt);
        Messages::Send(MessageType::OnEnhanceGearSuccess);
        if (visit) OnEnhanceCompleted();
    });
}

constexpr float kFlight = 0.3f;  // seconds

/// Lets the picture of a material fly into the gear.
static void Fly(const EnhanceMaterialComp& material, const SceneObject& gear) {
    const Image& picture = *(material.IsGear() ? material.gearComp->imgAvatar : material.miscComp->imgAvatar);
    const Ref<SceneObject> flying = SceneObject::Create("Flying", &material.parent->Owner());
    flying->Add<Box>().SetSizeDelta({160, 160});
    flying->Add<Image>().SetPicture(picture.GetPicture());
    flying->transform.SetPosition(picture.Owner().transform.Position());
    Tween::ScaleTo(flying, 0.4f, kFlight).Unscaled();
    Tween::MoveTo(flying, gear.transform.Position(), kFlight).Unscaled().OnComplete([flying] {
        Destroy(flying);
    });
}

void PopupGearEnhance::OnEnhanceCompleted() {
    for (const auto& material : materials_)
        if (material->chosen > 0) Fly(*material, fxEnhanced->Owner());
    // The server has replaced the items that changed.
    const MyInventory& inventory = Me().Inventory;
    if (const ItemRef gear = inventory.FindFromInstanceId(param_.gear->ItemInstanceId)) param_.gear = gear;
    for (ItemRef& material : param_.listMaterial)
        material = inventory.FindFromInstanceId(material->ItemInstanceId);
    std::erase(param_.listMaterial, nullptr);
    Setup();
    SfxManager::Play2D("SFX_Menu_EnhanceGear");
    AfterUnscaled(kFlight, Visit(), [this] {
        Tween::PunchScale(&curGear->Owner(), Vector3(0.15f), 0.4f).Unscaled();
        fxEnhanced->Play();
        GearChange::PunchRows(curGearStats);
    });
}

}  // namespace talvenor

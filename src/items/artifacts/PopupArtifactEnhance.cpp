#include "items/artifacts/PopupArtifactEnhance.h"

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "items/ItemSignals.h"
#include "items/PopupItemInfo.h"
#include "items/artifacts/ArtifactComp.h"
#include "items/artifacts/ArtifactSlotHeroComp.h"
#include "items/artifacts/PopupArtifactHeroList.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/items/EquippedGears.h"
#include "model/net/messages/GearMessages.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroStatsUpComp.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/OnTap.h"
#include "ui/widgets/UITooltipPopup.h"

namespace talvenor {

DESCRIBE(PopupArtifactEnhance, Extends<UIDialog>(), MEMBERS(ArtifactComp),
         Member<&Self::SlotHeroEquipContent>().Rows<ArtifactSlotHeroComp>(), MEMBERS(StatLevelLine),
         Member<&Self::stars>().In("StatLevelLine"), Member<&Self::nextStar>().In("StatLevelLine"),
         Member<&Self::StatAttributeTs>().Rows<HeroStatsUpComp>(), MEMBERS(MaxStatTs, NextEffect),
         Member<&Self::TxtUnlockAtLevel>().In("NextEffect"), Member<&Self::TxtNextEffect>().In("NextEffect"),
         MEMBERS(RequiredMatTs), Member<&Self::TxtGoldRequired>().In("RequiredMatTs"),
         Member<&Self::IconFragmentRequired>().In("RequiredMatTs"),
         Member<&Self::TxtFragmentRequired>().In("RequiredMatTs"),
         Member<&Self::EnahanceButton, &Self::OnButtonEnhanceClicked>().Caption("UI_ENHANCE"),
         Member<&Self::IconNoti>().In("EnahanceButton"), MEMBERS(PopupConfirmRemove),
         Member<&Self::SlotHeroConfirm>().In("PopupConfirmRemove"),
         Operation<&Self::OnConfirmRemoveHero>().Button().In("PopupConfirmRemove").Caption("UI_TAKE_OFF"),
         Operation<&Self::OnShowArtifactFragmentDetails>());
DESCRIBE(PopupArtifactEnhanceUp, Extends<UIDialog>(), MEMBERS(OldArtifactComp, NewArtifactComp),
         Member<&Self::StatAttributeTs>().Rows<HeroStatsUpComp>(), Operation<&Self::CloseDialog>());

void PopupArtifactEnhance::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    if (useMockupData) param_ = Param{Me().Inventory.FirstOfItemId("ZEUS_AEGIS")};
    if (!param_.ArtifactInstance) return CloseDialog();
    PopupConfirmRemove->SetActive(false);
    Messages::ListenWhileShown<&PopupArtifactEnhance::Reload>(MessageType::OnArtifactSlotChange, this);
    SetUp();
}

/// Shows the artifact again, because the server has replaced its item.
void PopupArtifactEnhance::Reload() {
    const ItemRef now = Me().Inventory.FindFromInstanceId(param_.ArtifactInstance->ItemInstanceId);
    if (!now) return CloseDialog();
    param_.ArtifactInstance = now;
    SetUp();
}

void PopupArtifactEnhance::SetUp() {
    ArtifactComp->SetUpDataWithItemInstance(param_.ArtifactInstance);
    const ArtifactModel& artifact = *ArtifactComp->Model();
    const bool canGrow = artifact.Star() < ArtifactModel::kMaxStars;
    ShowPlaces(artifact);
    const auto show = [](int, SceneObject&) {};
    Rows(stars, static_cast<size_t>(artifact.Star()), show);
    Rows(nextStar, static_cast<size_t>(artifact.NextStar()), show);
    StatLevelLine->SetActive(canGrow);
    MaxStatTs->SetActive(!canGrow);
    ArtifactItemToolTip::ShowGrowth(
        StatAttributeTs, artifact.artifactAttribute(),
        canGrow ? artifact.artifactAttributeByStar(artifact.NextStar()) : ArtifactAttribute());
    ShowNextEffect(artifact);
    ShowCost(artifact);
    RequiredMatTs->SetActive(canGrow);
    EnahanceButton->Owner().SetActive(canGrow);
}

void PopupArtifactEnhance::ShowPlaces(const ArtifactModel& artifact) {
    const MyInventory& inventory = Me().Inventory;
    holders_.clear();
    for (const Text& id : artifact.Holders())
        if (const ItemRef hero = inventory.FindFromInstanceId(id)) holders_.push_back(hero);
    Rows(SlotHeroEquipContent, HeroEquipedArtifact::COUNT, [&](int i, ArtifactSlotHeroComp& place) {
        place.SetUpAvailableSlot(i < artifact.Places());
        if (i < static_cast<int>(holders_.size())) place.SetUpData(holders_[i]);
        place.onTakenClicked = [this, i] { OnRemoveCharacterFromSlot(i); };
        OnTap(*place.AddTs, [this, i] { OnClickedEquipeCharacterToSlot(i); });
        OnTap(*place.LockTs, [this, i] { OnClickedLockSlotArtifact(i); });
    });
}

void PopupArtifactEnhance::ShowCost(const ArtifactModel& artifact) {
    const auto* cost = GameConfigManager::ConfigArtifactEnhance->GetRecordByIndex(artifact.NextStar());
    if (!cost) return;
    const auto text = [](int owned, int required) {
        return GameUtils::MakeCustomOwnRequireText(owned, required, "#fff5ce", "#ff696a");
    };
    const int gold = Me().Currency.Of("GO");
    TxtGoldRequired->SetText(text(gold, cost->goldRequired));
    TxtFragmentRequired->SetText(text(artifact.Fragments(), cost->fragmentRequired));
    IconFragmentRequired->SetPicture(artifact.fragmentIcon());
    EnahanceButton->SetInteractable(artifact.CanEnhance());
    IconNoti->SetActive(artifact.CanEnhance());
}

void PopupArtifactEnhance::ShowNextEffect(const ArtifactModel& artifact) {
    const ArtifactDesc& about = artifact.artifactDesc();
    const Text* const effects[] = {&about.effect1, &about.effect2, &about.effect3};
    size_t next = 0;
    while (next < about.unlockLevel.size() && about.unlockLevel[next] <= artifact.Star()) ++next;
    const bool isThere = next < about.unlockLevel.size() && next < std::size(effects);
    NextEffect->SetActive(isThere);
    if (!isThere) return;
    TxtUnlockAtLevel->SetText(Translate("UI_ARTIFACT_STAR_REQUIRED", about.unlockLevel[next]));
    TxtNextEffect->SetText(Translate(*effects[next]));
}

void PopupArtifactEnhance::OnButtonEnhanceClicked() {
    ask_.Send(EnhanceArtifactRequest{.artifactInstanceId = param_.ArtifactInstance->ItemInstanceId},
              [this, visit = Visit(), old = param_.ArtifactInstance] {
                  Messages::Send(MessageType::OnGearStrengthenSuccess);
                  const ItemRef now = Me().Inventory.FindFromInstanceId(old->ItemInstanceId);
                  if (!now || !visit) return;
                  OpenDialog<PopupArtifactEnhanceUp>({old, now});
                  Reload();
              });
}

void PopupArtifactEnhance::OnShowArtifactFragmentDetails() {
    const ArtifactModel artifact(param_.ArtifactInstance);
    const Text& id = artifact.artifactDesc().fragmentId;
    const auto type = ParseEnum<ItemRewardType>(id);
    if (!type) return;
    OpenDialog<PopupItemInfo>({.itemRewardType = *type,
                               .amountOwned = artifact.Fragments(),
                               .itemSprite = SpriteResource::GetItemReward(*type, id)});
}

// --- Heroes that share it

void PopupArtifactEnhance::OnClickedLockSlotArtifact(int slot) {
    const Ref<UITooltipPopup> bubble = UIManager::Instance().tooltipPopup;
    const std::string text =
        Translate("UI_ARTIFACT_STAR_REQUIRED", ConfigArtifactRecord::GetSlotStarRequired(slot));
    if (bubble)
        bubble->ShowPopup(text, *SlotHeroEquipContent->Child(slot), UITooltipPopup::ShowDirection::Upper);
}

void PopupArtifactEnhance::OnClickedEquipeCharacterToSlot(int slot) {
    if (slot >= ArtifactModel(param_.ArtifactInstance).Places()) return;
    OpenDialog<PopupArtifactHeroList>({param_.ArtifactInstance, slot});
}

void PopupArtifactEnhance::OnRemoveCharacterFromSlot(int slot) {
    if (slot >= static_cast<int>(holders_.size())) return;
    slotInfo_ = {slot, holders_[slot]->ItemInstanceId};
    ArtifactSlotHeroComp::Show(*SlotHeroConfirm, holders_[slot]);
    PopupConfirmRemove->SetActive(true);
}

void PopupArtifactEnhance::OnConfirmRemoveHero() {
    ask_.Send(HeroRemoveArtifactRequest{.heroInstanceId = slotInfo_.heroInstanceId,
                                        .artifactInstanceId = param_.ArtifactInstance->ItemInstanceId},
              [this, visit = Visit()] {
                  Messages::Send(MessageType::OnEquippedGearChange, std::nullopt);
                  if (!visit) return;
                  PopupConfirmRemove->SetActive(false);
                  Reload();
              });
}

// --- The new star

void PopupArtifactEnhanceUp::Shown() {
    SfxManager::Play2D("SFX_Enhance_Success");
    SetUpArtifactAttribute();
}

void PopupArtifactEnhanceUp::SetUpArtifactAttribute() {
    if (const ItemRef owned = useMockupData ? Me().Inventory.FirstOfItemId("ZEUS_AEGIS") : nullptr) {
        auto before = std::make_shared<ItemInstance>(*owned), after = std::make_shared<ItemInstance>(*owned);
        PFArtifact::SetStar(*before, 2);
        PFArtifact::SetStar(*after, 3);
        param_ = {before, after};
    }
    if (!param_.oldArtifact || !param_.newArtifact) return CloseDialog();
    OldArtifactComp->SetUpDataWithItemInstance(param_.oldArtifact);
    NewArtifactComp->SetUpDataWithItemInstance(param_.newArtifact);
    ArtifactItemToolTip::ShowGrowth(StatAttributeTs, OldArtifactComp->Model()->artifactAttribute(),
                                    NewArtifactComp->Model()->artifactAttribute(), true);
    for (int i = 0; i < StatAttributeTs->ChildCount(); ++i)
        if (const Ref<SceneObject> line = StatAttributeTs->Child(i); line->IsActive())
            Tween::PunchScale(line, Vector3(0.1f), 0.4f).Unscaled();
}

}  // namespace talvenor

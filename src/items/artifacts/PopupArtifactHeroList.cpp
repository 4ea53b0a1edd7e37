#include "items/artifacts/PopupArtifactHeroList.h"

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Theme.h"
#include "items/ItemSignals.h"
#include "items/artifacts/ArtifactComp.h"
#include "items/artifacts/ArtifactSlotHeroComp.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/EquippedGears.h"
#include "model/items/GearType.h"
#include "model/net/messages/GearMessages.h"
#include "ui/widgets/HeroStatsUpComp.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(PopupArtifactHeroList, Extends<UIDialog>(), MEMBERS(HeroListParentTs),
         Member<&Self::TsContent>().In("HeroListParentTs").Rows<HeroTierComp>(),
         Operation<&Self::OnEquipArtifact>().Button().Caption("UI_EQUIP"), MEMBERS(PopupConfirmChange),
         Member<&Self::OldAtifactComp>().In("PopupConfirmChange"),
         Member<&Self::NewArtifactComp>().In("PopupConfirmChange"),
         Member<&Self::HeroTierCompChange>().In("PopupConfirmChange"),
         Operation<&Self::OnConfirmChangeArtifact>().Button().In("PopupConfirmChange").Caption("UI_CHANGE_GEAR"),
         MEMBERS(PopupStatChange), Member<&Self::HeroShowStat>().In("PopupStatChange"),
         Member<&Self::TsHeroStatContent>().In("PopupStatChange").Rows<HeroStatsUpComp>(),
         Operation<&Self::CloseDialog>().Button().In("PopupStatChange").Caption("UI_OK"));

void PopupArtifactHeroList::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    if (useMockupData) param_ = Param{Me().Inventory.FirstOfItemId("ZEUS_AEGIS")};
    if (!param_.ArtifactInstance) return CloseDialog();
    HeroListParentTs->SetActive(true);
    PopupConfirmChange->SetActive(false);
    PopupStatChange->SetActive(false);

    const auto holders = ArtifactModel(param_.ArtifactInstance).Holders();
    heroes_ = Me().Inventory.FindFromItemClass("Hero");
    std::erase_if(heroes_, [&](const ItemRef& hero) {
        return std::ranges::find(holders, hero->ItemInstanceId) != holders.end();
    });
    std::ranges::stable_sort(heroes_, std::greater(),
                             [&](const ItemRef& hero) { return Me().RankOfHero(*hero); });
    heroInstanceId_ = heroes_.empty() ? Text() : heroes_.front()->ItemInstanceId;
    Load();
}

void PopupArtifactHeroList::Load() {
    Rows(TsContent, heroes_.size(), [&](int i, HeroTierComp& tile) {
        tile.source = HeroTierComp::Source::Others;
        tile.LoadUI(heroes_[i]);
        tile.ResetHeroStatus();
        tile.SetInactiveComp(false, false, heroes_[i]->ItemInstanceId == heroInstanceId_);
        tile.OnClick = [this](HeroTierComp& chosen) {
            heroInstanceId_ = chosen.heroInstanceId();
            Load();
        };
    });
}

void PopupArtifactHeroList::OnEquipArtifact() {
    const ItemRef hero = Me().Inventory.FindFromInstanceId(heroInstanceId_);
    if (!hero) return;
    const auto worn = Me().Data.KeyEquippedGear.GetEquippedGearsOfHero(heroInstanceId_);
    const ItemRef old =
        worn ? Me().Inventory.FindFromInstanceId(worn->Get(EquippedGears::INDEX_ARTIFACT)) : nullptr;
    if (!old) return OnConfirmChangeArtifact();
    OldAtifactComp->SetUpDataWithItemInstance(old);
    NewArtifactComp->SetUpDataWithItemInstance(param_.ArtifactInstance);
    ArtifactSlotHeroComp::Show(*HeroTierCompChange, hero);
    PopupConfirmChange->SetActive(true);
}

void PopupArtifactHeroList::OnConfirmChangeArtifact() {
    const ItemRef hero = Me().Inventory.FindFromInstanceId(heroInstanceId_);
    if (!hero) return;
    ask_.Send(HeroChangeArtifactRequest{.heroInstanceId = heroInstanceId_,
                                        .artifactInstanceId = param_.ArtifactInstance->ItemInstanceId,
                                        .slot = param_.Slot},
              [this, visit = Visit(), hero, before = HeroHelper::FindHeroStats(Me(), *hero)] {
                  constexpr float kDelay = 0.2f;
                  After(kDelay, [] {
                      Messages::Send(MessageType::OnArtifactSlotChange);
                      Messages::Send(MessageType::OnEquippedGearChange, GearType::Artifact);
                  });
                  if (visit) ShowChange(before, HeroHelper::FindHeroStats(Me(), *hero));
              });
}

void PopupArtifactHeroList::ShowChange(const BaseAttribute& before, const BaseAttribute& after) {
    ArtifactSlotHeroComp::Show(*HeroShowStat, Me().Inventory.FindFromInstanceId(heroInstanceId_));
    PopupConfirmChange->SetActive(false);
    HeroListParentTs->SetActive(false);
    PopupStatChange->SetActive(true);

    struct Change {
        std::string_view stat;
        float before, after;
    };
    std::vector<Change> changes;
    for (const Field& field : DescriptionOf<BaseAttribute>().Fields()) {
        const auto valueIn = [&](const BaseAttribute& stats) {
            const void* value = field.In(&stats);
            return field.type->kind == Kind::Float ? *static_cast<const float*>(value)
                                                   : static_cast<float>(*static_cast<const int*>(value));
        };
        const Change change{field.name, valueIn(before), valueIn(after)};
        if (field.name != "power" && change.after != change.before) changes.push_back(change);
    }
    Rows(TsHeroStatContent, changes.size(), [&](int i, HeroStatsUpComp& line) {
        const auto& [stat, was, is] = changes[i];
        line.LoadStat(BaseAttribute::ToKeyLocalize(stat), WithUnit(FormatNumber(is, "0.##"), ""),
                      WithUnit(FormatNumber(was, "0.##"), ""));
        line.txt_stat->SetColor(Theme::ColorOf(is > was ? "grown" : "missing"));
    });
}

}  // namespace talvenor

#include "heroes/collection/PopupSynergyInfo.h"

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Picture.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "heroes/collection/SynergyGains.h"
#include "model/config/ConfigBuffRaceNew.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

/// A step of the synergy: how many heroes it takes, and what it gives.
struct UISynergyBonusComp : Component {
    Ref<Label> txtCount, txt_bonus;
    void SetHighlighted(bool isOn) {
        for (const Ref<Label>& label : {txtCount, txt_bonus}) label->SetAlpha(isOn ? 1 : 0.7f);
        txt_bonus->SetIcon(Pictures::Find(isOn ? "Icons/check" : "Icons/lock"));
    }
};
DESCRIBE(UISynergyBonusComp, MEMBERS(txtCount, txt_bonus));
DESCRIBE(PopupSynergyInfo, Extends<UIDialog>(), MEMBERS(img_type, txt_synergy_name, txt_synergy_title, txtCounters),
         Member<&Self::bonus_content>().Rows<UISynergyBonusComp>(),
         Member<&Self::heroes_content>().Rows<HeroTierComp>());

void PopupSynergyInfo::Shown() {
    if (useMockupData) param_ = Param{GameConfigManager::configBuffRaceNew->Records().front()};
    const ConfigBuffRaceNewRecord& synergy = *param_.synergy;
    img_type->SetPicture(SpriteResource::GetSprite("img_high_" + ToLower(synergy.id)));
    txt_synergy_name->SetText(Translate("BuffDescription/TITLE_" + synergy.desc));
    txt_synergy_title->SetText(
        Translate((param_.isRace ? "UI_TOOLTIP_RACE_" : "UI_TOOLTIP_CLASS_") + ToUpper(synergy.id)));
    txtCounters->Owner().SetActive(param_.isRace);
    if (param_.isRace) {
        const ERace race = ParseEnum<ERace>(synergy.id).value_or(ERace::None);
        txtCounters->SetText(CounteredRaces(race) + "\n" + CounteringRaces(race));
    }
    const int owned = LoadHeroes(param_);
    const std::vector<int>& steps = synergy.GetNodeActive();
    Rows(bonus_content, steps.size(), [&](int i, UISynergyBonusComp& row) {
        row.txtCount->SetText(std::to_string(steps[i]));
        row.txt_bonus->SetText(Translate("BuffDescription/" + synergy.desc + "_" + std::to_string(i + 1)));
        row.SetHighlighted(owned >= steps[i]);
    });
}

int PopupSynergyInfo::LoadHeroes(const Param& param) {
    const auto [owned, missing] = HeroesOf(*param.synergy, param.isRace);
    const size_t count = owned.size();
    Rows(heroes_content, count + missing.size(), [&](int i, HeroTierComp& tile) {
        const size_t place = static_cast<size_t>(i);
        const bool isOwned = place < count;
        const auto& id = (isOwned ? owned[place] : missing[place - count])->catalogId;
        tile.LoadUI(isOwned ? Me().Inventory.FirstOfItemId(id)
                            : std::make_shared<ItemInstance>(ItemInstance{.ItemId = id}));
        tile.SetInactiveComp(!isOwned, false, false);
    });
    return static_cast<int>(count);
}

}  // namespace talvenor

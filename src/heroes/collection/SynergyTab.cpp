#include "heroes/collection/SynergyTab.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "heroes/collection/PopupSynergyInfo.h"
#include "heroes/collection/SynergyGains.h"
#include "model/config/ConfigBuffRaceNew.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

/// A place for a hero who counts. Those where the team gains something have a number.
struct SynergyPlace : Component {
    Ref<Image> imgHero;
    Ref<Label> txtCount;
    Ref<SceneObject> imgReached;
};
struct UISynergyComp : Component {
    Ref<Image> img_type;
    Ref<Label> txt_name, txt_title;
    Ref<SceneObject> pnlPlaces;
};
DESCRIBE(SynergyPlace, MEMBERS(imgHero, txtCount, imgReached));
DESCRIBE(UISynergyComp, MEMBERS(img_type, txt_name, txt_title),
         Member<&Self::pnlPlaces>().Rows<SynergyPlace>());
DESCRIBE(SynergyTab, Member<&Self::race_content>().Rows<UISynergyComp>(),
         Member<&Self::class_content>().Rows<UISynergyComp>());

static void Show(const Ref<SceneObject>& holder, const BuffTable& table, bool isRace) {
    const auto& synergies = table.Records();
    Rows(holder, synergies.size(), [&](int i, UISynergyComp& row) {
        const ConfigBuffRaceNewRecord* synergy = synergies[i];
        row.img_type->SetPicture(SpriteResource::GetSprite("img_high_" + ToLower(synergy->id)));
        row.txt_name->SetText(Translate("BuffDescription/TITLE_" + synergy->desc));
        row.txt_title->SetText(
            Translate((isRace ? "UI_TOOLTIP_RACE_" : "UI_TOOLTIP_CLASS_") + ToUpper(synergy->id)));
        const std::vector<int>& steps = synergy->GetNodeActive();
        const auto owned = HeroesOf(*synergy, isRace).owned;
        Rows(row.pnlPlaces, steps.empty() ? 0 : steps.back(), [&](int place, SynergyPlace& hero) {
            const bool isFilled = place < std::ssize(owned);
            const bool isStep = std::ranges::count(steps, place + 1) > 0;
            hero.imgHero->Owner().SetActive(isFilled);
            if (isFilled) hero.imgHero->SetPicture(SpriteResource::GetSprite(owned[place]->name));
            hero.txtCount->SetText(isStep ? std::to_string(place + 1) : "");
            hero.imgReached->SetActive(isFilled && isStep);
        });
        OnTap(row.Owner().GetOrAdd<Button>(), [synergy, isRace] {
            OpenDialog<PopupSynergyInfo>({synergy, isRace});
        });
    });
}

void SynergyTab::Setup() {
    Show(race_content, *GameConfigManager::configBuffRaceNew, true);
    Show(class_content, *GameConfigManager::configBuffClassNew, false);
}

}  // namespace talvenor

#include "heroes/collection/SynergyTab.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "heroes/collection/PopupSynergyInfo.h"
#include "model/config/ConfigBuffRaceNew.h"
#include "model/config/GameConfigManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

struct UISynergyComp : Component {
    Ref<Image> img_type;
    Ref<Label> txt_name, txt_title;
};
DESCRIBE(UISynergyComp, MEMBERS(img_type, txt_name, txt_title));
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

#include "heroes/team_setup/PopupBuffRace.h"

#include <algorithm>
#include <vector>

#include "assets/SpriteResource.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/units/AIController.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Picture.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Theme.h"
#include "foundation/EnumExtension.h"
#include "heroes/collection/SynergyGains.h"
#include "model/config/ConfigBuffRaceNew.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"
#include "ui/UIDialogManager.h"

namespace talvenor {

DESCRIBE(PopupBuffRace, Extends<UIDialog>(), MEMBERS(img_type, txtTitle, pnlSteps, txtCounters, pnlHeroes));

void PopupBuffRace::Init() {
    UIDialogManager::Instance().OnShowDialog.Add<&PopupBuffRace::OnShowDialog>(this);
}
void PopupBuffRace::OnShowDialog(UIDialogName name) {
    if (name != dialogName && state == DialogState::Shown) CloseDialog();
}

void PopupBuffRace::Shown() {
    if (useMockupData)
        param_ = Param{.conf = GameConfigManager::configBuffRaceNew->Records().front(), .activeIndex = 0};
    img_type->SetPicture(SpriteResource::GetSprite("img_high_" + ToLower(param_.conf->id)));
    txtTitle->SetText(Translate("BuffDescription/TITLE_" + param_.conf->desc));
    Rows(pnlSteps, param_.conf->GetNodeActive().size(), [&](int i, Label& step) {
        step.SetText(StepGain(*param_.conf, i));
        step.SetIcon(Pictures::Find(i <= param_.activeIndex ? "Icons/check" : "Icons/lock"));
        step.SetColor(Theme::ColorOf(i == param_.activeIndex ? "grown" : "faint"));
    });
    txtCounters->Owner().SetActive(!param_.isClass);
    if (!param_.isClass)
        txtCounters->SetText(CounteringRaces(EnumExtension::Parse<ERace>(param_.conf->id, '&')));
    ShowHeroes(param_);
}

/// Shows the heroes on the board in colour, then in grey the others that could join them.
void PopupBuffRace::ShowHeroes(const Param& param) const {
    const auto race = param.isClass ? ERace{} : EnumExtension::Parse<ERace>(param.conf->id, '&');
    const auto clazz = param.isClass ? EnumExtension::Parse<EClass>(param.conf->id, '&') : EClass{};
    std::vector<int> heroes;
    if (const Ref<GameManager> battle = GameManager::instance)
        for (const Ref<AIController>& unit : battle->heroesManager->listHeroOnBoard)
            if (unit && unit->Owner().tag == param.gameTag &&
                (EnumExtension::IsSet(unit->Character()->Races(), race) ||
                 EnumExtension::IsSet(unit->Character()->Classes(), clazz)))
                heroes.push_back(unit->Id());
    const size_t onBoard = heroes.size();
    if (!param.isClass)
        for (int id : GameConfigManager::configHero->GetIdsHeroBasedOnFilter(race))
            if (!std::ranges::count(heroes, id)) heroes.push_back(id);
    Rows(pnlHeroes, heroes.size(), [&](int i, Image& portrait) {
        const auto* hero = GameConfigManager::configHero->GetConfigRecordById(heroes[i]);
        if (hero) portrait.SetPicture(SpriteResource::GetSprite(hero->name));
        portrait.SetMaterial(static_cast<size_t>(i) < onBoard ? nullptr : SpriteResource::UIGrayScale);
    });
}

}  // namespace talvenor

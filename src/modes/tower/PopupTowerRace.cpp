#include "modes/tower/PopupTowerRace.h"

#include <algorithm>
#include <string>

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigTower.h"
#include "model/modes/TowerKind.h"
#include "model/rules/GameFormula.h"
#include "modes/ModeSignals.h"
#include "modes/tower/UITower.h"
#include "net/accounts/GlobalTimer.h"

namespace talvenor {

DESCRIBE(UITowerRaceComp, MEMBERS(imgSign, txtName, txt_progress, txt_activeDate, pnl_deactiveDate),
         Operation<&Self::OnClick>());
DESCRIBE(PopupTowerRace, Extends<UIDialog>(), Member<&Self::comps>().Rows<UITowerRaceComp>());

void UITowerRaceComp::Setup(TowerRace tower, const Ref<PopupTowerRace>& chooser) {
    type_ = tower;
    chooser_ = chooser;
    const bool isNormal = tower == TowerRace::Normal, isClosed = !PopupTowerRace::IsOpen(tower);
    const std::string race(ToString(tower));
    Owner().Get<Image>()->SetPicture("door_" + (isNormal ? "tower" : ToLower(race)));
    imgSign->SetPicture(SpriteResource::GetTowerSprite(tower));
    txtName->SetText(Translate(isNormal ? "UI_TOWER_OF_MADNESS" : "UI_TOWER_" + ToUpper(race)));
    txt_activeDate->Owner().SetActive(isClosed);
    pnl_deactiveDate->SetActive(isClosed);
    if (isClosed) txt_activeDate->SetText(Translate("UI_OPEN_" + ToUpper(race) + "_TOWER_DAY"));
    const int floor = Me().Statistic.GetTowerLevelByRace(tower);
    const bool isWon = floor > 1 && !ConfigTower::Of(tower).GetRecordByIndex(floor);
    txt_progress->SetText(isWon ? Translate("UI_FINISH") : Translate("UI_FLOOR_NAME", floor));
}

void UITowerRaceComp::OnClick() { chooser_->Choose(type_); }

bool PopupTowerRace::IsOpen(TowerRace tower) {
    return tower == TowerRace::Normal || GameFormula::CheckTimeTowerRace(tower);
}

std::string PopupTowerRace::Refusal(TowerRace tower) {
    if (!IsOpen(tower)) return "UI_CLOSED";
    return Me().Data.KeyGameMode.IsTowerRaceLimited(tower) ? "UI_RACE_TOWER_REACH_LIMIT_DAY" : "";
}

std::vector<TowerRace> PopupTowerRace::Towers() {
    std::vector<TowerRace> towers;
    for (const TowerKind& tower : TowerKind::All()) towers.push_back(tower.race);
    const auto today = std::find_if(towers.begin() + 1, towers.end(), IsOpen);
    if (today != towers.end()) std::rotate(towers.begin() + 1, today, today + 1);
    return towers;
}

void PopupTowerRace::Shown() {
    GlobalTimer::OnChangedDay().AddWhileShown<&PopupTowerRace::ShowTowers>(this);
    SfxManager::Play2D("SFX_OpenPopup");
    isLeaving_ = true;
    ShowTowers();
}

void PopupTowerRace::ShowTowers() {
    const std::vector<TowerRace> towers = Towers();
    Rows(comps, towers.size(), [&](int i, UITowerRaceComp& entry) { entry.Setup(towers[i], this); });
}

void PopupTowerRace::Choose(TowerRace tower) {
    if (!IsOpen(tower) || !isLeaving_) return;
    if (useMockupData) return CloseDialog();  // there is no menu behind it
    const Ref<UITower> page = UITower::Find();
    if (!page) return LogError("Missing UITower in scene");
    isLeaving_ = false;
    page->Show(tower);
    CloseDialog();
}

/// Tells the page below to show itself again, even if a lost connection closes this dialog.
void PopupTowerRace::Hidden() {
    if (std::exchange(isLeaving_, false)) Messages::Send(MessageType::OnHidePopupTowerRace);
}

}  // namespace talvenor

#include "ui/menu/MenuSlideButtonController.h"

#include <array>

#include "assets/audio/AudioCassette.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Theme.h"
#include "ui/menu/MainTabsController.h"

namespace talvenor {

DESCRIBE(MenuTabButton, MEMBERS(On, Sign, tabName));
DESCRIBE(MenuSlideButtonController, MEMBERS(buttons));

void MenuSlideButtonController::OnCreated() { Mark(MainTabsController::Tab::Battle); }

void MenuSlideButtonController::ResetButtons() { Mark(-1); }

void MenuSlideButtonController::Mark(int tabIdx) {
    constexpr float kLarger = 1.3f;
    for (int i = 0; i < buttons.Count(); ++i) {
        buttons[i]->On->SetActive(i == tabIdx);
        buttons[i]->Sign->GetTransform().SetLocalScale(Vector3(i == tabIdx ? kLarger : 1));
        buttons[i]->tabName->SetColor(Theme::ColorOf(i == tabIdx ? "text" : "faint"));
    }
}

void MenuSlideButtonController::OnChangeTab(int tabIdx) {
    constexpr std::array<const char*, 5> kMusic{"Music_Shop_Menu", "Music_Tower_Menu", "Music_Campaign_Menu",
                                                "Music_Campaign_Menu", nullptr};
    Mark(tabIdx);
    if (const char* music = kMusic.at(tabIdx)) AudioCassette::Change(music, 1);
}

}  // namespace talvenor

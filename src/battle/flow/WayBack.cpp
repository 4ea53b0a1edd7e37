#include "battle/flow/WayBack.h"

#include "battle/GameMode.h"
#include "platform/PlatformUtils.h"
#include "ui/UIManager.h"

namespace talvenor {

using Dialog = UIDialogName;

static constexpr struct {
    GameMode mode;
    UIDialogName first, next = Dialog::None;  // over the first
} kDialogs[] = {{GameMode::ARENA, Dialog::PopupArena},
                {GameMode::TOURNAMENT, Dialog::PopupTournament},
                {GameMode::GRAND_TOURNAMENT, Dialog::PopupGrandTournament},
                {GameMode::CLAN_BOSS_KOL, Dialog::PopupClanHunting},
                {GameMode::CLAN_BOSS_QOD, Dialog::PopupClanHunting},
                {GameMode::EVENT_LOST_SIGIL, Dialog::PopupEvents, Dialog::PopupEventLostSigils},
                {GameMode::DUNGEON, Dialog::PopupDungeon},
                {GameMode::MATRIX, Dialog::PopupMatrixGame},
                {GameMode::TRAIL_ASCENSION, Dialog::PopupEvents, Dialog::PopupTrailAscension},
                {GameMode::CLAN_WAR, Dialog::PopupClanWar},
                {GameMode::FRIEND_BOSS, Dialog::PopupMercenary},
                {GameMode::NAGA_BOSS, Dialog::PopupEventNagaBoss}};

void WayBack::Show(GameMode mode) {
    if (PlatformUtils::IsHeadless()) return;
    for (const auto& way : kDialogs) {
        if (way.mode != mode) continue;
        UIManager::Instance().ShowDialog(way.first);
        if (way.next != Dialog::None) UIManager::Instance().ShowDialog(way.next);
    }
}

}  // namespace talvenor

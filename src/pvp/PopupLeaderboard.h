#pragma once

#include "pvp/PlayerBoards.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Label;
class Toggle;
class ToggleGroup;
class UILeaderboardComp;

struct PopupLeaderboardParam {
    enum class Source { HOF, Others };

    LeaderboardType type = LeaderboardType::CAMPAIGN;
    Source source = Source::HOF;
};

/// A leaderboard, with the player's own place below it. If it was opened from the hall of fame, it also shows
/// the rewards for its milestones.
class PopupLeaderboard : public DialogWith<PopupLeaderboardParam> {
public:
    using Source = PopupLeaderboardParam::Source;

    Ref<Label> txt_title;
    Ref<ToggleGroup> Tabs;
    Ref<Toggle> ToggleBoard, ToggleReward;
    Ref<Label> txtHeroPoints;  // what heroes are worth on the boards of races
    Ref<SceneObject> notiObject;
    Ref<SceneObject> content_list;
    Ref<UILeaderboardComp> me;
    Ref<SceneObject> txtGemsForAll, leaderboardProgress;  // the milestones: a note, and a row for each

    int timeBeforeResetCaches = 600;  // seconds for which the rows may be kept after closing
    int limitLeaderboardItem = 50;

    void OnTabChanged();

    void Shown() override;
    void Hidden() override;

private:
    void GetBoardsAndSetup();
    void SetupBoard(const PlayerBoards::Page& board);
    void SetupBoardCache(const PFDataManager::Board& board);
    void ShowBoard();
    void ShowTab();
    void ShowProgress();
    void CheckShowNotice();
};

}  // namespace talvenor

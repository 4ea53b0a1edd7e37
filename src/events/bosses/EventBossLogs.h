#pragma once

#include <memory>

#include "engine/values/List.h"
#include "ui/widgets/OverPanel.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

class Button;
enum class GameMode : int;
struct BossBattleLog;

/// A player's fight against an event's boss, and the items that the player got.
class EventBossLogRow : public PlayerRow {
public:
    Ref<Label> txtGot;

    void LoadUI(GameMode boss, std::shared_ptr<BossBattleLog> log, int itemGot);
    void OnClickedStatistic();

private:
    GameMode boss_{};
    std::shared_ptr<BossBattleLog> log_;
};

/// Lists how players have fought against an event's boss.
class EventBossLogs : public OverPanel {
public:
    Ref<SceneObject> pnlContent;

    GameMode boss{};

    void Show();
    /// Makes Show() fetch the logs again, because there may be new ones.
    void Forget() { SetKnown(false); }

private:
    template <class Request>
    void Fetch();
    void SetKnown(bool isKnown);

    bool isKnown_ = false;
};

}  // namespace talvenor

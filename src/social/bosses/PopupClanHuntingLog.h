#pragma once

#include <memory>

#include "engine/values/List.h"
#include "ui/UIDialog.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

enum class ClanBossType : int;
struct ClanBattleLog;

/// A member's fight against a boss.
class UIClanHuntingLogComp : public PlayerRow {
public:
    Ref<Label> txtDmgDealt;

    void LoadUI(std::shared_ptr<ClanBattleLog> log, ClanBossType boss);
    void OnClickedBattleStatistic();

private:
    std::shared_ptr<ClanBattleLog> log_;
    ClanBossType bossType_{};
};

struct PopupClanHuntingLogParam {
    List<std::shared_ptr<ClanBattleLog>> battleLogs = kEmpty;
    ClanBossType bossType{};
};

/// The clan's last fights against a boss.
class PopupClanHuntingLog : public DialogWith<PopupClanHuntingLogParam> {
public:
    Ref<SceneObject> pnlContent;

    void Shown() override;
};

}  // namespace talvenor

#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "model/config/GameFeature.h"
#include "model/config/UIDirection.h"
#include "ui/widgets/OverPanel.h"

namespace talvenor {

enum class UIDialogName : int;
class UIDialog;
struct EventModel;

/// A place where the player gets more of something, such as an event's item.
struct WayToGetMore {
    std::string_view name, picture;  // a text key; a picture's name
    std::vector<UIDirection> to;
    std::function<std::string()> time;        // text about the time left; asked every second
    GameFeature feature{};                    // this feature must be unlocked
    std::optional<UIDialogName> dialog = {};  // opens instead of `to`
    std::function<bool()> isOver = {};        // nothing drops there any more
};

/// Lists such places in a panel over a dialog, and leads the player to them. If a place's feature is locked,
/// a tap tells when it opens.
///
///     WaysToGetMore::Show(*this, {{"UI_IDLE_CHEST", "idle_chest_3", {POPUP_COLLECT_IDLE_REWARD}, time}});
class WaysToGetMore : public OverPanel {
public:
    Ref<SceneObject> content;

    static void Show(UIDialog& dialog, std::vector<WayToGetMore> ways);
    /// Returns places where an event's item drops or is sold.
    static std::vector<WayToGetMore> ForEventItem(const EventModel& event);
    static void Hide(UIDialog& dialog);

    void OnEnabled() override;

private:
    void Tick();

    std::vector<WayToGetMore> ways_;
};

}  // namespace talvenor

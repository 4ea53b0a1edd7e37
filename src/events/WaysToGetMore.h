#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "model/config/GameFeature.h"
#include "model/config/UIDirection.h"

namespace talvenor {

enum class UIDialogName : int;
class UIDialog;
struct EventModel;

/// Where more of something is to be had.
struct WayToGetMore {
    std::string_view name, picture;  // a term; a picture's name
    std::vector<UIDirection> to;
    std::function<std::string()> time;        // what is said about how long; asked every second
    GameFeature feature{};                    // that has to be open
    std::optional<UIDialogName> dialog = {};  // that takes the place of this one
    std::function<bool()> isOver = {};        // nothing drops there any more
};

/// A panel over a dialog that leads to all of them. Places that are still to come aren't shown.
///
///     WaysToGetMore::Show(*this, {{"UI_IDLE_CHEST", "idle_chest_3", {POPUP_COLLECT_IDLE_REWARD}, time}});
class WaysToGetMore : public Component {
public:
    Ref<SceneObject> content;

    static void Show(UIDialog& dialog, std::vector<WayToGetMore> ways);
    /// To the item of an event: wherever that drops, and where it is sold.
    static std::vector<WayToGetMore> ToItemOf(const EventModel& event);
    static void Hide(UIDialog& dialog);

    void OnClickedClose() { Owner().SetActive(false); }

    void OnEnabled() override;

private:
    void Tick();

    std::vector<WayToGetMore> ways_;
};

}  // namespace talvenor

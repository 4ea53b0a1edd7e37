#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/describe/Enum.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"

namespace talvenor {

class Picture;

/// Where the bubble's arrow is: with Upper the bubble hangs below its place, with Lower it stands above it.
ENUM(TooltipDirection, int, Upper, Lower)

/// The bubble that tells what something is. There is one, UIManager::tooltipPopup; an arrow points at what it
/// is about. It closes at a tap, and when a dialog opens or closes or the scene changes.
class UITooltipPopup : public Component {
public:
    using ShowDirection = TooltipDirection;

    Ref<Box> content;  // the bubble itself
    Ref<Label> txt_title, txt_content, txt_bottomContent;
    Ref<Label> iconTitle;              // over a row of icons
    Ref<SceneObject> iconHolder;       // cells, each with an image "Avt"
    Ref<SceneObject> ArtifactToolTip;  // a card in place of the bubble
    Ref<Box> topArrow, botArrow;
    Ref<SceneObject> closeBtn;  // takes a tap anywhere once the bubble has opened
    bool disableCloseBtn = false;
    float showHideTime = 0.2f;
    float yOffSet = 50;  // how far it is moved down from the given place

    /// Shows a tooltip. Its place is a share of the screen, from 0 to 1, seen from the lower left corner.
    void ShowTooltip(std::string_view key_title, std::string_view key_content, Vector2 viewportPoint,
                     ShowDirection direction);
    /// Takes texts instead of text keys.
    void ShowPopup(std::string_view title, std::string_view text, Vector2 viewportPoint,
                   ShowDirection direction, std::string_view bottomContent = {});
    /// Also shows a row of icons, of which some may be grey.
    void ShowPopup(std::string_view title, std::string_view text, Vector2 viewportPoint,
                   ShowDirection direction, std::string_view titleIcon,
                   const std::vector<std::shared_ptr<const Picture>>& icons,
                   const std::vector<bool>& iconGrey = {});
    /// Opens beside an object, or at the anchored position of a box, even if that is beyond the screen's
    /// edge.
    void ShowPopup(std::string_view text, const SceneObject& objPosition, ShowDirection direction);
    void ShowPopup(std::string_view text, const Box& objPosition, ShowDirection direction);
    /// Shows the card in place of the bubble, for the caller to fill.
    Ref<SceneObject> ShowCard();
    void HidePopup();
    void SetPopupWidth(float width) { content->SetWidth(width); }

    /// Returns a widget's place as a share of the screen.
    static Vector2 ViewportPointOf(const SceneObject& widget);

    void OnCreated() override;
    void OnFirstFrame() override;

private:
    void OnPageChanged();
    void Fill(std::string_view title, std::string_view text, std::string_view bottomContent = {});
    void SetPrefabHolder(bool enable);
    void Place(Vector2 viewportPoint, ShowDirection direction, float pivot);
    void Open();

    Tween currentSqRunning_;
};

}  // namespace talvenor

#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/values/Text.h"

namespace talvenor {

class TextInput;
struct ClanSearchResponse;

/// The social page's part for clans: the player's own, or the search for one.
class UIClanTab : public Component {
public:
    Ref<SceneObject> pnlSearchClan, pnlClanMainPage;  // only one of them is visible
    Ref<TextInput> txtKeySearchClan;
    Ref<SceneObject> btnClearClanSearch, pnlClans;

    void OnClickedSearchClan();
    void OnClickedRefreshSearch();
    void OnClickedCreateClanButton();
    void OnInputClanSearch(const Text& text);
    void OnClickedClearClanSearch();

    void OnEnabled() override;

private:
    void Show();
    void OnLeft();
    void RequestSearchClan(const Text& key);
    void LoadData(ClanSearchResponse& found);

    Text searched_;  // the last name; empty for suggestions
};

}  // namespace talvenor

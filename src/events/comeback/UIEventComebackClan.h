#pragma once

#include <memory>

#include "engine/scene/SceneObject.h"
#include "engine/values/List.h"

namespace talvenor {

class Label;
struct ClanSuggestData;

/// Suggests clans to a player who was away.
class UIEventComebackClan : public Component {
public:
    Ref<Label> txtInfo;
    Ref<SceneObject> pnlContent, pnlInfoEmpty, btnRefresh;

    void OnClickedRefresh() { DoRender(); }

    /// Returns true if enough members of the player's clan have played during the last two days.
    static bool IsClanActive();

    void OnEnabled() override;

private:
    void ShowClans();
    void Setup();
    void DoRender();
    void RenderListClansSuggest();
    void OnJoinClanSuccess();

    List<std::shared_ptr<ClanSuggestData>> poolClans_ = kEmpty;
    bool isClanKnown_ = false;  // true once its members were fetched
};

}  // namespace talvenor

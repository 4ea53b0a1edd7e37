#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class ClientDataPlayer;
class OfferSection;
class Toggle;
class ToggleGroup;

/// Parts of the merchant, one at a time, each behind a tab. Tabs and parts stand in the same order.
class SectionTabs : public Component {
public:
    Ref<ToggleGroup> SubTabs;
    Ref<SceneObject> Sections;

    bool IsOffered(const ClientDataPlayer& me) const;
    bool HasNotice(const ClientDataPlayer& me) const;
    /// Chooses the part of that name, if it is there.
    void Choose(std::string_view section);
    /// The player stays on his tab for as long as it offers something.
    void Refresh(const ClientDataPlayer& me);
    void OnChangedTab();

private:
    OfferSection& Section(int place) const;
    Toggle& Tab(int place) const;

    int chosen_ = 0;
};

}  // namespace talvenor

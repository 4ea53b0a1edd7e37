#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class ClientDataPlayer;
class OfferSection;
class Toggle;
class ToggleGroup;

/// Sections of the merchant behind tabs, which show one section at a time. Tabs and sections are in the same
/// order.
class SectionTabs : public Component {
public:
    Ref<ToggleGroup> SubTabs;
    Ref<SceneObject> Sections;

    bool IsOffered(const ClientDataPlayer& me) const;
    bool HasNotice(const ClientDataPlayer& me) const;
    /// Chooses the section with this name, if it is offered.
    void Choose(std::string_view section);
    void ChooseFirst() { chosen_ = 0; }
    /// Updates the tabs and the section that is shown. The player stays on a tab as long as it offers
    /// something.
    void Refresh(const ClientDataPlayer& me);
    void OnChangedTab();

private:
    OfferSection& Section(int place) const;
    Toggle& Tab(int place) const;

    int chosen_ = 0;
};

}  // namespace talvenor

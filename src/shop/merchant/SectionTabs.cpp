#include "shop/merchant/SectionTabs.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "shop/merchant/OfferSection.h"

namespace talvenor {

DESCRIBE(SectionTabs, MEMBERS(SubTabs, Sections), Operation<&Self::OnChangedTab>());

OfferSection& SectionTabs::Section(int place) const { return *Sections->Child(place)->Get<OfferSection>(); }
Toggle& SectionTabs::Tab(int place) const { return *SubTabs->Owner().Child(place)->Get<Toggle>(); }

bool SectionTabs::IsOffered(const ClientDataPlayer& me) const {
    for (int i = 0; i < Sections->ChildCount(); ++i)
        if (Section(i).IsOffered(me)) return true;
    return false;
}
bool SectionTabs::HasNotice(const ClientDataPlayer& me) const {
    for (int i = 0; i < Sections->ChildCount(); ++i)
        if (Section(i).IsOffered(me) && Section(i).HasNotice(me)) return true;
    return false;
}

void SectionTabs::Choose(std::string_view section) {
    for (int i = 0; i < Sections->ChildCount(); ++i)
        if (Sections->Child(i)->name == section && Section(i).IsOffered(Me())) chosen_ = i;
}

void SectionTabs::Refresh(const ClientDataPlayer& me) {
    if (!Section(chosen_).IsOffered(me)) chosen_ = 0;
    while (chosen_ + 1 < Sections->ChildCount() && !Section(chosen_).IsOffered(me)) ++chosen_;
    // A section that was added while the game runs has no tab yet.
    while (SubTabs->Owner().ChildCount() < Sections->ChildCount())
        SceneObject::Copy(SubTabs->Owner().Child(0), &SubTabs->Owner());
    int count = 0;
    for (int i = 0; i < Sections->ChildCount(); ++i) {
        OfferSection& section = Section(i);
        const bool isOffered = section.IsOffered(me);
        count += isOffered;
        SceneObject& tab = Tab(i).Owner();
        tab.SetActive(isOffered);
        tab.FindChild("Notify")->SetActive(isOffered && section.HasNotice(me));
        if (const std::string name = isOffered ? section.TabName(me) : ""; !name.empty())
            tab.GetInChildren<Label>(true)->SetText(name);
        section.Owner().SetActive(i == chosen_ && isOffered);
    }
    Tab(chosen_).ShowOn(true);
    SubTabs->Owner().SetActive(count > 1);
    if (Section(chosen_).IsEnabledAndShown()) Section(chosen_).Show(me);
}

void SectionTabs::OnChangedTab() {
    for (int i = 0; i < Sections->ChildCount(); ++i)
        if (Tab(i).IsOn()) chosen_ = i;
    Refresh(Me());
    ScrollView::ShowTop(Sections);
}

}  // namespace talvenor

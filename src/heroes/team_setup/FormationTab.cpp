#include "heroes/team_setup/FormationTab.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "heroes/HeroSignals.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/SubFormations.h"
#include "heroes/team_setup/UIFormationComp.h"

namespace talvenor {

DESCRIBE(FormationTab, Member<&Self::listFormation>().Rows<UIFormationComp>());

void FormationTab::OnCreated() {
    Messages::Listen<&FormationTab::OnChangeSubFormationName>(MessageType::OnChangeSubFormationName, this);
}

void FormationTab::LoadFormation() {
    if (!PlayerMe()) return;
    Rows(listFormation, SubFormations::kMax, [&](int i, UIFormationComp& card) {
        card.idx = i;
        card.LoadHeroes(SubFormations::HeroesOf(i), this, SubFormations::NameOf(i));
    });
    if (!popup) return;
    for (int i = 0; i < SubFormations::kMax; ++i)
        listFormation->Child(i)->SetActive(SubFormations::IsSaved(i));
    popup->ShowSavedTeams();
}

void FormationTab::ShowMarks() {
    if (!popup || !Owner().IsShown()) return;
    for (int i = 0; i < listFormation->ChildCount(); ++i)
        if (auto* card = listFormation->Child(i)->Get<UIFormationComp>()) card->ShowMarks();
}

void FormationTab::ScrollToTeam() const {
    for (int i = 0; i < SubFormations::kMax; ++i)
        if (SubFormations::IsSaved(i) && SubFormations::IsSame(SubFormations::Team(i), popup->Setup().Team()))
            return ScrollView::ShowItem(*listFormation->Child(i));
}

void FormationTab::OnChangeSubFormationName(int index, const Text& name) {
    if (auto* card = index < listFormation->ChildCount() ? listFormation->Child(index)->Get<UIFormationComp>()
                                                         : nullptr)
        card->SetTitle(name);
}

}  // namespace talvenor

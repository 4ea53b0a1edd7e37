#pragma once

#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Label;
enum class ClanApplicationAct : int;

/// The players who want to join the clan.
class PopupClanApplication : public UIDialog {
public:
    Ref<Label> txtNumMember, txtJoinRequest;
    Ref<SceneObject> pnlApplication, pnlAnswers;

    void Shown() override;
    void OnAcceptAllClicked();
    void OnIgnoreAllClicked();

private:
    void LoadData();
    void OnAcceptMember(const Text& playerId);
    void OnIgnoreMember(const Text& playerId);
    void Answer(const Text& playerId, ClanApplicationAct act, int newMembers);
};

}  // namespace talvenor

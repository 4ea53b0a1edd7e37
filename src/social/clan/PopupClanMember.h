#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Label;
struct ClanMember;

/// The members of a clan, its leaders first. Opened with the clan's id.
class PopupClanMember : public DialogWith<Text> {
public:
    Ref<Label> txtNumMember;
    Ref<SceneObject> pnlMembers;

    void Shown() override;

private:
    void Fetch();
    void LoadData(List<std::shared_ptr<ClanMember>> members);
    void UpdateNumClanMember();
    void OnMemberLeft(const Text& gone);
};

}  // namespace talvenor

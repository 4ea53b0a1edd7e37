#pragma once

#include <memory>

#include "engine/values/List.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Label;
struct ClanCommonMessage;

/// What has happened in the clan on one day.
class UIClanLogComp : public Component {
public:
    using Logs = List<std::shared_ptr<ClanCommonMessage>>;
    Ref<Label> txtDateTime;
    Ref<SceneObject> pnlLogItem;

    void LoadUI(const Logs& logs);
};

/// What has happened in the clan, the latest first.
class PopupClanLog : public DialogWith<UIClanLogComp::Logs> {
public:
    Ref<SceneObject> pnlContent;  // a row for each day

    void Shown() override;
};

}  // namespace talvenor

#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "ui/UIDialog.h"

namespace talvenor {

class Label;

struct PopupNoticeParam {
    std::string title, content;
    std::vector<std::pair<std::string, std::function<void()>>> actions;  // what each button says and does
};

/// A message with buttons that the caller defines:
///
///     OpenDialog<PopupNotice>({"Gate", "It is shut.", {{"Knock", Knock}}});
class PopupNotice : public DialogWith<PopupNoticeParam> {
public:
    Ref<Label> txt_title, txt_content;
    Ref<SceneObject> buttons;

    void Shown() override;
};

}  // namespace talvenor

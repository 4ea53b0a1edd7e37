#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/values/List.h"

namespace talvenor {

class ChangeSubtabComp;
class Toggle;
enum class GameMode : int;
struct ResetParam;

/// The menu's page of other people: the clan, friends, and the chat. Each is a panel of its own, made of the
/// class UIFriendTab with content/handmade/Widgets/UIFriendTab.json, and so on. A panel without a class isn't
/// offered.
class UISocialTab : public Component {
public:
    Ref<SceneObject> ChatTab, FriendTab, ClanTab;  // hold the panels
    Ref<ChangeSubtabComp> comp;
    List<Ref<Toggle>> listToggleUIContent = kEmpty;  // clan, friends, chat

    void OnChangeSubTabClicked(int value);
    void ToggleClan() { Choose(0); }
    void ToggleFriend() { Choose(1); }
    void ToggleChat() { Choose(2); }
    void OnChangedTab();

    void OnCreated() override;
    void OnEnabled() override;

private:
    void Choose(int tab);
    void Hide();
    void ComeBack(GameMode mode);
    void OnResetGame(const ResetParam& battle);
};

}  // namespace talvenor

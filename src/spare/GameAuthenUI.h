#pragma once

#include <memory>

#include "engine/describe/Enum.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Routine.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

class Label;
class TextInput;
struct LoginResult;
struct PlayFabError;

ENUM(GameStatus, int, NORMAL, MAINTAIN, VERSION_MISMATCH)

/// An older login, for scenes whose buttons call it. After the login, it connects to the game server with the
/// ZKNetClient of the scene. The game itself uses GameAuthenUIv2.
class GameAuthenUI : public Component {
public:
    Ref<Label> txtStatus;
    Ref<TextInput> inputCustomId;
    Ref<SceneObject> loginWithCustomIdObj;  // where a tester types the account

    void CheckAuthOnLaunch();
    void ShowCustomLoginObj();
    void LoginWithCustomID();
    void LoginWithAndroidDevice();
    void LoginWithGameCenter();
    static void ReloadSceneLogin();

    /// Returns true once the player has logged in and may play.
    bool LoadedPlayerData() const { return loadedPlayerData; }

    void OnFirstFrame() override;

private:
    using Result = std::shared_ptr<LoginResult>;

    void ShowStatus(std::string_view term) const;
    void OnTesterRefused(const PlayFabError& error) const;
    void DoConnectPlayFabSuccess(const Result& result);
    /// Returns whether this version of the game may play now. If not, it tells the player why, and the login
    /// ends.
    GameStatus GetGameStatus(const Map<Text, Text>& titleData);
    void Refuse(std::string_view message, std::string_view caption, std::function<void()> answered);
    /// Gets the server's time, and then connects to the game server.
    static Routine FinishLogin(Result result);

    bool isNewlyAccount = false, loadedPlayerData = false;
};

}  // namespace talvenor

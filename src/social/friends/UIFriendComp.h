#pragma once

#include "engine/values/List.h"
#include "foundation/PreventSendMultiRequests.h"
#include "social/PlayerRow.h"

namespace talvenor {

class Button;
class Image;

/// A friend: a gift for him and one from him each day, and a fight for fun.
class UIFriendComp : public PlayerRow {
public:
    Ref<Button> BtnFight, BtnSendGift, BtnReceiveGift;
    List<Ref<Image>> ImgSendGift = kEmpty, ImgReceiveGift = kEmpty;  // grey once that is done

    void Render(const FriendInfo& info);

    void OnFightClick();
    void OnSendGiftClick();
    void OnReceiveGiftClick();

    /// Fetches a player and opens his profile.
    static void ShowFriendProfile(const Text& friendId, int server);

private:
    void ShowGifts();
    void Exchange(const List<Text>& send, const List<Text>& receive, const char* success);

    PreventSendMultiRequests lockRequest_;
};

}  // namespace talvenor

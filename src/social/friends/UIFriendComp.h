#pragma once

#include "engine/values/List.h"
#include "net/api/RequestSender.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

class Button;
class Image;

/// A friend: a gift for him and one from him each day, and a fight for fun.
class UIFriendComp : public PlayerRow {
public:
    Ref<Button> BtnFight, BtnSendGift, BtnReceiveGift;
    List<Ref<Image>> ImgSendGift = kEmpty, ImgReceiveGift = kEmpty;  // grey if nothing is due today

    void Render(const FriendInfo& info);

    void OnFightClick();
    void OnSendGiftClick();
    void OnReceiveGiftClick();

    /// Fetches a player and opens his profile.
    static void ShowFriendProfile(const Text& friendId, int server, const Ref<Object>& visit);

private:
    void ShowGifts();

    RequestSender ask_{this};
};

}  // namespace talvenor

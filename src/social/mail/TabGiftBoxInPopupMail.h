#pragma once

#include <cstdint>
#include <memory>
#include <variant>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/values/List.h"
#include "items/Claim.h"

namespace talvenor {

class Button;
class Label;
struct PlayerNews;
struct PrivateMail;

/// The player's mails in one list: the new ones first, then those that were read or claimed.
class TabGiftBoxInPopupMail : public Component {
public:
    Ref<SceneObject> giftbox_content;
    Ref<Button> ButtonCollectX, ButtonDeleteX;
    Ref<Label> LabelCollectX, LabelDeleteX;

    void RenderMail(bool useMockupData);
    void Render(bool useMockupData);

    void OnButtonCollectXClick();
    void OnButtonDeleteXClick();

    void OnEnabled() override;

private:
    using Gift = std::shared_ptr<GiftPack>;
    struct Mail {
        std::variant<Gift, std::shared_ptr<PlayerNews>, std::shared_ptr<PrivateMail>> mail;
        int64_t readAt, arrivedAt;  // Unix seconds, for sorting
    };

    void Refresh() { Render(useMockupData_); }
    void OnSyncData(const List<int>& changed);
    void SetupAllMails();
    void UpdateButtonLabel();
    /// Returns the ids of the gifts that `isMeant` chooses, but at most as many as the buttons handle at
    /// once.
    List<Text> IdsOf(bool (*isMeant)(const GiftPack&)) const;

    List<Gift> gifts_ = kEmpty;  // waiting and claimed ones, and boxes of the inventory
    std::vector<Mail> mailsMerged_;
    bool useMockupData_ = false;
    Claim claim_{this};
    RequestSender delete_{this};
};

}  // namespace talvenor

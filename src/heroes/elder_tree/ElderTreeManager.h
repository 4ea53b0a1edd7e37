#pragma once

#include <memory>
#include <utility>

namespace talvenor {

struct ElderTreeInfo;

/// The elder trees that strengthen the sides of a battle.
class ElderTreeManager {
public:
    /// The opponent's in the next battles; null: none.
    static const std::shared_ptr<ElderTreeInfo>& FriendElderTree() { return friendElderTree_; }
    static void SetFriendElderTree(std::shared_ptr<ElderTreeInfo> tree) {
        friendElderTree_ = std::move(tree);
    }

private:
    static inline std::shared_ptr<ElderTreeInfo> friendElderTree_;
};

}  // namespace talvenor

#include <gmock/gmock.h>

#include "data/Me.h"
#include "engine/input/Input.h"
#include "items/PopupLevelUp.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/BountyHunter.h"
#include "support/EngineTest.h"
#include "ui/Dialogs.h"

namespace talvenor {
namespace {

/// Adds all that can be read on a dialog to `texts`, from top to bottom.
void Read(const SceneObject& object, std::string& texts) {
    if (!object.IsActive()) return;
    if (auto* label = object.Get<Label>(); label && !label->GetText().empty())
        texts += std::string(label->GetText()) + "|";
    for (int i = 0; i < object.ChildCount(); ++i) Read(*object.Child(i), texts);
}

class PopupLevelUpTest : public EngineTest {
protected:
    PopupLevelUpTest() {
        GameConfigManager::LoadAll();
        Dialogs::Open();
        SetPlayerMe(player);
        player->Statistic.Level = 8;
        player->Data.KeyActivity.bounty = std::make_shared<BountyHunter>(BountyHunter{3});
    }

    static std::string Open(const PopupLevelUp::Param& param) {
        UIDialogManager::Instance().HideDialog(UIDialogName::PopupLevelUp);
        UIDialogManager::Instance().ShowDialog(UIDialogName::PopupLevelUp, param);
        std::string texts;
        Read(UIDialogManager::Instance().GetTopDialogShowing()->Owner(), texts);
        return texts;
    }
    std::shared_ptr<ClientDataPlayer> player = std::make_shared<ClientDataPlayer>("me");
};

TEST_F(PopupLevelUpTest, ShowsEachKindOfLevel) {
    using Type = PopupLevelUp::LevelUpType;
    using testing::HasSubstr;
    PopupLevelUp::Param account{.type = Type::PlayerLevel};
    account.giftPack.tag = 7;
    account.giftPack.PrimitiveInts["GE"] = 250;
    EXPECT_THAT(Open(account), AllOf(HasSubstr("7|"), HasSubstr("8|"), HasSubstr("250|")));
    EXPECT_THAT(Open({.type = Type::BountyLevel}), AllOf(HasSubstr("Level 2|"), HasSubstr("Level 3|")));
    EXPECT_THAT(Open({.type = Type::Clan, .newLevel = 1}),
                AllOf(HasSubstr("Deputies|"), HasSubstr("Activity points|")));
    EXPECT_THAT(Open({.type = Type::StrengthendBlessing, .newLevelStrengthen = 35}),
                AllOf(HasSubstr("Lv.242<"), HasSubstr("Lv.243<"), Not(HasSubstr("Deputies"))));
    EXPECT_THAT(Open({.type = Type::ElderTree, .oldLevel = 4, .newLevel = 6}), HasSubstr("4|6|2|"));
}

TEST_F(PopupLevelUpTest, CannotBeTappedAwayByAccident) {
    Open({.type = PopupLevelUp::LevelUpType::ElderTree});
    const auto popup = UIDialogManager::Instance().GetTopDialogShowing();
    const auto tap = [&] {
        for (Touch::Phase phase : {Touch::Phase::Began, Touch::Phase::Ended}) {
            Input::FeedTouch(0, phase, {20, 20});
            Loop::Frame(0.02);
        }
    };
    Loop::Run(1);
    tap();
    EXPECT_TRUE(popup->Owner().IsActive());
    Loop::Run(1);
    tap();
    EXPECT_FALSE(popup->Owner().IsActive());
    EXPECT_FALSE(UIDialogManager::Instance().GetTopDialogShowing());
}

}  // namespace
}  // namespace talvenor

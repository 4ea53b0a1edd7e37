#include <gtest/gtest.h>

#include "app/settings/PopupChangeName.h"
#include "engine/text/Translate.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

TEST(PopupChangeNameTest, TellsWhyANameWontDo) {
    GameConfigManager::LoadAll();
    const std::string length = Translate("UI_NICKNAME_LENGTH", 3, 12);
    const struct {
        const char *name, *fault;
    } cases[] = {{"Ada", ""},
                 {"twelveletter", ""},
                 {"", "UI_INPUT_NICKNAME"},
                 {"Ed", "LENGTH"},
                 {"thirteenletts", "LENGTH"},
                 {"𠀋𠀋", ""},                                      // each character counts twice
                 {"Ad\u202Ea", "UI_NICKNAME_UNREADABLE"},           // reverses the letters after it
                 {"\u3164\u3164\u3164", "UI_NICKNAME_UNREADABLE"},  // invisible
                 {"Ada\U0010FFFD", "UI_NICKNAME_UNREADABLE"},       // no font has it
                 {"Ada May", "UI_BLANK_NICKNAME"},
                 {"Talvena", "UI_NICKNAME_SAME_OLD"},
                 {"talvena", ""},
                 {"xAdMiNx", "UI_NICKNAME_BAD"}};
    for (const auto& one : cases) {
        const std::string fault = one.fault;
        EXPECT_EQ(PopupChangeName::FindError(one.name, "Talvena"), fault.empty()       ? ""
                                                                   : fault == "LENGTH" ? length
                                                                                       : Translate(fault))
            << one.name;
    }
}

}  // namespace talvenor

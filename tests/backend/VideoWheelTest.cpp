#include "OwnItemsTest.h"
#include "data/Me.h"
#include "engine/io/Settings.h"
#include "engine/time/Clock.h"
#include "events/wheel/PopupLuckyWheelAds.h"
#include "events/wheel/SpinWheel.h"
#include "foundation/UtcTime.h"
#include "items/PopupReward.h"
#include "model/config/ConfigSingleValue.h"
#include "model/modes/MatrixMode.h"
#include "model/net/messages/EventMessages.h"
#include "model/shop/AdsReward.h"
#include "ui/UIManager.h"

namespace talvenor::backend {

struct VideoWheelTest : OwnItemsTest {
    VideoWheelTest() { Settings::Set("ads.rewarded", "wheel"); }
    ~VideoWheelTest() override { Settings::Set("ads.rewarded", ""); }

    int Spin(GameMode mode, const std::shared_ptr<MatrixClaimedReward>& tile = nullptr) {
        return ErrorOf(ClaimFortuneWheelRewardAdsRequest{.gameMode = mode, .matrixClaimData = tile});
    }
    bool IsPrizeShown() { return ShownDialog<PopupReward>() != nullptr; }
    PopupLuckyWheelAds& OpenWheel() {
        return Open<PopupLuckyWheelAds>(UIDialogName::PopupLuckyWheelAds,
                                        PopupLuckyWheelAds::Param{.gameMode = GameMode::ARENA});
    }
};

TEST_F(VideoWheelTest, AVideoSpinsItOnce) {
    auto& wheel = OpenWheel();
    const int most = PopupLuckyWheelAds::AttemptsToday(GameMode::ARENA).most;
    EXPECT_EQ(wheel.txtChance->GetText(), Translate("UI_TODAY_CHANCE", most, most));
    TapTwice(wheel.btnSpin);
    ASSERT_TRUE(Wait([&] { return wheel.spinWheel->IsSpinning(); }));
    EXPECT_EQ(Me().Data.KeyAds.arenaLuckyWheel->dailyClaimedReward, 1);
    EXPECT_EQ(wheel.txtChance->GetText(), Translate("UI_TODAY_CHANCE", most - 1, most));
    wheel.OnEscapePress();
    EXPECT_EQ(wheel.state, DialogState::Shown) << "not while it spins";
    wheel.OnClickedStop();
    ASSERT_TRUE(Wait([&] { return IsPrizeShown(); }));
    EXPECT_TRUE(HasClosed(wheel)) << "when the prize has closed by itself";
}

TEST_F(VideoWheelTest, AWatchedVideoIsPaidAfterACut) {
    auto& wheel = OpenWheel();
    Me().Disconnect();
    wheel.OnClickedSpin();
    Answer("UI_RETRY");
    ASSERT_TRUE(Wait([&] { return IsPrizeShown(); }));
    EXPECT_EQ(Me().Data.KeyAds.arenaLuckyWheel->dailyClaimedReward, 1);
}

TEST_F(VideoWheelTest, GivesSoManyADay) {
    const int most = ConfigSingleValue::GetIntValue(ConfigSingleValueName::ADS_WHEEL_DUNGEON_MAX_CLAIM);
    for (int i = 0; i < most; ++i) EXPECT_EQ(Spin(GameMode::DUNGEON), 0);
    EXPECT_NE(Spin(GameMode::DUNGEON), 0);
    EXPECT_EQ(PopupLuckyWheelAds::AttemptsToday(GameMode::DUNGEON).left, 0);
    EXPECT_EQ(Spin(GameMode::TOURNAMENT), 0) << "each mode has its own";
    EXPECT_NE(Spin(GameMode::CAMPAIGN), 0);
    Clock::SetUtcNow(UtcTime::Tomorrow().AddSeconds(60));
    EXPECT_EQ(PopupLuckyWheelAds::AttemptsToday(GameMode::DUNGEON).left, most);
    EXPECT_EQ(Spin(GameMode::DUNGEON), 0);
}

/// On the matrix board, the tile of a wheel gives one spin.
TEST_F(VideoWheelTest, ATileGivesOnce) {
    constexpr int kWheel = 3;
    Change([](StoredPlayer& player) {
        MatrixMode run;
        run.currentStageFloor = std::make_shared<StageFloor>(StageFloor{.stage = 1, .floor = 1});
        auto floor = std::make_shared<MatrixFloor>();
        floor->matrix = Grid<EMatrixTile>(2, 3);
        floor->matrix.Cells()[kWheel] = EMatrixTile::ADS_LUCKY_WHEEL;
        run.stages[1] = std::make_shared<MatrixStage>();
        run.stages[1]->floors = {{1, floor}};
        player.SetSection(run);
    });
    const auto spin = [&](int stage, List<int> tiles) {
        return Spin(GameMode::MATRIX, std::make_shared<MatrixClaimedReward>(MatrixClaimedReward{
                                          .stage = stage, .floor = 1, .listIndexClaimed = std::move(tiles)}));
    };
    EXPECT_NE(Spin(GameMode::MATRIX), 0);
    EXPECT_NE(spin(1, {kWheel + 1}), 0);
    EXPECT_NE(spin(1, {kWheel, kWheel}), 0);
    EXPECT_NE(spin(2, {kWheel}), 0);
    EXPECT_NE(spin(1, {-7000}), 0);
    EXPECT_EQ(spin(1, {kWheel}), 0);
    EXPECT_NE(spin(1, {kWheel}), 0);
}

}  // namespace talvenor::backend

#include "EventTest.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/modes/MatrixMode.h"

namespace talvenor::backend {

struct MatrixEventTest : EventTest {};

TEST_F(MatrixEventTest, ItsChestsAreFullAgainWhenItComesAgain) {
    constexpr int kStage = 1001;
    const auto claimed = [](int stage) {
        return std::make_shared<MatrixClaimedReward>(
            MatrixClaimedReward{.stage = stage, .listIndexClaimed = {3}});
    };
    ASSERT_NO_FATAL_FAILURE(LogInWith(GameEventType::Matrix));
    client->Change([&](StoredPlayer& player) {
        player.Edit<MatrixMode>([&](auto& run) {
            run.InitMatrixStagexFloor(*GameConfigManager::ConfigMatrixGameMode->GetConfigByStage(kStage), 0);
            run.stages[kStage]->progression = 0.5f;
            run.listClaimedReward = {claimed(1), claimed(kStage)};
        });
    });
    const auto run = [&] { return Record().Section<MatrixMode>(); };
    Pass(8);  // the event has ended
    EXPECT_EQ(run().GetStageProgression(kStage), 0.5f);
    Pass(20);
    EXPECT_EQ(run().GetStageProgression(kStage), 0);
    ASSERT_EQ(run().listClaimedReward.Count(), 1);
    EXPECT_EQ(run().listClaimedReward[0]->stage, 1);
    EXPECT_EQ(run().CurrentStage(), kStage) << "whoever is there can go on";
}

}  // namespace talvenor::backend

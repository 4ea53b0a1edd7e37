#include "modes/PopupAdvanceBattle.h"

#include <utility>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/values/FindBy.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/events/GameEventType.h"
#include "model/events/LoginRewards.h"
#include "model/items/GiftPack.h"
#include "model/modes/DungeonMode.h"
#include "model/rules/GameFormula.h"
#include "model/shop/ShopPacks.h"
#include "modes/EnemyPlaces.h"
#include "modes/ModeSignals.h"
#include "modes/dungeon/DungeonStep.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupAdvanceBattle, Extends<UIDialog>(),
         MEMBERS(txtTitle, enemyContent, txtEnemyPower, txtTitleReward, itemGrid),
         Member<&Self::btnAdvance, &Self::OnClickedAdvance>());

namespace {

void Add(ItemDetails& rewards, const ItemDetailRef& reward) {
    if (reward) rewards.push_back(reward);
}

/// Returns true in a week of the dungeon event. All rewards are marked as a bonus then.
bool IsDungeonWeek() { return Me().IsWeekOf(CircleEventID::Daily_Dungeon); }

PopupAdvanceBattle::Param SampleBattle() {
    auto node = std::make_shared<PFDungeonNode>();
    node->node = 3;
    node->nodeLeft = DungeonNodeType::ELITE_BATTLE;
    auto gifts = std::make_shared<GiftPack>();
    gifts->IncGold(1200);
    gifts->IncChallengerCoin(60);
    gifts->AddItem("DUNGEON_TREASURE", 2);
    node->giftPackHard = gifts;
    List<std::shared_ptr<BattleHeroInfo>> enemies = kEmpty;
    for (int i = 0; i < 5; ++i)
        enemies.push_back(std::make_shared<BattleHeroInfo>(
            BattleHeroInfo{.idx = i, .id = i + 3, .level = 20, .tier = 2, .hpPercent = 1 - 0.2f * i}));
    return {.title = Translate("UI_HARD_BATTLE"),
            .giftPack = gifts,
            .listEnemies = enemies,
            .nodeInfo = node,
            .isLeftNode = true};
}

}  // namespace

void PopupAdvanceBattle::LoadParameter() {
    if (useMockupData) param_ = SampleBattle();
}

void PopupAdvanceBattle::Shown() {
    LoadParameter();
    LoadEnemyFormation();
    ItemDetails rewards;
    if (param_.giftPack) {
        const GiftPack& gifts = *param_.giftPack;
        const auto pack = Me().Data.KeyShop.subscriptionPack;
        for (size_t i = 0; i < gifts.CurrenciesUnstack.size(); ++i) {
            const ItemDetailRef reward =
                MakeCurrencyDetail(gifts.CurrenciesUnstack[i], gifts.CurrenciesUnstackQuantity[i]);
            if (reward) reward->isSubscribed = pack && pack->IsSubscribed();
            Add(rewards, reward);
        }
        for (const char* currency : {"GO", "HX", "HE", "GE"})
            if (const int* amount = gifts.PrimitiveInts.Find(currency))
                Add(rewards, MakeCurrencyDetail(currency, *amount));
    }
    LoadGameModeInfo(rewards);
    itemGrid->SetItemDetails(std::move(rewards));
}

void PopupAdvanceBattle::LoadEnemyFormation() {
    if (param_.listEnemies.empty() && param_.gameMode == GameMode::DUNGEON && param_.nodeInfo)
        param_.listEnemies = param_.nodeInfo->GetListEnemies(Me().Statistic.Stage);
    enemyContent->Show([&](int slot) { return FindBy(param_.listEnemies, &BattleHeroInfo::idx, slot); },
                       true);
    int64_t power = 0;
    for (const auto& enemy : param_.listEnemies)
        if (enemy && enemy->status != HeroStatus::DIED) power += GameFormula::GetHeroPowerRating(*enemy);
    txtEnemyPower->SetText(std::to_string(power));
}

bool PopupAdvanceBattle::IsMysteryBoss() const {
    return param_.isLeftNode && param_.nodeInfo->nodeLeft == DungeonNodeType::MYSTERY_BOSS;
}

void PopupAdvanceBattle::LoadGameModeInfo(ItemDetails& rewards) {
    if (param_.gameMode != GameMode::DUNGEON || !param_.nodeInfo) return;
    const PFDungeonNode& node = *param_.nodeInfo;
    advanceAlready_ = node.IsBossNode() || node.nodeChosen != -1;
    const bool isWeek = IsDungeonWeek();
    txtTitle->SetText(IsMysteryBoss() ? Translate("UI_MYSTERY_BOSS_BATTLE") : param_.title);
    btnAdvance->Owner().Get<Label>()->SetText(Translate(advanceAlready_ ? "UI_BATTLE" : "UI_ADVANCE"));
    txtTitleReward->SetText(Translate(IsMysteryBoss() ? "UI_RANDOM_REWARD" : "UI_REWARD"));
    if (IsMysteryBoss()) {
        const int times = isWeek ? 2 : 1;
        for (const auto& [currency, amount] : {std::pair{"CC", 3000}, {"GP", 3000}, {"GC", 10'000}})
            Add(rewards, MakeCurrencyDetail(currency, amount * times));
    } else if (const int* coins = param_.giftPack ? param_.giftPack->PrimitiveInts.Find("CC") : nullptr) {
        Add(rewards, MakeCurrencyDetail("CC", *coins));
    }
    const DungeonNodeType way = param_.isLeftNode ? node.nodeLeft : node.nodeRight;
    const auto& gifts = node.giftPackHard ? node.giftPackHard : node.giftPackBoss;
    if (gifts && !IsMysteryBoss())  // the mystery boss gives only coins
        for (size_t i = 0; i < gifts->Items.size(); ++i) {
            const Text& item = gifts->Items[i];
            if (item == "DUNGEON_TREASURE" && way == DungeonNodeType::NORMAL_BATTLE) continue;
            Add(rewards, MakeItemDetail(item, gifts->ItemQuantities[i]));
        }
    for (const ItemDetailRef& reward : rewards) reward->isBonus = isWeek;
}

void PopupAdvanceBattle::DoHandleAdvanceBattle() {
    if (param_.gameMode != GameMode::DUNGEON || !param_.nodeInfo) return;
    if (!advanceAlready_) return ChooseNode();
    CloseDialog();
    SetUpTeam(param_.listEnemies);
}

void PopupAdvanceBattle::ChooseNode() {
    const int path = param_.isLeftNode ? 0 : 1;
    DungeonStep::Ask(DungeonChooseNodeRequest{.node = path}, [self = Ref(this),
                                                              path](DungeonChooseNodeResponse& answer) {
        if (!self) return;
        const auto& node = self->param_.nodeInfo;
        node->nodeChosen = path;
        const auto enemies = self->param_.listEnemies.empty() ? answer.enemyHeroes : self->param_.listEnemies;
        self->CloseDialog();
        Messages::Send(MessageType::OnChooseNodeDungeonSuccess, node, path == 0);
        // Gives the map a second to show the way there. If the player has opened another dialog meanwhile,
        // that dialog stays open.
        After(1, self, [self, enemies] {
            const Ref<UIDialog> top = UIManager::Instance().GetTopDialogShowing();
            if (top && top->dialogName == UIDialogName::PopupDungeon) self->SetUpTeam(enemies);
        });
    });
}

void PopupAdvanceBattle::SetUpTeam(const List<std::shared_ptr<BattleHeroInfo>>& enemies) {
    UIManager::Instance().HideDialog(UIDialogName::PopupDungeon);
    PopupSetupTeam::Open(
        {.gameMode = param_.gameMode, .listEnemies = enemies, .isDungeonMysteryBoss = IsMysteryBoss()});
}

}  // namespace talvenor

#include "app/DialogPreview.h"

#include <memory>

#include "data/Me.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Theme.h"
#include "foundation/SceneName.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigMiscItem.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "net/accounts/GameServerSuggestion.h"
#include "net/accounts/NetApiConfig.h"
#include "ui/Dialogs.h"
#include "ui/Overlays.h"
#include "ui/UIDialog.h"
#include "ui/UIDialogName.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

/// Returns a player who owns some of everything.
std::shared_ptr<ClientDataPlayer> SamplePlayer() {
    auto player = std::make_shared<ClientDataPlayer>("sample");
    player->Profile.SetDisplayName("Talvena");
    player->Statistic.Sync({{"server", 2},
                            {"level", 64},
                            {"stage", 1405},
                            {"exp", 5200},
                            {"avatar", 3},
                            {"frame", 2},
                            {"vipLevel", 4}});
    Map<Text, int> balances = kEmpty;
    for (const char* currency : {"GE", "GO", "HE", "HX", "FP", "HC", "GC", "CC", "BE", "GP"})
        balances[currency] = 1250 * (1 + balances.Count());
    player->Currency.ImportFromPlayFab(balances);
    int count = 0;
    auto add = [&](std::string_view id, std::string_view itemClass) -> ItemInstance& {
        auto item = std::make_shared<ItemInstance>();
        item->ItemInstanceId = "sample" + std::to_string(++count);
        item->ItemId = id;
        item->ItemClass = itemClass;
        player->Inventory.Set(item);
        return *item;
    };
    for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records()) {
        ItemInstance& item = add(hero->catalogId, "Hero");
        item.SetInt("lv", 20 + hero->id * 7 % 160);
        item.SetInt("t", hero->id % 6);
        item.SetInt("d", hero->id % 5);
        add(hero->GetHeroShardId(), "HeroShard").RemainingUses = 5 + hero->id * 13 % 90;
    }
    for (const ConfigGearRecord* gear : GameConfigManager::configGear->Records())
        add(gear->unstackCatalogId, "Gear").SetInt("star", gear->id % 6);
    for (const ConfigArtifactRecord* artifact : GameConfigManager::ConfigArtifact->Records()) {
        ItemInstance& item = add(artifact->stackCatalogId, "Artifact");
        item.RemainingUses = 30;
        PFArtifact::SetStar(item, artifact->id % 6);
        if (artifact->id < 5) PFArtifact::UnlockItem(item);
        HeroEquipedArtifact holders;
        for (int i = 0; i <= artifact->id; ++i) holders.equips[i] = "sample" + std::to_string(2 * i + 1);
        player->Data.KeyEquippedGear.SetEquipArtifactByHero(artifact->stackCatalogId,
                                                            std::make_shared<HeroEquipedArtifact>(holders));
    }
    for (const ConfigMiscItemRecord* misc : GameConfigManager::ConfigMiscItem->Records())
        add(misc->catalogId, misc->itemClazz).RemainingUses = 1 + misc->id * 17 % 300;
    return player;
}

void PublishSampleServers() {
    auto servers = std::make_shared<TitleDataServers>(TitleDataServers{.suggest = 4});
    int id = 0;
    for (const char* name : {"Home", "Far Shore", "Old Mill", "New Dawn"}) {
        const auto server = std::make_shared<TitleDataServer>(TitleDataServer{.name = name, .id = ++id});
        server->version = NetApiConfig::Instance().buildVersion;
        servers->Servers[std::to_string(id)] = {server};
    }
    GameServerSuggestion::Instance().servers = servers;
}

}  // namespace

bool DialogPreview::Open(std::string_view name) {
    GameConfigManager::LoadAll();
    PublishSampleServers();
    Dialogs::Open();
    Overlays::Open();
    static const std::shared_ptr<ClientDataPlayer> player = SamplePlayer();
    SetPlayerMe(player);
    if (name == "ReplayGameUI") {  // this dialog needs a battlefield
        Scenes::Load(SceneName::Replay);
        return true;
    }

    const Ref<SceneObject> screen = SceneObject::Create("Preview");
    screen->Add<Canvas>();
    const Ref<SceneObject> ground = SceneObject::Create("Ground", screen);
    ground->GetOrAdd<Box>().Stretch();
    ground->Add<Image>().SetColor(Theme::ColorOf("behind"));
    if (const auto known = ParseEnum<UIDialogName>(name)) {
        UIManager::Instance().ShowDialog(*known, {}, true);
        return static_cast<bool>(UIManager::Instance().GetTopDialogShowing());
    }
    const Ref<SceneObject> other = Resources::Load<SceneObject>("Dialogs/" + std::string(name));
    return other && SceneObject::Copy(other, screen);
}

}  // namespace talvenor

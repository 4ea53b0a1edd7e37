#include "heroes/summon/UIGSDropRate.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "items/ItemDetail.h"
#include "items/ItemDetailsComp.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSummonHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/SummonRules.h"
#include "model/rules/GameFormula.h"
#include "model/shop/ShopSummon.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

struct UIGSDropRateComp : Component {
    Ref<Label> txtNameQuantity, txtProbability;
    Ref<ItemDetailsComp> detailsComp;

    void LoadUI(const ConfigGrandSummonRecord& record, int heroId);
};
DESCRIBE(UIGSDropRateComp, MEMBERS(detailsComp, txtNameQuantity, txtProbability));
DESCRIBE(UIGSDropRate, Member<&Self::pnlItems>().Rows<UIGSDropRateComp>());

void UIGSDropRateComp::LoadUI(const ConfigGrandSummonRecord& record, int heroId) {
    const auto show = [&](const std::string& name) {
        txtNameQuantity->SetText(Format("{0} x {1}", name, record.quantity));
    };
    txtProbability->SetText(WithUnit(FormatNumber(record.dropRate), "%"));
    if (const auto* hero =
            heroId < 1 ? nullptr : GameConfigManager::configHero->GetConfigRecordById(heroId)) {
        const int count = GameFormula::GetConvertShardByItemRarity(hero->GetHeroRarity());
        detailsComp->SetupItem(MakeItemDetail(hero->catalogId, count));
        return show(GameUtils::GetNameHero(*hero));
    }
    const bool isPiece = record.itemId.find("ZEUS_") != record.itemId.npos;
    const ItemDetailRef item =
        MakeItemDetail(record.itemId == "Gem" ? "GE" : record.itemId + (isPiece ? "_FRAGMENT" : ""), 0);
    if (!item) return;
    detailsComp->SetupItem(item);
    if (item->itemRewardType != ItemRewardType::NONE)
        show(GameUtils::GetNameItemReward(item->itemRewardType, record.itemId));
    if (item->itemConsumableType != ItemConsumableType::NONE)
        show(GameUtils::GetNameItemConsumable(item->itemConsumableType));
}

void UIGSDropRate::OnEnabled() {
    const auto [epic, legendary] = FeaturedHeroes(Me().Data.KeyShop.grandSummon.get());
    const auto& records = GameConfigManager::configGrandSummon->Records();
    Rows(pnlItems, records.size(), [&](int i, UIGSDropRateComp& row) {
        const int id = records[i]->id;
        row.LoadUI(*records[i], id == 0 ? legendary : id == 1 ? epic : 0);
    });
}

}  // namespace talvenor

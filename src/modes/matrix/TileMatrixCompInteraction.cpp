// Handles taps on tiles of the matrix board.

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <string>
#include <utility>

#include "assets/audio/SfxManager.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/time/After.h"
#include "events/wheel/PopupLuckyWheelAds.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "items/Claim.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/config/GameConfigManager.h"
#include "model/items/PFItemRune.h"
#include "model/modes/GameMatrixBoardHelper.h"
#include "model/modes/MatrixMode.h"
#include "model/modes/TileItemCustomData.h"
#include "model/net/messages/MatrixMessages.h"
#include "modes/PopupRecruitHero.h"
#include "modes/dungeon/PopupChooseRune.h"
#include "modes/matrix/GameMatrixMessageType.h"
#include "modes/matrix/MatrixBoard.h"
#include "modes/matrix/MatrixGameManager.h"
#include "modes/matrix/PopupMatrixAdvanceBattle.h"
#include "modes/matrix/PopupMatrixInteractTile.h"
#include "modes/matrix/TileMatrixComp.h"
#include "ui/Confirm.h"
#include "ui/UIManager.h"

namespace talvenor {

using Answer = MatrixInteractTileResponse;
using Dialog = UIDialogName;
using Game = MatrixGameManager;
using Helper = GameMatrixBoardHelper;
using News = GameMatrixMessageType;

static void Hide(Dialog dialog) { UIManager::Instance().HideDialog(dialog); }

void TileMatrixComp::OnTouchBegan(const Touch&) {
    if (board_) board_->OnClickedChooseTile(*this);
}

void TileMatrixComp::OnChooseTile(bool canInteract) {
    using enum EMatrixTile;
    if (ETile == EMPTY || ETile == BLOCKED) return;
    SfxManager::Play2D("sfx_button_click");
    if (ETile == UNUSED) return ShowFloatingText("UI_BLOCK_WAY");
    if (Helper::IsEnemyTile(ETile)) return FightEnemies(canInteract);
    if (ETile == TREE_OF_LIFE) return ChooseAbility();
    if (ETile == SUPPORT_HERO) return RecruitHero(canInteract);
    if (ETile == ADS_LUCKY_WHEEL) return OpenWheel();
    if (Helper::IsItemTile(ETile) || Helper::IsObjectTile(ETile)) return HandleItem(canInteract);
    if (ETile == RUNE) return ChooseRune();
    if (ETile == GATE_CLOSED) return ShowFloatingText("UI_FIND_KEY_TO_OPEN_GATE");
    if (!canInteract) return;
    ETile == GATE_OPENED ? EnterGate() : Interact();
}

/// Asks the server to use this tile, and calls `agreed` unless the server refuses.
void TileMatrixComp::Ask(std::string customData, std::function<void(Answer&)> agreed) {
    Game::GetOrCreate().SendRequestInteractTile(*this, std::move(customData),
                                                [agreed = std::move(agreed)](Answer* answer) {
                                                    if (answer) agreed(*answer);
                                                });
}

void TileMatrixComp::Interact() {
    constexpr float kBursts = 0.5f;  // seconds in which the player sees the chest burst
    Ask("", [tile = Index](Answer& answer) {
        switch (answer.eTile) {
            case EMatrixTile::EMPTY:
            case EMatrixTile::UNKNOWN:
                return Messages::Send(News::OnMatrixTileOpenSuccess, tile);
            case EMatrixTile::GATE_OPENED:
                return Messages::Send(News::OnMatrixEnterGateOpened, answer);
            case EMatrixTile::WOOD_CHEST:
                Messages::Send(News::OnMatrixTileSetEmpty, tile);
                After(kBursts, [reward = answer.giftPack] { Claim::ShowReward({.rewards = reward}); });
                return;
            case EMatrixTile::GOLD_CHEST:
                Messages::Send(News::OnMatrixTileSetEmpty, tile);
                return Messages::Send(News::OnMatrixClaimedGoldChest, answer.giftPack);
            default:
                return;
        }
    });
}

void TileMatrixComp::EnterGate() {
    const auto& tiles = Game::PlayerFloor()->matrix.Cells();
    constexpr std::array kLeftBehind{EMatrixTile::UNKNOWN, EMatrixTile::RUNE, EMatrixTile::WOOD_CHEST};
    if (std::ranges::find_first_of(tiles, kLeftBehind) == tiles.end()) return Interact();
    Confirm(
        "UI_CONFIRM_ADVANCE_NEXT_FLOOR", this, [this] { Interact(); }, "UI_CONFIRM",
        MessageBox::CancelConfirm);
}

// --- Who stands there

void TileMatrixComp::FightEnemies(bool canInteract) {
    const auto enemies = TileInfo()->listEnemies;
    const ConfigMatrixTileInfo* laidOut = confTileInfo();
    if (enemies.empty() || !laidOut) return LogError("TileInfo empty listEnemies");
    PopupMatrixAdvanceBattle::Param param;
    param.gameMode = GameMode::MATRIX;
    param.title = laidOut->GetTileTitle();
    param.giftPack = laidOut->GetGiftPack();
    param.listEnemies = enemies;
    param.eTile = ETile;
    param.tileInfo = laidOut->GetTileInfo();
    param.canAdvance = canInteract;
    param.enemyTierRate = laidOut->tierRate;
    param.enemyDivisionRate = laidOut->divisionRate;
    param.enemyLevelRate = laidOut->levelRate;
    param.OnClickedButtonAdvance = [self = Ref(this)] {
        Hide(Dialog::PopupMatrixAdvanceBattle);
        if (self)
            PopupSetupTeam::Open({.gameMode = GameMode::MATRIX,
                                  .listEnemies = self->TileInfo()->listEnemies,
                                  .tileIndex = self->Index});
    };
    OpenDialog<PopupMatrixAdvanceBattle>(param);
}

/// Returns the heroes who offer to join on a tile. They are as strong as the player's own.
static List<std::shared_ptr<HeroConfigInfo>> HeroesToRecruit(const ConfigMatrixTileInfo& tile) {
    const HeroConfigInfo& like = Game::PlayerHeroStrongest;
    List<std::shared_ptr<HeroConfigInfo>> heroes = kEmpty;
    for (HeroConfigInfo hero : tile.listHeroSupport) {
        hero.level = like.level;
        const auto* record = GameConfigManager::configHero->GetConfigRecordById(hero.id);
        hero.tier = std::max(like.tier, record ? static_cast<int>(record->GetHeroRarity()) : 0);
        hero.division = like.division;
        hero.levelSign = like.levelSign;
        heroes.push_back(std::make_shared<HeroConfigInfo>(std::move(hero)));
    }
    return heroes;
}

void TileMatrixComp::RecruitHero(bool canInteract) {
    const auto info = TileInfo();
    if (const auto* laidOut = confTileInfo()) info->listHeroSupport = HeroesToRecruit(*laidOut);
    const auto heroes = info->ConvertListSupportToBattleHero("sp_index_" + std::to_string(Index) + "_");
    if (heroes.empty()) return LogError("listHeroSupport empty");
    OpenDialog<PopupRecruitHero>(
        {.listRecruits = heroes,
         .gameMode = GameMode::MATRIX,
         .OnSelectHero =
             [self = Ref(this), heroes](int chosen) {
                 if (!self) return;
                 const HeroConfigInfo& like = Game::PlayerHeroStrongest;
                 self->Ask(fmt::format("{};{};{};{}", chosen, like.level, like.tier, like.division),
                           [tile = self->Index, hero = heroes[chosen]](Answer&) {
                               Game::PlayerMatrix()->listHeroes.push_back(hero);
                               Messages::Send(News::OnMatrixTileSetEmpty, tile);
                           });
             },
         .canRecruit = canInteract});
}

// --- What lies there

void TileMatrixComp::ChooseAbility() {
    constexpr int kFirstAbility = 100;  // first id of abilities in the table of runes
    OpenDialog<PopupChooseRune>({.runesId = {kFirstAbility, kFirstAbility + 1, kFirstAbility + 2},
                                 .gameMode = GameMode::MATRIX,
                                 .OnChooseRune =
                                     [self = Ref(this)](int ability) {
                                         if (!self) return;
                                         self->Ask(std::to_string(ability), [self, ability](Answer& answer) {
                                             Hide(Dialog::PopupChooseRune);
                                             self->DoTriggerOnSelfDestroy();
                                             Messages::Send(News::OnMatrixTileSetEmpty, self->Index);
                                             Game::GetOrCreate().UseTileAbility(EMatrixTile::TREE_OF_LIFE,
                                                                                ability, answer.customData);
                                         });
                                     },
                                 .keyTitle = "UI_SELECT_AN_ABILITY"});
}

void TileMatrixComp::ChooseRune() {
    if (runesToChoose.empty()) runesToChoose = TileInfo()->listRunesId;
    OpenDialog<PopupChooseRune>(
        {.runesId = runesToChoose,
         .gameMode = GameMode::MATRIX,
         .OnChooseRune = [self = Ref(this)](int place) {
             if (!self) return;
             self->Ask(std::to_string(place), [tile = self->Index](Answer& answer) {
                 Game::PlayerMatrix()->listRunes.push_back(
                     std::make_shared<PFItemRune>(PFItemRune{.id = answer.newRuneId}));
                 Messages::Send(News::OnMatrixTileSetEmpty, tile);
                 Hide(Dialog::PopupChooseRune);
                 SfxManager::Play2D("SFX_Menu_EquipGear");
             });
         }});
}

void TileMatrixComp::OpenWheel() {
    const auto run = Game::PlayerMatrix();
    OpenDialog<PopupLuckyWheelAds>({.gameMode = GameMode::MATRIX,
                                    .adsIndexInteract = std::make_shared<MatrixClaimedReward>(
                                        MatrixClaimedReward{.stage = run->CurrentStage(),
                                                            .floor = run->CurrentFloorNumber(),
                                                            .listIndexClaimed = {Index}})});
}

void TileMatrixComp::HandleItem(bool canInteract) {
    const Ref<TileMatrixComp> self = this;
    OpenDialog<PopupMatrixInteractTile>({.eTile = ETile,
                                         .OnClickedUse =
                                             [self](const List<EMatrixTile>& targets) {
                                                 if (self) self->UseItem(targets);
                                             },
                                         .OnClickedUseCannon =
                                             [self] {
                                                 if (self) self->AimCannon();
                                             },
                                         .OnClickedCollect =
                                             [self] {
                                                 if (self) self->CollectItem();
                                             },
                                         .hasEnemy = Game::PlayerFloor()->HasAnyEnemyOnBoard(),
                                         .canInteract = canInteract});
}

void TileMatrixComp::UseItem(const List<EMatrixTile>& targets) {
    if (!targets.empty()) {
        board_->SetItemSelectTargetParam(this, targets, -1);
        Messages::Send(News::OnMatrixItemChooseTarget);
        return Hide(Dialog::PopupMatrixInteractTile);
    }
    Ask(TileItemCustomData().ToJson(), [self = Ref(this)](Answer&) { self->ConsumeItem(-1); });
}

/// Applies the item, and then empties its tile.
void TileMatrixComp::ConsumeItem(int target) {
    DoTriggerOnSelfDestroy();
    Messages::Send(News::OnMatrixInteractItemSuccess, Index, target);
    Messages::Send(News::OnMatrixTileSetEmpty, Index);
    Hide(Dialog::PopupMatrixInteractTile);
}

void TileMatrixComp::AimCannon() {
    const int slot = Game::GetOrCreate().GetIndexItemOwned(EMatrixTile::BULLET);
    board_->SetSelectDirectionParam(this, std::max(slot, 0), nullptr);
    // Waits a frame, or else the tap that led here would already choose a direction.
    After(0, this, [] { Messages::Send(News::OnMatrixItemChooseDirection); });
    Hide(Dialog::PopupMatrixInteractTile);
}

void TileMatrixComp::CollectItem() {
    Ask(TileItemCustomData{.useType = TileItemUseType::COLLECT}.ToJson(), [tile = Index](Answer& answer) {
        Game::PlayerMatrix()->listItemsCollected[answer.slotToAddItem] = answer.eTile;
        Messages::Send(News::OnMatrixTileSetEmpty, tile);
        Messages::Send(News::OnAddedItemToSlot, answer.slotToAddItem, answer.eTile);
        SfxManager::Play2D("SFX_Menu_EquipGear");
    });
}

void TileMatrixComp::OnSelectThisTarget(const ItemSelectTargetParam& item, std::function<void(bool)> done) {
    const Ref<TileMatrixComp> source = item.srcTileItemChoosen;
    if (item.srcETile == EMatrixTile::BULLET && ETile == EMatrixTile::CANNON) {
        board_->SetSelectDirectionParam(this, item.itemIndex, source);
        After(0, this, [] { Messages::Send(News::OnMatrixItemChooseDirection); });
        return;
    }
    const std::string use = TileItemCustomData{.listTargets = {Index}}.ToJson();
    if (source) {
        Game::GetOrCreate().SendRequestInteractTile(*source, use,
                                                    [source, target = Index, done](Answer* answer) {
                                                        if (answer) source->ConsumeItem(target);
                                                        done(answer != nullptr);
                                                    });
        return;
    }
    Game::GetOrCreate().SendRequestUseItem(
        item.itemIndex, use, [kind = item.srcETile, target = Index, done](MatrixUseItemResponse* answer) {
            if (answer) {
                Game::GetOrCreate().UseTileAbility(kind, target, {});
                Messages::Send(News::OnUsedItemFromSlot, answer->itemIndexToRemove);
                Hide(Dialog::PopupMatrixInteractTile);
            }
            done(answer != nullptr);
        });
}

}  // namespace talvenor

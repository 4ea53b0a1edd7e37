#include "modes/matrix/MatrixGameSFXPlayer.h"

#include <string_view>

#include "assets/audio/SfxManager.h"

namespace talvenor {
namespace {

struct MatrixTileSFXDefine {
    EMatrixTile tile;
    std::string_view playOnInteract, playOnTriggerAbility, playOnHit;
};

using enum EMatrixTile;
constexpr MatrixTileSFXDefine kSounds[] = {{UNKNOWN, "SFX_Menu_Card_Reveal"},
                                           {WOOD_CHEST, "SFX_Menu_QuestChest_Tap"},
                                           {GOLD_CHEST, "SFX_Menu_AFKChest_Open"},
                                           {GATE_OPENED, "SFX_Menu_BtnBattle_Tap", "", "SFX_Enhance_Success"},
                                           {VIGILANT_ENEMY, "", "", "Hit_Blade"},
                                           {ALERTED_ENEMY, "", "Hit_Bow"},
                                           {GHOUL, "", "Casting_Magic"},
                                           {WEREWOLF, "", "Casting_Might"},
                                           {BOMBER, "", "Attack_Rocket", "Hit_Rocket"},
                                           {FREEZING_SPELL, "", "", "Hit_Magic"},
                                           {SMALL_BOMB, "", "", "Hit_Rocket"},
                                           {BULLET, "", "", "Hit_Gun"},
                                           {BOOMERANG, "", "Attack_Blade", "Hit_Blade"},
                                           {CANNON, "", "Attack_Gun"},
                                           {ELEC_GUN, "", "Hit_Magic"}};

void Play(EMatrixTile tile, std::string_view MatrixTileSFXDefine::*moment) {
    for (const MatrixTileSFXDefine& sound : kSounds)
        if (sound.tile == tile && !(sound.*moment).empty()) SfxManager::Play2D(sound.*moment);
}

}  // namespace

void MatrixGameSFXPlayer::PlayOnInteract(EMatrixTile tile) {
    Play(tile, &MatrixTileSFXDefine::playOnInteract);
}
void MatrixGameSFXPlayer::PlayOnTriggerAbility(EMatrixTile tile) {
    Play(tile, &MatrixTileSFXDefine::playOnTriggerAbility);
}
void MatrixGameSFXPlayer::PlayOnHit(EMatrixTile tile) { Play(tile, &MatrixTileSFXDefine::playOnHit); }

}  // namespace talvenor

/*
 * Fills labels with texts that are looked up for a hero or a signature item.
 */
#include "spare/HeroLabels.h"

#include "battle/units/BaseCharacter.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "heroes/progression/SignatureItem.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

DESCRIBE(ChessInfoDrag, MEMBERS(chessName));
DESCRIBE(SignatureItemTooltip, MEMBERS(txtName, txtDesc, imgSkill));

void ChessInfoDrag::SetChessInfoUI(const BaseCharacter& characterData) {
    // The star has no effect on the name, so 0 is enough.
    SetChessInfoUI(characterData.Id(), 0);
}
void ChessInfoDrag::SetChessInfoUI(int Id, int /*Star*/) {
    // An id without a row empties the label, so the name of an earlier hero doesn't stay.
    const ConfigHeroRecord* hero = GameConfigManager::configHero->GetConfigRecordById(Id);
    chessName->SetText(hero ? GameUtils::GetNameHero(*hero) : "");
}

void SignatureItemTooltip::Setup(const ConfigSignatureItemRecord& item) {
    // The suffix chooses which of the item's texts is used. Both labels must be set.
    txtName->SetText(SignatureItem::TextOf(item, "_NAME"));
    txtDesc->SetText(SignatureItem::TextOf(item, "_DESCRIPTION"));
}

}  // namespace talvenor

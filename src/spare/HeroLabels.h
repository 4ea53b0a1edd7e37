#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class BaseCharacter;
class Image;
class Label;
struct ConfigSignatureItemRecord;

/// Shows the name of a hero.
class ChessInfoDrag : public Component {
public:
    Ref<Label> chessName;

    void SetChessInfoUI(const BaseCharacter& characterData);
    void SetChessInfoUI(int Id, int Star);
};

/// Shows the name and the description of a signature item.
class SignatureItemTooltip : public Component {
public:
    Ref<Label> txtName, txtDesc;
    Ref<Image> imgSkill;  // Setup doesn't change it

    void Setup(const ConfigSignatureItemRecord& item);
};

}  // namespace talvenor

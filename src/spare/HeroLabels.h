#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class BaseCharacter;
class Image;
class Label;
struct ConfigSignatureItemRecord;

/// Says which hero is held.
class ChessInfoDrag : public Component {
public:
    Ref<Label> chessName;

    void SetChessInfoUI(const BaseCharacter& characterData);
    void SetChessInfoUI(int Id, int Star);
};

/// What a signature item is, in two lines.
class SignatureItemTooltip : public Component {
public:
    Ref<Label> txtName, txtDesc;
    Ref<Image> imgSkill;  // whoever shows the tooltip has set it

    void Setup(const ConfigSignatureItemRecord& item);
};

}  // namespace talvenor

#include "social/clan/ClanNews.h"

#include "data/PFLogEvent.h"
#include "engine/core/Log.h"
#include "engine/describe/Json.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "model/social/ChatMessage.h"
#include "model/social/ClanWar.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

std::optional<ClanNews> ClanNews::Of(const ChatMessage& line) {
    if (line.chanel != ChatChanel::CLAN || line.isPlayerSendChat) return std::nullopt;
    const std::string_view text = line.textMessage;
    const size_t end = text.find(';');  // the first one: names may contain more
    const auto kind = ParseEnum<EClanSystemMessage>(text.substr(0, end));
    if (!kind || *kind == EClanSystemMessage::PLAYER_CHAT) return std::nullopt;
    return ClanNews{*kind, end == text.npos ? Text() : Text(std::string(text.substr(end + 1)))};
}

/// Returns the news as a sentence. Escapes the whole argument, because only names can contain markup, even
/// within JSON.
std::string ClanNews::Sentence() const {
    static constexpr std::string_view kTerms[] = {"",
                                                  "UI_PLAYER_JOIN_CLAN_MES",
                                                  "UI_PLAYER_LEFT_CLAN_MES",
                                                  "UI_PLAYER_BE_KICKED_MES",
                                                  "UI_CLAN_SETTING_CHANGED_MES",
                                                  "UI_PROMOTE_TO_ELDER_MES",
                                                  "UI_PROMOTE_TO_DEPUTY_MES",
                                                  "UI_PROMOTE_TO_MASTER_MES",
                                                  "UI_DEMOTE_TO_ELDER_MES",
                                                  "UI_DEMOTE_TO_MEMBER_MES",
                                                  "UI_BOSS_HUNT_MES"};
    const auto nameOf = [](const Text& name) { return PublicPlayer{.name = name}.ShownName(); };
    const auto place = static_cast<size_t>(kind);
    if (place > 0 && place < std::size(kTerms))
        return Translate(kTerms[place], EscapeMarkup(nameOf(argument)));

    const std::string shown = EscapeMarkup(argument);
    const bool isAttack = kind == EClanSystemMessage::PLAYER_ATTACK_CLAN_WAR;
    if ((!isAttack && kind != EClanSystemMessage::PLAYER_DEFEND_CLAN_WAR) || shown.empty()) return "";
    auto battle = FromJson<ClanWarResultData>(shown);
    if (!battle) {
        LogError("News of the clan war can't be read: {}", battle.Error());
        PFLogEvent::Write("Exception", {{"GetClanSystemMessage", shown}});
        return "";
    }
    return Translate(Format("UI_CLAN_CHAT_LOG_{0}_{1}", isAttack ? "ATTACK" : "DEFEND",
                            battle->result == BattleResult::WIN ? "SUCCESS" : "FAILED"),
                     nameOf(battle->senderName), nameOf(battle->targetName));
}

std::string_view ClanNews::Sign() const {
    static constexpr std::string_view kSigns[] = {"",
                                                  "icon_member_new",
                                                  "icon_member_gone",
                                                  "icon_member_gone",
                                                  "icon_settings",
                                                  "img_decor_elder",
                                                  "img_decor_deputy",
                                                  "img_decor_master",
                                                  "img_decor_elder",
                                                  "icon_down",
                                                  "icon_clan_boss",
                                                  "icon_attack",
                                                  "icon_defense"};
    return kSigns[static_cast<size_t>(kind)];
}

}  // namespace talvenor

#include "app/account/LinkAndSwitchEmailComp.h"

#include <algorithm>
#include <cctype>
#include <string>

#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/TextInput.h"
#include "engine/values/Utf16.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(LinkAndSwitchEmailComp, Member<&Self::emailField>().Caption("UI_EMAIL"),
         Member<&Self::passField>().Caption("UI_PASSWORD"), Member<&Self::rePassField>().Caption("UI_PASSWORD_AGAIN"));

static constexpr int kShortestPassword = 6;

Text LinkAndSwitchEmailComp::Email() const { return Trim(emailField->GetText()); }
Text LinkAndSwitchEmailComp::Password() const { return passField->GetText(); }

void LinkAndSwitchEmailComp::ResetValue() {
    for (const Ref<TextInput>& field : {emailField, passField, rePassField})
        if (field) field->SetText("");
}

bool LinkAndSwitchEmailComp::Check(bool withPassword, bool isNew) const {
    const Text email = Email(), password = Password();
    std::string fault;
    if (email.empty())
        fault = Translate("UI_EMAIL_NOT_BLANK");
    else if (!IsEmail(email))
        fault = Translate("UI_INVALID_EMAIL");
    else if (withPassword && password.empty())
        fault = Translate("UI_PASS_NOT_BLANK");
    else if (isNew && password != rePassField->GetText())
        fault = Translate("UI_PASS_NOT_MATCH");
    else if (isNew && Utf16Length(password) < kShortestPassword)
        fault = Translate("UI_PASS_LENGTH_REQUIRED", kShortestPassword);
    if (!fault.empty()) UIManager::Instance().AddFloatingText(fault);
    return fault.empty();
}
bool LinkAndSwitchEmailComp::ValidateLinkEmail() const { return Check(true, true); }
bool LinkAndSwitchEmailComp::ValidateLoginEmail() const { return Check(true, false); }
bool LinkAndSwitchEmailComp::ValidateResetMail() const { return Check(false, false); }

/// Returns true for an address such as name+more.name@host-a.host.end. Before the "@", only letters and
/// digits are allowed, with single signs between them.
bool LinkAndSwitchEmailComp::IsEmail(std::string_view text) {
    const auto isPlain = [](unsigned char c) { return c < 128 && std::isalnum(c); };
    const auto isPlainText = [&](std::string_view part) {
        return !part.empty() && std::ranges::all_of(part, isPlain);
    };
    const size_t at = text.find('@'), dot = text.rfind('.');
    if (at == text.npos || dot == text.npos || dot < at) return false;

    for (std::string_view name = text.substr(0, at);;) {
        const size_t sign = name.find_first_of("+-_.");
        if (!isPlainText(name.substr(0, sign))) return false;
        if (sign == name.npos) break;
        name.remove_prefix(sign + 1);
    }
    for (std::string_view hosts = text.substr(at + 1, dot - at - 1);;) {
        const std::string_view host = hosts.substr(0, hosts.find('.'));
        if (host.empty() || !isPlain(host[0]) ||
            !std::ranges::all_of(host, [&](char c) { return isPlain(c) || c == '-' || c == '_'; }))
            return false;
        if (host.size() == hosts.size()) break;
        hosts.remove_prefix(host.size() + 1);
    }
    const std::string_view end = text.substr(dot + 1);
    return isPlainText(end) && end.size() >= 2 && end.size() <= 17;
}

}  // namespace talvenor

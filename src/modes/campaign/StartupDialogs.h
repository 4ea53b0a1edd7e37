#pragma once

#include <vector>

namespace talvenor {

class ClientDataPlayer;
struct ConfigEventLoginRecord;
enum class UIDialogName : int;

/// Opens the dialogs that greet the player in the menu: the day's login rewards and offers, one after
/// another.
class StartupDialogs {
public:
    /// Opens the next dialog that is due. Returns false if there is none left.
    bool OpenNext(const ClientDataPlayer& me);

private:
    bool OpenOnce(UIDialogName dialog, bool isDue);
    bool OpenCalendar(const ClientDataPlayer& me);

    std::vector<UIDialogName> listShownPopup_;
    std::vector<const ConfigEventLoginRecord*> listEventShown_;
};

}  // namespace talvenor

#include "items/Tickets.h"

#include "data/Me.h"

namespace talvenor {

bool HasTicket(std::string_view itemId) {
    const ItemRef ticket = Me().Inventory.FirstOfItemId(itemId);
    return ticket && (!ticket->RemainingUses || *ticket->RemainingUses > 0);
}

}  // namespace talvenor

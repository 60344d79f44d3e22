/*
 * Ties the members of the event's requests and answers to the names they carry in the server's
 * messages, so a member can be renamed freely while a quoted name cannot.
 */
#include "liveops/events/chickenclicker/ChickenClickerServerModels.h"

#include "kit/ValueType.h"

namespace ChickenClicker {

void ChickenClickerDataModel::Describe(Fields& field) {
    field("eggs", Eggs);
    field("farms", Farms);
}

void SetDataRequestBody::Describe(Fields& field) {
    field("repetition_uuid", repetition);
    field("data", data);
}

void ChickenClickerFriendModel::Describe(Fields& field) {
    field("id", Id);
    field("username", Username);
    field("avatar", Avatar);
    field("converted", Converted);
}

void GetFriendsResponseBody::Describe(Fields& field) { field("friends", friends); }

void ChickenClickerTicketModel::Describe(Fields& field) {
    field("id", Id);
    field("key", Key);
    // The code travels as "ticket", and PurchaseTicketResponseBody uses the same name for the
    // whole object, so a bought ticket has one "ticket" inside another.
    field("ticket", Code);
}

void GetTicketsResponseBody::Describe(Fields& field) { field("tickets", tickets); }

void PurchaseTicketRequestBody::Describe(Fields& field) {
    field("repetition_uuid", repetition);
    field("key", key);
}

void PurchaseTicketResponseBody::Describe(Fields& field) { field("ticket", ticket); }

}  // namespace ChickenClicker

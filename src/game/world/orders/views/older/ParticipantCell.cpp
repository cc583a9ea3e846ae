/*
 * Shows a rally member's name and whether his march has ended. The constructor only loads the
 * layout; init() writes the texts, comparing endTime with the server's clock once.
 */
#include "game/world/orders/views/older/ParticipantCell.h"

#include "core/ServerClock.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"

ParticipantCell::ParticipantCell(Options options)
    : options_(std::move(options)), page_(add(Layout::load("partakeScaleNode.layout"))) {}

void ParticipantCell::init() const {
    page_.part<Label>("playerLb").setText(Finished{options_.name});
    page_.part<Label>("numberLb").setText(Finished{"10"});
    page_.part<Label>("massLb").setText(Finished{getServerTime() >= options_.endTime ? "已集结" : "集结中"});
}

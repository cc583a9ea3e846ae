/*
 * Ties a mailbox to a network thread; `deliver` lets the mailbox deliver first and calls `ticked`
 * after it.
 */
#include "engine/Network.h"

#include "base/Mailbox.h"
#include "engine/NetworkThread.h"

Network::Network(const Clock& clock)
    : clock_(clock), mailbox_(std::make_unique<Mailbox>()), thread_(std::make_unique<NetworkThread>()) {}

Network::~Network() = default;

void Network::deliver() {
    mailbox_->deliver();
    ticked();
}

bool Network::isQuiet() { return thread_->isQuiet(); }

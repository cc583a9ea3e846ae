/*
 * Joins the network thread to the frame loop through a mailbox and a signal that fires once a
 * frame.
 */
#include "engine/network/Network.h"

#include "base/Guard.h"
#include "base/Mailbox.h"
#include "engine/network/NetworkThread.h"

#include <utility>

Network::Network(const Clock& clock)
    : clock_(clock), mailbox_(std::make_unique<Mailbox>()), thread_(std::make_unique<NetworkThread>()) {}

// Members go in reverse order, so the thread has ended before the mailbox that its callbacks post
// to is destroyed.
Network::~Network() = default;

void Network::seal() { mailbox_->seal(); }

void Network::deliver() {
    // Arrivals go first, so an answer already delivered isn't counted as late by the ticks.
    mailbox_->deliver();
    frame_();
}

void Network::onFrame(const Scope& owner, std::function<void()> tick) {
    frame_.connect(owner, [tick = std::move(tick)] { guarded("network", [&] { tick(); }); });
}

bool Network::isQuiet() { return thread_->isQuiet(); }

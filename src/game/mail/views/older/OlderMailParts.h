#pragma once

#include "base/Words.h"
#include "game/mail/older/OlderMailRecords.h"

#include <memory>
#include <string>

class Node;

// How the older mailbox shows a mail.

Finished nameOf(const OlderMail& mail);
/// The kind's sign, or the head of the other lord.
std::unique_ptr<Node> createPortrait(const OlderMail& mail);
/// The beginning of what was written last, or the title.
Finished previewOf(const OlderMail& mail);

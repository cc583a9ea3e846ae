#pragma once

#include "engine/nodes/Node.h"
#include "game/mail/MailRecords.h"

#include <string>

class Layout;

/// A mail in its list. It follows what the mail command knows of the mail.
class MailRow : public Node {
public:
    /// `list` is the `MailType` in whose list the mail stands.
    MailRow(int list, const AllSystemMailDataStruct& mail);

private:
    void openMail() const;
    void showTexts(const AllSystemMailDataStruct& mail);
    void bindButtons(const AllSystemMailDataStruct& mail);
    void showState();

    const int list_;
    const std::string id_;
    Layout& page_;
};

/*
 * Prepares a mail for writing from the message that opens the view: first the given name, type and
 * player id, then what an answered thread changes, and last the fixed title of a mail to the
 * staff.
 */
#include "game/mail/MailDraft.h"

#include "core/language/LangManager.h"
#include "game/mail/MailTexts.h"

namespace {

/// Nothing for mails to others than the staff.
const char* staffTitle(W_E_Type type) {
    switch (type) {
        case W_E_Type::GM_BUG:
            return "mail_function_178";
        case W_E_Type::GM_COMPLAIN:
            return "mail_function_179";
        case W_E_Type::GM_SUGGEST:
            return "mail_function_180";
        case W_E_Type::GM_OTHER:
            return "mail_function_181";
        default:
            return nullptr;
    }
}

/// The ids of some mails are the sender's key with a number: "u2_15".
std::string senderIn(std::string mail) {
    // For "u2_15" the last character that is no digit is the "_" at index 2, so "u2" is left.
    // "u2_", "u215" and "15" stay as they are.
    const auto end = mail.find_last_not_of("0123456789");
    if (end != std::string::npos && end + 1 < mail.size() && mail[end] == '_') mail.resize(end);
    return mail;
}

void answerThread(MailDraft& draft, const MailThread& thread, const std::string& ownKey) {
    const auto& [entry, mail] = thread;
    const bool isOwn = mail.sender == ownKey;
    draft.canEditTitle = false;
    draft.mail.tp = static_cast<W_E_Type>(entry.smallType);
    draft.mail.title = entry.msgKey.key;
    const bool isToGuild = draft.mail.tp == W_E_Type::AllGuildMembers;
    draft.recipient = !isOwn      ? mail.sender_name
                      : isToGuild ? correspondentOf(entry).text
                                  : mail.receiver_name;
    // An answer inside the thread names the mail that it answers; fidk stays as the opening
    // message gave it.
    if (isOwn || !isToGuild) {
        draft.mail.mail_id = entry.id;
        return;
    }
    // An answer to a letter to the whole guild goes to its author alone.
    draft.mail.tp = W_E_Type::Personal;
    // An empty or "0" uid names nobody, so the id has to give the sender.
    draft.mail.fidk = entry.uid.empty() || entry.uid == "0" ? senderIn(entry.id) : entry.uid;
}

}  // namespace

MailDraft draftFor(const SHOW_SENDMAILVIEW& open, const std::string& ownKey) {
    MailDraft draft{.recipient = open.name, .mail = {.tp = open.type}};
    if (!open.uid.empty()) draft.mail.fidk = open.uid;
    if (open.thread) answerThread(draft, *open.thread, ownKey);
    // Comes after the thread, which may have changed tp, and so replaces a title taken from there.
    if (const char* title = staffTitle(draft.mail.tp)) {
        draft.mail.title = _T(title).text;
        draft.canEditTitle = false;
    }
    return draft;
}

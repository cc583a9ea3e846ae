/*
 * Reads the older mailbox's answers into records and writes its delete request. A mail has two
 * identifiers: `key`, filled from the field "id", and `id`, by which `MailMgr` finds it in its
 * maps. No table fills `id`, so the readers set it after the record is read, from the list's entry
 * name or from the field "mail".
 */
#include "game/mail/older/OlderMailRecords.h"

#include "base/Json.h"
#include "base/Text.h"
#include "core/tables/ServerRecord.h"

template <>
Fields<OlderMessage> fieldsOf() {
    return {{"sender", &OlderMessage::sender},
            {"date", &OlderMessage::date},
            {"content", &OlderMessage::content}};
}

template <>
Fields<OlderMail> fieldsOf() {
    using Mail = OlderMail;
    return {
        {"id", &Mail::key},          {"type", &Mail::type},
        {"fname", &Mail::fname},     {"fimg", &Mail::fimg},
        {"fhead", &Mail::fhead},     {"date", &Mail::date},
        {"preview", &Mail::preview}, {"arr_pre", &Mail::arr_pre},
        {"content", &Mail::content}, {"arr_con", &Mail::arr_con},
        {"fn", &Mail::fn},           {"reward_fn", &Mail::reward_fn},
        {"sender", &Mail::sender},   {"w", &Mail::w},
        {"reward", &Mail::reward},   {"con", &Mail::con},
    };
}

template <>
Fields<MailFriend> fieldsOf() {
    // Only the id is required of a friend; the other fields may be absent.
    return {{"id", &MailFriend::id, required}, {"fname", &MailFriend::fname}, {"head", &MailFriend::head},
            {"fimg", &MailFriend::fimg},       {"w", &MailFriend::w},         {"type", &MailFriend::type}};
}

namespace {

OlderMails readMails(const Data& list) {
    OlderMails mails;
    for (const auto& [id, record] : list.entries()) {
        const auto mail = readServerEntry<OlderMail>(record);
        // A record that can't be read is left out and the rest of the list still loads. The
        // entry's name becomes the `id`, so map key and `id` agree.
        if (mail) (mails[id] = *mail).id = id;
    }
    return mails;
}

}  // namespace

GetAllOlderMail::Answer GetAllOlderMail::read(const Data& info) {
    Answer answer;
    // Kinds come as texts, so "2" becomes 2; one that isn't a number becomes 0.
    for (const auto& [kind, mails] : info["mail"].entries())
        answer.mail[int(text::toWhole(kind).value_or(0))] = readMails(mails);
    return answer;
}

GetOlderMailInfo::Answer GetOlderMailInfo::read(const Data& info) {
    return {int(info["count"].whole()), readMails(info["mail"])};
}

/// An opened mail names its place in the list by "mail".
OlderMail ReadOlderMail::read(const Data& info) {
    OlderMail mail = readServerRecord<OlderMail>(info);
    mail.id = info["mail"].text();
    return mail;
}

OlderMail WriteOlderMail::read(const Data& info) {
    OlderMail mail = readServerRecord<OlderMail>(info);
    // Here "mail" goes to `key` and `id` stays empty. `MailMgr::writeMail` takes just `key` and
    // `fname` from this and keeps the `id` of the thread.
    mail.key = info["mail"].text();
    return mail;
}

Data DeleteOlderMail::fields() const {
    Data ids = Data::list();
    for (const std::string& mail : mails) ids.append(mail);
    // The ids are grouped under their type and sent as JSON text in one field: deleting "15" and
    // "16" of type 2 sends a map from "2" to the list of both.
    return Data::map({{"mail_json", writeJson(Data::map({{text::of(type), ids}}))}});
}

GetMailFriends::Answer GetMailFriends::read(const Data& info) {
    return {readServerRecords<MailFriend>(info["friends_game"])};
}

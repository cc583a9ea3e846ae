/*
 * Packs the mail requests that need more than a plain field list, and turns answers into typed
 * data, by tables of member pointers or, in Get_All_Email::read, record by record.
 */
#include "game/mail/MailActions.h"

namespace {

// List "0" with mails a and b becomes {"mail_json": {"0": ["a", "b"]}}.
Data asFields(const MailsByType& mails) {
    Data json = Data::map();
    for (const auto& [type, ids] : mails) {
        Data list = Data::list();
        for (const std::string& id : ids) list.append(id);
        json.set(type, list);
    }
    return Data::map({{"mail_json", json}});
}

}  // namespace

template <>
Fields<Get_Multi_Mail_Reward::Answer> fieldsOf() {
    return {{"getreward_arr", &Get_Multi_Mail_Reward::Answer::getreward_arr}};
}
template <>
Fields<Write_Email::Answer> fieldsOf() {
    return {{"id", &Write_Email::Answer::id}, {"type", &Write_Email::Answer::type}};
}

Get_All_Email::Answer Get_All_Email::read(const Data& info) {
    const Data lists = info["mail"];
    // An unset mail makes the command keep its lists, while the empty map set below stands for an
    // answer without mails.
    if (!lists) return {};
    Answer answer{.mail = {{}}};
    lists.each([&](std::string_view type, const Data& list) {
        // The list gets its entry even when none of its mails can be read; such mails are left
        // out.
        auto& mails = (*answer.mail)[std::string(type)];
        for (const Data& mail : list.values())
            if (auto entry = readRecord<AllSystemMailDataStruct>(mail, "AllSystemMailDataStruct"))
                mails.push_back(std::move(*entry));
    });
    return answer;
}

Data Delete_Email::fields() const { return asFields(mails); }
Data Mark_Emails_Read::fields() const { return asFields(mails); }

Data Write_Email::fields() const {
    return Data::map(
        {{"tp", tp}, {"title", title}, {"content", content}, {"fidk", fidk}, {"mail_id", mail_id}});
}

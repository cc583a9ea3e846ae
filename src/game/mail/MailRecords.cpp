/*
 * Ties server fields to the members of the mail records, then turns the raw `content_arr` of an
 * opened mail into the report or notice that it carries. `completed` starts that second step:
 * `isReport` chooses between `readNotice` and `readReport`, and these choose by `smallType`. They
 * read members that the table of `AM_ReadDataStruct` fills, so `type`, `smallType`, `msgKey` and
 * `content_arr` must be set before `completed` runs.
 */
#include "game/mail/MailRecords.h"

#include "core/tables/ServerRecord.h"

bool readValue(MailText& text, const Data& data, Reading&) {
    const Data key = data["key"];
    text.key = (key.isList() ? key[1] : key).text();
    // Cleared first, so that reading into a text used before doesn't put the new arguments behind
    // the old ones.
    text.value.clear();
    for (const Data& argument : data["replace"].values()) text.value.push_back(argument.text());
    return true;
}

template <>
Fields<AllSystemMailDataStruct> fieldsOf() {
    using Mail = AllSystemMailDataStruct;
    // `sourceType` has no row, so reading leaves it at 0; `readMainMail` goes by it for saved
    // mails.
    return {
        {"type", &Mail::type, required}, {"tp", &Mail::smallType},
        {"fn", &Mail::isRead},           {"id", &Mail::id, required},
        {"reward_fn", &Mail::haveAnnex}, {"count", &Mail::count},
        {"date", &Mail::time},           {"uid", &Mail::uid},
        {"preview1", &Mail::msnKey},     {"preview2", &Mail::msgKey},
        {"preview3", &Mail::msdKey},     {"content", &Mail::msmKey},
    };
}

template <>
Fields<AM_SystemDataStruct> fieldsOf() {
    using Mail = AM_SystemDataStruct;
    return {
        {"type", &Mail::type, required}, {"tp", &Mail::smallType},
        {"fn", &Mail::isRead},           {"id", &Mail::id, required},
        {"reward_fn", &Mail::haveAnnex}, {"preview2", &Mail::msgKey, required},
        {"date", &Mail::time},
    };
}

template <>
Fields<MailMessage> fieldsOf() {
    return {
        {"sender", &MailMessage::sender}, {"date", &MailMessage::date}, {"content", &MailMessage::content},
        {"head", &MailMessage::head},     {"img", &MailMessage::img},
    };
}

template <>
Fields<AM_ReadDataStruct> fieldsOf() {
    using Mail = AM_ReadDataStruct;
    // The id comes as "mail" here and not as "id". The reports, `map_type` and `side` have no
    // rows, as `completed` gets them out of `content_arr`.
    return {
        {"type", &Mail::type, required},
        {"tp", &Mail::smallType},
        {"fn", &Mail::isRead},
        {"mail", &Mail::mail, required},
        {"date", &Mail::time},
        {"param", &Mail::param},
        {"reward", &Mail::rewardList},
        {"reward_fn", &Mail::isGetReward},
        {"preview1", &Mail::mssKey},
        {"preview2", &Mail::msgKey},
        {"preview3", &Mail::msdKey},
        {"content", &Mail::conKey},
        {"content_arr", &Mail::content_arr},
        {"sender", &Mail::sender},
        {"sender_name", &Mail::sender_name},
        {"sender_gname", &Mail::sender_gname},
        {"receiver", &Mail::receiver},
        {"receiver_name", &Mail::receiver_name},
        {"receiver_gname", &Mail::receiver_gname},
        {"head", &Mail::head},
        {"con", &Mail::content},
    };
}

namespace {

template <class Entry>
std::vector<Entry> readEntries(const Data& list) {
    std::vector<Entry> entries;
    for (const Data& entry : list.values()) entries.push_back(readServerRecord<Entry>(entry));
    return entries;
}

/// What the player has bought, diamonds and what came on top among it.
Amounts<double> readPurchase(const Data& notice) {
    Amounts<double> goods;
    notice["item_list"].each(
        [&](std::string_view code, const Data& count) { goods.emplace_back(code, count.number()); });
    // Diamonds stand beside the item list in the notice, so they are appended after the items,
    // each only if its field is there.
    for (const char* diamonds : {"extra_add_diamond", "diamond"})
        if (const Data count = notice[diamonds]) goods.emplace_back(diamonds, count.number());
    return goods;
}

}  // namespace

void AM_ReadDataStruct::completed() {
    if (content_arr) isReport() ? readReport() : readNotice();
}

bool AM_ReadDataStruct::isReport() const {
    // Type 7 hides whether a saved mail was a report, so its content decides. `readNotice` knows
    // the small types 1 and 2, so 3 and up is a report. For the lower ones the entry "1" or "boss"
    // tells: small type 2 with "boss" becomes a `HuntReport`, with neither it goes to
    // `readNotice`.
    if (type != MailType::Saved) return type == MailType::Report;
    return smallType > 2 || content_arr.has("1") || content_arr.has("boss");
}

void AM_ReadDataStruct::readNotice() {
    if (smallType == 1) rewardKey = content_arr["worth"].text();
    if (smallType == 2 && msgKey.key == "mail_function_9") payKey = readPurchase(content_arr);
}

void AM_ReadDataStruct::readReport() {
    // Read before the switch, so small types without a case there, such as 11, still get these
    // two.
    map_type = static_cast<int>(content_arr["map_type"].whole());
    side = static_cast<int>(content_arr["side"].whole());
    switch (smallType) {
        case 1:
            battleReportContent = BattleReport::read(content_arr);
            break;
        case 2:
            CreepKey = readServerRecord<HuntReport>(content_arr);
            break;
        case 3:
            BattleFildKey = readServerRecord<ReportLosses>(content_arr["total"]);
            break;
        case 7:
            investigateKey = readServerRecord<ScoutingReport>(content_arr);
            break;
        case 8:
            collectKey = readEntries<GatheringReport>(content_arr);
            break;
        case 9:
            transKey = readEntries<TransportReport>(content_arr);
            break;
        case 10:
            invesKey = readServerRecord<ScoutedReport>(content_arr);
            break;
    }
}

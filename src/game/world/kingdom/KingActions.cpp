/*
 * Turns server answers into typed records. Where the keys are fixed, a table maps each key to a
 * member; the grants and the thumbnail use keys that are data themselves, so their `read`
 * functions walk the objects by hand.
 */
#include "game/world/kingdom/KingActions.h"

#include "base/Text.h"

template <>
Fields<Read_King_Notice::Answer> fieldsOf() {
    return {{"message", &Read_King_Notice::Answer::message}};
}
template <>
Fields<Get_King_Title::Answer> fieldsOf() {
    return {{"titles", &Get_King_Title::Answer::titles}};
}
template <>
Fields<Read_King_Enhance::Answer> fieldsOf() {
    return {{"enhance", &Read_King_Enhance::Answer::enhance}};
}

Read_King_Grant::Answer Read_King_Grant::read(const Data& info) {
    Answer answer;
    // The grant's id is the key, not part of the value: "7" gives id 7, and a key that is no whole
    // number gives 0.
    info["rewards"].each([&](std::string_view id, const Data& receivers) {
        answer.rewards.push_back({static_cast<int>(text::toWhole(id).value_or(0)),
                                  readServerRecords<KingdomGrantDataStruct::Receiver>(receivers)});
    });
    return answer;
}

Thumbnail_Data::Answer Thumbnail_Data::read(const Data& info) {
    const auto whole = [](const Data& value, int otherwise) {
        return static_cast<int>(value.whole(otherwise));
    };
    Answer answer{info["openTime"].number(), whole(info["view"], 0), {}};
    info["pos"].each([&](std::string_view key, const Data& places) {
        auto& list = answer.pos[std::string(key)];
        // Element 0 of a place is not read; 1 becomes the number, 2 and 3 the mesh.
        for (const Data& place : places.values())
            list.emplace_back(whole(place[1], 0), MeshId{whole(place[2], 1), whole(place[3], 1)});
    });
    return answer;
}

#pragma once

#include "game/hero/HeroRecords.h"
#include "net/http/GrantedRequest.h"

// What `HeroActions` and `HeroRanks` share.

/// The fields of a hero that an answer tells anew. Without a field the old value stays.
struct HeroAnswer {
    Data fields;
    /// The hero as he is after the action.
    HeroRecord onto(HeroRecord hero) const {
        hero.take(fields);
        return hero;
    }
    /// Only these are read of the answer.
    static HeroAnswer of(const Data& info, std::initializer_list<std::string_view> names) {
        HeroAnswer answer{Data::map()};
        for (const std::string_view name : names) answer.fields.set(name, info[name]);
        return answer;
    }
};

/// For the actions whose answer is the hero's new power.
struct AnswersSword {
    using Answer = HeroAnswer;
    static Answer read(const Data& info) { return HeroAnswer::of(info, {"sword"}); }
};

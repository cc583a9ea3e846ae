/*
 * Builds the fields that the fashion and mount requests send and names those read from their
 * answers. Saving and buying send the same shape, a list of piece ids under one key.
 */
#include "game/lord/fashion/FashionActions.h"

#include "game/lord/mount/RideTable.h"

namespace {

Data asFields(const FashionPieces& pieces) {
    Data list = Data::list();
    for (const std::string& piece : pieces) list.append(piece);
    return Data::map({{"fashion_json", list}});
}

}  // namespace

template <>
Fields<Save_Fashion::Answer> fieldsOf() {
    return {{"dressOn", &Save_Fashion::Answer::dressOn}};
}
template <>
Fields<Buy_Fashion::Answer> fieldsOf() {
    return {{"dress", &Buy_Fashion::Answer::dress}};
}
template <>
Fields<Advance_Mount::Answer> fieldsOf() {
    return {{"on", &Advance_Mount::Answer::on}, {"grade", &Advance_Mount::Answer::grade}};
}

Data Save_Fashion::fields() const { return asFields(fashion_json); }
Data Buy_Fashion::fields() const { return asFields(fashion_json); }

Data Ride_Mount::fields() const {
    Data fields = Data::map({{"type", type}});
    // A graded mount is named by its grade, looked up by its id, and a special one by the id
    // itself. Getting off sends the type alone.
    if (type == Graded) fields.set("grade", rides[mount_id].grade);
    if (type == Special) fields.set("mount_id", mount_id);
    return fields;
}

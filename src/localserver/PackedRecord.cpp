/*
 * Turns Data into binary messages by running a list of writers, each of which appends its bytes to
 * one string. The makers in `packed` return closures that nest, so a list of records is `list`
 * around `record`. Constructing a PackedRecord puts a copy of it under its name into a shared map,
 * and `find` gives out that copy, so a record must be constructed before the first message that
 * needs it.
 */
#include "localserver/PackedRecord.h"

#include "base/Text.h"
#include "localserver/Sockets.h"

#include <cstdint>
#include <map>
#include <stdexcept>

namespace localserver {

namespace {

constexpr char packedType = 99;

// Created on first use, so records at namespace scope can enter themselves whatever the order of
// initialisation. `std::less<>` lets `find` search by string_view without making a string.
std::map<std::string, PackedRecord, std::less<>>& all() {
    static std::map<std::string, PackedRecord, std::less<>> records;
    return records;
}

void putCount(std::string& bytes, std::size_t count, int size) {
    if (count >> (8 * size)) throw std::length_error(text::of(count, " don't fit into a packed record"));
    putNumber(bytes, count, size);
}

}  // namespace

packed::Write packed::number(int size) {
    return [size](std::string& bytes, const Data& value) {
        // The range covers both signed and unsigned readings: for one byte the limit is 256, so
        // -128 to 255 pass, and -1 goes out as ff.
        const std::int64_t number = value.whole(), limit = std::int64_t{1} << (8 * size);
        if (number >= limit || number < -limit / 2)
            throw std::out_of_range(text::of(number, " doesn't fit into a packed record"));
        putNumber(bytes, static_cast<std::uint64_t>(number), size);
    };
}

packed::Write packed::text(int bytesOfLength) {
    return [bytesOfLength](std::string& bytes, const Data& value) {
        const std::string text = value.text();
        putCount(bytes, text.size(), bytesOfLength);
        bytes += text;
    };
}

packed::Write packed::list(int bytesOfCount, Write element) {
    return [bytesOfCount, element = std::move(element)](std::string& bytes, const Data& value) {
        const std::vector<Data> elements = value.values();
        putCount(bytes, elements.size(), bytesOfCount);
        for (const Data& each : elements) element(bytes, each);
    };
}

packed::Write packed::record(Fields fields) {
    return [fields = std::move(fields)](std::string& bytes, const Data& value) {
        for (const auto& [name, write] : fields) {
            if (!value.has(name)) throw std::invalid_argument("a packed record lacks " + name);
            write(bytes, value[name]);
        }
    };
}

PackedRecord::PackedRecord(std::string name, packed::Fields fields) : fields_(std::move(fields)) {
    // emplace keeps the first record of a name; a second one of the same name changes nothing.
    all().emplace(std::move(name), *this);
}

const PackedRecord* PackedRecord::find(std::string_view name) {
    const auto found = all().find(name);
    return found == all().end() ? nullptr : &found->second;
}

// With code 7 and one `text(1)` field holding "ab", the record is 63 07 02 61 62, and the frame
// puts its length 00 00 00 05 in front.
std::string PackedRecord::pack(int code, const Data& body) const {
    std::string record{packedType};
    putNumber(record, static_cast<std::uint64_t>(code), 1);
    for (const auto& [name, write] : fields_) {
        if (!body.has(name)) break;
        write(record, body[name]);
    }
    std::string frame;
    putCount(frame, record.size(), 4);
    return frame + record;
}

}  // namespace localserver

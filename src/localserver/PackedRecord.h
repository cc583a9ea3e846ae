#pragma once

#include "base/Data.h"

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace localserver {

/// Writers of the parts of a packed record. Numbers are big-endian; one that doesn't fit its size throws, and
/// so does a text or a list that is too long for its count.
namespace packed {

using Write = std::function<void(std::string& bytes, const Data& value)>;
using Fields = std::vector<std::pair<std::string, Write>>;

Write number(int bytes);
/// Behind its length, which takes so many bytes.
Write text(int bytesOfLength);
/// Behind the count of its elements.
Write list(int bytesOfCount, Write element);
/// The fields in their order; one that the data lack is an error.
Write record(Fields fields);

}  // namespace packed

/// The form of a message of the shared maps, which goes out as a packed record and not as JSON.
/// `Caller::push` and `Caller::tell` take such messages like all others:
///
///     const PackedRecord leave("CAMELOT_LEAVE", {{"u", packed::text(1)}});
///     caller.push("CAMELOT_LEAVE", Data::map({{"u", uid}}));
///
/// The record ends before the first field that the body lacks, as a refusal does after its `langid`.
class PackedRecord {
public:
    PackedRecord(std::string name, packed::Fields fields);

    /// Nothing for a message that is none.
    static const PackedRecord* find(std::string_view name);
    /// The whole frame.
    std::string pack(int code, const Data& body) const;

private:
    packed::Fields fields_;
};

}  // namespace localserver

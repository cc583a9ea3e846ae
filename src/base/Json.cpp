/*
 * Turns JSON text into Data and back. Reading lets simdjson parse the whole text first and then
 * copies its tree value by value; a fault gives empty Data and a message. Writing walks the Data
 * recursively and appends to one string. Both directions share one limit for nesting.
 */
#include "base/Json.h"

#include "base/DataContent.h"
#include "base/JsonFault.h"
#include "base/Log.h"
#include "base/Text.h"

#include <simdjson.h>
#include <array>
#include <cmath>

namespace {

constexpr std::size_t deepest = 64;

}  // namespace

class JsonReader {
public:
    static Data read(simdjson::dom::element element) {
        using Type = simdjson::dom::element_type;
        // The getters below skip their error check, so each fits only under its own type.
        switch (element.type()) {
            case Type::OBJECT:
                return readMap(element.get_object().value_unsafe());
            case Type::ARRAY:
                return readList(element.get_array().value_unsafe());
            case Type::STRING:
                return element.get_string().value_unsafe();
            case Type::INT64:
                return element.get_int64().value_unsafe();
            case Type::UINT64:
                // simdjson uses this type only for numbers beyond the signed range; as a number in
                // Data, 18446744073709551615 would become -1.
                return std::to_string(element.get_uint64().value_unsafe());  // keeps all digits
            case Type::DOUBLE:
                return element.get_double().value_unsafe();
            case Type::BOOL:
                return element.get_bool().value_unsafe();
            case Type::NULL_VALUE:
                break;
        }
        return {};
    }

private:
    static Data readMap(simdjson::dom::object object) {
        Data::Entries entries(object.size());
        // When a key comes twice, the later value takes the place of the first. A null stores
        // nothing and even removes an earlier entry of that key.
        for (const auto [key, value] : object) entries.store(key, read(value));
        return Data(std::make_shared<Data::Content>(std::move(entries)));
    }

    static Data readList(simdjson::dom::array array) {
        std::vector<Data> list;
        list.reserve(array.size());
        // A null takes up a position too, so that the entries behind it keep theirs.
        for (const auto value : array) list.push_back(read(value));
        return Data::list(std::move(list));
    }
};

class JsonWriter {
public:
    void write(const Data& data, std::size_t depth = 0) {
        if (const auto* content = data.content()) {
            // `depth` counts the lists and maps around this value. The limit also ends the walk
            // through a map that contains itself, which is possible because contents are shared.
            if (depth < deepest) return writeEntries((*content)->entries, depth + 1);
            log::error("json: left out what nests deeper than ", deepest);
            out += "null";
        } else if (const auto* text = std::get_if<std::string>(&data.value_)) {
            // Has to come before the numbers: the text "12" would otherwise lose its quotes.
            writeText(*text);
        } else if (data.isNothing() || !std::isfinite(data.number())) {
            // JSON has no way to write infinity or NaN.
            out += "null";
        } else {
            out += data.text();
        }
    }

    std::string out;

private:
    void writeEntries(const Data::Entries& entries, std::size_t depth) {
        const char* separator = "";
        out += entries.isList() ? '[' : '{';
        if (entries.isList()) {
            // Walks the positions, as `each` would skip the gaps: 1, nothing, 3 becomes
            // [1,null,3].
            for (const Data& value : entries.list()) {
                out += std::exchange(separator, ",");
                write(value, depth);
            }
        } else {
            entries.each([&](std::string_view key, const Data& value) {
                out += std::exchange(separator, ",");
                writeText(key);
                out += ':';
                write(value, depth);
            });
        }
        out += entries.isList() ? ']' : '}';
    }

    void writeText(std::string_view text) {
        // JSON must be UTF-8, and simdjson refuses anything else. The repaired text has to pass
        // this check, or the call would repeat without end.
        if (!text::isUtf8(text)) return writeText(text::repaired(text));
        out += '"';
        for (const char c : text) {
            if (c == '"' || c == '\\')
                (out += '\\') += c;
            else if (static_cast<unsigned char>(c) >= 0x20)
                out += c;
            else if (c == '\n')
                out += "\\n";
            else
                ((out += "\\u00") += c < 0x10 ? '0' : '1') += "0123456789abcdef"[c & 15];
        }
        out += '"';
    }
};

JsonResult readJson(std::string_view text, std::size_t longest) {
    if (text.size() > longest) return {{}, text::of("longer than ", longest, " bytes")};
    simdjson::dom::parser parser;
    simdjson::dom::element root;
    // JsonReader recurses without a limit of its own; this depth is what bounds it.
    auto error = parser.allocate(text.size(), deepest + 1);  // it counts the innermost value too
    if (!error) error = parser.parse(text.data(), text.size()).get(root);
    if (error) {
        const auto line = lineOfJsonFault(text);
        return {{}, text::of(line > 0 ? text::of("line ", line, ": ") : "", simdjson::error_message(error))};
    }
    // The tree belongs to the parser and ends with it, so the reader copies texts into the Data.
    return {JsonReader::read(root), {}};
}

std::string writeJson(const Data& data) {
    JsonWriter writer;
    writer.write(data);
    // A member isn't moved on return by itself; without the move the whole text would be copied.
    return std::move(writer.out);
}

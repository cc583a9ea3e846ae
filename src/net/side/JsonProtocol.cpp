/*
 * Turns a decoded answer into a map whose fields have the described types. Each Type holds a
 * reader function, and arrays, maps and nested records build theirs from the readers of their
 * parts, so one call of JsonProtocol::read() walks down the whole description. The exceptions
 * thrown here are for mistakes in a description, not for bad values. findProtocolDesc() picks the
 * description by the action's name.
 */
#include "net/side/JsonProtocol.h"

#include "base/Log.h"

#include <algorithm>
#include <map>
#include <stdexcept>

namespace {

// The usual value stands in for a missing text and for a text that is no number. A missing number
// becomes empty Data instead, and a missing truth value becomes false.
Data readSimple(JsonProtocol::Simple type, const Data& value, const std::string& name, const Data& usual) {
    switch (type) {
        case JsonProtocol::PT_Bool:
            // A value that asTruth() reads as false still counts as true if asNumber() finds a
            // number in it.
            return value && value != Data(false) && !(value.asTruth() == false && !value.asNumber());
        case JsonProtocol::PT_Number:
            if (value.isNumber()) return value;
            if (value.isText())
                if (const auto number = value.asNumber()) return *number;
            log::info("no number [", name, "]");
            return value.isText() ? usual : Data();
        case JsonProtocol::PT_String:
            return value ? value.text() : usual;
    }
    throw std::logic_error("未知的valueType [" + name + "]");
}

}  // namespace

JsonProtocol::Type::Type(Simple type)
    : read_([type](const Data& value, const std::string& name, const Data& usual) {
          return readSimple(type, value, name, usual);
      }) {}

JsonProtocol::Type::Type(JsonProtocol record)
    : read_([record = std::move(record)](const Data& value, const std::string&, const Data&) {
          return record.read(value);
      }) {}

Data JsonProtocol::read(const Data& record) const {
    Data result = Data::map();
    for (const Field& field : mDesc_)
        result.set(field.name, field.isLocal ? field.usual
                                             : field.type.read(record[field.name], field.name, field.usual));
    for (const auto& [name, value] : record.entries()) {
        // Local fields count as known too, so a value sent under such a name is dropped and can't
        // replace the usual one.
        const bool isKnown =
            std::any_of(mDesc_.begin(), mDesc_.end(), [&](const Field& field) { return field.name == name; });
        if (isKnown) continue;
        log::info("未处理的字段名 ", name);
        result.set(name, value);
    }
    return result;
}

JsonProtocol::Field JsonProtocol::define(std::string name, Type type, Data usual, bool isLocal) {
    if (name.empty()) throw std::logic_error("key值不能为空");
    return {std::move(name), std::move(type), std::move(usual), isLocal};
}

JsonProtocol::Type JsonProtocol::PT_Custom(Type::Read read) {
    // An empty function is refused while the description is built; otherwise the first answer read
    // with it would throw std::bad_function_call.
    if (!read) throw std::logic_error("readFunc不能为空");
    return Type(std::move(read));
}

JsonProtocol::Type JsonProtocol::PT_Array(Type element) {
    return Type([element](const Data& value, const std::string& name, const Data&) -> Data {
        if (!value) return {};
        Data list = Data::list();
        if (value.isList()) {
            // Indices start at 1, and reading ends at the first one without a value.
            for (int i = 1; value[i]; ++i) list.append(element.read(value[i], name));
            return list;
        }
        // An array may also come as a map with its positions as keys: {"3": "7"} read with
        // PT_Number puts 7 at position 3.
        for (const auto& [key, entry] : value.entries()) {
            if (const auto position = text::toWhole(key))
                list.set(*position, element.read(entry, name));
            else
                log::info("读取数组类型时遇到无法转换的key ", key);
        }
        return list;
    });
}

JsonProtocol::Type JsonProtocol::PT_Map(Type key, Type entry) {
    return Type([key, entry](const Data& value, const std::string& name, const Data&) -> Data {
        if (!value) return {};
        Data map = Data::map();
        for (const auto& [id, each] : value.entries()) {
            // The key goes through a reader like a value and then becomes text again; an entry
            // whose key yields nothing is left out.
            if (const Data converted = key.read(id, name))
                map.set(converted.text(), entry.read(each, name));
            else
                log::info("读取数组类型时遇到无法转换的key ", id);
        }
        return map;
    });
}

const JsonProtocol* findProtocolDesc(const std::string& action) {
    using P = JsonProtocol;
    // Built at the first call and not changed later, so the returned pointers stay valid while the
    // program runs.
    static const std::map<std::string, JsonProtocol> known{
        {"TaskAction.getTaskReward",
         JsonProtocol{{P::define("type", P::PT_Number), P::define("task_id", P::PT_String),
                       P::define("sword", P::PT_Number), P::define("fn", P::PT_Number),
                       P::define("money", P::PT_Map(P::PT_String, P::PT_Number)),
                       P::define("task", P::PT_Map(P::PT_String, P::PT_Number)),
                       P::define("lord_sword", P::PT_Number)}}}};
    const auto found = known.find(action);
    return found == known.end() ? nullptr : &found->second;
}

/*
 * Turns binary records into `Data` by running a list of field descriptions over a buffer. Each
 * type wraps a function that takes its bytes from the buffer's current position, so lists, maps
 * and nested records are built by calling the functions of their parts in wire order. Errors
 * travel as exceptions up to `readStream`, which keeps what it has and has the fields logged.
 */
#include "net/gate/Protocol.h"

#include "base/Json.h"
#include "base/Log.h"

#include <stdexcept>

namespace {

Data readBasic(Protocol::Basic type, ByteBuffer& buffer, const std::string& name) {
    switch (type) {
        case PT_Bool:
            return buffer.read<std::uint8_t>() != 0;
        case PT_UChar:
            return buffer.read<std::uint8_t>();
        case PT_Char:
            return buffer.read<std::int8_t>();
        case PT_Short:
            return buffer.read<std::int16_t>();
        case PT_UShort:
            return buffer.read<std::uint16_t>();
        case PT_Int:
            return buffer.read<std::int32_t>();
        case PT_UInt:
            return buffer.read<std::uint32_t>();
        case PT_Float:
            return buffer.read<float>();
        case PT_Double:
            return buffer.read<double>();
        case PT_MiniString:
            return buffer.readText<std::uint8_t>();
        case PT_String:
            return buffer.readText<std::uint16_t>();
        case PT_LargeString:
            return buffer.readText<std::uint32_t>();
        case PT_LLong:
            break;
    }
    // PT_LLong leaves the switch to end here. Throwing is necessary because the bytes after an
    // unread value could no longer be told apart.
    throw std::runtime_error("no value of this type can be read: " + name);
}

// `Count` is the width of the number in front of the values. With a one-byte count, the bytes 2,
// 7, 9 read as PT_UChar give a list of 7 and 9; a count of 0 gives an empty list.
template <class Count>
Protocol::Type listOf(Protocol::Type value) {
    return Protocol::Type([value](ByteBuffer& buffer, const std::string& name) {
        Data list = Data::list();
        for (int left = buffer.read<Count>(); left > 0; --left) list.append(value.read(buffer, name));
        return list;
    });
}

}  // namespace

Protocol::Type::Type(Basic type)
    : read_([type](ByteBuffer& buffer, const std::string& name) { return readBasic(type, buffer, name); }) {}

/// An error ends the whole record, not only this part.
Protocol::Type::Type(Protocol record)
    : read_([record = std::move(record)](ByteBuffer& buffer, const std::string&) {
          // If a field throws, this partial map is lost, and the outer record keeps the usual
          // value of the field that holds it. A check value that differs ends only this part, and
          // the outer record reads on.
          Data part = Data::map();
          for (const Field& field : record.fields_)
              if (!record.readField(field, buffer, part)) break;
          return part;
      }) {}

/// False when the record ends with this field.
bool Protocol::readField(const Field& field, ByteBuffer& buffer, Data& record) const {
    // The usual value goes in first, so it remains when the read below throws. For a local field
    // it is the final value, and no bytes are taken.
    record.set(field.name, field.usual);
    if (!field.isLocal) record.set(field.name, field.type->read(buffer, field.name));
    return !field.checkValue || record[field.name] == field.checkValue;
}

Data Protocol::readStream(ByteBuffer& buffer) const {
    Data record = Data::map();
    for (const Field& field : fields_) {
        try {
            if (!readField(field, buffer, record)) break;
        } catch (const std::exception&) {
            // The failed field already holds its usual value; the fields after it are not reached.
            logFields(buffer);
            break;
        }
    }
    return record;
}

/// Reads from the first byte once more, to tell how far it gets.
void Protocol::logFields(ByteBuffer& buffer) const {
    buffer.setPosition(1);
    // The same bytes can throw again on this second pass, and the exception must not leave
    // `readStream`, which is already handling the first one.
    try {
        for (const Field& field : fields_) {
            if (field.isLocal) continue;
            log::info("start read [", field.name, "] data");
            const Data value = field.type->read(buffer, field.name);
            log::info("[", field.name, "] value: ", writeJson(value));
        }
    } catch (const std::exception& error) {
        log::warn("a record breaks off: ", error.what());
    }
}

Protocol::Field defineDesc(std::string name, Protocol::Type type, Data usual, bool isLocal, Data checkValue) {
    if (name.empty()) throw std::logic_error("a field needs a name");
    return {std::move(name), std::move(type), std::move(usual), isLocal, std::move(checkValue)};
}

Protocol::Type PT_Custom(Protocol::Type::Read read) {
    // An empty function would otherwise fail only when the first record is read, far from the
    // faulty description.
    if (!read) throw std::logic_error("a type needs a way to be read");
    return Protocol::Type(std::move(read));
}
Protocol::Type PT_Array(Protocol::Type value) { return listOf<std::uint16_t>(std::move(value)); }
Protocol::Type PT_MiniArray(Protocol::Type value) { return listOf<std::uint8_t>(std::move(value)); }
Protocol::Type PT_Map(Protocol::Type key, Protocol::Type value) {
    return Protocol::Type([key, value](ByteBuffer& buffer, const std::string& name) {
        Data map = Data::map();
        for (int left = buffer.read<std::uint16_t>(); left > 0; --left) {
            // The key is read in a statement of its own because C++ does not fix the order in
            // which call arguments are evaluated, and the key's bytes come before the value's.
            const std::string entry = key.read(buffer, name).text();
            map.set(entry, value.read(buffer, name));
        }
        return map;
    });
}

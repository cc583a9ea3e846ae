/*
 * Data that is no container fills `words`; a container fills `own`, replacing earlier options.
 */
#include "ui/widgets/QVLabel.h"

#include "base/Record.h"

bool readValue(LabelText& value, const Data& data, Reading& reading) {
    if (!data.isContainer()) return readValue(value.words, data, reading);
    return readValue(value.own.emplace(), data, reading);
}

/*
 * Reads geometry and colours from JSON data. The number types go through `readNumbers`, which
 * insists on the exact count, and colours through `readColor`. A target is written only after its
 * whole value has been read, so a failed read leaves it as it was.
 */
#include "engine/GeometryFields.h"

#include "base/Text.h"
#include "engine/Colors.h"

#include <array>

namespace {

template <std::size_t count>
bool readNumbers(std::array<float, count>& numbers, const Data& data, Reading& reading) {
    std::vector<float> values;
    if (!readValue(values, data, reading)) return false;
    // A list of another length is refused, not cut or filled up: three numbers are no `Vec2`.
    if (values.size() != count) return reading.problem(text::of("not ", count, " numbers"));
    std::copy(values.begin(), values.end(), numbers.begin());
    return true;
}

}  // namespace

bool readValue(Vec2& value, const Data& data, Reading& reading) {
    std::array<float, 2> numbers;
    // Both names must be there; with "x" alone the data goes on as it is and is read as a list.
    const bool isNamed = data.has("x") && data.has("y");
    if (!readNumbers(numbers, isNamed ? Data::list({data["x"], data["y"]}) : data, reading)) return false;
    value = {numbers[0], numbers[1]};
    return true;
}

bool readValue(Size& value, const Data& data, Reading& reading) {
    std::array<float, 2> numbers;
    if (!readNumbers(numbers, data, reading)) return false;
    value = {numbers[0], numbers[1]};
    return true;
}

bool readValue(Rect& value, const Data& data, Reading& reading) {
    std::array<float, 4> numbers;
    if (!readNumbers(numbers, data, reading)) return false;
    value = {numbers[0], numbers[1], numbers[2], numbers[3]};
    return true;
}

bool readValue(Color& value, const Data& data, Reading& reading) {
    const auto color = readColor(data.text());
    if (!color) return reading.problem("no colour");
    value = *color;
    return true;
}

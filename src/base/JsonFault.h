#pragma once

#include <cstddef>
#include <string_view>

/// The line of the first mistake in a JSON text, 0 when this simple look finds none. The fast parser only
/// says that there is one, which doesn't help whoever edits a long table.
std::size_t lineOfJsonFault(std::string_view json);

// The target of tools/fuzz for the readers of what comes from outside: `fuzz-readers READER CORPUS`.

#include "base/Inflate.h"
#include "base/Json.h"
#include "base/LogFile.h"
#include "base/PackedTable.h"
#include "base/TileRows.h"
#include "engine/drawing/ImageFile.h"
#include "engine/drawing/Sheet.h"
#include "engine/network/FrameBuffer.h"
#include "engine/text/Markup.h"
#include "game/update/UpdateRecords.h"
#include "net/gate/Protocol.h"

#include <cstdio>
#include <cstdlib>
#include <cstring>

namespace {

// Ends the process when a rule is broken, since a crash is what the fuzzer notices and keeps the
// input for.
void expect(bool isSound, const char* rule) {
    if (isSound) return;
    std::fprintf(stderr, "Broken: %s\n", rule);
    std::abort();
}

void json(std::string_view bytes) {
    const auto read = readJson(bytes);
    if (!read) return;
    const std::string written = writeJson(read.data);
    const auto again = readJson(written);
    // Compares the two written texts rather than the input, which may have other spacing for the
    // same data. If the second reading fails, its data isn't touched.
    expect(again && writeJson(again.data) == written, "what was read can be written and read again");
}

/// The first byte tells in how large pieces the others arrive.
void frames(std::string_view bytes) {
    if (bytes.empty()) return;
    // Gives 1 to 256, never 0, so the loop below always gets on. Without the cast a byte from 128
    // on could be negative.
    const std::size_t piece = 1 + static_cast<unsigned char>(bytes[0]);
    FrameBuffer buffer;
    // Removing more than is left would be undefined, hence the minimum; substr() cuts off by
    // itself. With pieces of 3, seven bytes arrive as 3, 3 and 1.
    for (bytes.remove_prefix(1); !bytes.empty(); bytes.remove_prefix(std::min(piece, bytes.size())))
        if (!buffer.read(bytes.substr(0, piece), [](const std::string& frame) { json(frame); })) return;
}

/// A record with a field of every kind that the servers of shared maps send.
void records(std::string_view bytes) {
    // Both descriptions are built once and serve all inputs.
    static const Protocol place{{defineDesc("x", PT_UShort), defineDesc("y", PT_Short)}};
    static const Protocol record{{
        defineDesc("stp", PT_UChar),
        defineDesc("path", PT_Array(place)),
        defineDesc("name", PT_MiniString),
        defineDesc("level", PT_Int, 1),
        defineDesc("heroes", PT_MiniArray(PT_Map(PT_MiniString, PT_Float))),
        defineDesc("words", PT_String),
        defineDesc("power", PT_Double),
        defineDesc("rest", PT_LargeString),
    }};
    ByteBuffer buffer{std::string(bytes)};
    record.readStream(buffer);
}

// The results are dropped: here and in the other readers without a rule, only a crash counts.
void markup(std::string_view bytes) {
    readMarkup(bytes);
    withoutEscapes(bytes);
}

void sheet(std::string_view bytes) {
    for (const SheetFrame& frame : readSheet(bytes, 512, 256).frames)
        expect(!frame.name.empty(), "a frame has a name");
}

void updates(std::string_view bytes) {
    readVersion(bytes);
    readFileList(bytes);
}

void tables(std::string_view bytes) {
    const auto file = readJson(bytes);
    if (!file) return;
    const PackedColumns columns(file.data);
    // Every key that the columns name is looked up again, so the rows are read as well.
    columns.keys().each([&](std::string_view key, const Data&) { columns.row(key); });
}

void packed(std::string_view bytes) {
    constexpr std::size_t limit = 1 << 20;
    // A few packed bytes can unfold to very many, so the reader gets a limit of 1 MiB and must
    // keep to it. It may also give nothing.
    if (const auto plain = inflated(bytes, limit)) expect(plain->size() <= limit, "the limit holds");
    TileRows::unpacked(bytes);
}

void pictures(std::string_view bytes) { readImage(bytes); }

// The names are what the command line may give as READER.
constexpr struct {
    const char* name;
    void (*read)(std::string_view bytes);
} readers[] = {{"json", json},     {"frames", frames}, {"records", records},
               {"markup", markup}, {"sheet", sheet},   {"updates", updates},
               {"tables", tables}, {"packed", packed}, {"pictures", pictures}};

void (*reader)(std::string_view bytes) = nullptr;

}  // namespace

// libFuzzer calls this once, before the first input. It chooses the reader for the whole run;
// without a known name it prints the names there are and leaves with 2.
extern "C" int LLVMFuzzerInitialize(int* argc, char*** argv) {
    for (const auto& known : readers)
        if (*argc > 1 && !std::strcmp((*argv)[1], known.name)) reader = known.read;
    if (!reader) {
        for (const auto& known : readers) std::puts(known.name);
        std::exit(2);
    }
    filterConsole([](const log::Line&) { return false; });
    // The library behind this sees its own options only.
    (*argv)[1] = (*argv)[0];
    // The program's name has just been copied one place on, so `fuzz-readers json corpus` becomes
    // `fuzz-readers corpus`.
    ++*argv;
    --*argc;
    return 0;
}

// Called for every input. The bytes have no terminating zero and belong to the library, so they go
// on as a view with their length.
extern "C" int LLVMFuzzerTestOneInput(const char* bytes, std::size_t size) {
    reader({bytes, size});
    return 0;
}

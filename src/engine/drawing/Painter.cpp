/*
 * Draws the calls of a `DrawList` with OpenGL ES 3. The constructor builds the three basic
 * programs, a white texture and the vertex layout; `draw` then uploads a list once and goes
 * through its calls for each part of the frame, cut to that part by the scissor. Before each call
 * `setState` sets mask, blending, program and textures. Programs for a list's own shaders are
 * built at first use and kept by their code. A current GL context is needed from construction to
 * destruction.
 */
#include "engine/drawing/Painter.h"

#include "base/Log.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/Texture.h"

#include <GLES3/gl3.h>

#include <array>
#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <string_view>

namespace {

// Places already run from -1 to 1, so no matrix is needed. The slot is passed on `flat`, because
// an interpolated number could name a wrong texture.
constexpr auto vertexCode = R"(#version 300 es
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 share;
layout(location = 2) in vec4 color;
layout(location = 3) in float slot;
out vec2 at;
out vec4 tint;
flat out int number;
void main() {
    gl_Position = vec4(place, 0, 1);
    at = share;
    tint = color;
    number = int(slot);
}
)";

constexpr auto head = R"(#version 300 es
precision highp float;
in vec2 at;
in vec4 tint;
flat in int number;
out vec4 shown;
uniform sampler2D pictures[8];
)";

// Ignores the slot, so it fits only calls with a single texture.
constexpr auto plainLook = R"(
vec4 look(vec2 at) { return texture(pictures[0], at); }
)";

// Only constants may choose a texture.
constexpr auto mixedLook = R"(
vec4 look(vec2 at) {
    switch (number) {
        case 0: return texture(pictures[0], at);
        case 1: return texture(pictures[1], at);
        case 2: return texture(pictures[2], at);
        case 3: return texture(pictures[3], at);
        case 4: return texture(pictures[4], at);
        case 5: return texture(pictures[5], at);
        case 6: return texture(pictures[6], at);
        default: return texture(pictures[7], at);
    }
}
)";
static_assert(DrawList::mostTextures == 8);

// Put before a shader's own code, which must define `look(vec2)`, since `main` in `showing` calls
// it. `texel` is the size of one pixel as a share of the texture.
constexpr auto shaderHelp = R"(
#define picture(at) texture(pictures[0], at)
#define texel (1.0 / vec2(textureSize(pictures[0], 0)))
)";

constexpr auto showing = R"(
void main() { shown = look(at) * tint; }
)";

// A discarded point leaves the stencil as it was, so only points more opaque than the threshold
// enter the mask. At 0, fully transparent ones stay out.
constexpr auto marking = R"(
uniform float threshold;
void main() {
    shown = look(at) * tint;
    if (shown.a <= threshold) discard;
}
)";

/// Nothing and the chip's complaint when the code is faulty.
unsigned build(const std::string& fragmentCode, std::string& complaint) {
    // Errors are not looked at here: a shader that failed to compile makes the linking fail, which
    // is checked below.
    const auto compile = [&](GLenum kind, const char* code) {
        const GLuint shader = glCreateShader(kind);
        glShaderSource(shader, 1, &code, nullptr);
        glCompileShader(shader);
        return shader;
    };
    const GLuint vertex = compile(GL_VERTEX_SHADER, vertexCode);
    const GLuint fragment = compile(GL_FRAGMENT_SHADER, fragmentCode.c_str());
    const GLuint program = glCreateProgram();
    glAttachShader(program, vertex);
    glAttachShader(program, fragment);
    glLinkProgram(program);

    GLint works = GL_FALSE;
    glGetProgramiv(program, GL_LINK_STATUS, &works);
    if (!works) {
        std::array<char, 1024> text{};
        glGetShaderInfoLog(fragment, text.size(), nullptr, text.data());
        complaint = text.data();
        // An empty log of the fragment shader means that the fault lies elsewhere, perhaps in the
        // linking, so the program's log is taken instead.
        if (complaint.empty()) glGetProgramInfoLog(program, text.size(), nullptr, text.data());
        complaint = text.data();
    }
    // While attached, a shader is only marked for deletion and goes together with its program.
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    if (!works) {
        glDeleteProgram(program);
        return 0;
    }
    // Uniforms are set on the program in use, and they stay with it, so tying sampler n to texture
    // unit n once is enough.
    glUseProgram(program);
    constexpr std::array<GLint, DrawList::mostTextures> units{0, 1, 2, 3, 4, 5, 6, 7};
    glUniform1iv(glGetUniformLocation(program, "pictures"), units.size(), units.data());
    return program;
}

// For the built-in programs, without which nothing can be drawn: here a fault throws, while
// `programFor` makes do with the plain look.
unsigned buildOwn(const std::string& code) {
    std::string complaint;
    const unsigned program = build(code, complaint);
    if (!program) throw std::runtime_error("The graphics driver refuses our shaders: " + complaint);
    return program;
}

// The number of values chooses the type: three values set a `vec3`. None or more than four are
// skipped, and GL ignores names that the program doesn't have.
void setParameters(unsigned program, const Shader::Parameters& parameters) {
    using Set = void (*)(GLint, GLsizei, const GLfloat*);
    static constexpr std::array<Set, 4> setters{
        [](GLint at, GLsizei n, const GLfloat* values) { glUniform1fv(at, n, values); },
        [](GLint at, GLsizei n, const GLfloat* values) { glUniform2fv(at, n, values); },
        [](GLint at, GLsizei n, const GLfloat* values) { glUniform3fv(at, n, values); },
        [](GLint at, GLsizei n, const GLfloat* values) { glUniform4fv(at, n, values); }};
    for (const auto& [name, values] : parameters)
        if (!values.empty() && values.size() <= setters.size())
            setters[values.size() - 1](glGetUniformLocation(program, name.c_str()), 1, values.data());
}

// Marking writes the mask's number into the stencil and no colour. Inside then draws where the
// stencil equals that number, Outside where it differs, and both leave the stencil unchanged.
void setMask(const DrawList::State& state) {
    using Mask = DrawList::Mask;
    const bool marks = state.mask == Mask::Marking;
    const GLboolean shows = marks ? GL_FALSE : GL_TRUE;
    glColorMask(shows, shows, shows, shows);
    if (state.mask == Mask::None) return glDisable(GL_STENCIL_TEST);
    glEnable(GL_STENCIL_TEST);
    glStencilFunc(marks                        ? GL_ALWAYS
                  : state.mask == Mask::Inside ? GL_EQUAL
                                               : GL_NOTEQUAL,
                  state.maskNumber, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, marks ? GL_REPLACE : GL_KEEP);
}

/// Drawing in software looks up every texture of a call for every point, which costs more than calls do.
bool drawsInSoftware() {
    const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return name && std::string_view(name).find("llvmpipe") != std::string_view::npos;
}

}  // namespace

// One texture per call in software, otherwise eight. The value is only reported through
// `texturesInCall`; whoever fills the list has to keep to it.
Painter::Painter() : texturesInCall_(drawsInSoftware() ? 1 : DrawList::mostTextures) {
    plain_ = buildOwn(std::string(head) + plainLook + showing);
    mixed_ = buildOwn(std::string(head) + mixedLook + showing);
    marking_ = buildOwn(std::string(head) + plainLook + marking);

    glGenTextures(1, &white_);
    glBindTexture(GL_TEXTURE_2D, white_);
    constexpr std::uint32_t pixel = 0xffffffff;
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    // The default filter wants smaller copies of the texture, which this one lacks; without this
    // line it would count as incomplete and show black.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);

    glGenVertexArrays(1, &layout_);
    glGenBuffers(1, &vertices_);
    glGenBuffers(1, &indices_);
    glBindVertexArray(layout_);
    glBindBuffer(GL_ARRAY_BUFFER, vertices_);
    // The layout records this binding, so it must be bound first. Later, binding the layout brings
    // the index buffer back too.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_);
    using Vertex = DrawList::Vertex;
    const auto field = [](GLuint index, GLint count, GLenum type, GLboolean normalised, std::size_t offset) {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, count, type, normalised, sizeof(Vertex),
                              reinterpret_cast<void*>(offset));
    };
    field(0, 2, GL_FLOAT, GL_FALSE, offsetof(Vertex, at));
    field(1, 2, GL_FLOAT, GL_FALSE, offsetof(Vertex, share));
    // Normalised, so the bytes 0 to 255 arrive in the shader as 0 to 1.
    field(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(Vertex, color));
    field(3, 1, GL_FLOAT, GL_FALSE, offsetof(Vertex, slot));
}

// The entries of faulty shaders are 0, which GL ignores when deleting.
Painter::~Painter() {
    for (const auto& [code, program] : programs_) glDeleteProgram(program);
    glDeleteProgram(plain_);
    glDeleteProgram(mixed_);
    glDeleteProgram(marking_);
    glDeleteTextures(1, &white_);
    glDeleteVertexArrays(1, &layout_);
    glDeleteBuffers(1, &vertices_);
    glDeleteBuffers(1, &indices_);
}

unsigned Painter::programFor(const DrawList::Call& call) {
    // While marking, a shader in the state is passed over, since only the opacity against the
    // threshold counts.
    if (call.state.mask == DrawList::Mask::Marking) return marking_;
    if (!call.state.shader) return call.textureCount > 1 ? mixed_ : plain_;

    const std::string& code = call.state.shader->code();
    // The entry stays at 0 when building fails, so faulty code is compiled and logged once and not
    // again in each frame.
    const auto [entry, isNew] = programs_.try_emplace(code, 0);
    if (isNew) {
        std::string complaint;
        entry->second = build(std::string(head) + shaderHelp + code + showing, complaint);
        if (!entry->second) log::error("shader ", call.state.shader->name(), " is faulty: ", complaint);
    }
    return entry->second ? entry->second : plain_;
}

// The texture receives the colours; the buffer beside it, of equal size, holds the stencil that
// masks need. The new framebuffer stays bound afterwards.
Painter::Target::Target(const Texture& texture) {
    glGenFramebuffers(1, &frame_);
    glBindFramebuffer(GL_FRAMEBUFFER, frame_);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.handle(), 0);
    glGenRenderbuffers(1, &masks_);
    glBindRenderbuffer(GL_RENDERBUFFER, masks_);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, texture.width(), texture.height());
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, masks_);
}

Painter::Target::~Target() {
    glDeleteRenderbuffers(1, &masks_);
    glDeleteFramebuffers(1, &frame_);
}

void Painter::drawFrame(const Target& frame, const DrawList& list, std::span<const DrawList::Box> parts) {
    // Only sets the colour; the clearing happens in `draw`, part by part, so pixels outside the
    // parts are kept.
    glClearColor(0, 0, 0, 1);
    draw(frame, list, parts);
}

void Painter::drawInto(const Texture& texture, const DrawList& list) {
    glClearColor(0, 0, 0, 0);
    const DrawList::Box all{0, 0, texture.width(), texture.height()};
    // The temporary target lives until `draw` returns, then its framebuffer is deleted while the
    // texture keeps the picture.
    draw(Target(texture), list, {&all, 1});
    // The texture keeps its handle, by which a list of triangles can't tell that the content is
    // new.
    Texture::countChange();
}

void Painter::draw(const Target& target, const DrawList& list, std::span<const DrawList::Box> parts) {
    glBindFramebuffer(GL_FRAMEBUFFER, target.frame());
    glViewport(0, 0, list.frame().width, list.frame().height);
    glEnable(GL_SCISSOR_TEST);
    glEnable(GL_BLEND);

    glBindVertexArray(layout_);
    glBindBuffer(GL_ARRAY_BUFFER, vertices_);
    const auto fill = [](GLenum buffer, const auto& items) {
        glBufferData(buffer, static_cast<GLsizeiptr>(items.size() * sizeof(items[0])), items.data(),
                     GL_STREAM_DRAW);
    };
    fill(GL_ARRAY_BUFFER, list.vertices());
    // Goes to the index buffer recorded in the layout, which is why the layout is bound above.
    fill(GL_ELEMENT_ARRAY_BUFFER, list.indices());

    const auto restrictTo = [](const DrawList::Box& box) { glScissor(box.x, box.y, box.width, box.height); };
    for (const DrawList::Box& part : parts) {
        figures_.pixels += double(part.width) * part.height;
        restrictTo(part);
        // `glClear` obeys the colour mask. If the last call of the part before was marking,
        // colours would otherwise not be cleared.
        glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
        glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
        for (const DrawList::Call& call : list.calls()) {
            // Stands before the test of the reach: the masks must go even if this call changes
            // nothing in the part, or later calls would meet old marks. The scissor is widened
            // because the call before may have narrowed it.
            if (call.clearsMasks) {
                restrictTo(part);
                glClear(GL_STENCIL_BUFFER_BIT);
            }
            const DrawList::Box reach = list.reach(call).intersection(part);
            if (reach.isEmpty()) continue;
            restrictTo(reach);
            setState(call);
            glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(call.indexCount), GL_UNSIGNED_INT,
                           reinterpret_cast<void*>(call.firstIndex * sizeof(std::uint32_t)));
        }
    }
    // `setState` leaves the unit of its last slot active; a later binding would otherwise land
    // there.
    glActiveTexture(GL_TEXTURE0);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    // Counted once per list, however many parts it was drawn for, while pixels and lists add up
    // over time.
    figures_.calls = static_cast<int>(list.calls().size());
    figures_.triangles = static_cast<int>(list.indices().size() / 3);
    ++figures_.lists;
}

void Painter::setState(const DrawList::Call& call) {
    const DrawList::State& state = call.state;
    setMask(state);
    // Colours are premultiplied, so the usual case adds the source unscaled: half-opaque red (0.5,
    // 0, 0, 0.5) over white gives (1, 0.5, 0.5, 1). With `insideOnly` the new colour is scaled by
    // the opacity already there and replaces the old one, so where that is 0 the result is 0.
    state.insideOnly ? glBlendFunc(GL_DST_ALPHA, GL_ZERO) : glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

    const unsigned program = programFor(call);
    glUseProgram(program);
    if (program == marking_) glUniform1f(glGetUniformLocation(program, "threshold"), state.threshold);
    // Set for each call, because calls with the same code share one program but may differ in
    // their parameters.
    if (state.shader) setParameters(program, state.shader->parameters());

    for (int slot = 0; slot < call.textureCount; ++slot) {
        glActiveTexture(GL_TEXTURE0 + slot);
        // Handle 0 stands for plain white, so the tint comes out unchanged; GL's own texture 0
        // would not give that.
        glBindTexture(GL_TEXTURE_2D, call.textures[slot] ? call.textures[slot] : white_);
    }
}

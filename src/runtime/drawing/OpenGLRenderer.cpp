/*
 * Draws lists of batches with OpenGL ES, using one program for each kind of shader and a single
 * pair of buffers for vertices and indices. CreatePrograms sets up the state that all drawing
 * shares: the vertex layout, the blending and the bound buffers. Draw relies on those bindings
 * still being in place, uploads a whole list at once and then issues one call per batch that is
 * not empty. Clear starts the count of draw calls again, and the lists drawn after it add to that
 * count. When the context is lost, Restore repeats the setup in the new one.
 */
#include "runtime/drawing/OpenGLRenderer.h"

#include <GLES3/gl3.h>
#include <cstddef>
#include <cstring>
#include <fmt/format.h>
#include <span>
#include <stdexcept>
#include <string>

#include "kit/EnumNames.h"
#include "runtime/drawing/DrawingList.h"
#include "runtime/drawing/Glyph.h"
#include "runtime/drawing/Texture.h"

namespace {

// The places arrive in OpenGL's own range from -1 to 1 and are passed on unchanged. The location
// numbers must agree with the attribute numbers in CreatePrograms. The text begins right behind
// the bracket because #version has to stand on the first line.
const char* const vertexSource = R"(#version 300 es
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 part;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 letter;  // edge, softness
layout(location = 4) in vec2 before;
out highp vec2 at;
out highp vec2 atBefore;
out vec4 tint;
flat out vec2 look;

void main() {
    gl_Position = vec4(place, 0.0, 1.0);
    at = part;
    atBefore = before;
    tint = color;
    look = letter;
}
)";

// There is a program for each of these shaders, so that no pixel has to ask what it shows. A letter's texture holds
// distances, so its edge is one pixel wide on the screen, however large the letter is drawn. Where a letter overlaps
// the one before it, it adds only what that one has left uncovered. An outline that is nearly as wide as the distances
// reach gets a sharper edge, or the rectangle around the letter would show. The bias of -0.5 keeps pictures crisp that
// are drawn a little smaller than they are.
const char* const fragmentSource = R"(
precision mediump float;
uniform sampler2D page;
uniform highp float lettersPerPixel;
in highp vec2 at;
in highp vec2 atBefore;
in vec4 tint;
flat in vec2 look;
out vec4 color;

vec4 Colors() { return tint; }

vec4 Pictures() { return texture(page, at, -0.5) * tint; }

vec4 GreyPictures() {
    vec4 seen = texture(page, at, -0.5);
    return vec4(vec3(dot(seen.rgb, vec3(0.299, 0.587, 0.114))), seen.a) * tint;
}

float Fade() {
    highp vec2 right = dFdx(at);
    highp vec2 up = dFdy(at);
    return min(sqrt(0.5 * (dot(right, right) + dot(up, up))) * lettersPerPixel + look.y, 2.0 * look.x);
}

float Cover(highp vec2 place, float fade) {
    return clamp((texture(page, place).r - look.x) / fade + 0.5, 0.0, 1.0);
}

vec4 Letters() { return Cover(at, Fade()) * tint; }

vec4 OverlappingLetters() {
    float fade = Fade();
    float cover = Cover(at, fade);
    float covered = atBefore == vec2(0.0) ? 0.0 : Cover(atBefore, fade);
    return max(cover - covered, 0.0) / max(1.0 - covered * tint.a, 0.01) * tint;
}

void main() { color = SHADER(); }
)";

unsigned Compile(unsigned kind, const std::string& source) {
    const unsigned shader = glCreateShader(kind);
    const char* const text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    int good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good) {
        char message[1024] = {};
        glGetShaderInfoLog(shader, sizeof message, nullptr, message);
        throw std::runtime_error(std::string("The graphics driver refuses the shader: ") + message);
    }
    return shader;
}

// The shader's enum name is pasted in as SHADER, so each enumerator must be named exactly like a
// function in fragmentSource. That source begins with a line break, which ends the #define line.
unsigned CreateProgram(DrawingBatches::Shader shader) {
    const unsigned vertexShader = Compile(GL_VERTEX_SHADER, vertexSource);
    const unsigned fragmentShader = Compile(
        GL_FRAGMENT_SHADER, fmt::format("#version 300 es\n#define SHADER {}{}", NameOf(shader), fragmentSource));
    const unsigned program = glCreateProgram();
    glAttachShader(program, vertexShader);
    glAttachShader(program, fragmentShader);
    glLinkProgram(program);
    // A shader that is attached to a program is only marked for deletion, so it lives on until the
    // program is deleted.
    glDeleteShader(vertexShader);
    glDeleteShader(fragmentShader);
    int good = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &good);
    if (!good) throw std::runtime_error("The graphics driver cannot link the shaders");

    glUseProgram(program);
    // Turns a step in texture coordinates into a share of the stored distances: 2048 / 20 = 102.4.
    // A letter drawn at 64 pixels moves 1/2048 per screen pixel, which gives a fade of 0.05, or
    // one of the 20 pixels that the distances span. At 128 pixels it is 0.025. Programs that do
    // not use the uniform report location -1, which glUniform1f ignores. The program has to be in
    // use first, since the value goes to the current one.
    glUniform1f(glGetUniformLocation(program, "lettersPerPixel"), Glyph::pageSize / float(2 * Glyph::reach));
    return program;
}

}  // namespace

OpenGLRenderer::OpenGLRenderer() { CreatePrograms(); }

OpenGLRenderer::~OpenGLRenderer() {
    glDeleteBuffers(1, &indexBuffer);
    glDeleteBuffers(1, &vertexBuffer);
    glDeleteVertexArrays(1, &vertexArray);
    for (const unsigned program : programs) glDeleteProgram(program);
}

void OpenGLRenderer::CreatePrograms() {
    for (std::size_t i = 0; i < programs.size(); i++) programs[i] = CreateProgram(DrawingBatches::Shader(i));

    glGenVertexArrays(1, &vertexArray);
    // This has to come before the buffers are bound, because the vertex array remembers the index
    // buffer. The attribute pointers below in turn remember the vertex buffer that is bound when
    // they are set. All three stay bound for Draw.
    glBindVertexArray(vertexArray);
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);

    using Vertex = DrawingList::Vertex;
    auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
    for (unsigned i = 0; i < 5; i++) glEnableVertexAttribArray(i);
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, x)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, u)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, color)));
    // Reads two bytes, so the softness must directly follow the edge in Vertex. They arrive as 0
    // to 1, and an edge of 128 becomes about 0.502, on the same scale as the distances in the
    // texture.
    glVertexAttribPointer(3, 2, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, edge)));
    // Two 16-bit numbers that arrive as 0 to 1. Both being 0 tells the shader that no letter comes
    // before this one.
    glVertexAttribPointer(4, 2, GL_UNSIGNED_SHORT, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, before)));

    // All colours are multiplied by their alpha, and light is a colour with an alpha of 0, so this never changes.
    glEnable(GL_BLEND);
    // Half transparent red is stored as (0.5, 0, 0, 0.5) and turns white into (1, 0.5, 0.5). With
    // an alpha of 0 the old colour stays whole and the new one is added to it.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_DEPTH_TEST);
    // Rows are packed without gaps. The default of 4 would expect padding after each row of a
    // one-byte texture whose width is not a multiple of 4, and the picture would come out slanted.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
}

void OpenGLRenderer::SetSize(int width, int height) {
    pixelWidth = width;
    pixelHeight = height;
    glViewport(0, 0, width, height);
}

// The old ids are overwritten and not deleted, since they went with the old context. The viewport
// belongs to the context as well, so it is set again from the remembered size.
void OpenGLRenderer::Restore() {
    CreatePrograms();
    SetSize(pixelWidth, pixelHeight);
    RestoreTextures();
}

void OpenGLRenderer::Clear(const Color& color) {
    drawCalls = 0;
    // Multiplied by alpha, as the blending expects of every colour.
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

void OpenGLRenderer::Draw(const DrawingList& list) {
    if (const auto& background = list.Background()) {
        // A list with a background wipes out what earlier lists have drawn, but their draw calls
        // still count. Its bytes are used as they are, without the multiplication by alpha that
        // Clear does.
        const auto part = [&background](int i) { return float((*background)[i]) / 255; };
        glClearColor(part(0), part(1), part(2), part(3));
        glClear(GL_COLOR_BUFFER_BIT);
    }
    indices.clear();
    for (const DrawingBatches::Batch& batch : list.Batches())
        indices.insert(indices.end(), batch.indices.begin(), batch.indices.end());
    // The hardware may still be reading the old contents. With new storage each time nobody has to wait for it.
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(list.Vertices().size_bytes()), list.Vertices().data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(std::span(indices).size_bytes()), indices.data(), GL_STREAM_DRAW);
    // Counts the indices of the batches drawn so far, which lie in the buffer in the same order.
    // OpenGL wants the start in bytes: after a batch of 6 indices the next one begins at byte 24.
    std::size_t first = 0;
    for (const DrawingBatches::Batch& batch : list.Batches()) {
        if (batch.indices.empty()) continue;
        glUseProgram(programs[std::size_t(batch.kind.shader)]);
        // Without a texture the previous one stays bound, which does not matter to a shader that
        // reads none.
        if (batch.kind.texture) glBindTexture(GL_TEXTURE_2D, batch.kind.texture->Id());
        glDrawElements(GL_TRIANGLES, int(batch.indices.size()), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(first * sizeof(std::uint32_t)));
        first += batch.indices.size();
        drawCalls++;
    }
}

Picture OpenGLRenderer::ReadPicture() {
    // The window may have several samples per pixel. Copying merges them into one, if the driver can do that.
    while (glGetError() != GL_NO_ERROR) {
    }
    unsigned buffer = 0;
    unsigned target = 0;
    glGenRenderbuffers(1, &buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, pixelWidth, pixelHeight);
    glGenFramebuffers(1, &target);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, target);
    glFramebufferRenderbuffer(GL_DRAW_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, buffer);
    glBlitFramebuffer(0, 0, pixelWidth, pixelHeight, 0, 0, pixelWidth, pixelHeight, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    // Older errors were cleared above, so an error here means that making or filling the copy
    // failed. Then the read target stays as it was and the pixels come straight from there.
    if (glGetError() == GL_NO_ERROR) glBindFramebuffer(GL_READ_FRAMEBUFFER, target);

    Picture upsideDown(pixelWidth, pixelHeight);
    glReadPixels(0, 0, pixelWidth, pixelHeight, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.At(0, 0));
    // Sets the targets for drawing and reading together, so that later drawing goes to the window
    // again.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDeleteFramebuffers(1, &target);
    glDeleteRenderbuffers(1, &buffer);

    Picture picture(pixelWidth, pixelHeight);
    // OpenGL's rows begin at the bottom and a Picture's at the top. Of three rows, row 0 gets row
    // 2.
    for (int y = 0; y < pixelHeight; y++)
        std::memcpy(picture.At(0, y), upsideDown.At(0, pixelHeight - 1 - y), std::size_t(pixelWidth) * 4);
    return picture;
}

unsigned OpenGLRenderer::CreateTexture(const Texture& texture) {
    const bool isColor = texture.GetFormat() != Texture::Format::Distance;
    const bool hasMipmaps = texture.GetFormat() == Texture::Format::Color;
    unsigned id = 0;
    glGenTextures(1, &id);
    glBindTexture(GL_TEXTURE_2D, id);
    // The storage is fixed from here on, and WriteTexture can only fill it. Three levels mean
    // full, half and quarter size, and OpenGL accepts them only if the longer side has at least 4
    // pixels.
    glTexStorage2D(GL_TEXTURE_2D, hasMipmaps ? 3 : 1, isColor ? GL_RGBA8 : GL_R8, texture.Width(), texture.Height());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, hasMipmaps ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return id;
}

void OpenGLRenderer::DeleteTexture(unsigned id) { glDeleteTextures(1, &id); }

void OpenGLRenderer::WriteTexture(const Texture& texture, int level, int x, int y, int width, int height,
                                  const std::uint8_t* pixels) {
    // Has to match the storage chosen in CreateTexture: one byte per pixel for distances, four for
    // the others.
    const unsigned format = texture.GetFormat() == Texture::Format::Distance ? GL_RED : GL_RGBA;
    glBindTexture(GL_TEXTURE_2D, texture.Id());
    glTexSubImage2D(GL_TEXTURE_2D, level, x, y, width, height, format, GL_UNSIGNED_BYTE, pixels);
}

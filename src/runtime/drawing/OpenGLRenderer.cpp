#include "runtime/drawing/OpenGLRenderer.h"

#include <GLES3/gl3.h>
#include <cstddef>
#include <cstring>
#include <stdexcept>
#include <string>

#include "runtime/drawing/DrawingList.h"
#include "runtime/drawing/Glyph.h"
#include "runtime/drawing/Texture.h"

namespace {

const char* const vertexSource = R"(#version 300 es
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 part;
layout(location = 2) in vec4 color;
layout(location = 3) in uvec4 kind;  // slot, grey, edge, softness
layout(location = 4) in vec2 before;
out highp vec2 at;
out highp vec2 atBefore;
out vec4 tint;
flat out uint slot;
flat out vec3 look;

void main() {
    gl_Position = vec4(place, 0.0, 1.0);
    at = part;
    atBefore = before;
    tint = color;
    slot = kind.x;
    look = vec3(kind.yzw) / 255.0;
}
)";

// SHADER is the number of a DrawingList::Shader. A letter's texture holds distances: the edge is one pixel wide on the
// screen, however large the letter is drawn. Where it lies over the letter before, it adds only what that one has left
// uncovered. The bias keeps pictures crisp that are drawn a little smaller than they are.
const char* const fragmentSource = R"(
precision mediump float;
uniform sampler2D page0;
uniform sampler2D page1;
uniform sampler2D page2;
uniform sampler2D page3;
uniform highp float lettersPerPixel;
in highp vec2 at;
in highp vec2 atBefore;
in vec4 tint;
flat in uint slot;
flat in vec3 look;
out vec4 color;

vec4 Sample(highp vec2 place) {
    switch (slot) {
        case 0u: return texture(page0, place, -0.5);
        case 1u: return texture(page1, place, -0.5);
        case 2u: return texture(page2, place, -0.5);
        case 3u: return texture(page3, place, -0.5);
    }
    return vec4(1.0);
}

void main() {
    vec4 seen = Sample(at);
#if SHADER >= 1
    if (look.y > 0.0) {
        highp vec2 right = dFdx(at);
        highp vec2 up = dFdy(at);
        float fade = sqrt(0.5 * (dot(right, right) + dot(up, up))) * lettersPerPixel + look.z;
        float cover = clamp((seen.r - look.y) / fade + 0.5, 0.0, 1.0);
#if SHADER >= 2
        if (atBefore != vec2(0.0)) {
            float covered = clamp((Sample(atBefore).r - look.y) / fade + 0.5, 0.0, 1.0);
            cover = max(cover - covered, 0.0) / max(1.0 - covered * tint.a, 0.01);
        }
#endif
        seen = vec4(cover);
    }
#endif
    seen.rgb = mix(seen.rgb, vec3(dot(seen.rgb, vec3(0.299, 0.587, 0.114))), look.x);
    color = seen * tint;
}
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

unsigned CreateProgram(int shader) {
    const unsigned vertexShader = Compile(GL_VERTEX_SHADER, vertexSource);
    const unsigned fragmentShader =
        Compile(GL_FRAGMENT_SHADER, "#version 300 es\n#define SHADER " + std::to_string(shader) + fragmentSource);
    const unsigned program = glCreateProgram();
    glAttachShader(program, vertexShader);
    glAttachShader(program, fragmentShader);
    glLinkProgram(program);
    glDeleteShader(vertexShader);
    glDeleteShader(fragmentShader);
    int good = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &good);
    if (!good) throw std::runtime_error("The graphics driver cannot link the shaders");

    glUseProgram(program);
    const char* const pages[] = {"page0", "page1", "page2", "page3"};
    for (int i = 0; i < DrawingList::texturesPerBatch; i++) glUniform1i(glGetUniformLocation(program, pages[i]), i);
    glUniform1f(glGetUniformLocation(program, "lettersPerPixel"), Glyph::pageSize / float(2 * Glyph::reach));
    return program;
}

}  // namespace

OpenGLRenderer::OpenGLRenderer() { CreatePrograms(); }

OpenGLRenderer::~OpenGLRenderer() {
    glDeleteBuffers(1, &indexBuffer);
    glDeleteBuffers(1, &vertexBuffer);
    glDeleteVertexArrays(1, &arrangement);
    for (const unsigned program : programs) glDeleteProgram(program);
}

void OpenGLRenderer::CreatePrograms() {
    for (std::size_t i = 0; i < programs.size(); i++) programs[i] = CreateProgram(int(i));

    glGenVertexArrays(1, &arrangement);
    glBindVertexArray(arrangement);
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
    glVertexAttribIPointer(3, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), at(offsetof(Vertex, slot)));
    glVertexAttribPointer(4, 2, GL_UNSIGNED_SHORT, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, before)));

    // Alpha is multiplied in everywhere, and light is what has colour but no alpha, so this never changes.
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_DEPTH_TEST);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
}

void OpenGLRenderer::SetSize(int width, int height) {
    pixelWidth = width;
    pixelHeight = height;
    glViewport(0, 0, width, height);
}

void OpenGLRenderer::Restore() {
    CreatePrograms();
    SetSize(pixelWidth, pixelHeight);
    RestoreTextures();
}

void OpenGLRenderer::Clear(const Color& color) {
    drawCalls = 0;
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

void OpenGLRenderer::Draw(const DrawingList& list) {
    if (list.Indices().empty()) return;
    // The old contents may still be read by the hardware; new storage each time spares waiting for it.
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(list.Vertices().size_bytes()), list.Vertices().data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(list.Indices().size_bytes()), list.Indices().data(),
                 GL_STREAM_DRAW);
    for (const DrawingList::Batch& batch : list.Batches()) {
        if (batch.indexCount == 0) continue;
        glUseProgram(programs[std::size_t(batch.shader)]);
        for (int slot = 0; slot < DrawingList::texturesPerBatch; slot++) {
            if (!batch.textures[slot]) break;
            glActiveTexture(GL_TEXTURE0 + unsigned(slot));
            glBindTexture(GL_TEXTURE_2D, batch.textures[slot]->Id());
        }
        glDrawElements(GL_TRIANGLES, int(batch.indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(batch.firstIndex * sizeof(std::uint32_t)));
        drawCalls++;
    }
}

Picture OpenGLRenderer::ReadPicture() {
    // The window may have several samples a pixel; copying makes one of them, where the driver can.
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
    if (glGetError() == GL_NO_ERROR) glBindFramebuffer(GL_READ_FRAMEBUFFER, target);

    Picture upsideDown(pixelWidth, pixelHeight);
    glReadPixels(0, 0, pixelWidth, pixelHeight, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.At(0, 0));
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDeleteFramebuffers(1, &target);
    glDeleteRenderbuffers(1, &buffer);

    Picture picture(pixelWidth, pixelHeight);
    for (int y = 0; y < pixelHeight; y++)
        std::memcpy(picture.At(0, y), upsideDown.At(0, pixelHeight - 1 - y), std::size_t(pixelWidth) * 4);
    return picture;
}

unsigned OpenGLRenderer::CreateTexture(const Texture& texture) {
    const bool isColor = texture.GetFormat() != Texture::Format::Distance;
    const bool hasSizes = texture.GetFormat() == Texture::Format::Color;
    unsigned id = 0;
    glGenTextures(1, &id);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, id);
    glTexStorage2D(GL_TEXTURE_2D, hasSizes ? 3 : 1, isColor ? GL_RGBA8 : GL_R8, texture.Width(), texture.Height());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, hasSizes ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return id;
}

void OpenGLRenderer::DeleteTexture(unsigned id) { glDeleteTextures(1, &id); }

void OpenGLRenderer::WriteTexture(const Texture& texture, int level, int x, int y, int width, int height,
                                  const std::uint8_t* pixels) {
    const unsigned format = texture.GetFormat() == Texture::Format::Distance ? GL_RED : GL_RGBA;
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, texture.Id());
    glTexSubImage2D(GL_TEXTURE_2D, level, x, y, width, height, format, GL_UNSIGNED_BYTE, pixels);
}

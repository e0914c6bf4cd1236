/*
 * Draws a finished DrawList with OpenGL ES and leaves out what the screen already shows. Draw
 * compares the new list with the one drawn last and returns early when nothing differs and no blur
 * is due. Otherwise it uploads the geometry, renews outdated blurs from the batches below them,
 * and then draws the batches onto the screen in order. All GL objects belong to the Device, which
 * exists from Start to Stop; Draw, TakeNewFrame and ForgetScreen may be called only in between.
 */
#include "engine/draw/renderer.h"

#include "engine/draw/draw_list.h"
#include "engine/draw/shader_program.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <deque>

namespace {

using Batch = DrawList::Batch;
using Target = DrawList::Target;

// The order must match programFiles, which is indexed by these values. Count is only their number.
enum class Program { Plain, Gray, Fill, Outline, Gold, Mask, Blurred, BlurPass, Stencil, Count };
constexpr std::array<std::string_view, std::size_t(Program::Count)> programFiles = {
    "plain", "gray", "fill", "outline", "gold", "mask", "blurred", "blur_pass", "stencil"};

// A blur of at least so many pixels is made at a quarter of the screen's width and height, a finer one at half.
constexpr float CoarseBlur = 4;
// What moves below a blur that fills the screen is followed only in every so many frames, which nobody can see.
constexpr int FramesPerBlur = 4;

Program ProgramFor(const DrawList::State& state)
{
    // While a mask is added or taken away only its shape matters, so the batch's own shader gives
    // way.
    if (state.target != Target::Picture)
        return Program::Stencil;
    switch (state.shader) {
    case Shader::Gray: return Program::Gray;
    case Shader::Fill: return Program::Fill;
    case Shader::Outline: return Program::Outline;
    case Shader::Gold: return Program::Gold;
    case Shader::Mask: return Program::Mask;
    case Shader::Blur: return Program::Blurred;
    default: return Program::Plain;
    }
}

void Switch(GLenum capability, bool on)
{
    on ? glEnable(capability) : glDisable(capability);
}

// A texture to draw into; with no framebuffer of its own, the screen.
struct Surface {
    // Plain handles: a copy names the same GL objects, and nothing here deletes them.
    GLuint framebuffer = 0, texture = 0, stencil = 0;
    int width = 0, height = 0;

    void Resize(int newWidth, int newHeight, bool withStencil);
    void Select() const;
};

void Surface::Resize(int newWidth, int newHeight, bool withStencil)
{
    // A stencil once made is kept when a later call doesn't ask for one, so only a new size or a
    // first stencil needs work.
    if (newWidth == width && newHeight == height && (stencil || !withStencil))
        return;
    width = newWidth;
    height = newHeight;
    if (!framebuffer) {
        glGenFramebuffers(1, &framebuffer);
        glGenTextures(1, &texture);
    }
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    // The default filter expects mipmaps; without them the texture would be incomplete and could
    // not be sampled.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);

    if (withStencil && !stencil)
        glGenRenderbuffers(1, &stencil);
    // An earlier stencil follows the new size even when this call doesn't want one, so that it
    // covers the same pixels as the colour.
    if (stencil) {
        glBindRenderbuffer(GL_RENDERBUFFER, stencil);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, stencil);
    }
}

void Surface::Select() const
{
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, width, height);
    // The scissor limits glClear too, so one left by the last batch would keep part of the surface
    // from being cleared.
    glDisable(GL_SCISSOR_TEST);
}

// One blur of the frame. It is kept for as long as it will do.
struct KeptBlur {
    Surface picture;
    std::size_t batch = 0;
    // Set to 0 when a frame has no use for this blur, so that it counts as another one when it is
    // needed again.
    float amount = 0;
    int framesBehind = 0; // for how long what lies below has differed from it
};

// The stencil holds, for each pixel, how many of the open masks cover it.
void ApplyMasks(const DrawList::State& state)
{
    const bool paints = state.target == Target::Picture;
    Switch(GL_STENCIL_TEST, !paints || state.maskDepth > 0);
    glColorMask(paints, paints, paints, paints);
    // A pixel passes only where its count equals the depth. At a depth of 1, an added shape raises
    // 1 to 2 inside the first mask and leaves the 0 outside it alone.
    glStencilFunc(GL_EQUAL, state.maskDepth, 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, paints ? GL_KEEP : state.target == Target::AddToMask ? GL_INCR : GL_DECR);
}

bool IsSoftwareRasteriser()
{
    const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return name && std::string_view(name).starts_with("llvmpipe");
}

// Grows with each Start, so a new context has another number than the one before it, and 0 is left
// to mean none.
unsigned contextsMade = 0;

} // namespace

// What the renderer keeps in one context. All of it goes with the context.
class Renderer::Device {
public:
    static inline Device* current = nullptr;

    Device();
    void Draw(const DrawList& frame);

    DrawList onScreen; // without a size when the screen holds nothing
    bool hasNewFrame = false;

private:
    std::size_t UnchangedBatches() const;
    std::vector<KeptBlur*> BlursToRenew(std::size_t unchanged);
    void Upload();
    void Blur(std::size_t batch, Surface& result);
    void BlurPass(const Surface& from, const Surface& into, Vec2 step, float deviation);
    void DrawBatchesBefore(std::size_t end, const Surface& into);
    void DrawBatch(const Batch& batch, const Surface& into, GLuint blurred);
    void ApplyClip(const DrawList::Box& clip, const Surface& into) const;
    const ShaderProgram& Use(Program program, bool hasPicture);

    // Asked while the Device is being made, so the context must be current by then.
    const bool isSoftware = IsSoftwareRasteriser();
    // The frame being drawn. It is borrowed from the caller of Draw and not to be used after Draw
    // returns.
    const DrawList* list = nullptr;
    std::optional<ShaderProgram> programs[programFiles.size()][2]; // without and with a picture
    GLuint vertexBuffer = 0, indexBuffer = 0;
    // Shared by all blurs, since each is finished before the next begins.
    Surface below, halfBlurred;
    // A deque, because BlursToRenew keeps pointers to its elements while it appends more; a vector
    // could move them.
    std::deque<KeptBlur> blurs; // one for each blur of the frame, in their order
};

Renderer::Device::Device()
{
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    // Both buffers stay bound from here on. Upload and the draw calls rely on that and don't bind
    // them again.
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    const auto attribute = [](GLuint index, GLint count, GLenum type, std::size_t offset) {
        glEnableVertexAttribArray(index);
        // Whatever isn't a float is normalised, so a colour byte of 255 reaches the shader as 1.
        glVertexAttribPointer(index, count, type, type != GL_FLOAT, sizeof(Vertex), reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, offsetof(Vertex, position));
    attribute(1, 2, GL_FLOAT, offsetof(Vertex, uv));
    attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
    // This blending takes colours that the shader has already multiplied by their alpha.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_DITHER);
}

void Renderer::Device::Draw(const DrawList& frame)
{
    list = &frame;
    const std::size_t unchanged = UnchangedBatches();
    // Comes before the early return, because a frame that hasn't changed can still owe a blur that
    // fell behind earlier.
    const auto outdated = BlursToRenew(unchanged);
    // Both lengths count: when 3 batches match but the screen shows 5, the last two have to
    // vanish. A list without batches is drawn each time.
    if (outdated.empty() && unchanged > 0 && unchanged == frame.batches.size() && unchanged == onScreen.batches.size())
        return;

    Upload();
    // They stand in batch order, so a blur that lies below another is ready when the upper one is
    // made from it.
    for (KeptBlur* blur : outdated)
        Blur(blur->batch, blur->picture);
    DrawBatchesBefore(frame.batches.size(), {.width = frame.width, .height = frame.height});
    onScreen = frame;
    hasNewFrame = true;
}

// A picture that was written to since it was last drawn is a change too.
std::size_t Renderer::Device::UnchangedBatches() const
{
    const auto isStale = [](const Texture* texture) { return texture && texture->staleFrom < texture->staleTo; };
    const auto same = std::span(list->batches).first(list->BatchesAsIn(onScreen));
    // All from the first stale batch on counts as changed: when 6 batches match and the third is
    // stale, the result is 2.
    const auto repainted =
        std::ranges::find_if(same, [&](const Batch& b) { return isStale(b.state.texture) || isStale(b.state.mask); });
    return std::size_t(repainted - same.begin());
}

std::vector<KeptBlur*> Renderer::Device::BlursToRenew(std::size_t unchanged)
{
    const bool isNewScreen = list->width != onScreen.width || list->height != onScreen.height;
    std::vector<KeptBlur*> outdated;
    std::size_t count = 0;
    for (std::size_t index = 0; index < list->batches.size(); ++index) {
        const Batch& batch = list->batches[index];
        if (batch.state.shader != Shader::Blur)
            continue;
        KeptBlur& blur = count < blurs.size() ? blurs[count] : blurs.emplace_back();
        ++count;
        // A blur at index 3 needs batches 0 to 2 unchanged, so unchanged must be at least 3. A
        // renewed blur below it is a change as well. Once behind, it goes on counting even if the
        // changes stop, so that it catches up in the end.
        if (blur.framesBehind > 0 || unchanged < index || !outdated.empty())
            ++blur.framesBehind;
        const bool isAnother = isNewScreen || blur.batch != index || blur.amount != batch.state.amount;
        // A blur over the whole screen is renewed in the fourth frame after it fell behind,
        // another one in the first.
        if (isAnother || blur.framesBehind >= (batch.hidesAllBelow ? FramesPerBlur : 1)) {
            // Keeps the surface, so its GL objects are used again, and sets framesBehind back to
            // 0.
            blur = {blur.picture, index, batch.state.amount};
            outdated.push_back(&blur);
        }
    }
    for (; count < blurs.size(); ++count)
        blurs[count].amount = 0;
    return outdated;
}

// Behind the frame's vertices stands a quad over the whole screen, for the passes of the blur. What has been drawn into
// has its bottom row first, so v is turned over.
void Renderer::Device::Upload()
{
    const auto width = float(list->width);
    const auto height = float(list->height);
    const Vertex screen[] = {
        {{0, 0}, {0, 1}, {}}, {{0, height}, {0, 0}, {}}, {{width, 0}, {1, 1}, {}}, {{width, height}, {1, 0}, {}}};
    const auto bytes = GLsizeiptr(std::span(list->vertices).size_bytes());
    // Asks for new storage in each frame, so the driver need not wait for draws that still read
    // the old one. The frame's vertices come first, which keeps its indices right without an
    // offset.
    glBufferData(GL_ARRAY_BUFFER, bytes + GLsizeiptr(sizeof screen), nullptr, GL_STREAM_DRAW);
    glBufferSubData(GL_ARRAY_BUFFER, 0, bytes, list->vertices.data());
    glBufferSubData(GL_ARRAY_BUFFER, bytes, sizeof screen, screen);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(std::span(list->indices).size_bytes()), list->indices.data(),
                 GL_STREAM_DRAW);
}

// What lies below is drawn small from the start, instead of being drawn large and then shrunk.
void Renderer::Device::Blur(std::size_t batch, Surface& result)
{
    const float pixels = list->batches[batch].state.amount;
    // On a screen 1920 wide, an amount of 6 gives a divisor of 4, surfaces 480 wide and a
    // deviation of 6 / 4 = 1.5 in their pixels.
    const int divisor = pixels < CoarseBlur ? 2 : 4;
    const int width = std::max(list->width / divisor, 1);
    const int height = std::max(list->height / divisor, 1);
    // Only this surface gets a stencil, since only the batches use masks; the two passes don't.
    below.Resize(width, height, list->hasMasks);
    halfBlurred.Resize(width, height, false);
    result.Resize(width, height, false);

    DrawBatchesBefore(batch, below);
    // First across, then up: two passes along one axis each cost far less than one over a square.
    // The surface between them is needed because a pass can't read the texture it draws into.
    BlurPass(below, halfBlurred, {1, 0}, pixels / float(divisor));
    BlurPass(halfBlurred, result, {0, 1}, pixels / float(divisor));
}

void Renderer::Device::BlurPass(const Surface& from, const Surface& into, Vec2 step, float deviation)
{
    const ShaderProgram& program = Use(Program::BlurPass, true);
    if (!program.handle)
        return;
    into.Select();
    ApplyMasks({});
    // The target isn't cleared, so the pass has to replace its old pixels and not mix with them.
    glDisable(GL_BLEND);
    glBindTexture(GL_TEXTURE_2D, from.texture);
    glUniform4f(program.area, step.x, step.y, 0, 0);
    glUniform1f(program.amount, deviation);
    glDrawArrays(GL_TRIANGLE_STRIP, GLint(list->vertices.size()), 4);
}

void Renderer::Device::DrawBatchesBefore(std::size_t end, const Surface& into)
{
    const auto batches = std::span(list->batches).first(end);
    std::size_t firstSeen = 0;
    for (std::size_t index = 0; index < end; ++index) {
        // Whether a picture lets anything through is known only once the card has it.
        const Texture* picture = batches[index].state.texture;
        // Drawing starts at the last batch that surely hides the rest: if that is batch 6, batches
        // 0 to 5 are left out. A picture with stale parts doesn't count, as its isOpaque may be
        // out of date.
        if (batches[index].hidesAllBelow && (!picture || (picture->isOpaque && picture->staleFrom == picture->staleTo)))
            firstSeen = index;
    }

    into.Select();
    // Must come before the clear, since glClear obeys the colour mask, which a mask's batch may
    // have left shut.
    ApplyMasks({});
    glClearColor(list->background.r, list->background.g, list->background.b, 1);
    glClear(GL_COLOR_BUFFER_BIT | (list->hasMasks ? GL_STENCIL_BUFFER_BIT | GL_DEPTH_BUFFER_BIT : 0));

    std::size_t blurCount = 0;
    for (std::size_t index = 0; index < end; ++index) {
        // Counts the blurs of skipped batches too, because blurs has one entry for each blur of
        // the list; otherwise later batches would get the wrong picture.
        const GLuint blurred = batches[index].state.shader == Shader::Blur ? blurs[blurCount++].picture.texture : 0;
        if (index >= firstSeen)
            DrawBatch(batches[index], into, blurred);
        // The first batch is mostly the background. A software rasteriser's threads can fill that in while this one
        // prepares the rest; a graphics card would only lose by the break.
        if (index == firstSeen && isSoftware)
            glFlush();
    }
}

void Renderer::Device::DrawBatch(const Batch& batch, const Surface& into, GLuint blurred)
{
    const DrawList::State& state = batch.state;
    const ShaderProgram& program = Use(ProgramFor(state), state.texture != nullptr);
    if (!program.handle)
        return;
    glUniform4fv(program.tint, 1, state.tint.data());
    glUniform4fv(program.effectColor, 1, state.effectColor.data());
    glUniform4fv(program.secondMapping, 1, state.secondMapping.data());
    glUniform2f(program.secondShear, state.secondShear.x, state.secondShear.y);
    glUniform4fv(program.area, 1, state.area.data());
    // The amount is in screen pixels and shrinks with the surface: 8 becomes 2 where the surface
    // is a quarter as wide.
    glUniform1f(program.amount, state.amount * float(into.width) / float(list->width));

    if (state.mask || blurred) {
        // The mask or the blur goes to unit 1. Unit 0 is made active again afterwards, because the
        // other texture calls here expect it.
        glActiveTexture(GL_TEXTURE1);
        state.mask ? state.mask->Bind(false) : glBindTexture(GL_TEXTURE_2D, blurred);
        glActiveTexture(GL_TEXTURE0);
    }
    if (state.texture)
        state.texture->Bind(state.shrunk);

    ApplyClip(state.clip, into);
    if (list->hasMasks)
        ApplyMasks(state);
    // Blending can be left out only when nothing shows through, so the shape, the texture, the
    // tint and the mask must all allow it. It is asked after Bind, when the card has the texture.
    const bool isOpaque = batch.isSolid && (!state.texture || state.texture->isOpaque) && state.tint[3] == 1 && !state.mask;
    Switch(GL_BLEND, !isOpaque);
    glDrawElements(GL_TRIANGLES, GLsizei(batch.indexCount), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(batch.firstIndex * sizeof(std::uint32_t)));
}

void Renderer::Device::ApplyClip(const DrawList::Box& clip, const Surface& into) const
{
    const bool isClipped = clip != DrawList::Box{0, 0, list->width, list->height};
    Switch(GL_SCISSOR_TEST, isClipped);
    if (!isClipped)
        return;
    // Scales the edges and then subtracts, so that neighbouring clips still meet. At a quarter, 11
    // to 32 becomes 2 to 8, a width of 6, while scaling the width of 21 would give 5.
    const int left = clip.left * into.width / list->width;
    const int bottom = clip.bottom * into.height / list->height;
    glScissor(left, bottom, clip.right * into.width / list->width - left, clip.top * into.height / list->height - bottom);
}

const ShaderProgram& Renderer::Device::Use(Program program, bool hasPicture)
{
    auto& built = programs[std::size_t(program)][hasPicture];
    // Built at first use. One with a handle of 0 is kept as well, so it isn't built again for each
    // batch; callers check the handle and skip the draw.
    if (!built)
        built = ShaderProgram::Build(programFiles[std::size_t(program)], hasPicture);
    glUseProgram(built->handle);
    // The size is the list's even for a small surface, since the vertices are in screen pixels and
    // the viewport does the shrinking.
    if (built->handle)
        glUniform2f(built->screenSize, float(list->width), float(list->height));
    return *built;
}

void Renderer::Start()
{
    ++contextsMade;
    // Replaces the pointer without deleting, so a Stop has to come between two Starts.
    Device::current = new Device;
}

void Renderer::Stop()
{
    // The pointer is emptied before the Device is destroyed, so Context already gives 0 by then.
    // Without a Device this does nothing.
    delete std::exchange(Device::current, nullptr);
}

unsigned Renderer::Context()
{
    return Device::current ? contextsMade : 0;
}

void Renderer::Draw(const DrawList& list)
{
    Device::current->Draw(list);
}

bool Renderer::TakeNewFrame()
{
    // Reading clears the flag, so several drawn frames between two calls are reported once.
    return std::exchange(Device::current->hasNewFrame, false);
}

void Renderer::ForgetScreen()
{
    // The empty list has no size and no batches, so the next Draw finds nothing unchanged, renews
    // the blurs it needs and draws everything.
    Device::current->onScreen = {};
}

/*
 * Collects a frame's shapes into batches and hands them to the renderer. Between Begin and End,
 * Add gives each visible shape a state, finds or opens a batch for it, stores its vertices and
 * notes them as a piece. Indices are written only in End, when it is known which pieces each batch
 * has gathered. A mask is drawn as BeginMask, its shapes, EndMask, its contents, PopMask.
 * EndAsRecording takes the place of End to keep the shapes, and DrawRecording adds them to a later
 * frame. All of this works on the one collector.
 */
#include "engine/draw/painter.h"

#include "engine/core/managed.h"
#include "engine/draw/draw_list.h"
#include "engine/draw/renderer.h"
#include "engine/platform/window.h"

#include <algorithm>

namespace {

using Box = DrawList::Box;
using Target = DrawList::Target;

// Beyond this many texture pixels for one of the screen, plain filtering skips some and the picture shimmers.
constexpr float MostShrinking = 2.2f;
// A blur of fewer pixels is not drawn finer but fainter.
constexpr float FinestBlur = 1.5f;
// In pixels of the screen, like the finest.
constexpr float WidestBlur = 128;
// Bounds the search that BatchFor makes for each shape, however long the frame grows.
constexpr std::size_t BatchesLookedBack = 12;

// The triangles that so many corners make.
struct Shape {
    // The indices count from the first corner of each shape, and WriteIndices adds where that
    // lies.
    std::uint32_t corners;
    std::span<const std::uint32_t> indices;
};
constexpr std::array<std::uint32_t, 6> QuadIndices{0, 1, 2, 0, 2, 3};
constexpr Shape Quad{4, QuadIndices};
constexpr Shape Triangle{3, std::span(QuadIndices).first(3)};

// The vertices of one call.
struct Piece {
    // An index and not a pointer, because the list of batches moves as it grows.
    std::size_t batch;
    std::uint32_t firstVertex, endVertex;
    // Recordings keep this pointer beyond the frame, so it must point to a constant such as Quad
    // or Triangle.
    const Shape* shape;

    // Eight vertices of quads are 8 / 4 * 6 = 12 indices. Nothing is left over, since Add cuts
    // incomplete shapes.
    std::uint32_t IndexCount() const { return (endVertex - firstVertex) / shape->corners * std::uint32_t(shape->indices.size()); }
};

struct Collector {
    DrawList list;
    std::vector<Piece> pieces;
    // Batches before this one take no more shapes.
    std::size_t firstOpenBatch = 0;
    // The last is the one in force. PopClip keeps the first, so there is always one to read.
    std::vector<Box> clips{Box{}}; // the first is the screen
    Target target = Target::Picture;
    // The pieces that make up each open mask.
    std::vector<std::pair<std::size_t, std::size_t>> masks;
    float pixelsPerUnit = 1;
    Painter::Counts lastFrame;
};
Managed<Collector> collector;

// Needs at least one vertex. Taken over `position` it gives the place on the screen, over `uv` the
// place in the texture.
template<Vec2 Vertex::* point> Rect Bounds(std::span<const Vertex> vertices)
{
    Vec2 least = vertices.front().*point;
    Vec2 most = least;
    for (const Vertex& vertex : vertices) {
        least = {std::min(least.x, (vertex.*point).x), std::min(least.y, (vertex.*point).y)};
        most = {std::max(most.x, (vertex.*point).x), std::max(most.y, (vertex.*point).y)};
    }
    return {least.x, least.y, most.x - least.x, most.y - least.y};
}

Rect Around(const Rect& a, const Rect& b)
{
    return Rect::Between({std::min(a.x, b.x), std::min(a.y, b.y)},
                         {std::max(a.Max().x, b.Max().x), std::max(a.Max().y, b.Max().y)});
}

// Compares the areas of the first triangle in the texture and on the screen.
bool IsShrunk(std::span<const Vertex> vertices, const Texture& texture)
{
    // This is twice the triangle's area, which does no harm as both sides of the comparison are
    // doubled.
    const auto area = [&](Vec2 Vertex::* point) {
        const Vec2 a = vertices[0].*point;
        const Vec2 b = vertices[1].*point;
        const Vec2 c = vertices[2].*point;
        return std::abs((b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x));
    };
    const float texturePixels = area(&Vertex::uv) * float(texture.Width()) * float(texture.Height());
    // Areas grow with the square, so the limit is 2.2 * 2.2 = 4.84. A texture of 300 by 300 pixels
    // shown at 100 by 100 has 9 times the area and counts as shrunk; one of 200 by 200 has 4 times
    // and does not.
    return texturePixels > area(&Vertex::position) * MostShrinking * MostShrinking;
}

// The fourth part need not be the colour's own alpha: for a fill it carries the phase.
DrawList::Vector4 WithAlpha(const Color& color, float alpha)
{
    return {color.r, color.g, color.b, alpha};
}

// Without a mask the shader is the plain one.
void ApplyMask(DrawList::State& state, const Material& material, const Rect& whole)
{
    // Text comes through here too and leaves as Plain or Mask, so no state carries the Text
    // shader.
    state.shader = Shader::Plain;
    if (!material.mask || !material.mask->texture)
        return;
    state.shader = Shader::Mask;
    state.mask = material.mask->texture.Get();
    // The state holds only a bare pointer, so the list has to keep the texture alive.
    collector->list.textures.push_back(material.mask->texture);

    const MaskLayout& layout = material.maskLayout;
    const Rect over = layout.coversScreen ? Rect{0, 0, float(collector->list.width), float(collector->list.height)} : whole;
    // Turns pixels of the screen into shares of `over`. With x 100 and width 200, a point at 150
    // gives 150 / 200 - 100 / 200 = 0.25.
    const Affine toShare{{1 / over.width, 0}, {0, 1 / over.height}, {-over.x / over.width, -over.y / over.height}};
    const Affine toMask = layout.mapping * toShare;
    state.secondMapping = {toMask.right.x, toMask.up.y, toMask.origin.x, toMask.origin.y};
    state.secondShear = {toMask.up.x, toMask.right.y};
    state.effectColor = {float(layout.repeatsHorizontally), float(layout.repeatsVertically), layout.border,
                         float(layout.usesBrightness)};

    // Textures have their top row first, so the shaders count v from the top.
    const Rect uv = material.mask->Uv();
    // A start and an extent, the height negative: with y 0.25 and height 0.5, place 0 lies at v
    // 0.75 and place 1 at 0.25.
    state.area = {uv.x, 1 - uv.y, uv.width, -uv.height};
}

void ApplyMaterial(DrawList::State& state, const Material& material, std::span<const Vertex> vertices, const Rect& whole)
{
    // A strength above 1 adds light but no cover. With an alpha of 0.5 and a strength of 2, the
    // colour is multiplied by 1 while alpha stays 0.5.
    const float alpha = material.color.a * std::clamp(material.colorStrength, 0.0f, 1.0f);
    const float light = material.color.a * std::max(material.colorStrength, 0.0f);
    // The tint is premultiplied, so an alpha of 0 covers nothing below and the colour is only
    // added.
    state.tint = {material.color.r * light, material.color.g * light, material.color.b * light, material.additive ? 0 : alpha};
    state.shader = material.shader;

    switch (material.shader) {
    case Shader::Plain:
    case Shader::Gray: break;
    case Shader::Fill:
    case Shader::Gold: state.effectColor = WithAlpha(material.fillColor, material.fillPhase); break;
    case Shader::Outline: {
        const Rect uv = Bounds<&Vertex::uv>(vertices);
        state.effectColor = WithAlpha(material.outlineColor, material.outlineColor.a);
        // Two corners, left, top, right and bottom, and not a start and an extent as for a mask.
        // Pictures from different parts of one page differ here, so they can't share a batch.
        state.area = {uv.x, 1 - uv.y - uv.height, uv.x + uv.width, 1 - uv.y};
        state.amount = material.outlineWidth * collector->pixelsPerUnit;
        break;
    }
    case Shader::Mask:
    case Shader::Text: ApplyMask(state, material, whole); break;
    case Shader::Blur: {
        const float pixels = material.size * collector->pixelsPerUnit;
        state.effectColor = WithAlpha(material.fillColor, material.fillPhase);
        state.secondMapping = {1 / float(collector->list.width), 1 / float(collector->list.height), 0, 0};
        state.amount = std::min(std::max(FinestBlur, pixels), WidestBlur);
        // All four parts fade together because the tint is premultiplied. A blur of 0.75 pixels is
        // drawn at 1.5 with half the tint, and one of size 0 disappears.
        for (float& part : state.tint)
            part *= std::clamp(pixels / FinestBlur, 0.0f, 1.0f);
        break;
    }
    }
}

// A solid quad that fills the screen. What lies below a blur need only be drawn small, and below a plain one not at all.
bool HidesAllBelow(const DrawList::Batch& batch, std::span<const Vertex> vertices, const Rect& bounds)
{
    const DrawList::State& state = batch.state;
    const Box screen = collector->clips.front();
    // The bounds of a turned quad can fill the screen while its corners leave gaps, so the first
    // edge must be exactly vertical.
    const bool isOneUprightQuad = vertices.size() == 4 && vertices[0].position.x == vertices[1].position.x;
    // Half a pixel may be missing at each side: on a screen 1920 wide, a right edge beyond 1919.5
    // is enough.
    const bool fillsScreen = bounds.x < 0.5f && bounds.y < 0.5f && bounds.x + bounds.width > float(screen.right) - 0.5f &&
                             bounds.y + bounds.height > float(screen.top) - 0.5f;
    const bool isCover = state.shader == Shader::Blur ? !state.texture : state.shader == Shader::Plain && !state.mask;
    return isCover && isOneUprightQuad && fillsScreen && batch.isSolid && state.tint[3] == 1 && state.clip == screen &&
           state.maskDepth == 0 && state.target == Target::Picture;
}

// A shape joins one of the last batches if it overlaps nothing that was added after that one. So the pictures and the
// labels of a row of cells make two batches, not two for each cell. It takes the earliest that it can, which leaves room
// for what is drawn over it.
std::size_t BatchFor(const DrawList::State& state, const Ref<Texture>& texture, const Rect& bounds)
{
    DrawList& list = collector->list;
    const std::size_t count = list.batches.size();
    std::size_t joined = count;
    // Goes from the newest batch back. Reaching an older one means that the shape will be drawn
    // before all the batches passed on the way, so it must overlap none of them.
    for (std::size_t index = count; index > collector->firstOpenBatch && count - index < BatchesLookedBack; --index) {
        const DrawList::Batch& batch = list.batches[index - 1];
        // Tested before the overlap, because a shape may join a batch that it overlaps: within a
        // batch, later pieces are still drawn later.
        if (batch.state == state)
            joined = index - 1;
        if (batch.bounds.Overlaps(bounds))
            break;
    }
    if (joined < count) {
        // The bounds cover the gaps between the shapes as well. That can cost a later shape its
        // place in an older batch, but can't put it in the wrong order.
        list.batches[joined].bounds = Around(list.batches[joined].bounds, bounds);
        return joined;
    }
    list.batches.push_back({.state = state, .bounds = bounds});
    // Needed only for a new batch, as a joined one has the same texture and so holds it already.
    list.textures.push_back(texture);
    return count;
}

// Nothing that follows may join the batches so far: blurs and masks depend on all that was before them.
void CloseBatches()
{
    collector->firstOpenBatch = collector->list.batches.size();
}

void Add(std::span<const Vertex> vertices, const Shape& shape, const Ref<Texture>& texture, const Material* material,
         const std::optional<Rect>& whole)
{
    if (texture && texture->IsLate())
        return;
    // Ten vertices given as quads become eight; the two that make no whole quad are dropped.
    vertices = vertices.first(vertices.size() - vertices.size() % shape.corners);
    if (vertices.empty())
        return;
    const Rect bounds = Bounds<&Vertex::position>(vertices);
    if (!Painter::IsVisible(bounds))
        return;

    DrawList::State state{.target = collector->target, .clip = collector->clips.back(), .texture = texture.Get()};
    // BeginMask has already counted the mask whose shape is being drawn. So the first mask's shape
    // has depth 0 and its contents 1, and a mask inside it has 1 and 2.
    state.maskDepth = int(collector->masks.size()) - (state.target == Target::AddToMask ? 1 : 0);
    // Glyphs are made for their size. Smaller copies of their page, for the moment that a word is squashed, would cost a frame.
    const bool isText = material && material->shader == Shader::Text;
    state.shrunk = texture && !isText && IsShrunk(vertices, *texture);
    // For the shape of a mask the material does not count, only the texture and the vertices.
    if (material && state.target == Target::Picture)
        ApplyMaterial(state, *material, vertices, whole.value_or(bounds));

    DrawList& list = collector->list;
    const std::size_t index = BatchFor(state, texture, bounds);
    // Taken only after BatchFor, which may have moved the batches by adding one.
    DrawList::Batch& batch = list.batches[index];
    const auto first = std::uint32_t(list.vertices.size());
    list.vertices.insert(list.vertices.end(), vertices.begin(), vertices.end());
    collector->pieces.push_back({index, first, std::uint32_t(list.vertices.size()), &shape});
    // Must come before HidesAllBelow, which reads it. One translucent vertex makes the whole batch
    // count as not solid.
    batch.isSolid = batch.isSolid && std::ranges::all_of(vertices, [](const Vertex& vertex) { return vertex.color.a == 255; });
    batch.hidesAllBelow |= HidesAllBelow(batch, vertices, bounds);
    if (state.shader == Shader::Blur)
        CloseBatches();
}

// Gives each batch one run of indices, with its pieces in the order in which they came.
void WriteIndices()
{
    DrawList& list = collector->list;
    for (const Piece& piece : collector->pieces)
        list.batches[piece.batch].indexCount += piece.IndexCount();
    std::uint32_t total = 0;
    // Turns the counts into starting places and sets them back to 0 for the second pass. Counts of
    // 6, 12 and 6 give starts at 0, 6 and 18 and a total of 24.
    for (DrawList::Batch& batch : list.batches)
        batch.firstIndex = std::exchange(total, total + std::exchange(batch.indexCount, 0));
    list.indices.resize(total);

    for (const Piece& piece : collector->pieces) {
        DrawList::Batch& batch = list.batches[piece.batch];
        // The count now says how much of the batch's run is written, so each piece goes on where
        // the last one of its batch ended.
        std::uint32_t next = batch.firstIndex + batch.indexCount;
        // Repeats the pattern for each shape: a second quad, whose corners begin at vertex 4, gets
        // 4, 5, 6, 4, 6, 7.
        for (std::uint32_t first = piece.firstVertex; first < piece.endVertex; first += piece.shape->corners)
            for (const std::uint32_t corner : piece.shape->indices)
                list.indices[next++] = first + corner;
        batch.indexCount = next - batch.firstIndex;
    }
}

// Also takes not-a-number, as `least`.
int RoundInto(float value, int least, int most)
{
    // Limited before the conversion, since a float beyond the range of int has no defined result.
    // The clips start at 0, so adding a half and cutting off rounds to the nearest pixel.
    return value > float(least) ? int(std::min(value, float(most)) + 0.5f) : least;
}

// The part between two corners that the open clips leave.
Box Clipped(Vec2 least, Vec2 most)
{
    const Box outer = collector->clips.back();
    const int left = RoundInto(least.x, outer.left, outer.right);
    const int bottom = RoundInto(least.y, outer.bottom, outer.top);
    // The right and top edges are held at or beyond the left and bottom ones. Clips that don't
    // meet thus give an empty box, not a reversed one, and IsVisible lets nothing through.
    return {left, bottom, RoundInto(most.x, left, outer.right), RoundInto(most.y, bottom, outer.top)};
}

DrawList::Batch MovedAndFaded(DrawList::Batch batch, const Affine& move, float alpha)
{
    Box& clip = batch.state.clip;
    // Two opposite corners describe the moved clip only while `move` neither turns nor mirrors.
    // The result is also cut to the clip that is open now.
    clip = Clipped(move.Apply({float(clip.left), float(clip.bottom)}), move.Apply({float(clip.right), float(clip.top)}));
    if (batch.state.target == Target::Picture)
        for (float& part : batch.state.tint)
            part *= alpha;
    // Moved or faded, a cover may no longer fill the screen or hide what is below.
    batch.hidesAllBelow = false;
    return batch;
}

} // namespace

namespace Painter {

void Begin(const Color& background)
{
    const Vec2 size = Window::Size();
    DrawList& list = collector->list;
    list.width = int(size.x);
    list.height = int(size.y);
    list.background = background;
    list.hasMasks = false;
    list.vertices.clear();
    list.batches.clear();

    // Drops clips left open in the last frame, and takes up a new window size.
    collector->clips.assign(1, Box{0, 0, list.width, list.height});
    collector->pieces.clear();
    collector->firstOpenBatch = 0;
    collector->masks.clear();
    collector->target = Target::Picture;
    // The smaller of the two ratios, so that the whole reference area fits on the screen.
    collector->pixelsPerUnit = std::min(size.x / Window::ReferenceWidth, size.y / Window::ReferenceHeight);
}

void End()
{
    DrawList& list = collector->list;
    WriteIndices();
    // Counted also while no window is open, and only after WriteIndices, which sets the number of
    // indices.
    collector->lastFrame = {int(list.indices.size() / 3), int(list.batches.size())};
    if (Window::IsOpen())
        Renderer::Draw(list);
    collector->pieces.clear();
    // The batches go together with the textures, to which their states have only bare pointers.
    list.batches.clear();
    list.textures.clear();
}

// `whole` is what a mask is stretched over when these quads are only part of a graphic. Without
// it, the bounds of the quads serve.
void DrawQuads(std::span<const Vertex> vertices, const Ref<Texture>& texture, const Material* material,
               const std::optional<Rect>& whole)
{
    Add(vertices, Quad, texture, material, whole);
}

void DrawTriangles(std::span<const Vertex> vertices, const Ref<Texture>& texture, const Material* material)
{
    Add(vertices, Triangle, texture, material, std::nullopt);
}

void PushClip(const Rect& screenRect)
{
    collector->clips.push_back(Clipped(screenRect.Min(), screenRect.Max()));
}

void PopClip()
{
    if (collector->clips.size() > 1)
        collector->clips.pop_back();
}

bool IsVisible(const Rect& screenRect)
{
    const Box& clip = collector->clips.back();
    // Touching an edge is not enough: a shape that ends at x 100 is not visible in a clip that
    // starts there.
    return clip.left < clip.right && clip.bottom < clip.top && screenRect.x < float(clip.right) &&
           screenRect.y < float(clip.top) && screenRect.x + screenRect.width > float(clip.left) &&
           screenRect.y + screenRect.height > float(clip.bottom);
}

void BeginMask()
{
    CloseBatches();
    // Notes where the mask's pieces begin; EndMask sets where they end. What is drawn between
    // EndMask and PopMask is thus not part of the mask's shape.
    collector->masks.emplace_back(collector->pieces.size(), collector->pieces.size());
    collector->target = Target::AddToMask;
    collector->list.hasMasks = true;
}

void EndMask()
{
    CloseBatches();
    collector->masks.back().second = collector->pieces.size();
    collector->target = Target::Picture;
}

// Draws the mask's shape once more, to take it out of the stencil.
void PopMask()
{
    std::vector<DrawList::Batch>& batches = collector->list.batches;
    const auto [first, end] = collector->masks.back();
    collector->masks.pop_back();
    for (std::size_t index = first; index < end; ++index) {
        // The piece and the state are copies, because adding to the lists below can move the
        // originals.
        Piece piece = collector->pieces[index];
        DrawList::State state = batches[piece.batch].state;
        state.target = Target::TakeFromMask;
        // The shape was drawn at the depth outside the mask. It is taken out one deeper, at the
        // depth of the contents.
        ++state.maskDepth;
        // Only the batch is new. The piece still points to the mask's vertices, which are not
        // stored twice.
        piece.batch = batches.size();
        batches.push_back({.state = state});
        collector->pieces.push_back(piece);
    }
    CloseBatches();
}

struct Recording {
    DrawList list;
    std::vector<Piece> pieces;
};

Ref<const Recording> EndAsRecording()
{
    // Runs without WriteIndices, so the recorded batches have an index count of 0, as the frame
    // that takes them in needs. The collector's list is left without a size, so Begin must come
    // before anything more is drawn.
    return Ref<Recording>::Of({std::exchange(collector->list, {}), std::exchange(collector->pieces, {})});
}

void DrawRecording(const Ref<const Recording>& recording, const Affine& move, float alpha)
{
    DrawList& list = collector->list;
    const DrawList& recorded = recording->list;
    // Read before the vertices are added, as the pieces must be before the batches: both shift by
    // what the frame held until now. With 100 vertices and 5 batches there, a piece of batch 2
    // with vertices 8 to 12 becomes one of batch 7 with 108 to 112.
    const auto first = std::uint32_t(list.vertices.size());
    for (const Piece& piece : recording->pieces)
        collector->pieces.push_back(
            {list.batches.size() + piece.batch, first + piece.firstVertex, first + piece.endVertex, piece.shape});
    for (const Vertex& vertex : recorded.vertices)
        list.vertices.push_back({move.Apply(vertex.position), vertex.uv, vertex.color});
    for (const DrawList::Batch& batch : recorded.batches)
        list.batches.push_back(MovedAndFaded(batch, move, alpha));
    // This frame needs references of its own, since the recording may be dropped before End.
    list.textures.insert(list.textures.end(), recorded.textures.begin(), recorded.textures.end());
    list.hasMasks |= recorded.hasMasks;
    CloseBatches();
}

Counts LastFrame()
{
    return collector->lastFrame;
}

} // namespace Painter

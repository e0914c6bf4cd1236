/*
 * Shrinks pictures into captioned tiles, and writes them as pages of three columns. Add builds a
 * tile at once, while Write only arranges the finished tiles and can leave them as they are.
 * Captions are drawn in the window and read back from it, so a picture has to be taken before its
 * caption is drawn.
 */
#include "tools/viewer/sheet.h"

#include "engine/draw/painter.h"
#include "engine/draw/text/text_block.h"
#include "engine/platform/window.h"
#include "engine/ui/ui.h"

namespace {

constexpr int Columns = 3;
constexpr int TileWidth = 640;
constexpr int CaptionHeight = 28;
constexpr int Gap = 8;
constexpr Rgba Paper{0, 0, 0, 255};

// Each new pixel is the mean of those that it stands for.
Pixels Reduced(const Pixels& picture, int width)
{
    const int height = std::max(1, picture.height * width / picture.width);
    Pixels small = Pixels::Filled(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            int red = 0, green = 0, blue = 0, count = 0;
            // The blocks adjoin without gap or overlap: from 1000 columns to 640, the first takes
            // column 0 and the second columns 1 and 2. The new width must not exceed the old one,
            // or a block could be empty and the mean would divide by zero.
            for (int row = y * picture.height / height; row < (y + 1) * picture.height / height; ++row) {
                for (int column = x * picture.width / width; column < (x + 1) * picture.width / width; ++column, ++count) {
                    const Rgba pixel = picture.At(column, row);
                    red += pixel.r;
                    green += pixel.g;
                    blue += pixel.b;
                }
            }
            small.At(x, y) = {std::uint8_t(red / count), std::uint8_t(green / count), std::uint8_t(blue / count), 255};
        }
    }
    return small;
}

void Paste(const Pixels& picture, Pixels& onto, int left, int top)
{
    for (int y = 0; y < picture.height; ++y)
        std::copy_n(picture.data.begin() + y * picture.width, picture.width, &onto.At(left, top + y));
}

Pixels DrawCaption(std::string_view caption, const Color& color, int width)
{
    TextBlock block;
    block.SetText(caption);
    block.SetStyle({.align = TextAlign::Left, .wrap = false, .markup = false});
    block.SetBox({float(width), CaptionHeight});
    Painter::Begin();
    block.Draw({}, color);
    Painter::End();
    const Pixels frame = Window::ReadFrame();
    // The text is drawn at the window's lower left, while the picture's rows count from the top:
    // at a height of 1080 the caption begins at row 1052.
    return frame.Cut({0, frame.height - CaptionHeight, width, CaptionHeight});
}

Pixels Arranged(std::span<const Pixels> tiles)
{
    const int count = int(tiles.size());
    const int across = tiles.front().width + Gap, down = tiles.front().height + Gap;
    // No gap follows the last column or row. Five tiles of 640x388 make 3 * 648 - 8 = 1936 by 2 *
    // 396 - 8 = 784. The first tile sets the size of every cell, so there must be one.
    Pixels page = Pixels::Filled(std::min(count, Columns) * across - Gap, (count + Columns - 1) / Columns * down - Gap, Paper);
    for (int place = 0; place < count; ++place)
        Paste(tiles[place], page, place % Columns * across, place / Columns * down);
    return page;
}

} // namespace

void Sheet::Add(const Pixels& picture, std::string_view caption, bool isFaulty)
{
    // A picture narrower than a tile keeps its size, which Reduced relies on.
    const Pixels small = Reduced(picture, std::min(TileWidth, picture.width));
    Pixels& tile = tiles.emplace_back(Pixels::Filled(small.width, CaptionHeight + small.height));
    Paste(DrawCaption(caption, Color::Named(isFaulty ? "amber" : "white"), small.width), tile, 0, 0);
    Paste(small, tile, 0, CaptionHeight);
}

void Sheet::Write(const std::filesystem::path& file) const
{
    for (std::size_t first = 0; first < tiles.size(); first += Capacity) {
        // 30 tiles for "a.png" give "a.png" and "a-2.png" with 12 each, and "a-3.png" with 6.
        // Without tiles nothing is written.
        const auto further = fmt::format("{}-{}{}", file.stem().string(), first / Capacity + 1, file.extension().string());
        const auto page = std::span(tiles).subspan(first, std::min(Capacity, tiles.size() - first));
        WritePicture(Arranged(page), first == 0 ? file : file.parent_path() / further);
    }
}

// Twice, since a text is only set exactly on the pixels once its size has stood still.
Pixels TakePicture()
{
    Ui::Draw();
    Ui::Draw();
    return Window::ReadFrame();
}

void WritePicture(const Pixels& picture, const std::filesystem::path& file)
{
    // The exception also ends the loop in Write, so no further pages follow a failed one.
    if (!picture.WritePng(file))
        throw std::runtime_error(file.string() + " can't be written");
}

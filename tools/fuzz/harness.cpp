/*
 * Prepares what the content fuzzers run on: a pack, a canvas and frames. Input bytes, or an
 * archive built around them, go through a scratch file that is opened as the pack "fuzzed" and
 * then deleted. Begin comes first in each run, but does its setup only once.
 */
#include "tools/fuzz/harness.h"

#include "engine/core/files.h"
#include "engine/core/log.h"
#include "engine/draw/pixels.h"
#include "engine/scene/frame.h"
#include "engine/scene/template.h"
#include "engine/ui/ui.h"

#include <fstream>
#include <unistd.h>
#include <zip.h>

namespace {

constexpr int PageSide = 64;

// In the working folder, and apart from those of other fuzzers that run there.
std::string ScratchFile()
{
    return fmt::format("scratch-{}", getpid());
}

std::string MakePage()
{
    Pixels::Filled(PageSide, PageSide).WritePng(ScratchFile());
    return Files::Read(ScratchFile()).value();
}

Ref<Pack> OpenScratchFile()
{
    // The name is used again for each input, so the pack of the last one is closed first.
    Pack::Close("fuzzed");
    const auto pack = Pack::Open("fuzzed", ScratchFile());
    Files::Delete(ScratchFile());
    return pack;
}

} // namespace

std::string_view Harness::Begin(const std::uint8_t* data, std::size_t size)
{
    static bool isInstalled = false;
    if (!std::exchange(isInstalled, true)) {
        Log::SetSink([](Log::Level, std::string_view) {});
        Ui::Install();
    }
    return {reinterpret_cast<const char*>(data), size};
}

Ref<Pack> Harness::OpenPack(std::string_view bytes)
{
    // The stream is a temporary, so the file is written and closed before it is opened as a pack.
    std::ofstream(ScratchFile(), std::ios::binary) << bytes;
    return OpenScratchFile();
}

Ref<Pack> Harness::PackWith(const char* entry, std::string_view content)
{
    // Made once, and before the archive is opened, because MakePage writes to the same scratch
    // file.
    static const std::string page = MakePage();
    zip_t* archive = zip_open(ScratchFile().c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    for (const auto& [name, bytes] : {std::pair{entry, content}, {"page.png", page}}) {
        // The 0 leaves the bytes with their owner. libzip reads them only in zip_close, so they
        // must live until then.
        const auto index = zip_file_add(archive, name, zip_source_buffer(archive, bytes.data(), bytes.size(), 0), 0);
        zip_set_file_compression(archive, index, ZIP_CM_STORE, 0);
    }
    zip_close(archive);
    return OpenScratchFile();
}

Link<SceneObject> Harness::NewCanvas()
{
    static Link<SceneObject> canvas;
    if (canvas)
        canvas->Destroy();
    return canvas = Template::Parse(R"({"Canvas": {}})", "canvas")->Instantiate(nullptr);
}

void Harness::Step(double seconds)
{
    Frame::Step(seconds);
    Ui::Draw();
}

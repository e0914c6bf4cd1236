/*
 * Opens the fuzzer's input as a pack and loads each entry as raw bytes and as four kinds of
 * content, whatever its extension says.
 */
#include "engine/draw/atlas.h"
#include "engine/draw/skeleton/skeleton_data.h"
#include "engine/scene/template.h"
#include "tools/fuzz/harness.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    const auto pack = Harness::OpenPack(Harness::Begin(data, size));
    if (!pack)
        return 0;
    for (const std::string& entry : pack->Entries()) {
        // Without a dot, rfind gives npos and the whole entry is the name.
        const std::string name = entry.substr(0, entry.rfind('.'));
        pack->Read(entry);
        pack->Take<Template>(name);
        pack->Take<Atlas>(name);
        pack->Take<Sprite>(name);
        pack->Take<SkeletonData>(name);
    }
    Pack::ReleaseUnused();
    return 0;
}

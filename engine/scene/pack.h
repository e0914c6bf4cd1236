#pragma once

#include "engine/core/json/json_view.h"
#include "engine/core/ref.h"

#include <memory>
#include <optional>
#include <string>
#include <typeinfo>
#include <unordered_map>
#include <vector>

struct zip;

// An open asset pack: a zip file whose entries have lower-case names with an extension by kind. Open packs are known by
// name; "res" is the one shipped with the program and opens by itself. Assets in use outlive their closed pack.
//
// An asset class has `static Ref<T> Read(Pack&, std::string_view name)`, which answers none for an absent entry and may
// throw for a broken one, and `static Ref<T> Resolve(Json)`, which makes Ref<T> a field of templates.
class Pack {
public:
    static constexpr std::string_view BuiltIn = "res";

    // None, with a line in the log, when the file is no pack. Takes the place of an open pack of that name.
    static Ref<Pack> Open(std::string name, const std::string& path);
    static Ref<Pack> Find(std::string_view name);
    static void Close(std::string_view name);
    // Forgets the taken assets of all open packs that nobody else holds.
    static void ReleaseUnused();

    Pack(std::string name, zip* archive);
    Pack(const Pack&) = delete;
    ~Pack();

    const std::string& Name() const { return name; }
    // The case of an entry's name doesn't matter to any of these.
    bool Has(std::string_view entry) const;
    // None when it is absent, or broken, which is logged.
    std::optional<std::string> Read(std::string_view entry) const;
    std::vector<std::string> Entries() const;

    // Read once, then shared. None when it is absent, or broken, which is logged.
    template<class T> Ref<T> Take(std::string_view asset)
    {
        const auto read = [](Pack& pack, std::string_view wanted) -> std::unique_ptr<Taken> {
            auto made = T::Read(pack, wanted);
            return made ? std::make_unique<TakenAs<T>>(std::move(made)) : nullptr;
        };
        const auto* found = Take(typeid(T), asset, read);
        return found ? static_cast<const TakenAs<T>*>(found)->asset : nullptr;
    }

private:
    struct Taken {
        virtual ~Taken() = default;
        virtual bool IsUnused() const = 0;
    };
    template<class T> struct TakenAs final : Taken {
        explicit TakenAs(Ref<T> asset) : asset(std::move(asset)) {}
        bool IsUnused() const override { return asset.IsOnlyHolder(); }
        Ref<T> asset;
    };

    const Taken* Take(const std::type_info& kind, std::string_view asset,
                      std::unique_ptr<Taken> (*read)(Pack&, std::string_view));

    std::string name;
    zip* archive;
    std::unordered_map<std::string, std::unique_ptr<Taken>> taken; // none while it is being read
};

// The open pack and the name in "pack:name".
std::pair<Ref<Pack>, std::string_view> SplitAddress(std::string_view address);

// The asset at "pack:name"; none when the pack isn't open or lacks it.
template<class T> Ref<T> TakeAsset(std::string_view address)
{
    const auto [pack, name] = SplitAddress(address);
    return pack ? pack->template Take<T>(name) : nullptr;
}

// The usual Resolve: an empty text is none, and an address that leads nowhere throws.
template<class T> Ref<T> ResolveAsset(std::string_view address)
{
    auto asset = TakeAsset<T>(address);
    if (!asset && !address.empty())
        throw JsonError('"' + std::string(address) + "\" leads nowhere");
    return asset;
}
template<class T> Ref<T> ResolveAsset(Json address)
{
    return ResolveAsset<T>(address.AsText());
}

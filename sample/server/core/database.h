#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Server {

// One SQLite table of kind, key and JSON. Several programs may use one file. Every failure throws.
class Database {
public:
    struct Row {
        std::string key;
        std::string json;
    };

    static constexpr const char* InMemory = ":memory:";

    explicit Database(const std::string& file = InMemory);
    ~Database();

    // What lies between Begin and Commit is kept whole or not at all, whenever the program ends.
    void Begin();
    void Commit();
    void RollBack() noexcept;

    std::optional<std::string> Read(std::string_view kind, std::string_view key);
    // The oldest first.
    std::vector<Row> ReadAll(std::string_view kind);
    void Write(std::string_view kind, std::string_view key, std::string_view json);
    void Erase(std::string_view kind, std::string_view key);

    // For tests: while its disk is full, nothing that grows can be written.
    void SetDiskIsFull(bool isFull);

    // Takes on all rows of the other, in place of its own.
    void CopyFrom(const Database& other);

private:
    struct Connection;

    std::unique_ptr<Connection> connection;
};

} // namespace Server

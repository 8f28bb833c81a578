#pragma once

// A key-value file that outlives the run. Everything it holds is in memory, too, and answered from there.

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// What changes within a frame goes to the file together at its end, whole or not at all: a process that is
// killed finds each table as a frame left it. After an error the file is removed and the run goes on without
// it.
class KeyValueFile {
public:
    // Told once, with the call that failed and the reason in words.
    using Failed = std::function<void(const std::string& call, const std::string& why)>;

    // A Tokyo Cabinet hash file in the writable folder.
    KeyValueFile(std::string file, Failed failed);
    ~KeyValueFile();
    KeyValueFile(const KeyValueFile&) = delete;

    void put(std::string_view key, std::string value);
    // A key that is not there is done.
    void remove(std::string_view key);
    void removeAll(std::string_view prefix);

    // Valid until the next change.
    const std::string* get(std::string_view key) const;
    bool has(std::string_view key) const { return get(key) != nullptr; }
    bool any(std::string_view prefix) const;
    // The keys that begin so, in the order in which their records were first written, also in earlier runs.
    std::vector<std::string> keys(std::string_view prefix) const;
    // Their records in that order, each with the key's end behind the prefix. Nothing may change meanwhile.
    void each(std::string_view prefix,
              const std::function<void(std::string_view id, const std::string& value)>& call) const;

    // Writes what has changed now. Before something goes out that must not go out twice, its mark has to be
    // on file.
    void commit();
    // With an empty file. What is in memory stays there, and gets into the file when it is put again.
    void startAnew();

private:
    struct Record {
        std::string value;
        uint32_t order;
        bool onFile = true; // or on its way there
    };
    using Records = std::map<std::string, Record, std::less<>>;

    std::vector<const Records::value_type*> ordered(std::string_view prefix) const;
    void open();
    bool writeAnew();
    void load();
    void removeFile();
    void changed(std::string_view key);
    bool write(const std::string& key);
    bool put(void* file, const Records::value_type& entry);
    std::string reason() const;
    void fail(const std::string& call, const std::string& why);

    std::string path_;
    Failed failed_;
    void* file_ = nullptr;
    Records records_;
    std::vector<std::string> changed_; // keys, some more than once
    std::string buffer_;
    uint32_t next_ = 0;
    std::shared_ptr<int> alive_ = std::make_shared<int>();
};

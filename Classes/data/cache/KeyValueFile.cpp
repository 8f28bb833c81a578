#include "Classes/data/cache/KeyValueFile.h"

#include "engine/Loop.h"
#include "engine/system/Files.h"

#include <tchdb.h>

// On file a zero byte and the record's number of order stand behind the value. Earlier versions of the game
// wrote bare texts, which have no zero byte.
static constexpr size_t orderSize = 1 + sizeof(uint32_t);

// Transactions guard against a killed process; waiting for the disk at each would cost whole frames.
static constexpr int mode = HDBOWRITER | HDBOCREAT | HDBOLCKNB;

static TCHDB* handle(void* file) { return static_cast<TCHDB*>(file); }

static TCHDB* newHandle() {
    TCHDB* file = tchdbnew();
    // Few buckets: for each one that a transaction changes, it has to write down the old state at once.
    tchdbtune(file, 1024, -1, -1, 0);
    return file;
}

// The file is mapped into memory: on a full disk the system would end the process at a write.
static bool hasRoom(const std::string& path, std::uintmax_t size) {
    static constexpr std::uintmax_t spare = 8 << 20;
    std::error_code error;
    return std::filesystem::space(path, error).available >= size + spare;
}

KeyValueFile::KeyValueFile(std::string file, Failed failed)
    : path_(engine::files().writable() + file), failed_(std::move(failed)) {
    // The library may never come back from a file that was damaged when the device lost its power. After two
    // starts that ended here, the file goes.
    const std::string starts = path_ + ".starts";
    if (engine::files().read(starts).value_or("").size() > 1) std::remove(path_.c_str());
    engine::files().append(starts, ".");
    open();
    if (file_) load();
    // Some of such a file's pages are older than others. It often loads all the same, and then the library
    // may never come back from the first change to it.
    std::error_code error;
    if (file_ && hasRoom(path_, std::filesystem::file_size(path_, error)) && writeAnew()) open();
    engine::files().remove(starts);
}

KeyValueFile::~KeyValueFile() {
    commit();
    if (file_) tchdbdel(handle(file_));
}

void KeyValueFile::open() {
    std::error_code none;
    if (!std::filesystem::exists(path_, none)) writeAnew();
    file_ = newHandle();
    if (!tchdbopen(handle(file_), path_.c_str(), mode)) fail("open", reason());
}

// A new file is whole and on the disk before the old one is closed and loses its name and its ".wal", which
// would change the new one, too.
bool KeyValueFile::writeAnew() {
    const std::string fresh = path_ + ".new";
    TCHDB* file = newHandle();
    bool whole = tchdbopen(file, fresh.c_str(), mode | HDBOTRUNC);
    for (const auto& record : records_) whole = whole && (!record.second.onFile || put(file, record));
    whole = whole && tchdbsync(file) && tchdbclose(file);
    tchdbdel(file);
    if (!whole) return std::remove(fresh.c_str()), false;
    if (file_) tchdbdel(handle(std::exchange(file_, nullptr)));
    std::remove((path_ + ".wal").c_str());
    std::rename(fresh.c_str(), path_.c_str());
    return true;
}

void KeyValueFile::load() {
    TCXSTR *key = tcxstrnew(), *value = tcxstrnew();
    uint32_t bare = 0;
    tchdbiterinit(handle(file_));
    while (tchdbiternext3(handle(file_), key, value)) {
        std::string_view bytes(static_cast<const char*>(tcxstrptr(value)), tcxstrsize(value));
        uint32_t order = 0;
        if (bytes.size() >= orderSize && bytes[bytes.size() - orderSize] == '\0') {
            std::memcpy(&order, bytes.end() - sizeof order, sizeof order);
            bytes.remove_suffix(orderSize);
        } else {
            order = bare++;
        }
        Record record{std::string(bytes), order};
        next_ = std::max(next_, record.order + 1);
        records_.emplace(std::string(static_cast<const char*>(tcxstrptr(key)), tcxstrsize(key)),
                         std::move(record));
    }
    tcxstrdel(key);
    tcxstrdel(value);
    if (tchdbecode(handle(file_)) == TCENOREC) return;
    records_.clear(); // a damaged file has nothing that is surely whole
    fail("open", "the file is damaged");
}

void KeyValueFile::put(std::string_view key, std::string value) {
    auto record = records_.find(key);
    if (record == records_.end())
        record = records_.emplace(key, Record{{}, next_++}).first;
    else if (record->second.onFile && record->second.value == value)
        return;
    record->second.onFile = true;
    record->second.value = std::move(value);
    changed(key);
}

void KeyValueFile::remove(std::string_view key) {
    auto record = records_.find(key);
    if (record == records_.end()) return;
    changed(key);
    records_.erase(record);
}

void KeyValueFile::removeAll(std::string_view prefix) {
    for (const std::string& key : keys(prefix)) remove(key);
}

const std::string* KeyValueFile::get(std::string_view key) const {
    auto record = records_.find(key);
    return record == records_.end() ? nullptr : &record->second.value;
}

bool KeyValueFile::any(std::string_view prefix) const {
    auto record = records_.lower_bound(prefix);
    return record != records_.end() && record->first.starts_with(prefix);
}

std::vector<const KeyValueFile::Records::value_type*> KeyValueFile::ordered(std::string_view prefix) const {
    std::vector<const Records::value_type*> found;
    for (auto record = records_.lower_bound(prefix);
         record != records_.end() && record->first.starts_with(prefix); ++record)
        found.push_back(&*record);
    std::ranges::sort(found, {}, [](auto* record) { return record->second.order; });
    return found;
}

std::vector<std::string> KeyValueFile::keys(std::string_view prefix) const {
    std::vector<std::string> keys;
    for (const auto* record : ordered(prefix)) keys.push_back(record->first);
    return keys;
}

void KeyValueFile::each(
    std::string_view prefix,
    const std::function<void(std::string_view id, const std::string& value)>& call) const {
    for (const auto* record : ordered(prefix))
        call(std::string_view(record->first).substr(prefix.size()), record->second.value);
}

void KeyValueFile::changed(std::string_view key) {
    if (!file_) return;
    if (changed_.empty())
        engine::loop().atFrameEnd([alive = std::weak_ptr(alive_), this] {
            if (!alive.expired()) commit();
        });
    changed_.emplace_back(key);
}

void KeyValueFile::commit() {
    if (!file_ || changed_.empty()) return;
    if (!hasRoom(path_, 0)) return fail("write", "the disk is full");
    if (!tchdbtranbegin(handle(file_))) return fail("write", reason());
    for (const std::string& key : changed_)
        if (!write(key)) return;
    changed_.clear();
    if (!tchdbtrancommit(handle(file_))) fail("write", reason());
}

// False after an error.
bool KeyValueFile::write(const std::string& key) {
    auto* file = handle(file_);
    const auto record = records_.find(key);
    if (record == records_.end()) {
        if (tchdbout(file, key.data(), int(key.size())) || tchdbecode(file) == TCENOREC) return true;
        fail("delete", reason());
        return false;
    }
    if (put(file, *record)) return true;
    fail("put", reason() + "key, value = " + key + ", " + record->second.value);
    return false;
}

bool KeyValueFile::put(void* file, const Records::value_type& entry) {
    const auto& [key, record] = entry;
    buffer_.assign(record.value).push_back('\0');
    buffer_.append(reinterpret_cast<const char*>(&record.order), sizeof record.order);
    return tchdbput(handle(file), key.data(), int(key.size()), buffer_.data(), int(buffer_.size()));
}

void KeyValueFile::startAnew() {
    if (!file_) return;
    removeFile();
    for (auto& [key, record] : records_) record.onFile = false;
    open();
}

void KeyValueFile::removeFile() {
    tchdbdel(handle(file_));
    file_ = nullptr;
    changed_.clear();
    std::remove(path_.c_str());
}

std::string KeyValueFile::reason() const { return tchdberrmsg(tchdbecode(handle(file_))); }

void KeyValueFile::fail(const std::string& call, const std::string& why) {
    removeFile();
    failed_(call, why);
}

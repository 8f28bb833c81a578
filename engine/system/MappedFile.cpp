/*
 * Maps a whole file for reading as long as the object lives; an empty view means that there is
 * nothing to unmap.
 */
#include "engine/system/MappedFile.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

namespace engine {

MappedFile::MappedFile(const std::string& path) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return;
    const off_t size = lseek(file, 0, SEEK_END);
    void* start = size > 0 ? mmap(nullptr, size_t(size), PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
    if (start != MAP_FAILED) bytes_ = {static_cast<const char*>(start), size_t(size)};
    // The mapping stays valid without the descriptor.
    close(file);
}

MappedFile::~MappedFile() {
    if (!bytes_.empty()) munmap(const_cast<char*>(bytes_.data()), bytes_.size());
}

} // namespace engine

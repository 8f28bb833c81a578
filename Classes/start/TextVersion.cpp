/*
 * Compares the interface texts' version in the server's answer with the one on file, and composes
 * the file's new content with that pair in front. A missing file counts as new.
 */
#include "Classes/start/TextVersion.h"

#include "Classes/data/Lines.h"

static std::string_view serverVersion(std::string_view answer) {
    std::string_view version;
    LineReader reader(answer);
    // The line after the name is the version; when the name ends the answer, it is empty.
    while (const auto line = reader.next())
        if (unmarked(*line) == "ui_text") version = reader.next().value_or("");
    return version;
}

TextVersion recordTextVersion(const std::optional<std::string>& file, std::string_view serverAnswer) {
    const std::string_view server = serverVersion(serverAnswer);
    if (!file) return {true, LineWriter().add("ui_text").add(server).take()};

    TextVersion now;
    std::string_view stored;
    LineWriter others;
    const auto lines = splitLines(*file);
    for (size_t i = 0; i < lines.size(); ++i) {
        if (lines[i] != "ui_text") {
            others.add(lines[i]);
            continue;
        }
        // Steps over the version too, which would otherwise land among the other tables.
        if (++i < lines.size()) stored = lines[i];
        now.isNew |= stored != server;
    }
    now.file = LineWriter().add("ui_text").add(now.isNew ? server : stored).take() + others.take();
    return now;
}

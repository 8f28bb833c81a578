#pragma once

#include <string>

struct InterActionData;
namespace engine {
class Node;
}

// What a row of the mailbox says: where its mail is from, and how long it stays.
struct MailWords {
    std::string sender, timeLeft;
    bool operator==(const MailWords&) const = default;
};
MailWords wordsOf(const InterActionData& mail);

// A row of either tab, without its button. It stands by the middle of its picture's column.
engine::Node* mailRow(const InterActionData& mail);

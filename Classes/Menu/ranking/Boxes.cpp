/*
 * Turns a kind of box into its text, shows it through ConfirmBox, and on confirmation writes a log
 * line and runs the caller's function.
 */
#include "Classes/Menu/ranking/Boxes.h"

#include "Classes/data/player/Durations.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Friendship.h"
#include "Classes/ui/widgets/ConfirmBox.h"
#include "engine/system/Log.h"

#include <algorithm>

namespace ranking {

// Indexed by the value of Box, so the rows must stay in the order of that enum.
static constexpr struct {
    const char* text;
    bool question;
    const char* logged;
} boxes[] = {
    {"newranking_info1", false, "하트 재사용 시간 대기중입니다."},
    {"newranking_info2", false, "친구 수락 대기중입니다."},
    {"newranking_info3", true, "하트를 보냈습니다."},
    {"newranking_info4", true, "친구신청을했습니다."},
    {"friend_over", false, "친구 50명이 꽉찼습니다."},
    {"friend_all_send", true, "전체 보내기"},
    {"newranking_info5", false, "이미 모두보낸상태."},
};

void askBox(engine::Node& over, Box kind, const std::string& userId, std::function<void()> confirmed) {
    const auto& box = boxes[int(kind)];
    // The kinds up to Box::request put the user's id into the text. A new kind placed before it in
    // the enum would do so too.
    std::string text = kind <= Box::request ? textOf(box.text, {{"@@@", userId}}) : textOf(box.text);
    // The waiting time takes the place of the id here. "@@@" has to be filled in first: the next
    // step makes a line break of any '@' still left.
    if (kind == Box::heartWaits) {
        text = textOf(box.text, {{"@@@", durationText(friendship::heartWait(userId))}});
        std::ranges::replace(text, '@', '\n');
    }
    const auto yes = [logged = box.logged, confirmed = std::move(confirmed)] {
        engine::log("%s", logged);
        // The function may be left out, and calling an empty std::function would throw.
        if (confirmed) confirmed();
    };
    ConfirmBox::ask(&over, {.text = text, .question = box.question}, yes);
}

} // namespace ranking

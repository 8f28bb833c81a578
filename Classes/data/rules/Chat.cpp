#include "Classes/data/rules/Chat.h"

#include "Classes/StoreVal.h"
#include "Classes/data/player/Texts.h"
#include "engine/system/Log.h"

using namespace engine;
using Outcome = ChatConnection::Outcome;

// The head of a message. The server begins a new one wherever it stands.
static constexpr std::string_view head = ")W#2";

static std::string withoutHeads(std::string text) {
    for (size_t at; (at = text.find(head)) != text.npos;) text.erase(at, head.size());
    return text;
}

// --- The connection

void Chat::reconnectChattingServer() {
    const int port = StoreVal::shared()->chatServer.port;
    if (port == -1) return;
    move_.reset();
    connectChattingServer(port);
}

void Chat::moveChannel(int index) {
    const StoreVal::ChatServer& server = StoreVal::shared()->chatServer;
    const StoreVal::ChatChannel& channel = server.channels.at(size_t(index));
    const bool full = channel.state == 0 || channel.state == 4;
    if (channel.port == server.port || full) return;
    move_ = {index, channel.port};
    connectChattingServer(channel.port);
}

void Chat::leave() {
    Chat next;
    next.chatLines = std::move(chatLines);
    *this = std::move(next);
}

void Chat::connectChattingServer(int port) {
    connection_.connect(StoreVal::shared()->chatServer_url, port);
    finishConnecting(0);
}

void Chat::finishConnecting(float dt) {
    const auto outcome = connection_.outcome(dt);
    if (!outcome) return;
    outcome == Outcome::Connected ? connected() : failed(*outcome);
    move_.reset();
    writeUnsent();
}

void Chat::connected() {
    if (!std::exchange(wasConnected_, true)) addMessageInChatting(textOf("chat_connected"));
    lastReadFull_ = false;
    news_.push_back({News::Connected});
    if (!move_) return;
    addMessageInChatting(textOf("chat_channel_info", {{"@@@", move_->index + 1}}));
    StoreVal::shared()->chatServer.port = move_->port;
}

void Chat::failed(Outcome outcome) {
    if (outcome == Outcome::NoAddress) return log("Error : 채팅 서버 주소를 확인해주세요.");
    const std::string text = outcome == Outcome::NoSocket     ? "Could not create socket"
                             : outcome == Outcome::BadAddress ? "inet_pton error occured"
                                                              : "Chatting Connect Failed";
    log("Error : %s", text.c_str());
    addMessageInChatting(outcome == Outcome::Refused ? text : text + "\n");
    news_.push_back({News::Trouble, text});
}

// --- Out

bool Chat::say(const std::string& text) {
    if (!wasConnected_) {
        log("채팅 서버가 닫혀있음");
        reconnectChattingServer();
        return false;
    }
    const std::string typed = withoutHeads(text);
    if (typed.empty()) return true;
    unsent_.push_back(typed);
    if (connection_.closedByServer()) log("소켓 닫고 재생성");
    if (connection_.isOpen() || StoreVal::shared()->chatServer.port == -1)
        writeUnsent();
    else
        reconnectChattingServer();
    return true;
}

void Chat::writeUnsent() {
    const StoreVal& store = *StoreVal::shared();
    const std::string icon = store.chatIcon.available ? "(" + store.chatIcon.tag + ")" : "";
    for (const std::string& text : std::exchange(unsent_, {})) {
        const std::string shown = store.kakaoId + ":" + text;
        write(icon + shown, {News::Sent, shown});
    }
}

void Chat::announce(const std::string& text) { write(text, {News::Line, text}); }

// The server passes a line on to the others only.
void Chat::write(const std::string& line, News news) {
    if (!connection_.write(std::string(head) + line)) {
        log("Write Failed");
        return addMessageInChatting("쓰기에 실패하였습니다.\n");
    }
    addMessageInChatting(line);
    news_.push_back(std::move(news));
}

// --- In

std::optional<ChatCommand> Chat::tick_loadChatData(float dt) {
    constexpr size_t linesKept = 50;
    finishConnecting(dt);
    const std::string bytes = connection_.read();
    if (bytes.empty()) return {};
    // The rest of a long line is a player's text, however much it looks like the server's.
    const bool mayBeRest = std::exchange(lastReadFull_, bytes.size() == ChatConnection::longestRead);
    const std::string text = bytes.substr(0, bytes.find('\0'));
    if (text.empty()) return {};

    const std::string& player = StoreVal::shared()->kakaoId;
    if (const auto command = ChatCommand::parse(text, player); command && !mayBeRest) return command;
    const auto channel = changedChannel(text, player);
    news_.push_back(channel ? News{News::Channel, *channel} : News{News::Line, text});
    if (chatLines.size() > linesKept) chatLines.erase(chatLines.begin(), chatLines.end() - linesKept);
    addMessageInChatting(text);
    return {};
}

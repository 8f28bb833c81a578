#pragma once

#include "Classes/data/Singleton.h"
#include "Classes/data/net/ChatConnection.h"
#include "Classes/data/rules/ChatLine.h"

// The player's part in the chat: the connection, the channel, and the lines so far. The chat window shows the
// lines, and the display's strip the news.
class Chat : public Singleton<Chat> {
public:
    // --- The connection. What goes wrong with it is told as a line.
    void reconnectChattingServer(); // to the player's channel, if one is known
    // Not to a full one. The player stays in the old channel until the new one has answered.
    void moveChannel(int index);
    // Another building is shown: the lines stay.
    void leave();

    // --- Out
    // False, and a connection is tried, while there has been none: the text is the player's to send again.
    bool say(const std::string& text);
    void announce(const std::string& text);

    // --- In: one read is one message. A command is handed to the caller, and is no line.
    std::optional<ChatCommand> tick_loadChatData(float dt);

    const std::vector<std::string>& lines() const { return chatLines; }

    struct News {
        enum Kind {
            Line,    // as it stands among the lines
            Sent,    // the player's own
            Channel, // the server has moved the player; the text is the number
            Trouble,
            Connected,
        } kind;
        std::string text{};
    };
    std::vector<News> takeNews() { return std::exchange(news_, {}); }

private:
    void connectChattingServer(int port);
    void finishConnecting(float dt);
    void connected();
    void failed(ChatConnection::Outcome outcome);
    void writeUnsent();
    void write(const std::string& line, News news);
    void addMessageInChatting(std::string line) { chatLines.push_back(std::move(line)); }

    ChatConnection connection_;
    bool wasConnected_ = false;
    bool lastReadFull_ = false;
    struct Move {
        int index, port;
    };
    std::optional<Move> move_;
    std::vector<std::string> unsent_; // while the connection is being made anew
    std::vector<std::string> chatLines;
    std::vector<News> news_;
};

inline Chat& chat() { return *Chat::shared(); }

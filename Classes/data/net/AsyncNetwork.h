#pragma once

#include "Classes/data/Singleton.h"
#include "Classes/data/cache/KeyValueFile.h"

// The storeys' score updates. Each is on file until the server has answered it: under "0_" while it is under
// way, under "1_" once it has failed. It then waits for the next answer and goes out again.
class AsyncNetwork : public Singleton<AsyncNetwork> {
public:
    AsyncNetwork();

    // The server adds up what a storey earns in a week, and takes its best as it is.
    void set_update_plus_floor_network_data(int floor, int money);
    void set_update_floor_network_data(int floor, int money);
    // The whole building's. It is never kept: the next better one tells the same.
    void set_update_ranking_network_data(int score);
    // Sends again all that have failed.
    void send_query_network_data();

    // --- The entries. The key goes on with the request up to the storey, the value is the whole request.
    std::string get_newtwork_data(std::string_view key) const;

    // --- For callers outside this project: the game itself uses none of these
    bool is_accessed_network_data() const { return store_.any("1_"); }
    bool is_accessed_Key_data(std::string_view key) const { return store_.has(key); }

private:
    // `first` is false for one that had failed: its answer sends no others.
    void send(const std::string& storey, int64_t amount, bool first);
    int64_t takeOlder(const std::string& storey);

    KeyValueFile store_;
    int sent_ = 0;
};

/*
 * Keeps a one-sided list of neighbours as plain pointers. It does not own the tiles, so a tile
 * must be removed from the list before it goes away.
 */
#pragma once

#include <vector>

#include "board/model/Direction.h"

// The neighbours to which a piece is sewn, and on which side each lies.
template <class T>
class Connections {
  public:
    struct Connection {
        T* tile;
        Direction direction;
    };

    auto begin() const { return connections.begin(); }
    auto end() const { return connections.end(); }
    bool empty() const { return connections.empty(); }
    std::size_t size() const { return connections.size(); }

    // Adds neither a check for duplicates nor the link back from the other tile.
    void Add(T& tile, Direction direction) { connections.push_back({&tile, direction}); }
    void Remove(const T& tile) {
        // Compares addresses and drops every entry for the tile.
        std::erase_if(connections, [&](const Connection& connection) { return connection.tile == &tile; });
    }
    void Clear() { connections.clear(); }

  private:
    std::vector<Connection> connections;
};

/*
 * Turns moves into letters and back through the index of each box, so a text fits only boards
 * whose boxes stand in the same order.
 */
#include "Scripts/Gameplay/Solver/MoveNotation.hpp"

#include <algorithm>
#include <stdexcept>

namespace Corvanne::Gameplay::MoveNotation {

std::string Write(const std::vector<BoxMove>& moves, const MergesState& board)
{
    std::string text;
    for (auto& move : moves) {
        text += text.empty() ? "" : " ";
        for (auto anchor : {move.From, move.To})
            text += static_cast<char>('a' +
                                      (std::ranges::find(board.Boxes(), anchor, &Box::Anchor) - board.Boxes().begin()));
    }
    return text;
}

std::vector<BoxMove> Read(std::string_view text, const MergesState& board)
{
    // A place past the end gets the number of boxes as its index, so a text cut short fails like
    // an unknown letter. Characters below 'a' become huge unsigned numbers and fail too.
    auto boxAt = [&](std::size_t place) {
        auto box = place < text.size() ? static_cast<std::size_t>(text[place] - 'a') : board.Boxes().size();
        if (box >= board.Boxes().size())
            throw std::invalid_argument("\"" + std::string(text) + "\" names a box that the board has not");
        return board.Boxes()[box].Anchor;
    };
    std::vector<BoxMove> moves;
    // Two letters and a separator make three: in "ab ca" the moves start at 0 and 3.
    for (std::size_t place = 0; place < text.size(); place += 3)
        moves.push_back({boxAt(place), boxAt(place + 1)});
    return moves;
}

} // namespace Corvanne::Gameplay::MoveNotation

#pragma once
#include <functional>
#include <iterator>

// A draw by cumulative odds. Each row holds the sum of its own chance and that of all rows before it; the first row
// whose sum reaches the roll is drawn. Gives the end of the rows when none does.
//
//   auto drawn = DrawByOdds(prizes, Random::Through(1, 100), &Prize::totalPercent);
template <class Rows, class Roll, class Sum = std::identity>
auto DrawByOdds(const Rows& rows, Roll roll, Sum sum = {}) {
  auto row = std::begin(rows);
  while (row != std::end(rows) && std::invoke(sum, *row) < roll) ++row;
  return row;
}

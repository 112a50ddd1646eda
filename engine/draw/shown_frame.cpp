/*
 * Decides whether a frame differs from the one on show by comparing background, batches and
 * vertices, and keeps a copy of each frame it accepts. Batches before the veiled count are not
 * compared.
 */
#include "engine/draw/shown_frame.h"

#include <algorithm>

#include "engine/draw/pages.h"
#include "engine/time/time.h"

namespace {

constexpr double kOldestBehindVeil = 1;  // in seconds

bool HasNewPixels(const Canvas::Batch& batch) {
  // Batches can match while the pixels of their pages have changed.
  return std::any_of(batch.pages, batch.pages + batch.pageCount,
                     [](int page) { return Pages::At(page).changedFrom < Pages::At(page).changedTo; });
}

bool AreAlike(const Canvas::Batch& a, const Canvas::Batch& b) {
  // The first vertex is not compared, as it shifts with the batches left out.
  return a.view == b.view && a.clip == b.clip && a.count == b.count &&
         std::equal(a.pages, a.pages + a.pageCount, b.pages, b.pages + b.pageCount);
}

}  // namespace

bool ShownFrame::GivesWayTo(const Canvas& frame, Colour background) {
  const auto batches = frame.batches().begin() + long(frame.veiled()), end = frame.batches().end();
  const auto vertices = frame.vertices().begin() + long(batches == end ? frame.vertices().size() : batches->first);
  // Counts from the last accepted frame, since a refusal leaves time_ alone.
  const bool isOld = frame.veiled() > frame.hidden() && Time::Real() - time_ >= kOldestBehindVeil;
  if (!batches_.empty() && !isOld && background == background_ && std::none_of(batches, end, HasNewPixels) &&
      std::equal(batches, end, batches_.begin(), batches_.end(), AreAlike) &&
      std::equal(vertices, frame.vertices().end(), vertices_.begin(), vertices_.end()))
    return false;
  vertices_.assign(vertices, frame.vertices().end());
  batches_.assign(batches, end);
  background_ = background, time_ = Time::Real();
  return true;
}

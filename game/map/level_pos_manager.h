#pragma once
#include "engine/ui/scroll_view.h"
#include "game/frame/sky/parallax.h"
#include "game/map/level_node.h"
#include "game/map/map_sky.h"

// The scrolling map of all levels, on the object of its scroll view. The scene places one page of 14 nodes, two worlds.
// The route repeats that page, and each node moves to whichever page is nearest to the view and is renumbered there.
// So the map has the same objects wherever it is scrolled.
class LevelPosManager : public Behaviour {
 public:
  static constexpr float DELTA_Y = 3278;  // the height of a page

  // Draws the chosen difficulty, with its highest open level in the middle.
  void ReloadScrollview();

  void OnFirstFrame() override;
  void OnLateFrame() override;

 private:
  // In the units of the content.
  float Centre() const { return -object().localPosition().y; }
  Vec2 PlaceOf(int32_t level) const;
  Ref<LevelNode> NodeOf(int32_t level) const;

  void LayRoute();
  void PlaceShip(int32_t level);
  void PlaceNodes(bool redraw);
  void MoveBackground(float rise);
  void ChoosePlanet(size_t index);
  void CheckWorld();

  std::vector<Ref<LevelNode>> listLevelNode;  // from the lowest
  Ref<SceneObject> endNode;                   // placed by the scene relative to the last level
  Ref<UISprite> ship;                         // the player's, on its way to the highest open level
  Ref<MapSky> sky;
  std::vector<Ref<ParallaxObject>> parallaxObjects;
  std::vector<Ref<ParallaxPlanet>> parallaxPlanets;
  std::vector<PictureName> planetPictures;

  std::vector<Vec2> initLocalPos;
  float lastY = 0;  // the centre in the frame before
  int32_t currentWorld = 0;

  FIELDS(listLevelNode, endNode, ship, sky, parallaxObjects, parallaxPlanets, planetPictures)
};

// The scene that each game has reported last. Features hear of it through `onScene(session)`.
export const [HOME, MAP, LEVEL, DUEL_HUB, DUEL_RESULT, PAIRS_LOBBY, TOURNAMENT] = [0, 1, 2, 3, 4, 5, 6];

export const requests = {
  scene_loaded(session, { sceneIndex }) {
    session.scene = sceneIndex;
    for (const feature of session.server.features) feature.onScene?.(session);
  },
};

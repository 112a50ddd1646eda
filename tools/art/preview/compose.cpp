// compose SCENE.json PICTURE.png: draws a scene as the game does, with SDL2_image and SDL2_ttf.
//
// {"size": [720, 1280], "back": "#05060f", "draw": [
//   {"svg": "ship.svg", "at": [360, 1000], "size": [120, 120], "turn": 0, "add": false, "tint": "#ffffff", "alpha": 1},
//   {"text": "1,250", "at": [360, 40], "height": 36, "font": "Play-Bold.ttf", "align": "center", "colour": "#ffffff",
//    "outline": 2, "outlineColour": "#050a1c"}]}
//
// SVG files lie beside the scene; "at" is the middle of a drawing; "add" adds its light to what lies below. A "cut"
// (left, top, right, bottom) stretches a drawing of the "natural" size in nine parts.
#include <SDL.h>
#include <SDL_image.h>
#include <SDL_ttf.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>
#include <nlohmann/json.hpp>
#include <stdexcept>

using Json = nlohmann::json;

template <class T>
T* Need(T* made, const std::string& what) {
  if (!made) throw std::runtime_error(what + ": " + SDL_GetError());
  return made;
}

SDL_Color Colour(const std::string& hex) {
  unsigned value = std::stoul(hex.substr(1), nullptr, 16);
  return {Uint8(value >> 16), Uint8(value >> 8), Uint8(value), 255};
}

class Composer {
 public:
  Composer(const Json& scene, std::filesystem::path folder) : folder_(std::move(folder)) {
    int width = scene["size"][0], height = scene["size"][1];
    picture_ = Need(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888), "picture");
    renderer_ = Need(SDL_CreateSoftwareRenderer(picture_), "renderer");
    SDL_Color back = Colour(scene["back"]);
    SDL_SetRenderDrawColor(renderer_, back.r, back.g, back.b, 255);
    SDL_RenderClear(renderer_);
    for (const Json& entry : scene["draw"]) entry.contains("text") ? Text(entry) : Drawing(entry);
    SDL_RenderPresent(renderer_);
  }

  void Save(const char* file) {
    if (IMG_SavePNG(picture_, file)) throw std::runtime_error(std::string(file) + ": " + SDL_GetError());
  }

 private:
  void Drawing(const Json& d) {
    const Json& size = d.contains("cut") ? d["natural"] : d["size"];
    SDL_Texture* texture = Load(d["svg"], size[0], size[1]);
    SDL_SetTextureBlendMode(texture, d.value("add", false) ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND);
    SDL_Color tint = Colour(d.value("tint", "#ffffff"));
    SDL_SetTextureColorMod(texture, tint.r, tint.g, tint.b);
    SDL_SetTextureAlphaMod(texture, Uint8(255 * d.value("alpha", 1.0)));
    float w = d["size"][0], h = d["size"][1];
    SDL_FRect place{float(d["at"][0]) - w / 2, float(d["at"][1]) - h / 2, w, h};
    if (d.contains("cut")) return NineParts(texture, d["cut"], place);
    SDL_Rect shown{0, 0, int(w * d.value("share", 1.0)), int(h)};
    place.w = shown.w;
    SDL_RenderCopyExF(renderer_, texture, &shown, &place, d.value("turn", 0.0), nullptr, SDL_FLIP_NONE);
  }

  void NineParts(SDL_Texture* texture, const Json& cut, const SDL_FRect& place) {
    int w, h;
    SDL_QueryTexture(texture, nullptr, nullptr, &w, &h);
    int left = cut[0], top = cut[1], right = cut[2], low = cut[3];
    int from_x[] = {0, left, w - right, w}, from_y[] = {0, top, h - low, h};
    float fit = std::min({1.f, place.w / (left + right), place.h / (top + low)});  // corners shrink evenly
    float to_x[] = {0, left * fit, place.w - right * fit, place.w},
          to_y[] = {0, top * fit, place.h - low * fit, place.h};
    for (int i = 0; i < 3; ++i) {
      for (int j = 0; j < 3; ++j) {
        SDL_Rect from{from_x[i], from_y[j], from_x[i + 1] - from_x[i], from_y[j + 1] - from_y[j]};
        SDL_FRect to{place.x + to_x[i], place.y + to_y[j], to_x[i + 1] - to_x[i], to_y[j + 1] - to_y[j]};
        if (from.w > 0 && from.h > 0) SDL_RenderCopyF(renderer_, texture, &from, &to);
      }
    }
  }

  SDL_Texture* Load(const std::string& name, int width, int height) {
    SDL_Texture*& texture = textures_[name + ' ' + std::to_string(width) + 'x' + std::to_string(height)];
    if (!texture) {
      SDL_RWops* file = Need(SDL_RWFromFile((folder_ / name).c_str(), "rb"), name);
      SDL_Surface* surface = Need(IMG_LoadSizedSVG_RW(file, width, height), name);
      SDL_RWclose(file);
      texture = Need(SDL_CreateTextureFromSurface(renderer_, surface), name);
      SDL_FreeSurface(surface);
    }
    return texture;
  }

  void Text(const Json& d) {
    TTF_Font* font = Need(TTF_OpenFont(d["font"].get<std::string>().c_str(), d["height"]), d["font"]);
    if (int outline = d.value("outline", 0)) Letters(d, font, outline, Colour(d["outlineColour"]));
    Letters(d, font, 0, Colour(d["colour"]));
    TTF_CloseFont(font);
  }

  void Letters(const Json& d, TTF_Font* font, int outline, SDL_Color colour) {
    TTF_SetFontOutline(font, outline);
    SDL_Surface* letters = Need(TTF_RenderUTF8_Blended(font, d["text"].get<std::string>().c_str(), colour), d["text"]);
    SDL_Texture* texture = Need(SDL_CreateTextureFromSurface(renderer_, letters), d["text"]);
    SDL_SetTextureAlphaMod(texture, Uint8(255 * d.value("alpha", 1.0)));
    float w = letters->w, h = letters->h;
    float left = d["align"] == "center" ? w / 2 : d["align"] == "right" ? w - outline : outline;
    SDL_FRect place{float(d["at"][0]) - left, float(d["at"][1]) - h / 2, w, h};
    SDL_RenderCopyF(renderer_, texture, nullptr, &place);
    SDL_DestroyTexture(texture);
    SDL_FreeSurface(letters);
  }

  std::filesystem::path folder_;
  SDL_Surface* picture_;
  SDL_Renderer* renderer_;
  std::map<std::string, SDL_Texture*> textures_;
};

int main(int count, char** words) try {
  if (count != 3) return std::puts("usage: compose SCENE.json PICTURE.png"), 2;
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
  TTF_Init();
  std::filesystem::path scene = words[1];
  Composer(Json::parse(std::ifstream(scene)), scene.parent_path()).Save(words[2]);
} catch (const std::exception& error) {
  return std::puts(error.what()), 1;
}

#pragma once
#include "game/levels/far_post/FarPostLevel.h"

// Other letters each day, from other senders, with other stamps.
class Stamps_LevelRandomizer : public LayoutRandomizer<Post> {
 public:
  SETTINGS(LayoutRandomizer)

  Post Draw(Random& random) override;
  std::vector<Color> BGColorExclusions() const override;

 private:
  const StampsRandomizerData& RngData() const { return *object().Need<FarPostLevel>().RngData; }
  void TellApart(std::vector<Post::Letter>& letters) const;
  void TakeNextRule(Post::Letter& letter) const;
  Post::Letter DrawLetter(Random& random, std::vector<int>& usedStamps) const;
  int DrawStamp(Random& random, const Post::Letter& letter, const std::vector<int>& usedStamps) const;
  LevelRandomizer::Scattered DrawPlace(Random& random) const;
};

#include "game/levels/far_post/Stamps_LevelRandomizer.h"

#include "engine/render/Sprite.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Lists.h"
#include "game/layouts/DrawLegal.h"
#include "game/levels/far_post/EnvelopeSet.h"
#include "game/levels/far_post/StampRows.h"
#include "game/levels/far_post/StampsRandomizerData.h"

REGISTER_COMPONENT(Stamps_LevelRandomizer)
REGISTER_COMPONENT(StampsRandomizerData)

template <class T> static int DrawIndex(Random& random, const std::vector<T>& list) {
  return random.Int(0, static_cast<int>(list.size()));
}

std::vector<Color> Stamps_LevelRandomizer::BGColorExclusions() const { return RngData().BackgroundColorExclusions; }

Post Stamps_LevelRandomizer::Draw(Random& random) {
  SelectLevelColors(random, 0);
  Post post;
  const int count = random.Int(RngData().minimumEnvelopeCount, RngData().maximumEnvelopeCount);
  std::vector<int> usedStamps;
  for (int i = 0; i < count; ++i) post.letters.push_back(DrawLetter(random, usedStamps));
  TellApart(post.letters);
  for (const Post::Letter& letter : post.letters)
    for (std::size_t i = 0; i < letter.removed.size(); ++i) post.stamps.push_back(DrawPlace(random));
  return post;
}

// No two letters look alike, come from the same sender or follow the same rule: the later one takes the next.
void Stamps_LevelRandomizer::TellApart(std::vector<Post::Letter>& letters) const {
  auto useNext = [&](int Post::Letter::* picture, std::size_t count) {
    std::vector<int> used;
    for (Post::Letter& letter : letters) {
      while (used.size() < count && Helpers::Contains(used, letter.*picture))
        letter.*picture = (letter.*picture + 1) % static_cast<int>(count);
      used.push_back(letter.*picture);
    }
  };
  useNext(&Post::Letter::envelope, RngData().Envelopes.size());
  useNext(&Post::Letter::address, RngData().ReturnAddresses.size());
  for (std::size_t i = 1; i < letters.size(); ++i)
    if (letters[i].sequence == letters[i - 1].sequence) TakeNextRule(letters[i]);
}

// Of each design, the same stamp has come off as before: the first of them, say.
static Post::Letter WithRule(const std::string& rule, Post::Letter letter) {
  for (std::size_t i = 0; i < letter.removed.size(); ++i) {
    const char design = static_cast<char>('A' + i);
    auto earlier = std::count(letter.sequence.begin(), letter.sequence.begin() + letter.removed[i], design);
    std::size_t place = rule.find(design);
    for (std::size_t next = place; earlier >= 0 && next != rule.npos; --earlier) {
      place = next;
      next = rule.find(design, place + 1);
    }
    letter.removed[i] = static_cast<int>(place);
  }
  letter.sequence = rule;
  return letter;
}

// The next one with as many designs by which the row can't be read as it was.
void Stamps_LevelRandomizer::TakeNextRule(Post::Letter& letter) const {
  const std::vector<std::string>& rules = RngData().LegalSequences;
  const int drawn = Helpers::IndexOf(rules, letter.sequence);
  for (std::size_t i = 1; i < rules.size(); ++i) {
    const std::string& rule = rules[(drawn + i) % rules.size()];
    if (std::ranges::max(rule) != std::ranges::max(letter.sequence)) continue;
    const Post::Letter other = WithRule(rule, letter);
    if (!StampRows::CalcLegalAnswers(rule, other.removed, {letter.sequence}).empty()) continue;
    letter = other;
    return;
  }
}

Post::Letter Stamps_LevelRandomizer::DrawLetter(Random& random, std::vector<int>& usedStamps) const {
  Post::Letter letter{.sequence = Extensions::RandomElement(random, RngData().LegalSequences),
                      .envelope = DrawIndex(random, RngData().Envelopes)};
  std::vector<std::vector<int>> places;  // of A, B and so on
  for (int place = 0; place < static_cast<int>(letter.sequence.size()); ++place) {
    const std::size_t stamp = letter.sequence[place] - 'A';
    if (stamp == places.size()) {
      places.emplace_back();
      letter.designs.push_back(DrawStamp(random, letter, usedStamps));
      usedStamps.push_back(letter.designs.back());
    }
    places.at(stamp).push_back(place);
  }
  for (const std::vector<int>& of : places) letter.removed.push_back(Extensions::RandomElement(random, of));
  letter.address = DrawIndex(random, RngData().ReturnAddresses);
  letter.lies = DrawPlace(random);
  return letter;
}

// One that no row has yet, and that leaves room for the others, which may be as wide as the first of all.
int Stamps_LevelRandomizer::DrawStamp(Random& random, const Post::Letter& letter,
                                      const std::vector<int>& usedStamps) const {
  const std::vector<StampsRandomizerData::StampData>& stamps = RngData().Stamps;
  const EnvelopeSet& envelope = RngData().EnvelopeSetPrefab->Need<EnvelopeSet>();
  auto width = [&](int stamp) { return stamps.at(stamp).Image->Units().x; };
  auto isLegal = [&](int drawn) {
    float row = 0;
    for (const char name : letter.sequence) {
      const std::size_t stamp = name - 'A';
      row += envelope.StampSeperationDist + (stamp < letter.designs.size()    ? width(letter.designs[stamp])
                                             : stamp == letter.designs.size() ? width(drawn)
                                                                              : width(0));
    }
    return !Helpers::Contains(usedStamps, drawn) &&
           envelope.HasSufficientSpace(RngData().Envelopes.at(letter.envelope)->Units().x, row);
  };
  return DrawLegal("stamp for a letter", [&] { return DrawIndex(random, stamps); }, isLegal);
}

LevelRandomizer::Scattered Stamps_LevelRandomizer::DrawPlace(Random& random) const {
  const float x = Extensions::RandomRange(random, RngData().placeableAreaX);
  const float y = Extensions::RandomRange(random, RngData().placeableAreaY);
  return {{x, y}, Extensions::RandomRange(random, RngData().StartTiltRange)};
}

#pragma once
#include <memory>

#include "engine/core/Settings.h"
#include "engine/core/TypeName.h"

class Menu;
struct ComponentClass;
struct MenuData;

// The screens of the game.
ENUM(GameStateType, None, Title, Menu, Levels, Hint, Settings, Game, Intro, Credits, RuzirEdoz, Replay, DLCLevels,
     Retry, Archive, GameplayModal)

// What a change of state hands over. Each kind of state may have its own.
struct GameStateData {
  explicit GameStateData(float delay = 0) : Delay(delay) {}
  virtual ~GameStateData() = default;

  float Delay;  // seconds of real time until a menu opens; where play is involved, the menu transition decides
};

// One screen, made anew for each request. It tells the game manager what to show or start.
class GameState {
 public:
  virtual ~GameState() = default;
  std::string Name() const { return TypeName(typeid(*this)); }  // for messages
  const std::shared_ptr<GameStateData>& StateData() const { return m_stateData; }

  virtual int GetLevelIndex() const { return 0; }          // of the level to start; 0 is the stored one
  virtual int RandomSeed() const { return -1; }            // for that level; -1 is none
  virtual bool ShouldQueueMusic() const { return false; }  // a menu shown in it may queue its music
  virtual bool IsPlayingState() const { return false; }    // game time runs and the hand acts on the level
  virtual bool InvokeLevelStart() const { return false; }  // it starts a level in place of opening a menu
  virtual ::GameStateType GameStateType() const = 0;
  virtual std::shared_ptr<::MenuData> MenuData() const { return nullptr; }  // what its menu opens with
  virtual const ComponentClass* GetMenuType() const { return nullptr; }     // of the menu that it shows
  virtual void Init(std::shared_ptr<GameStateData> stateData) { m_stateData = std::move(stateData); }
  virtual std::shared_ptr<GameState> ContextualState() const { return nullptr; }  // to enter in its place

 protected:
  // The data as its own kind; none without data. Another kind is a mistake of the caller, and logged.
  template <class Data> Data* DataAs() const {
    auto* data = dynamic_cast<Data*>(m_stateData.get());
    if (m_stateData && !data) ReportWrongData();
    return data;
  }

 private:
  void ReportWrongData() const;

  std::shared_ptr<GameStateData> m_stateData;
};

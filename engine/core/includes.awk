# Part of the build: a file that includes one from a higher floor of the house is an error like one of the compiler's. So
# what lies below can be read, tested and changed without what stands on it.
#   awk -f engine/core/includes.awk [FILES]    all of the engine and the game, if none are named

# The floors from the ground up, with a comma between them. A folder looks at all floors below its own, and at those that
# are joined to it by a +. A new folder gets its place here.
BEGIN {
  build("engine", "core+maths, content+render+text, animation audio input physics, ui, platform")
  build("game", "events helpers, answers+audio+behaviours+daily+flow+input+interludes+layouts+menus+objects+services" \
                ", mechanics, levels, developer, main.cpp")
  if (ARGC == 1)
    while (("find engine game -name '*.h' -o -name '*.cpp'" | getline file) > 0) ARGV[ARGC++] = file
}
function build(part, plan,    floors, rooms, folders, i, j, k) {
  for (i = 1; i <= split(plan, floors, ", "); i++) {
    height++
    for (j = 1; j <= split(floors[i], rooms, " "); j++)
      for (k = 1; k <= split(rooms[j], folders, "+"); k++) {
        floorOf[part "/" folders[k]] = height
        roomOf[part "/" folders[k]] = height " " j
      }
  }
}
function folderOf(path,    parts) {
  split(path, parts, "/")
  return parts[1] "/" parts[2]
}
function wrong(what) {
  print FILENAME ":" FNR ": error: " what " (engine/core/includes.awk)"
  hasFailed = 1
}

FNR == 1 && !(folderOf(FILENAME) in floorOf) { wrong(folderOf(FILENAME) " has no floor yet") }
/^#include "[a-z]+\// {
  split($0, quoted, "\"")
  from = folderOf(FILENAME)
  to = folderOf(quoted[2])
  if (floorOf[to] < floorOf[from] && floorOf[to] || roomOf[to] == roomOf[from]) next
  wrong(from " must not include " to ", which is on no floor below it")
}

END { exit hasFailed }

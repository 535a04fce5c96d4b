# Part of the build: a hook that forgets what its base does is an error like one of the compiler's. That goes for the
# hooks of Component and for every function that says (extend). Whoever means to take the base's place writes (replaces)
# behind the declaration. Two components of one name are an error, too: the program couldn't tell where they are.
#   awk -f engine/core/hooks.awk [FILES]    all of the engine, the game and the tests, if none are named
# It reads code as clang-format lays it out.

BEGIN {
  if (ARGC == 1)
    while (("find engine game tests -name '*.h' -o -name '*.cpp'" | getline file) > 0) ARGV[ARGC++] = file
}

# The word that ends where the pattern begins.
function wordBefore(pattern, text) {
  sub(pattern ".*", "", text)
  sub(/.*[^A-Za-z0-9_]/, "", text)
  return text
}
function indentOf(line) { match(line, /^ */); return RLENGTH }

# Notes each base whose function of the same name is called: DragObject for DragObject::Enabled().
function readBody(text) {
  while (match(text, "[A-Za-z0-9_]+::" name "\\(")) {
    calls[class, name, wordBefore("::", substr(text, RSTART))] = 1
    text = substr(text, RSTART + RLENGTH)
  }
}
function beginBody(line) {
  readBody(substr(line, index(line, "{")))
  end = line ~ /}$/ ? "" : sprintf("%" indentOf(line) "s}", "")
}

FNR == 1 { depth = 0; end = "" }
end != "" { if (index($0, end) == 1) end = ""; else readBody($0); next }
{  # what a declaration is told in: behind it, or in lines of their own above it
  comment = (isAbove ? comment : "") (index($0, "//") ? substr($0, index($0, "//")) : "")
  isAbove = /^ *\/\//
  sub(/ *\/\/.*/, "")
}

/^ *(class|struct) [A-Za-z0-9_]+( final)?( :.*| {)$/ {  # a class begins
  classes[++depth] = $2
  indents[depth] = indentOf($0)
  if (sub(/.* : (public )?/, "")) base[classes[depth]] = wordBefore("([^A-Za-z0-9_]|$)", $0)
  next
}
depth && /^ *}.*;$/ && indentOf($0) == indents[depth] { depth--; next }

depth && /\(.*[;}{]$/ && /^ *virtual | override/ {  # declared in it, perhaps with its body
  class = classes[depth]
  name = wordBefore("\\(", $0)
  place[class, name] = FILENAME ":" FNR
  if (comment ~ /\(extend\)/) mustExtend[class, name] = 1
  if (comment ~ /\(replaces\)/) mayReplace[class, name] = 1
  if (/{}$/) isEmpty[class, name] = 1
  else if (/{/) beginBody($0)
}

/^[A-Za-z].*::.*\(.*{/ {  # defined outside
  name = wordBefore("\\(", $0)
  class = wordBefore("::" name "\\(", $0)
  beginBody($0)
}

/^REGISTER_COMPONENT\(/ {
  name = wordBefore("\\)", $0)
  if (name in registered) {
    print FILENAME ":" FNR ": error: there is another component " name " in " registered[name]
    hasFailed = 1
  }
  registered[name] = FILENAME
}

END {
  for (hook in place) {
    split(hook, parts, SUBSEP)
    class = parts[1]
    name = parts[2]
    above = class
    isCalled = 0
    do {
      above = base[above]
      isCalled += (class, name, above) in calls
    } while (above && !((above, name) in place))
    if (!above || isCalled || (above, name) in isEmpty || (class, name) in mayReplace) continue
    isHook = ("Component", name) in place
    for (root = above; root; root = base[root]) isHook += (root, name) in mustExtend
    if (!isHook) continue
    print place[hook] ": error: " class "::" name " forgets what " above "::" name " does: call that, or write" \
          " (replaces) behind this declaration if it is meant so"
    hasFailed = 1
  }
  exit hasFailed
}

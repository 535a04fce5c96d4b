# Reads the paths of drawings, and prints what they say about themselves, as the game takes it: one line of JSON with
#   "levels/radio/clock_pendulum": { "pivot": [0.5, 0.97] }
# for data-pivot="60 14" on a drawing's first line. What isn't made of numbers goes along, for the game to complain.
function attribute(line, name) {
  return match(line, " " name "=\"[^\"]*\"") ? substr(line, RSTART + length(name) + 3, RLENGTH - length(name) - 4) : ""
}
function in_json(values, count,   i, list) {
  for (i = 1; i <= count; i++) {
    if (values[i] !~ /^-?[0-9]+(\.[0-9]+)?$/) {
      gsub(/[\\"]/, "", values[i])
      values[i] = "\"" values[i] "\""
    }
    list = list (i > 1 ? ", " : "") values[i]
  }
  return count == 1 ? list : "[" list "]"
}
BEGIN { printf "{" }
{
  line = ""
  getline line < $0
  close($0)
  if (line !~ / data-/) next
  name = $0
  sub(/.*\/content\//, "", name)
  sub(/pictures\//, "", name)
  sub(/\.svg$/, "", name)
  shown = attribute(line, "viewBox")
  if (!shown) shown = "0 0 " attribute(line, "width") " " attribute(line, "height")
  split(shown, box, " ")
  printf "%s \"%s\": {", comma, name
  for (inner = ""; match(line, / data-[^= ]*="[^"]*"/); inner = ",") {
    said = substr(line, RSTART + 6, RLENGTH - 7)
    line = substr(line, RSTART + RLENGTH)
    key = substr(said, 1, index(said, "=") - 1)
    count = split(substr(said, length(key) + 3), values, " ")
    if (key == "pivot" && in_json(values, count) !~ /"/ && count == 2) {  # from a point in the drawing to a fraction
      values[1] = sprintf("%.5f", (values[1] - box[1]) / box[3])
      values[2] = sprintf("%.5f", 1 - (values[2] - box[2]) / box[4])
    }
    printf "%s \"%s\": %s", inner, key, in_json(values, count)
  }
  printf " }"
  comma = ","
}
END { print " }" }

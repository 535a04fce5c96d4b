# Prints a drawing with what it includes put in, each from the drawing's own folder, or the nearest one around that.
function put_in(file,   line, name) {
  while ((getline line < file) > 0) {
    while (match(line, /<xi:include href="[^"]*"\/>/)) {
      name = substr(line, RSTART + 18, RLENGTH - 21)
      printf "%s", substr(line, 1, RSTART - 1)
      line = substr(line, RSTART + RLENGTH)
      put_in(nearest(name))
    }
    print line
  }
  close(file)
}
function nearest(name,   folder) {
  folder = own
  while (!is_file(folder "pictures/" name) && folder ~ /\/content\/./) sub(/[^\/]*\/$/, "", folder)
  return folder "pictures/" name
}
function is_file(name,   line, isThere) {
  isThere = (getline line < name) >= 0
  close(name)
  return isThere
}
BEGIN {
  own = ARGV[1]
  sub(/pictures\/[^\/]*$/, "", own)
  put_in(ARGV[1])
}

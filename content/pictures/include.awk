# Prints a drawing with what it includes put in, each from the drawing's own folder, or else from the shared one.
function put_in(file,   line, name) {
  while ((getline line < file) > 0) {
    while (match(line, /<xi:include href="[^"]*"\/>/)) {
      name = substr(line, RSTART + 18, RLENGTH - 21)
      printf "%s", substr(line, 1, RSTART - 1)
      line = substr(line, RSTART + RLENGTH)
      put_in((is_file(own name) ? own : shared) name)
    }
    print line
  }
  close(file)
}
function is_file(name,   line, isThere) {
  isThere = (getline line < name) >= 0
  close(name)
  return isThere
}
BEGIN {
  own = shared = ARGV[1]
  sub(/[^\/]*$/, "", own)
  sub(/\/content\/.*/, "/content/pictures/", shared)
  put_in(ARGV[1])
}

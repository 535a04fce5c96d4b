#!/bin/sh
# Draws pictures side by side into build/preview.png, as large as on a screen of 1080 lines and with the game's shadows.
#   content/pictures/preview.sh [NAMES...]     these, such as match or 'cat_*', or everything but the backgrounds
set -eu
cd "$(dirname "$0")/../.."
. ./setup.sh
build build pictures

[ $# -gt 0 ] || set -- '*'
sheet=build/pictures/preview.svg # beside the pictures, since an SVG may not read from elsewhere
trap 'rm -f "$sheet" build/preview.png.d' EXIT
drawings=$(for name in "$@"; do
  find content -name "$name.svg" | grep . || fail "There is no drawing $name.svg."
done)
[ "$*" != '*' ] || drawings=$(printf '%s\n' "$drawings" | grep -vE '/(bg_[^/]*|kit|rooms|cat|doodle_[^/]*)\.svg$')
for drawing in $drawings; do
  name=$(echo "$drawing" | sed 's|^content/||; s|pictures/||; s|\.svg$||') # as it lies in build/pictures
  sed -n "1s|.*width=\"\([0-9.]*\)\" height=\"\([0-9.]*\)\".*|$name \1 \2|p" "$drawing"
done | sort -n -k 3 | awk '
  x + $2 > 1740 { x = 0; y += rowHeight + 16; rowHeight = 0 }
  {
    images = images sprintf("<image href=\"%s.png\" x=\"%g\" y=\"%g\" width=\"%g\" height=\"%g\"/>\n", $1, x + 20, y + 16, $2, $3)
    x += $2 + 22
    if ($3 > rowHeight) rowHeight = $3
  }
  END {
    height = y + rowHeight + 40
    print "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"" 1778 * .75 "\" height=\"" height * .75 "\" viewBox=\"0 0 1778 " height "\">"
    print "<filter id=\"shadow\" x=\"0\" y=\"0\" width=\"1\" height=\"1\" color-interpolation-filters=\"sRGB\">"
    print "<feOffset in=\"SourceAlpha\" dx=\"8\" dy=\"8\"/><feComponentTransfer result=\"s\"><feFuncA type=\"linear\" slope=\".2\"/>"
    print "</feComponentTransfer><feMerge><feMergeNode in=\"s\"/><feMergeNode in=\"SourceGraphic\"/></feMerge></filter>"
    print "<rect width=\"1778\" height=\"" height "\" fill=\"#cddad6\"/><g filter=\"url(#shadow)\">" images "</g></svg>"
  }' >"$sheet"
build/draw "$sheet" build/preview.png
echo "build/preview.png"

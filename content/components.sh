#!/bin/sh
# Lists the components that a level can be made of, with what their headers say first.
#   content/components.sh           all of them
#   content/components.sh hangs     those with a word that begins so
set -eu
cd "$(dirname "$0")/.."
grep -rhoE '^REGISTER_COMPONENT\(\w+' --include='*.cpp' engine game | sed 's/.*(//' |
  awk -v word="${1-}" '
    FILENAME == "-" { registered[$1]; next }
    FNR == 1 { said = "" }
    /^\/\/ / { said = said substr($0, 3); next }
    /^class / && $2 in registered {
      line = $2 " (" FILENAME "):" said
      if (tolower(line) ~ "(^|[^a-z])" tolower(word)) print line
    }
    { said = "" }
  ' - $(find engine game -name '*.h' | sort)

#!/bin/sh
# Lists the components that a level can be made of, with what their headers say first. "Unused" are those that no file of
# content names: they are bases of others, are added by code, or wait for their first level.
#   content/components.sh           all of them
#   content/components.sh hangs     those with a word that begins so
#   content/components.sh unused
set -eu
cd "$(dirname "$0")/.."
{
  grep -rhoE '"\w+": *[{[]' --include='*.json' content | sed 's/^"\(.*\)".*/named \1/' | sort -u
  grep -rhoE '^REGISTER_COMPONENT\(\w+' --include='*.cpp' engine game | sed 's/.*(/registered /'
} | awk -v word="${1-}" '
    FILENAME == "-" { known[$1, $2]; next }
    FNR == 1 { said = "" }
    /^\/\/ / { said = said substr($0, 3); next }
    /^class / && ("registered", $2) in known {
      line = $2 " (" FILENAME ((("named", $2) in known) ? "" : ", unused") "):" said
      if (tolower(line) ~ "(^|[^a-z])" tolower(word)) print line
    }
    { said = "" }
  ' - $(find engine game -name '*.h' | sort)

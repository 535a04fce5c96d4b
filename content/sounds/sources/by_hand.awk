# From and to midicsv's lines: guitar, harp and an old music box ring on until the chord may change, or until the same string
# is needed for a neighbouring note. No two notes are struck quite alike, though each pass of the loop is. Wants loop and
# chord, in ticks, and wow: by how many cents all of it wavers, once in two beats, as on a record.
BEGIN { FS = OFS = ", " }
function wobble(a, b, most) { return int(((a * 7919 + b * 104729 + $1 * 1299709) % 1000 / 999 - .5) * 2 * most) }
function damp(pitch, tick) { print $1, tick, "Note_off_c", channel[$1], pitch, 0; delete until[pitch] }
$3 == "Program_c" && wow { for (t = 0; t < 3 * loop; t += 40) print $1, t, "Pitch_bend_c", $4, int(8192.5 + wow * 40.96 * sin(t * 3.14159265 / 480)) }
$3 == "Program_c" && ($5 == 24 || $5 == 46 || wow && $5 == 10) { channel[$1] = $4 }
$1 in channel {
  for (pitch in until)
    if ($2 >= until[pitch] || $3 == "End_track") damp(pitch, until[pitch])
    else if ($3 == "Note_on_c" && (pitch - $5) ^ 2 <= 4) damp(pitch, $2)
  if ($3 == "Note_off_c") { until[$5] = chord * int(($2 + chord - 1) / chord); next }
}
$3 == "Note_on_c" {
  at = $2 % loop
  $2 += 8 + wobble(at, $5, 7)
  $6 += wobble($5, at, 6)
  if ($6 > 127) $6 = 127
}
{ print }

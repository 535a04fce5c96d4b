#pragma once

// What moves about by itself whenever the hand has let go of it, such as a fly.
struct NeverRests {};

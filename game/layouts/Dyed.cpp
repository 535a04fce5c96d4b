#include "engine/render/Shader.h"

// What is drawn in steel takes on an ink, such as one of the day's palette: its light tone goes towards milk, its deep
// one towards black.
static const Shader s_dyed("Dyed", "", R"(
    vec4 drawn = texture(_MainTex, spot);
    if (drawn.a == 0.0 || tint.a == 0.0) return vec4(0.0);
    const vec3 milk = vec3(0.992, 0.957, 0.89), black = vec3(0.231, 0.169, 0.251);
    const float steel = 0.7;
    float light = dot(drawn.rgb / drawn.a, vec3(0.3, 0.59, 0.11));
    vec3 ink = tint.rgb / tint.a;
    vec3 dyed = light < steel ? mix(black, ink, clamp((light - 0.19) / (steel - 0.19), 0.0, 1.0))
                              : mix(ink, milk, clamp((light - steel) / (0.96 - steel), 0.0, 1.0));
    return vec4(dyed, 1.0) * drawn.a * tint.a;)");

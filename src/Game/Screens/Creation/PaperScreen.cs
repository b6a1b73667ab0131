/*
 * Assembles the backdrop of a creature from three layers added back to front: a disc drawn by a
 * shader, a painted frame and a painted podium. AddTo is the entry point and returns the disc's
 * material, which is the caller's means of changing the colour later. PaintFrame and PaintPodium
 * work from the area they are given, but their margins and step sizes are fixed numbers that suit
 * the sizes set in AddTo.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Creation;

/// <summary>
/// The round paper screen behind a new creature, with a podium in front. Its colour shows the rarity of the trait that
/// is revealed.
/// </summary>
static class PaperScreen
{
    const float Radius = 338;

    /// <summary>
    /// The centre stays white for every rarity, because the near colour only blends in from reach 0
    /// to 0.5 and the far colour from 0.35 to 1.05. Values between 0 and 1 give a partial tint: at
    /// _Rarevalue 0.5 the red of near is halfway between 0.97 and 0.62, about 0.8. The grid lines
    /// fall where at * 1.2 is half a unit from a whole number, the first ones at about 0.42 from
    /// the centre.
    /// </summary>
    static readonly Shader PaperShader = new("Paper Moon", """
        uniform float _Rarevalue;
        uniform float _Epicvalue;
        uniform float _Legendaryvalue;

        vec4 shade() {
            vec2 at = uv * 2.0 - 1.0;
            float reach = length(at);
            vec3 near = vec3(0.97, 0.98, 0.72);
            vec3 far = vec3(0.45, 0.74, 0.42);
            near = mix(near, vec3(0.62, 0.88, 1.0), _Rarevalue);
            far = mix(far, vec3(0.16, 0.44, 0.88), _Rarevalue);
            near = mix(near, vec3(0.93, 0.74, 1.0), _Epicvalue);
            far = mix(far, vec3(0.48, 0.22, 0.80), _Epicvalue);
            near = mix(near, vec3(1.0, 0.88, 0.42), _Legendaryvalue);
            far = mix(far, vec3(0.94, 0.42, 0.14), _Legendaryvalue);
            vec3 light = mix(mix(vec3(1.0), near, smoothstep(0.0, 0.5, reach)), far, smoothstep(0.35, 1.05, reach));
            float turn = atan(at.y, at.x) * 9.0 + _Time * 0.3;
            light += (1.0 - reach * 0.7) * 0.3 * smoothstep(-0.1, 0.3, sin(turn));
            vec2 bars = abs(fract(at * 1.2) - 0.5);
            light = mix(light, far * 0.8, 0.22 * smoothstep(0.014, 0.006, min(bars.x, bars.y)));
            light *= 1.0 - 0.35 * smoothstep(0.86, 1.0, reach);
            return vec4(light, 1.0) * smoothstep(1.0, 0.99, reach);
        }
        """);

    /// <summary>
    /// Adds the screen and returns its material. A rarity's colour appears when its value rises from 0 to 1.
    /// </summary>
    public static Material AddTo(SceneObject parent)
    {
        var material = new Material("Paper Moon", PaperShader) { Blend = SurfaceBlend.Transparent, IsTwoSided = true };
        foreach (var property in (ReadOnlySpan<string>)["_Rarevalue", "_Epicvalue", "_Legendaryvalue"])
            material.Set(property, 0f);
        var paper = parent.AddArea("Moon");
        paper.Place(new(0.5f), default, new(Radius * 2), new(0.5f));
        // The disc ignores raycasts so that it doesn't catch input meant for other widgets.
        paper.Object.Add<RawImage>(image => (image.Material, image.IsRaycastTarget) = (material, false));
        parent.AddCustomPainting(PaintFrame, 60, "Frame").Area.Place(new(0.5f), default, new(Radius * 2), new(0.5f));
        // The podium's centre is 343 below the disc's and it is 256 high, so it spans 215 to 471
        // below and crosses the disc's lower edge at 338.
        parent.AddCustomPainting(PaintPodium, 30, "Podium").Area.Place(new(0.5f), new(0, -343),
            new(500, 256), new(0.5f));
        return material;
    }

    static void PaintFrame(SKCanvas canvas, SKRect area)
    {
        using var rim = Skia.Circle(area.MidX, area.MidY, area.Width / 2 + 12);
        // Painted from wide to narrow, as a wider stroke drawn later would hide the ones beneath
        // it.
        canvas.Stroke(rim, Skia.Ink, 44);
        canvas.Stroke(rim, Skia.Hex("#8A3E40"), 32);
        canvas.Stroke(rim, Skia.Hex("#C8744E"), 20);
        canvas.Stroke(rim, Skia.Hex("#F0AC74"), 4);
        for (var i = 0; i < 12; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 12 + 0.26f);
            // Places the rivet on the rim's centre line. With a radius of 338 + 12 = 350, the
            // first one lies about 338 across and 90 down from the centre.
            canvas.DrawRivet(area.MidX + cosine * (area.Width / 2 + 12), area.MidY + sine * (area.Width / 2 + 12), 8);
        }
    }

    static void PaintPodium(SKCanvas canvas, SKRect area)
    {
        PaintStep(area.Top + 56, area.Width / 2, 66, 62, "#B0584C", "#7A3244");
        // Drawn second to stand on the lower step, 56 higher and 12 narrower on each side.
        PaintStep(area.Top, area.Width / 2 - 12, 62, 40, "#F0B45A", "#C0703A");
        // The mat covers 4 to 100 of the upper face's 0 to 124, which leaves a wider border in
        // front than behind.
        using var mat = Oval(area.Top + 4, area.Width / 2 - 42, 48);
        canvas.Fill(mat, Skia.Hex("#A8E070"), Skia.Hex("#74C250"));

        void PaintStep(float top, float halfWidth, float halfDepth, float height, string topColor, string bottomColor)
        {
            using var sideFace = Skia.Path(path =>
            {
                path.MoveTo(area.MidX - halfWidth, top + halfDepth);
                // The arc's oval is the top oval moved down by height, so the straight sides are
                // exactly height long and the front edge runs parallel to the top face.
                path.ArcTo(new SKRect(area.MidX - halfWidth, top + height, area.MidX + halfWidth,
                    top + height + halfDepth * 2), 180, -180, false);
                path.LineTo(area.MidX + halfWidth, top + halfDepth);
                path.Close();
            });
            using var topFace = Oval(top, halfWidth, halfDepth);
            canvas.Stroke(sideFace, Skia.Ink, 12);
            canvas.Stroke(topFace, Skia.Ink, 12);
            canvas.Fill(sideFace, Skia.Hex(topColor).Darken(0.2f), Skia.Hex(bottomColor));
            // Filled last, since the top face has to cover the upper part of the side face.
            canvas.Fill(topFace, Skia.Hex(topColor).Lighten(0.3f), Skia.Hex(topColor));
        }

        SKPath Oval(float top, float halfWidth, float halfDepth) =>
            Skia.Path(
                path =>
                    path.AddOval(new SKRect(area.MidX - halfWidth, top, area.MidX + halfWidth, top + halfDepth * 2)));
    }
}

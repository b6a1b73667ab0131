/*
 * Builds a shaded paper disc, a riveted frame around it and a podium that overlaps its lower edge,
 * all under one parent. AddAndGetMaterial places the three and returns the disc's material,
 * through which the caller blends in a rarity's colours by raising its uniform from 0 to 1. The
 * frame and the podium are painted by Skia callbacks and don't react to that material. The
 * podium's position is a fixed number, so it doesn't follow a change of Radius.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Creation;

/// <summary>A round paper backdrop for a new Korvu, with a podium in front.</summary>
static class PaperBackdrop
{
    const float Radius = 338;

    /// <summary>
    /// The point runs from -1 to 1 across the disc, so radius is 1 at the edge. The tints are mixed
    /// in turn, and where several uniforms are 1 the last one, legendary, covers the others. The
    /// factor 9 on the angle makes nine rays, which turn slowly with _Time. The final factor scales
    /// colour and alpha together, so the edge fades out without a dark or bright fringe.
    /// </summary>
    static readonly Shader PaperShader = new("Paper Backdrop", """
        uniform float _Rarevalue;
        uniform float _Epicvalue;
        uniform float _Legendaryvalue;

        vec4 shade() {
            vec2 point = uv * 2.0 - 1.0;
            float radius = length(point);
            vec3 innerColor = vec3(0.97, 0.98, 0.72);
            vec3 outerColor = vec3(0.45, 0.74, 0.42);
            innerColor = mix(innerColor, vec3(0.62, 0.88, 1.0), _Rarevalue);
            outerColor = mix(outerColor, vec3(0.16, 0.44, 0.88), _Rarevalue);
            innerColor = mix(innerColor, vec3(0.93, 0.74, 1.0), _Epicvalue);
            outerColor = mix(outerColor, vec3(0.48, 0.22, 0.80), _Epicvalue);
            innerColor = mix(innerColor, vec3(1.0, 0.88, 0.42), _Legendaryvalue);
            outerColor = mix(outerColor, vec3(0.94, 0.42, 0.14), _Legendaryvalue);
            vec3 color = mix(vec3(1.0), innerColor, smoothstep(0.0, 0.5, radius));
            color = mix(color, outerColor, smoothstep(0.35, 1.05, radius));
            float rayAngle = atan(point.y, point.x) * 9.0 + _Time * 0.3;
            color += (1.0 - radius * 0.7) * 0.3 * smoothstep(-0.1, 0.3, sin(rayAngle));
            vec2 gridDistance = abs(fract(point * 1.2) - 0.5);
            float grid = smoothstep(0.014, 0.006, min(gridDistance.x, gridDistance.y));
            color = mix(color, outerColor * 0.8, 0.22 * grid);
            float rimShadow = smoothstep(0.86, 1.0, radius);
            color *= 1.0 - 0.35 * rimShadow;
            return vec4(color, 1.0) * smoothstep(1.0, 0.99, radius);
        }
        """);

    /// <summary>Returns the paper's material, whose uniforms tint the paper by rarity.</summary>
    public static Material AddAndGetMaterial(SceneObject parent)
    {
        var material = new Material("Paper Backdrop", PaperShader)
        {
            Blend = SurfaceBlend.Transparent, IsTwoSided = true,
        };
        // Starts the paper in its untinted yellow and green.
        foreach (var uniform in (ReadOnlySpan<string>)["_Rarevalue", "_Epicvalue", "_Legendaryvalue"])
            material.Set(uniform, 0f);
        var paper = parent.AddArea("Paper");
        paper.Place(anchor: new(0.5f), position: default, size: new(Radius * 2), pivot: new(0.5f));
        paper.Object.Add<RawImage>(image => (image.Material, image.IsRaycastTarget) = (material, false));
        // The rim's centre line lies 12 outside the disc and its widest stroke adds 22, so the
        // frame reaches 34 past its area. The overhang of 60 leaves room for that.
        var frame = parent.AddCustomPainting(PaintFrame, overhang: 60, "Frame");
        frame.Area.Place(anchor: new(0.5f), position: default, size: new(Radius * 2), pivot: new(0.5f));
        var podium = parent.AddCustomPainting(PaintPodium, overhang: 30, "Podium");
        podium.Area.Place(anchor: new(0.5f), position: new(0, -343), size: new(500, 256), pivot: new(0.5f));
        return material;
    }

    static void PaintFrame(SKCanvas canvas, SKRect area)
    {
        var radius = area.Width / 2 + 12;
        using var rim = Skia.Circle(area.MidX, area.MidY, radius);
        // The strokes share a centre line and get narrower, so the order matters: each leaves a
        // border of the one before, 6, 6 and then 8 wide on either side.
        canvas.Stroke(rim, Skia.Ink, 44);
        canvas.Stroke(rim, Skia.Hex("#8A3E40"), 32);
        canvas.Stroke(rim, Skia.Hex("#C8744E"), 20);
        canvas.Stroke(rim, Skia.Hex("#F0AC74"), 4);
        for (var i = 0; i < 12; i++)
        {
            // Rivets sit 30 degrees apart. The offset of 0.26 radians, about 15 degrees, keeps
            // them off the topmost, lowest and outermost points.
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 12 + 0.26f);
            canvas.DrawRivet(area.MidX + cosine * radius, area.MidY + sine * radius);
        }
    }

    static void PaintPodium(SKCanvas canvas, SKRect area)
    {
        // The lower step comes first so that the upper one covers its back. It ends at 56 + 62 + 2
        // * 66 = 250, just inside the area's height of 256.
        PaintStep(area.Top + 56, halfWidth: area.Width / 2, halfDepth: 66, height: 62, "#B0584C", "#7A3244");
        PaintStep(area.Top, halfWidth: area.Width / 2 - 12, halfDepth: 62, height: 40, "#F0B45A", "#C0703A");
        using var carpet = CreateOval(area.Top + 4, halfWidth: area.Width / 2 - 42, halfDepth: 48);
        canvas.FillWithGradient(carpet, Skia.Hex("#A8E070"), Skia.Hex("#74C250"));

        void PaintStep(float top, float halfWidth, float halfDepth, float height, string topColor, string bottomColor)
        {
            using var sideFace = Skia.Path(path =>
            {
                path.MoveTo(area.MidX - halfWidth, top + halfDepth);
                // Skia measures angles clockwise from the right, so a sweep of -180 from 180 runs
                // along the lower half of the oval to the right side. A positive sweep would bulge
                // upwards.
                path.ArcTo(new SKRect(area.MidX - halfWidth, top + height, area.MidX + halfWidth,
                    top + height + halfDepth * 2), 180, -180, false);
                path.LineTo(area.MidX + halfWidth, top + halfDepth);
                path.Close();
            });
            using var topFace = CreateOval(top, halfWidth, halfDepth);
            // Both outlines are drawn before the fills, which cover their inner halves and the
            // side's straight upper edge. About 6 of the 12 stays visible around the step.
            canvas.Stroke(sideFace, Skia.Ink, 12);
            canvas.Stroke(topFace, Skia.Ink, 12);
            canvas.FillWithGradient(sideFace, Skia.Hex(topColor).Darken(0.2f), Skia.Hex(bottomColor));
            canvas.FillWithGradient(topFace, Skia.Hex(topColor).Lighten(0.3f), Skia.Hex(topColor));
        }

        SKPath CreateOval(float top, float halfWidth, float halfDepth) => Skia.Path(path =>
            path.AddOval(new SKRect(area.MidX - halfWidth, top, area.MidX + halfWidth, top + halfDepth * 2)));
    }
}

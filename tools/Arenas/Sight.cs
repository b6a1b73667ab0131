using System.Globalization;

namespace Korvu.Arenas;

/// <summary>What all painting code shares: colours, the camera, and the outline of the table.</summary>
static class Sight
{
    /// <summary>
    /// The edges of the picture, in pixels of a screen of 1920 x 1080. It is larger than the screen, for screens of
    /// other shapes and for a camera that shakes.
    /// </summary>
    public const int Left = -320, Top = -260, Right = 2240, Bottom = 1340;

    public static readonly SKRect Area = new(Left, Top, Right, Bottom);

    const float Pitch = 27 * MathF.PI / 180, Back = 18.9f, Zoom = 1883.2f;

    public static readonly Vector3 Eye = new(0, Back * MathF.Sin(Pitch), -3 - Back * MathF.Cos(Pitch));

    public static readonly Vector3 EyeAngles = new(27, 0, 0);

    /// <summary>The vertical field of view for the whole picture, in degrees.</summary>
    public static float FieldOfView => 2 * MathF.Atan((Bottom - Top) / 2f / Zoom) * 180 / MathF.PI;

    /// <summary>"#RRGGBB", or "#RRGGBB/40" for 40 percent of it.</summary>
    public static SKColor P(string text)
    {
        var parts = text.Split('/');
        var color = SKColor.Parse(parts[0]);
        return parts.Length == 1 ? color : color.WithOpacity(int.Parse(parts[1], CultureInfo.InvariantCulture) / 100f);
    }

    public static SKColor[] All(IEnumerable<string> colors) => [.. colors.Select(P)];

    /// <summary>Where a point of the world is on the screen.</summary>
    public static SKPoint On(Vector3 at) => On(at, out _);

    /// <summary>Where a point of the world is on the screen, and how many pixels a unit has there.</summary>
    public static SKPoint On(Vector3 at, out float unit)
    {
        var (d, (s, c)) = (at - Eye, MathF.SinCos(Pitch));
        unit = Zoom / (d.Z * c - d.Y * s);
        return new(960 + d.X * unit, 540 - (d.Y * c + d.Z * s) * unit);
    }

    public const float HalfWidth = 7.9f, HalfDepth = 5.1f;

    /// <summary>
    /// The outline of the table, which is between an oval and a rectangle, or one at a distance around it.
    /// </summary>
    public static Vector2 Around(float t, float beyond = 0, float square = 0.6f)
    {
        var (s, c) = MathF.SinCos(t * MathF.Tau);
        return new(
            MathF.CopySign(MathF.Pow(MathF.Abs(c), square), c) * (HalfWidth + beyond),
            MathF.CopySign(MathF.Pow(MathF.Abs(s), square), s) * (HalfDepth + beyond));
    }

    /// <summary>A place at the edge of the table. It moves evenly as <paramref name="t"/> grows from 0 to 1.</summary>
    public static Vector3 Edge(float t, float beyond = 0, float y = 0)
    {
        var (place, outwards) = Outline[((int)MathF.Round(t * Steps) % Steps + Steps) % Steps];
        return new(place.X + outwards.X * beyond, y, place.Y + outwards.Y * beyond);
    }

    public static SKPath Polygon(IEnumerable<SKPoint> points) =>
        Skia.Path(builder => builder.AddPoly([.. points], close: true));

    const int Steps = 1440;

    static readonly (Vector2 Place, Vector2 Outwards)[] Outline = Walk();

    static (Vector2, Vector2)[] Walk()
    {
        const int fineSteps = 20000;
        var fine = Enumerable.Range(0, fineSteps + 1).Select(i => Around(i / (float)fineSteps)).ToArray();
        var length = new float[fineSteps + 1];
        for (var i = 1; i < fine.Length; i++)
            length[i] = length[i - 1] + Vector2.Distance(fine[i], fine[i - 1]);
        var even = new Vector2[Steps];
        for (int i = 0, k = 0; i < Steps; i++)
        {
            while (length[k] < length[^1] * i / Steps)
                k++;
            even[i] = fine[k];
        }
        return
        [
            .. Enumerable
                .Range(0, Steps)
                .Select(i =>
                {
                    var along = even[(i + 8) % Steps] - even[(i + Steps - 8) % Steps];
                    return (even[i], Vector2.Normalize(new Vector2(along.Y, -along.X)));
                }),
        ];
    }
}

using System.Globalization;

namespace Korvu.Arenas;

/// <summary>
/// The camera, the size of the picture and the outline of the table, which are the same in all arenas. Also converts
/// colours and points for painting.
/// </summary>
static class ArenaLayout
{
    /// <summary>
    /// The edges of the picture, in pixels of a screen of 1920 x 1080. The picture is larger than this screen, because
    /// some screens have other proportions, and the camera can shake.
    /// </summary>
    public const int Left = -320, Top = -260, Right = 2240, Bottom = 1340;

    public static readonly SKRect PictureArea = new(Left, Top, Right, Bottom);

    const float Pitch = 27 * MathF.PI / 180, CameraDistance = 18.9f, FocalLength = 1883.2f;

    public static readonly Vector3 CameraPosition = new(0, CameraDistance * MathF.Sin(Pitch),
        -3 - CameraDistance * MathF.Cos(Pitch));

    public static readonly Vector3 CameraAngles = new(27, 0, 0);

    /// <summary>The vertical field of view for the whole picture, in degrees.</summary>
    public static float FieldOfView => 2 * MathF.Atan((Bottom - Top) / 2f / FocalLength) * 180 / MathF.PI;

    /// <summary>Reads "#RRGGBB", or "#RRGGBB/40" for an opacity of 40 percent.</summary>
    public static SKColor Hex(string text)
    {
        var parts = text.Split('/');
        var color = SKColor.Parse(parts[0]);
        return parts.Length == 1 ? color : color.WithOpacity(int.Parse(parts[1], CultureInfo.InvariantCulture) / 100f);
    }

    public static SKColor[] HexColors(IEnumerable<string> colors) => [.. colors.Select(Hex)];

    /// <summary>Converts a point of the world to screen pixels.</summary>
    public static SKPoint ToScreen(Vector3 point) => ToScreen(point, out _);

    /// <summary>
    /// Converts a point of the world to screen pixels. Also returns how many pixels a world unit has there.
    /// </summary>
    public static SKPoint ToScreen(Vector3 point, out float pixelsPerUnit)
    {
        var (offset, (sin, cos)) = (point - CameraPosition, MathF.SinCos(Pitch));
        pixelsPerUnit = FocalLength / (offset.Z * cos - offset.Y * sin);
        return new(960 + offset.X * pixelsPerUnit, 540 - (offset.Y * cos + offset.Z * sin) * pixelsPerUnit);
    }

    public const float TableHalfWidth = 7.9f, TableHalfDepth = 5.1f;

    /// <summary>
    /// Returns a point on a superellipse with the size of the table, or larger by a distance on every side. With an
    /// exponent of 1, it is an oval. Smaller exponents make it more rectangular. As <paramref name="t"/> grows from 0
    /// to 1, the point moves around the table at a varying speed.
    /// </summary>
    public static Vector2 GetSuperellipsePoint(float t, float distance = 0, float exponent = 0.6f)
    {
        var (sin, cos) = MathF.SinCos(t * MathF.Tau);
        return new(
            MathF.CopySign(MathF.Pow(MathF.Abs(cos), exponent), cos) * (TableHalfWidth + distance),
            MathF.CopySign(MathF.Pow(MathF.Abs(sin), exponent), sin) * (TableHalfDepth + distance));
    }

    /// <summary>
    /// Returns a point on the edge of the table, or at a distance outside it. As <paramref name="t"/> grows from
    /// 0 to 1, the point moves around the table at a constant speed.
    /// </summary>
    public static Vector3 TableEdge(float t, float distance = 0, float y = 0)
    {
        var (point, outwards) =
            OutlinePoints[((int)MathF.Round(t * OutlineSteps) % OutlineSteps + OutlineSteps) % OutlineSteps];
        return new(point.X + outwards.X * distance, y, point.Y + outwards.Y * distance);
    }

    public static SKPath Polygon(IEnumerable<SKPoint> points) =>
        Skia.Path(builder => builder.AddPoly([.. points], close: true));

    const int OutlineSteps = 1440;

    static readonly (Vector2 Point, Vector2 Outwards)[] OutlinePoints = CreateOutlinePoints();

    static (Vector2, Vector2)[] CreateOutlinePoints()
    {
        const int fineSteps = 20000;
        var finePoints = Enumerable.Range(0, fineSteps + 1)
            .Select(i => GetSuperellipsePoint(i / (float)fineSteps)).ToArray();
        var arcLengths = new float[fineSteps + 1];
        for (var i = 1; i < finePoints.Length; i++)
            arcLengths[i] = arcLengths[i - 1] + Vector2.Distance(finePoints[i], finePoints[i - 1]);
        var evenPoints = new Vector2[OutlineSteps];
        for (int i = 0, k = 0; i < OutlineSteps; i++)
        {
            while (arcLengths[k] < arcLengths[^1] * i / OutlineSteps)
                k++;
            evenPoints[i] = finePoints[k];
        }
        return
        [
            .. Enumerable
                .Range(0, OutlineSteps)
                .Select(i =>
                {
                    var tangent = evenPoints[(i + 8) % OutlineSteps]
                        - evenPoints[(i + OutlineSteps - 8) % OutlineSteps];
                    return (evenPoints[i], Vector2.Normalize(new Vector2(tangent.Y, -tangent.X)));
                }),
        ];
    }
}
